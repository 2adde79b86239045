using System.Security.Cryptography;
using DravNet;

namespace DravGame;

/// <summary>Who a player is: name and entry.</summary>
sealed class RoleDesk : Desk
{
    const int LongestName = 32, PlayerNames = 300;

    public RoleDesk(LocalLobby lobby) : base(lobby)
    {
        On<create_role_tos>(OpCode.REQ_CREATE_ROLE_TOS, (player, wish) =>
        {
            Name(player, wish.name ?? "");
            player.Send(OpCode.REP_CREATE_ROLE_TOC, new create_role_toc { role = player.Role! });
        });
        On<enter_game_tos>(OpCode.REQ_ENTER_GAME_TOS, static (player, _) => player.Send(OpCode.REP_ENTER_GAME_TOC, new enter_game_toc()));
        On<player_logout_tos>(OpCode.REQ_PLAYER_LOGOUT_TOS, static (player, _) => player.Send(OpCode.REP_PLAYER_LOGOUT_TOC, new player_logout_toc()));
    }

    /// <summary>Nobody is asked for a name before the first match.</summary>
    public void Greet(LocalPlayer player)
    {
        if (player.Name == "") Name(player, StringMgr.GetStrByID(eStringTypeEnum.PlayerName, RandomNumberGenerator.GetInt32(1, PlayerNames + 1)));
    }

    void Name(LocalPlayer player, string name)
    {
        player.Record.Name = name.Length is 0 or > LongestName ? "Player " + player.Id : name;
        Lobby.Save();
    }
}
