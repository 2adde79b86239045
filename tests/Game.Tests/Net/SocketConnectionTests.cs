using System;
using System.Collections.Generic;
using System.Linq;
using System.Net;
using System.Net.Sockets;
using System.Threading;
using DravNet;
using Xunit;

namespace Game.Tests.Net;

public sealed class SocketConnectionTests : IDisposable
{
    readonly TcpListener listener = new(IPAddress.Loopback, 0);
    readonly SocketConnection connection = new(100, 100);
    readonly List<string> events = [];

    public SocketConnectionTests()
    {
        listener.Start();
        connection.OnConnected += () => Note("connected");
        connection.OnDisconnected += () => Note("disconnected");
        connection.OnConnectionFailed += _ => Note("failed");
    }

    int Port => ((IPEndPoint)listener.LocalEndpoint).Port;

    public void Dispose()
    {
        connection.Close();
        listener.Dispose();
    }

    /// <summary>The log-in is sent before messages from the time without a connection, and before messages that are sent too early on a new one.</summary>
    [Fact]
    public void TheLogInComesFirstOnEveryLink()
    {
        connection.SendMsg(OpCode.REQ_ENTER_GAME_TOS, [1]);
        connection.Connect("127.0.0.1", Port, 5000);
        connection.Connect("127.0.0.1", Port, 5000);
        using Socket server = listener.AcceptSocket();
        Until("connected");
        connection.SendMsg(OpCode.REQ_HEART_TOS, null);
        Thread.Sleep(60);
        Assert.Equal(0, server.Available);
        connection.SendMsg(OpCode.REQ_ACCOUNT_LOGIN_TOS, [2]);
        Assert.Equal("0005" + "00001001" + "02" + "0005" + "00001007" + "01" + "0004" + "00001005", Read(server, 20));
        Assert.False(listener.Pending());

        // The messages arrive in pieces, and two of them together.
        server.Send([0, 5, 0, 0]);
        Thread.Sleep(40);
        server.Send([0x10, 6, 9, 0, 4, 0, 0, 0x10, 8]);
        SpinWait.SpinUntil(() => connection.ConfirmListCount == 0, 30_000);
        Assert.Equal([OpCode.REP_HEART_TOC, OpCode.REP_ENTER_GAME_TOC], Take(2).Select(message => message.msgID));
    }

    [Fact]
    public void InvalidMessagesAndAPeerThatDoesNotReadEndTheLink()
    {
        using var log = new LogLines();
        connection.SendMsg(OpCode.REQ_HEART_TOS, new byte[65_532]);
        Assert.Contains("65532 bytes are too many", Assert.Single(log));

        connection.Connect("127.0.0.1", Port, 5000);
        using Socket server = listener.AcceptSocket();
        Until("connected");
        connection.SendMsg(OpCode.REQ_ACCOUNT_LOGIN_TOS, null);
        for (int i = 0; i < 300; i++) connection.SendMsg(OpCode.REQ_HEART_TOS, new byte[65_000]);
        server.Send([0, 1, 2, 3, 4, 5, 6]);
        Until("disconnected");
    }

    [Fact]
    public void AServerThatAnswersNothingCountsAsGoneButIsAskedAgain()
    {
        var impatient = new SocketConnection(0.05f, 100);
        impatient.OnConnected += () => impatient.SendMsg(OpCode.REQ_ACCOUNT_LOGIN_TOS, null);
        impatient.OnSilent += () => Note("silent");
        impatient.OnDisconnected += () => Note("disconnected");
        for (int attempt = 0; attempt < 2; attempt++)
        {
            lock (events) events.Clear();
            impatient.Connect("127.0.0.1", Port, 5000);
            using Socket server = listener.AcceptSocket();
            Assert.True(server.Poll(30_000_000, SelectMode.SelectRead) && server.Available > 0, "The log-in does not come.");
            Until("silent");
            Until("disconnected");
        }
        impatient.Close();
    }

    [Fact]
    public void AClosedConnectionDoesNotReportThatItFailed()
    {
        listener.Stop();
        connection.Connect("127.0.0.1", Port(listener), 5000);
        Until("failed");
        connection.Close();
        Assert.DoesNotContain("connected", events);

        static int Port(TcpListener closed)
        {
            closed.Start();
            int port = ((IPEndPoint)closed.LocalEndpoint).Port;
            closed.Stop();
            return port;
        }
    }

    /// <summary>The connection is closed while it is being opened, when it is open, and after that.</summary>
    [Fact]
    public void AClosedConnectionStaysClosed()
    {
        for (int i = 0; i < 300; i++)
        {
            var left = new SocketConnection(100, 100);
            left.Connect("127.0.0.1", Port, 5000);
            if (listener.Pending()) listener.AcceptSocket().Dispose();
            Thread.SpinWait(i * 20);
            left.Close();
            Thread.SpinWait(1000);
            Assert.False(left.IsConnected());
        }
    }

    /// <summary>A laptop may wake up before its network does.</summary>
    [Fact]
    public void ABattleConnectionWithoutANewWayKeepsTheOldOne()
    {
        using var server = new UdpClient(new IPEndPoint(IPAddress.Loopback, 0));
        var battle = new RUDPConnection();
        battle.Connect("127.0.0.1", ((IPEndPoint)server.Client.LocalEndPoint!).Port, 5);
        using var log = new LogLines();
        battle.Connect("255.255.255.255", 1, 5);
        Thread.Sleep(50);
        while (server.Available > 0) server.Client.Receive(new byte[2000]);
        battle.SendMessage(OpCode.REQ_HEART_TOS, [1], false);
        Assert.True(server.Client.Poll(30_000_000, SelectMode.SelectRead));
        Assert.Contains("cannot connect to the battle server", Assert.Single(log));
        battle.Close();
    }

    void Note(string what)
    {
        lock (events) events.Add(what);
    }

    void Until(string what) => Assert.True(SpinWait.SpinUntil(() => { lock (events) return events.Contains(what); }, 30_000), what);

    List<MsgObject> Take(int count)
    {
        var taken = new List<MsgObject>();
        SpinWait.SpinUntil(() =>
        {
            while (connection.GetMsg() is { } message) taken.Add(message);
            return taken.Count >= count;
        }, 30_000);
        return taken;
    }

    static string Read(Socket line, int length)
    {
        var bytes = new byte[length];
        for (int read = 0; read < length;) read += line.Receive(bytes, read, length - read, SocketFlags.None);
        return Convert.ToHexString(bytes);
    }
}
