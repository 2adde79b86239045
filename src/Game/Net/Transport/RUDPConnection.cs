using System;
using System.Net;
using System.Net.Sockets;
using System.Threading;
using DravGame;

namespace DravNet;

/// <summary>
/// The connection to a battle server: a socket, the protocol, and a thread that receives, measures the delay and sends. After a new call of Connect the same
/// session continues on a new socket.
/// </summary>
public partial class RUDPConnection : IConnection
{
    const string Page = "udp";
    const int PassMilliseconds = GameConst.NetUpdateInterval, SendBuffer = 1 << 20, ReceiveBuffer = 1038336;

    /// <summary>
    /// Number of received messages waiting for the main thread above which no more are read. Further datagrams wait in the socket, and may be lost.
    /// </summary>
    const int MostUnread = 4096;

    /// <summary>Greatest number of datagrams that are read in one pass. A flood of them must not keep the thread from sending.</summary>
    const int MostDatagrams = 1024;

    readonly byte[] buffer = new byte[4096];
    RUDP? udpWindow;
    Thread? thread;
    volatile Socket? socket;

    /// <summary>The socket before the last reconnection. The thread of the connection closes it, since that thread may still be reading from it.</summary>
    Socket? retired;

    volatile uint sessionId;
    volatile bool isRun;
    SocketError lastFault;

    public virtual bool IsConnected() => sessionId != 0;
    public uint GetSessionID() => sessionId;

    public virtual void Connect(string hostNameOrIp, int port, uint session)
    {
        if (!NetManager.TryResolveIpAddress(hostNameOrIp, out IPAddress? address))
        {
            MDebug.LogError(Page, "invalid battle server address " + hostNameOrIp);
            return;
        }
        if (Open(new IPEndPoint(address, port)) is not { } line) return;
        // The next battle may begin before the former one is cleared away. Its server ignores datagrams of the former session.
        if (session != sessionId) Close();
        sessionId = session;
        Interlocked.Exchange(ref retired, socket)?.Dispose();
        socket = line;
        ResetPing();
        if (udpWindow is null)
        {
            ResetStatistics();
            udpWindow = new RUDP(session, Send, InternalReceiveMessage);
            isRun = true;
            thread = new Thread(Run) { IsBackground = true, Name = "Battle connection" };
            thread.Start();
        }
        SendPing();
    }

    public virtual void Close()
    {
        sessionId = 0;
        isRun = false;
        thread?.Join();
        thread = null;
        (pingSeq, lastPingSeqRecv) = (0, 0);
        retired?.Dispose();
        socket?.Dispose();
        socket = retired = null;
        udpWindow?.Close();
        udpWindow = null;
    }

    public void SendMessage(OpCode opCode, byte[] data, bool isReliable) => SendMessage(opCode, data, data.Length, isReliable);

    public virtual void SendMessage(OpCode opCode, byte[] bytes, int length, bool isReliable)
    {
        if (udpWindow is { } window) window.SendMessage(opCode, bytes, length, isReliable);
        else MDebug.LogError(Page, "send message: socket is closed!");
    }

    public virtual MsgObject? GetMsg() => udpWindow?.GetUnpackedMessage();

    /// <summary>Receives and sends once. Called by the thread of the connection.</summary>
    public virtual void Update(float deltaTime)
    {
        Interlocked.Exchange(ref retired, null)?.Dispose();
        if (udpWindow is not { } window || socket is not { } line) return;
        for (int i = 0; i < MostDatagrams && window.Unread < MostUnread && line.Poll(0, SelectMode.SelectRead) && Receive(line, out int length); i++)
            window.Recv(buffer, length);
        UpdatePing();
        window.Update(deltaTime);
    }

    void Run()
    {
        while (isRun)
        {
            try { Update(PassMilliseconds / 1000f); }
            catch (Exception failure) { MDebug.LogError(failure); }
            Thread.Sleep(PassMilliseconds);
        }
    }

    /// <summary>Opens a socket that only accepts datagrams of the server; null when the network is not reachable.</summary>
    static Socket? Open(IPEndPoint server)
    {
        var socket = new Socket(server.AddressFamily, SocketType.Dgram, ProtocolType.Udp)
        {
            SendBufferSize = SendBuffer,
            ReceiveBufferSize = ReceiveBuffer,
        };
        try
        {
            socket.Connect(server);
            return socket;
        }
        catch (SocketException failure)
        {
            socket.Dispose();
            MDebug.LogError(Page, "cannot connect to the battle server: " + failure.SocketErrorCode);
            return null;
        }
    }

    /// <summary>Receives a datagram; false when none is waiting.</summary>
    bool Receive(Socket line, out int length)
    {
        length = 0;
        try
        {
            length = line.Receive(buffer);
            lastFault = SocketError.Success;
            return true;
        }
        catch (SocketException failure)
        {
            // A server that is not running causes the same error for each datagram.
            if (failure.SocketErrorCode != lastFault) MDebug.LogError(Page, "SocketException in udp receive: " + failure.SocketErrorCode);
            lastFault = failure.SocketErrorCode;
            return lastFault is SocketError.IOPending or SocketError.NoBufferSpaceAvailable;
        }
    }

    bool Send(byte[] bytes, int length)
    {
        try
        {
            return socket?.Send(bytes, length, SocketFlags.None) == length;
        }
        catch (Exception failure) when (failure is SocketException or ObjectDisposedException)
        {
            return false;
        }
    }
}
