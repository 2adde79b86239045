using System;
using System.Buffers;
using System.Collections.Generic;
using System.Net.Sockets;
using DravNet;

namespace DravGame;

/// <summary>Connection of a client to the game server. It never blocks: data that the socket does not accept yet are sent later.</summary>
sealed class GameClient(Socket line) : IDisposable
{
    /// <summary>Unsent bytes above which the connection is closed, because the client does not read any more.</summary>
    const int MostUnsent = 4 << 20;

    /// <summary>
    /// Greatest number of requests of a client that are handled each second; players' clients send fewer. Further ones wait, and the connection is not read
    /// meanwhile: otherwise one client could block the servers for all others.
    /// </summary>
    const double PerSecond = 100;

    /// <summary>Greatest number of requests that are handled at once after the client has sent none for a while.</summary>
    const double AtOnce = 20;

    /// <summary>Number of waiting requests above which the connection is closed.</summary>
    const int MostWaiting = 1000;

    readonly FrameReader reader = new();
    readonly Queue<MsgObject> waiting = new();
    readonly Queue<(byte[] Bytes, int Length)> unsent = new();
    int written, unsentBytes;

    /// <summary>True when the client has closed the connection, or has sent invalid data. Requests that came before are still handled.</summary>
    bool isClosed;

    /// <summary>Number of requests that may be handled now. A new connection begins with one, so that opening many connections gives no advantage.</summary>
    double allowed = 1;

    /// <summary>Seconds for which the connection has been open without a log-in.</summary>
    public double Nameless { get; set; }

    /// <summary>The player who has logged in over this connection; null before the log-in.</summary>
    public LocalPlayer? Player { get; set; }

    /// <summary>
    /// True when no player uses this connection: before the log-in, after the log-out, and after the player has logged in with another client.
    /// </summary>
    public bool IsStranger => Player?.Client != this;

    /// <summary>The match journal that the client delivers over this connection; null for a connection that was opened for anything else.</summary>
    public BattleJournal? Journal { get; set; }

    /// <summary>Handles requests and sends waiting data. False when the connection has ended, or has to be closed.</summary>
    public bool Update(double seconds, Action<MsgObject> take)
    {
        try
        {
            if (!isClosed && waiting.Count < AtOnce && line.Poll(0, SelectMode.SelectRead))
                isClosed = line.Available == 0 || !reader.Read(line, waiting.Enqueue);
            if (waiting.Count > MostWaiting || isClosed && waiting.Count == 0) return false;
            allowed = Math.Min(allowed + seconds * PerSecond, AtOnce);
            for (; allowed >= 1 && waiting.TryDequeue(out MsgObject? message); allowed--) take(message);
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
