using System;
using System.IO;
using System.Net.Sockets;
using ClientDataBase;
using DravGame;
using DravGame.Framework;
using DravNet;
using Engine.Running;
using Game.Tests.Content;
using Xunit;

namespace Servers.Tests;

/// <summary>The lobby of a game server with three players who are logged in, but not connected.</summary>
public abstract class LocalLobbyRun : IDisposable
{
    protected readonly Headless run = Headless.Start(ContentFolder.Path);
    private protected readonly string folder = Directory.CreateTempSubdirectory("lobby").FullName;
    private protected readonly LocalLobby lobby;
    private protected readonly LocalPlayer ada, bert, cleo;

    protected LocalLobbyRun()
    {
        StaticState.Reset();
        TableContent.Current = new TableContent(ContentFolder.Path);
        lobby = new LocalLobby(folder);
        (ada, bert, cleo) = (Enter(1), Enter(2), Enter(3));
    }

    public void Dispose()
    {
        StaticState.Reset();
        run.Dispose();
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

    protected static MsgObject Said<T>(OpCode code, T record)
    {
        byte[] body = ProtoUtil.SerializeProto(record);
        return MsgObject.Create(code, body, 0, body.Length);
    }

    private protected void Join(LocalPlayer player, string key) => Ask(player, OpCode.REQ_JOIN_TEAM_TOS, new join_team_tos { teamkey = key });

    /// <summary>Connects a player by a socket that leads nowhere: messages to the player are lost.</summary>
    private protected static GameClient Connect(LocalPlayer player) =>
        player.Client = new GameClient(new Socket(SocketType.Stream, ProtocolType.Tcp));
}
