using System;
using System.Collections.Generic;
using System.Net;
using System.Net.Sockets;
using DravGame;
using DravNet;
using Xunit;

namespace Servers.Tests;

/// <summary>A client of the game server that reads what the server sends to its player.</summary>
sealed class ConnectedClient : IDisposable
{
    readonly TcpListener listener = new(IPAddress.Loopback, 0);
    readonly TcpClient line;
    readonly GameClient client;
    readonly FrameReader reader = new();

    public ConnectedClient(LocalPlayer player)
    {
        listener.Start();
        line = new TcpClient("127.0.0.1", ((IPEndPoint)listener.LocalEndpoint).Port);
        player.Client = client = new GameClient(listener.AcceptSocket());
    }

    /// <summary>The messages that the server has sent since the last call.</summary>
    public List<MsgObject> Read()
    {
        var messages = new List<MsgObject>();
        // Messages may arrive one by one. This one marks the end.
        client.Send(OpCode.REP_HEART_TOC, new heart_toc());
        client.Update(1, static _ => { });
        while (messages is not [.., { msgID: OpCode.REP_HEART_TOC }]) Assert.True(reader.Read(line.Client, messages.Add));
        return messages[..^1];
    }

    public void Dispose()
    {
        client.Dispose();
        line.Dispose();
        listener.Dispose();
    }
}
