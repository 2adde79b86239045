using System;
using System.Buffers;
using System.Collections.Generic;
using System.Net.Sockets;
using DravNet;

namespace DravGame;

/// <summary>The connection of a client to the game server of this machine. It never blocks: what the socket does not take yet is sent later.</summary>
sealed class GameClient(Socket line) : IDisposable
{
    /// <summary>Unsent bytes from which on the client counts as gone.</summary>
    const int MostUnsent = 4 << 20;

    /// <summary>
    /// Requests that are answered each second, and at once after a pause. Players' clients make fewer. More have to wait, and while they do, no others
    /// are read: else one client could keep the servers from all others.
    /// </summary>
    const double PerSecond = 100, AtOnce = 20;

    /// <summary>Waiting requests from which on the client is sent away.</summary>
    const int MostWaiting = 1000;

    readonly FrameReader reader = new();
    readonly Queue<MsgObject> waiting = new();
    readonly Queue<(byte[] Bytes, int Length)> unsent = new();
    int written, unsentBytes;

    /// <summary>The client is gone, or has sent bytes that are no messages. What it has asked before still counts.</summary>
    bool isClosed;

    /// <summary>Requests that may be answered now. A new connection has one, so that nobody gains by opening many.</summary>
    double allowed = 1;

    /// <summary>Seconds without a log-in.</summary>
    public double Nameless { get; set; }

    /// <summary>Null before the log-in.</summary>
    public LocalPlayer? Player { get; set; }

    /// <summary>Nobody plays here: not yet, not after the log-out, nor since the player has come with another client.</summary>
    public bool IsStranger => Player?.Client != this;

    /// <summary>What the client sends when it connects only to deliver the journal of a match.</summary>
    public BattleJournal? Journal { get; set; }

    /// <summary>False when the connection has ended, or has to.</summary>
    public bool Update(double seconds, Action<MsgObject> take)
    {
        try
        {
            if (!isClosed && waiting.Count < AtOnce && line.Poll(0, SelectMode.SelectRead))
                isClosed = line.Available == 0 || !reader.Read(line, waiting.Enqueue);
            if (waiting.Count > MostWaiting || isClosed && waiting.Count == 0) return false;
            for (allowed = Math.Min(allowed + seconds * PerSecond, AtOnce); allowed >= 1 && waiting.TryDequeue(out MsgObject? message); allowed--) take(message);
            while (unsent.TryPeek(out var frame))
            {
                written += line.Send(frame.Bytes.AsSpan(written, frame.Length - written), SocketFlags.None, out SocketError fault);
                if (fault == SocketError.WouldBlock) break;
                if (fault != SocketError.Success) return false;
                if (written < frame.Length) break;
                written = 0;
                unsentBytes -= frame.Length;
                ArrayPool<byte>.Shared.Return(unsent.Dequeue().Bytes);
            }
            return unsentBytes < MostUnsent;
        }
        catch (SocketException)
        {
            return false;
        }
    }

    public void Send<T>(OpCode code, T record)
    {
        byte[] body = ProtoUtil.SerializeProto(record);
        if (!FrameReader.Fits(code, body)) return;
        unsent.Enqueue((FrameReader.Frame(code, body, out int length), length));
        unsentBytes += length;
    }

    public void Dispose()
    {
        while (waiting.TryDequeue(out MsgObject? message)) message.Dispose();
        line.Dispose();
    }
}
