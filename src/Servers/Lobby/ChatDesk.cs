using System.Collections.Generic;
using DravNet;

namespace DravGame;

/// <summary>Chat: sends messages to all players, to the team or room of the sender, or to their side of a match.</summary>
sealed class ChatDesk : Desk
{
    const int Everybody = 1, Together = 2, Match = 3, LongestMessage = 200;

    /// <summary>Greatest number of chat messages that a player may send in a period of <see cref="Period"/> seconds.</summary>
    const int MostMessages = 8;

    /// <summary>Seconds after which the chat messages of players are counted anew.</summary>
    const int Period = 10;

    readonly Recent said = new(Period);

    public ChatDesk(LocalLobby lobby) : base(lobby) => On<chat_message_tos>(OpCode.REQ_CHAT_MESSAGE_TOS, Say);

    public override void Update(double seconds) => said.Update(seconds);

    void Say(LocalPlayer player, chat_message_tos wish)
    {
        string text = LineOf(wish.message, LongestMessage);
        IEnumerable<LocalPlayer>? listeners = wish.channel switch
        {
            Everybody => Lobby.Players,
            Together => player.Team?.Members ?? player.Room?.Players,
            Match => player.Match?.SideOf(player),
            _ => null,
        };
        if (text == "" || listeners is null) return;
        said.Add(player);
        if (said.Of(player) > MostMessages)
        {
            if (said.Of(player) == MostMessages + 1) player.Refuse(Refusal.TooManyMessages);
            return;
        }
        var message = new chat_message_toc
        {
            player = new pb_player_snapshot { player_id = player.Id, name = player.Name, facelook = player.Record.Face, level = player.Record.Level },
            channel = wish.channel,
            message = text,
        };
        foreach (LocalPlayer listener in listeners)
            if (listener.IsHere && !listener.Record.Muted.Contains(player.Id) && !listener.Record.Blocked.Contains(player.Id))
                listener.Send(OpCode.REP_CHAT_MESSAGE_TOC, message);
    }
}
