using System;
using System.Buffers;
using System.Collections.Generic;
using System.Net.Sockets;

namespace DravNet;

// The work of the thread of the connection: in each pass it reads received data and writes one message, without blocking.
public sealed partial class SocketConnection
{
    /// <summary>Number of received messages waiting for the main thread above which no more are read from the socket.</summary>
    const int MostUnread = 4096;

    /// <summary>Number of unanswered heartbeats above which the connection counts as lost. Servers answer each one.</summary>
    const int MostUnansweredBeats = 2;

    readonly FrameReader reader = new();
    readonly Queue<MsgObject> inbox = new(32);

    /// <summary>Number of bytes of the first message in the outbox that were written already.</summary>
    int written;

    public MsgObject? GetMsg()
    {
        lock (inbox) return inbox.TryDequeue(out MsgObject? message) ? message : null;
    }

    public void Update(float deltaTime)
    {
        if (socket is not { } line || !isRun) return;
        UpdateHeartbeat(deltaTime);
        silentTime = ConfirmListCount > 0 && line.Available == 0 ? silentTime + deltaTime : 0;
        bool isSilent = silentTime > MostUnansweredBeats * sendHeartInterval;
        if (isSilent) OnSilent();
        if (isSilent || !Receive(line) || !Write(line) || !IsConnected()) isRun = false;
    }

    public void UpdateHeartbeat(float delta)
    {
        idleTime += delta;
        sendHeartPassTime += delta;
        if (sendHeartPassTime > sendHeartInterval) SendHeartbeat();
    }

    /// <summary>False for a closed connection, and for one that has been silent for too long.</summary>
    public bool IsConnected() => socket is { } line && isRun
        && (idleTime <= checkHeartTime || !line.Poll(1, SelectMode.SelectRead) && !line.Poll(1, SelectMode.SelectWrite));

    void SendHeartbeat()
    {
        sendHeartPassTime = 0;
        heartbeat.timestamp = DateTime.Now.ToBinary();
        SendMsg(OpCode.REQ_HEART_TOS, ProtoUtil.SerializeProto(heartbeat));
    }

    /// <summary>Reads from the socket. False when the server has closed the connection, or has sent invalid data.</summary>
    bool Receive(Socket line)
    {
        if (line.Poll(0, SelectMode.SelectRead) && line.Available == 0) return false;
        while (line.Available > 0 && Unread < MostUnread)
        {
            idleTime = 0;
            if (!reader.Read(line, EnqueueMessage)) return false;
        }
        return true;
    }

    int Unread { get { lock (inbox) return inbox.Count; } }

    /// <summary>Queues a received message. Any message shows that the server has received all requests that were written before.</summary>
    void EnqueueMessage(MsgObject message)
    {
        lock (inbox) inbox.Enqueue(message);
        lock (boxes)
        {
            if (confirmSendQueue.Count == 0) return;
            foreach (SendContext frame in confirmSendQueue) ArrayPool<byte>.Shared.Return(frame.Data);
            confirmSendQueue.Clear();
        }
        OnAnswered();
    }

    /// <summary>Writes the next waiting message, or as much of it as the socket accepts. False when the connection is lost.</summary>
    bool Write(Socket line)
    {
        SendContext frame;
        lock (boxes)
        {
            if (!outbox.TryPeek(out frame)) return true;
        }
        int sent = line.Send(frame.Data.AsSpan(written, frame.Length - written), SocketFlags.None, out SocketError fault);
        if (fault == SocketError.WouldBlock) return true;
        if (fault != SocketError.Success) return false;
        idleTime = 0;
        written += sent;
        if (written < frame.Length) return true;
        written = 0;
        lock (boxes) confirmSendQueue.Add(outbox.Dequeue());
        return true;
    }
}
