using System;
using System.Buffers;
using System.Collections.Generic;
using System.Net;
using System.Net.Sockets;
using System.Threading;
using System.Threading.Tasks;
using DravGame;

namespace DravNet;

/// <summary>
/// The TCP connection to the game server, with a thread that reads and writes messages. Messages that are sent while there is no connection wait for the
/// next one. Events are raised on other threads.
/// </summary>
public sealed partial class SocketConnection : IConnection
{
    const int PassMilliseconds = GameConst.NetUpdateInterval;

    readonly record struct SendContext(byte[] Data, int Length);

    /// <summary>Guards the queues of outgoing messages, and the set-up of a connection. It is not held while data are read or written.</summary>
    readonly Lock boxes = new();

    readonly Queue<SendContext> outbox = new(32);

    /// <summary>Messages that wait for a connection, and then for the message that opens the session.</summary>
    readonly Queue<SendContext> outboxOffline = new(32);

    /// <summary>Messages that were written since the server has last sent something.</summary>
    readonly List<SendContext> confirmSendQueue = new(32);

    readonly float sendHeartInterval, checkHeartTime;
    readonly heart_tos heartbeat = new();

    CancellationTokenSource? connecting;
    Thread? thread;
    Socket? socket;
    volatile bool isRun;
    bool isSessionOpen;

    /// <summary>Seconds since the last heartbeat was sent.</summary>
    float sendHeartPassTime;

    /// <summary>Seconds since data were last received or sent.</summary>
    float idleTime;

    /// <summary>Seconds for which a request has been waiting for any message of the server.</summary>
    float silentTime;

    /// <param name="sendHeartInterval">Seconds between heartbeats.</param>
    /// <param name="checkHeartTime">Seconds of silence after which the link counts as lost.</param>
    public SocketConnection(float sendHeartInterval, float checkHeartTime)
    {
        this.sendHeartInterval = sendHeartInterval;
        this.checkHeartTime = checkHeartTime;
    }

    public event Action OnConnected = static () => { };
    public event Action OnDisconnected = static () => { };
    public event Action<string> OnConnectionFailed = static _ => { };

    /// <summary>Raised when the server sends a message after a request.</summary>
    public event Action OnAnswered = static () => { };

    /// <summary>Raised when the server does not answer any more although the connection is open. The connection is closed then.</summary>
    public event Action OnSilent = static () => { };

    /// <summary>Number of requests that were written since the last message of the server.</summary>
    public int ConfirmListCount { get { lock (boxes) return confirmSendQueue.Count; } }

    /// <summary>True when a request has no answer yet.</summary>
    public bool IsAwaited { get { lock (boxes) return confirmSendQueue.Count + outbox.Count + outboxOffline.Count > 0; } }

    /// <summary>Connects to a server. Does nothing during another attempt, and while there is a connection.</summary>
    /// <param name="timeout">Milliseconds after which the attempt fails.</param>
    public void Connect(string hostNameOrAddress, int port, int timeout)
    {
        if (isRun || connecting is not null) return;
        if (!NetManager.TryResolveIpAddress(hostNameOrAddress, out IPAddress? address))
        {
            OnConnectionFailed(hostNameOrAddress == "" ? "" : "hostname: " + hostNameOrAddress);
            return;
        }
        _ = Open(new IPEndPoint(address, port), connecting = new CancellationTokenSource(timeout));
    }

    public void SendMessage(OpCode opCode, byte[] data, bool isReliable) => SendMsg(opCode, data);

    /// <summary>Queues a message. Never blocks.</summary>
    public void SendMsg(OpCode opCode, byte[]? data)
    {
        if (!FrameReader.Fits(opCode, data)) return;
        var frame = new SendContext(FrameReader.Frame(opCode, data, out int length), length);
        lock (boxes)
        {
            isSessionOpen |= isRun && OpensSession(opCode);
            (isSessionOpen ? outbox : outboxOffline).Enqueue(frame);
            if (isSessionOpen) Move(outboxOffline, outbox);
        }
    }

    /// <summary>Closes the connection, and drops all messages that were not sent or read.</summary>
    public void Close()
    {
        CancellationTokenSource? attempt;
        lock (boxes) (attempt, connecting) = (connecting, null);
        attempt?.Cancel();
        isRun = false;
        thread?.Join();
        thread = null;
        InternalStopConnection();
        lock (boxes)
        {
            while (outboxOffline.TryDequeue(out SendContext frame)) ArrayPool<byte>.Shared.Return(frame.Data);
        }
        while (GetMsg() is { } message) message.Release();
    }

    /// <summary>True for the messages that identify the player. The server ignores all others before one of them.</summary>
    static bool OpensSession(OpCode opCode) => opCode is OpCode.REQ_ACCOUNT_LOGIN_TOS or OpCode.REQ_RECONNECT_TOS;

    async Task Open(IPEndPoint server, CancellationTokenSource attempt)
    {
        var line = new Socket(server.AddressFamily, SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
        try
        {
            await line.ConnectAsync(server, attempt.Token);
        }
        catch (Exception failure) when (failure is SocketException or OperationCanceledException)
        {
            line.Dispose();
            // A failure is not reported after the connection was closed on purpose.
            if (Interlocked.CompareExchange(ref connecting, null, attempt) == attempt) OnConnectionFailed("");
            return;
        }
        if (!InternalStartConnection(line, attempt)) line.Dispose();
    }

    /// <summary>Starts the thread of a new connection; false when <see cref="Close"/> was called before.</summary>
    bool InternalStartConnection(Socket line, CancellationTokenSource attempt)
    {
        line.Blocking = false;
        lock (boxes)
        {
            if (connecting != attempt) return false;
            connecting = null;
            isSessionOpen = false;
            Move(outbox, outboxOffline);
            socket = line;
            isRun = true;
            thread = new Thread(Run) { IsBackground = true, Name = "Game connection" };
            thread.Start();
        }
        return true;
    }

    void Run()
    {
        // OnConnected is raised before anything is read, because the server may close the connection at once, and the end must be reported later.
        OnConnected();
        sendHeartPassTime = idleTime = silentTime = 0;
        while (isRun)
        {
            try { Update(PassMilliseconds / 1000f); }
            catch (Exception failure) { MDebug.LogError(failure); }
            Thread.Sleep(PassMilliseconds);
        }
        InternalStopConnection();
    }

    void InternalStopConnection()
    {
        isRun = false;
        Interlocked.Exchange(ref socket, null)?.Dispose();
        lock (boxes)
        {
            isSessionOpen = false;
            Move(outbox, outboxOffline);
        }
        reader.Reset();
        written = 0;
        OnDisconnected();
    }

    static void Move(Queue<SendContext> from, Queue<SendContext> to)
    {
        while (from.TryDequeue(out SendContext frame)) to.Enqueue(frame);
    }
}
