using System;
using System.IO;
using System.Net.Sockets;
using DravGame;
using DravNet;
using Game.Tests.Lobby;
using Xunit;

namespace Game.Tests.Local;

/// <summary>The lobby of a game server with three players who are logged in, but not connected.</summary>
public abstract class LocalLobbyRun : LobbyRun
{
    private protected readonly string folder = Directory.CreateTempSubdirectory("lobby").FullName;
    private protected readonly LocalLobby lobby;
    private protected readonly LocalPlayer ada, bert, cleo;

    protected LocalLobbyRun()
    {
        lobby = new LocalLobby(folder);
        (ada, bert, cleo) = (Enter(1), Enter(2), Enter(3));
    }

    public override void Dispose()
    {
        base.Dispose();
        GC.SuppressFinalize(this);
        // Another thread may still be writing the players' records.
        lobby.Close();
        Directory.Delete(folder, true);
    }

    private protected LocalPlayer Enter(long id)
    {
        LocalPlayer player = lobby.Enter(id);
        lobby.Greet(player);
        if (player.Name == "") Ask(player, OpCode.REQ_CREATE_ROLE_TOS, new create_role_tos { name = "Player " + id, facelook = 1 });
        return player;
    }

    private protected void Ask<T>(LocalPlayer player, OpCode code, T wish) => Assert.True(lobby.Handle(player, Said(code, wish)));

    private protected void Join(LocalPlayer player, string key) => Ask(player, OpCode.REQ_JOIN_TEAM_TOS, new join_team_tos { teamkey = key });

    /// <summary>Connects a player by a socket that leads nowhere: messages to the player are lost.</summary>
    private protected static GameClient Connect(LocalPlayer player) =>
        player.Client = new GameClient(new Socket(SocketType.Stream, ProtocolType.Tcp));
}
