using System;
using System.Globalization;
using System.Linq;
using System.Security.Cryptography;
using DravNet;

namespace DravGame;

/// <summary>Handles log-in and log-out, and the choice of players' names and faces.</summary>
sealed class RoleDesk : Desk
{
    const int LongestName = 32, Faces = 12, Newcomer = 10334;

    /// <summary>Chat channel of messages to all players.</summary>
    const int NewsChannel = 4;

    /// <summary>Least number of seconds between two messages about new players.</summary>
    const int NewsPause = 3;

    double sinceNews = NewsPause;

    public RoleDesk(LocalLobby lobby) : base(lobby)
    {
        On<create_role_tos>(OpCode.REQ_CREATE_ROLE_TOS, (player, wish) =>
        {
            bool isNew = player.Name == "";
            Name(player, LineOf(wish.name, int.MaxValue));
            if (isNew) Greet(player);
            player.Send(OpCode.REP_CREATE_ROLE_TOC, new create_role_toc { role = player.Role! });
        });
        On<modify_player_name_tos>(OpCode.REQ_MODIFY_PLAYER_NAME_TOS, (player, wish) =>
        {
            if (SeenOf(wish.name) != "") Name(player, LineOf(wish.name, LongestName));
            player.Send(OpCode.REP_MODIFY_PLAYER_NAME_TOC, new modify_player_name_toc { name = player.Name });
            player.Team?.Send(OpCode.REP_UPDATE_PLAYER_NAME_TOC, new update_player_name_toc { player_id = player.Id, name = player.Name });
        });
        On<modify_facelook_tos>(OpCode.REQ_MODIFY_FACELOOK_TOS, (player, wish) =>
        {
            if (wish.facelook is < 1 or > Faces)
            {
                player.Refuse(Refusal.NotYours);
                return;
            }
            player.Record.Face = wish.facelook;
            lobby.Save();
            player.Send(OpCode.REP_MODIFY_FACELOOK_TOC, new modify_facelook_toc { facelook = wish.facelook });
            // There is no message about pictures alone, so the team gets the member anew.
            player.Team?.Send(OpCode.REP_NOTIFY_JOIN_TEAM_TOC, new notify_join_team_toc { member = LocalTeam.InfoOf(player) });
        });
        On<get_facelook_list_tos>(OpCode.REQ_GET_FACELOOK_LIST_TOS, static (player, _) =>
        {
            var all = new get_facelook_list_toc();
            all.list.AddRange(Enumerable.Range(1, Faces));
            player.Send(OpCode.REP_GET_FACELOOK_LIST_TOC, all);
        });
        On<enter_game_tos>(OpCode.REQ_ENTER_GAME_TOS, static (player, _) => player.Send(OpCode.REP_ENTER_GAME_TOC, new enter_game_toc()));
        On<player_logout_tos>(OpCode.REQ_PLAYER_LOGOUT_TOS, (player, _) =>
        {
            player.Send(OpCode.REP_PLAYER_LOGOUT_TOC, new player_logout_toc());
            lobby.TakeLeave(player);
        });
    }

    public override void Update(double seconds) => sinceNews += seconds;

    /// <summary>Gives a player who comes from other servers a free name, because another player may have the same one here.</summary>
    public void Introduce(LocalPlayer player) => Name(player, LineOf(player.Name, LongestName));

    /// <summary>Gives a new player a random face, and announces the player to all others.</summary>
    void Greet(LocalPlayer player)
    {
        player.Record.Face = RandomNumberGenerator.GetInt32(1, Faces + 1);
        if (sinceNews < NewsPause) return;
        sinceNews = 0;
        string news = string.Format(CultureInfo.InvariantCulture, StringMgr.GetStrByID(eStringTypeEnum.UI, Newcomer), player.Name);
        foreach (LocalPlayer other in Lobby.Players)
            if (other != player) other.Send(OpCode.REP_CHAT_MESSAGE_TOC, new chat_message_toc { channel = NewsChannel, message = news });
    }

    /// <summary>Sets the name of a player. Names are unique, because friends search by them: the second Lily becomes Lily 2.</summary>
    void Name(LocalPlayer player, string name)
    {
        if (name.Length > LongestName || SeenOf(name) == "") name = "Player " + player.Id;
        var taken = Lobby.Players.Where(other => other != player).Select(static other => SeenOf(other.Name)).ToHashSet(StringComparer.OrdinalIgnoreCase);
        string free = name;
        for (int number = 2; taken.Contains(SeenOf(free)); number++) free = $"{name} {number}";
        player.Record.Name = free;
        Lobby.Named[player.Id] = player.Record.Proof;
        Lobby.Save();
    }
}
