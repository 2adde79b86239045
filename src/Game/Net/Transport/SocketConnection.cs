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
/// The link to the game server: frames of a length, an op code and a body, read and written by a thread of its own. What is
/// sent while the link is down waits for the next one. Events come on other threads.
/// </summary>
public sealed partial class SocketConnection : IConnection
{
    const int PassMilliseconds = GameConst.NetUpdateInterval;

    readonly record struct SendContext(byte[] Data, int Length);

    /// <summary>Guards the three of them, and the start of a link. Nobody holds it while bytes move.</summary>
    readonly Lock boxes = new();

    readonly Queue<SendContext> outbox = new(32);

    /// <summary>Waits for a link, and on a new one for the message that opens the session.</summary>
    readonly Queue<SendContext> outboxOffline = new(32);

    /// <summary>Written; the server has not been heard since.</summary>
    readonly List<SendContext> confirmSendQueue = new(32);

    readonly float sendHeartInterval, checkHeartTime;
    readonly heart_tos heartbeat = new();

    CancellationTokenSource? connecting;
    Thread? thread;
    Socket? socket;
    volatile bool isRun;
    bool isSessionOpen;

    /// <summary>Seconds, counted in passes. The last one grows while a request waits for any answer.</summary>
    float sendHeartPassTime, idleTime, silentTime;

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

    /// <summary>The server was heard after a request.</summary>
    public event Action OnAnswered = static () => { };

    /// <summary>The server holds the link, but does not answer any more. The link ends.</summary>
    public event Action OnSilent = static () => { };

    /// <summary>How many requests went out since the server was last heard.</summary>
    public int ConfirmListCount { get { lock (boxes) return confirmSendQueue.Count; } }

    /// <summary>Something was asked that has no answer yet.</summary>
    public bool IsAwaited { get { lock (boxes) return confirmSendQueue.Count + outbox.Count + outboxOffline.Count > 0; } }

    /// <summary>One attempt at a time, and one link.</summary>
    /// <param name="timeout">Milliseconds.</param>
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

    /// <summary>Never waits for the line.</summary>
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

    /// <summary>Drops what has not gone out or was not read.</summary>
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

    /// <summary>The server takes nothing before it knows whose link this is.</summary>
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
            // Whoever closed the connection no longer wants to hear of it.
            if (Interlocked.CompareExchange(ref connecting, null, attempt) == attempt) OnConnectionFailed("");
            return;
        }
        if (!InternalStartConnection(line, attempt)) line.Dispose();
    }

    /// <summary>False when <see cref="Close"/> came first.</summary>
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
        // Told here, since the server may close the link at once: its end is told later.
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
