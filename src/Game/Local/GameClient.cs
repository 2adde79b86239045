using System;
using System.Buffers;
using System.Collections.Generic;
using System.Net.Sockets;
using DravNet;

namespace DravGame;

/// <summary>The connection of a client to the game server of this machine. It never blocks: what the socket does not take yet is sent later.</summary>
sealed class GameClient(Socket line) : IDisposable
{
    /// <summary>Unsent messages from which on the client counts as gone.</summary>
    const int MostUnsent = 4096;

    readonly FrameReader reader = new();
    readonly Queue<(byte[] Bytes, int Length)> unsent = new();
    int written;

    /// <summary>Seconds without a log-in.</summary>
    public double Nameless { get; set; }

    /// <summary>Null before the log-in.</summary>
    public LocalPlayer? Player { get; set; }

    /// <summary>What the client sends when it connects only to deliver the journal of a match.</summary>
    public BattleJournal? Journal { get; set; }

    /// <summary>False when the client is gone, or has sent bytes that are no messages.</summary>
    public bool Update(Action<MsgObject> take)
    {
        try
        {
            if (line.Poll(0, SelectMode.SelectRead) && (line.Available == 0 || !reader.Read(line, take))) return false;
            while (unsent.TryPeek(out var frame))
            {
                written += line.Send(frame.Bytes.AsSpan(written, frame.Length - written), SocketFlags.None, out SocketError fault);
                if (fault == SocketError.WouldBlock) break;
                if (fault != SocketError.Success) return false;
                if (written < frame.Length) break;
                written = 0;
                ArrayPool<byte>.Shared.Return(unsent.Dequeue().Bytes);
            }
            return unsent.Count < MostUnsent;
        }
        catch (SocketException)
        {
            return false;
        }
    }

    public void Send<T>(OpCode code, T record)
    {
        byte[] body = ProtoUtil.SerializeProto(record);
        if (FrameReader.Fits(code, body)) unsent.Enqueue((FrameReader.Frame(code, body, out int length), length));
    }

    public void Dispose() => line.Dispose();
}
