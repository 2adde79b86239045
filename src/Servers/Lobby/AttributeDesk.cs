using System.Collections.Generic;
using DravNet;

namespace DravGame;

/// <summary>Sends players the numbers of their account that clients keep a copy of, such as how many daily gifts they have taken.</summary>
sealed class AttributeDesk : Desk
{
    public AttributeDesk(LocalLobby lobby) : base(lobby)
    {
        On<get_attr_list_tos>(OpCode.REQ_GET_ATTR_LIST_TOS, (player, _) =>
        {
            var list = new get_attr_list_toc();
            list.attrs.AddRange(Of(player.Record));
            player.Send(OpCode.REP_GET_ATTR_LIST_TOC, list);
        });
        lobby.DayBegan += Send;
    }

    /// <summary>Sends all attributes to the player. Has to be called after each change of one.</summary>
    public void Send(LocalPlayer player)
    {
        var news = new sync_attrs_toc();
        news.attrs.AddRange(Of(player.Record));
        player.Send(OpCode.REP_SYNC_ATTRS_TOC, news);
    }

    IEnumerable<pb_attr> Of(PlayerRecord record)
    {
        yield return Attribute(MiscValueType.LastChosenHeroId, record.LastHero);
        yield return Attribute(MiscValueType.SignCount, record.GiftsOfWeek);
        yield return Attribute(MiscValueType.SignAvailable, record.GiftDay == Lobby.Today ? 0 : 1);
        yield return Attribute(MiscValueType.Recruited, record.Recruiter == 0 ? 0 : 1);
    }

    static pb_attr Attribute(MiscValueType type, int value) => new() { key = (int)type, value = value };
}
