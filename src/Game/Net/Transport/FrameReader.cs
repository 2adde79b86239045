using System;
using System.Buffers;
using System.Buffers.Binary;
using System.Net.Sockets;
using DravGame;

namespace DravNet;

/// <summary>The game server's stream: messages of a length, an op code and a body. Reads what is there and never waits.</summary>
sealed class FrameReader
{
    /// <summary>The length counts what follows it.</summary>
    const int LengthSize = sizeof(ushort), Header = LengthSize + sizeof(uint);

    const int LargestBody = ushort.MaxValue - sizeof(uint);

    /// <summary>Holds the largest message and more.</summary>
    readonly byte[] buffer = new byte[102400];

    /// <summary>Bytes of messages that are not yet whole.</summary>
    int held;

    public void Reset() => held = 0;

    /// <summary>One read. False when the line is broken, or its bytes are no messages.</summary>
    public bool Read(Socket line, Action<MsgObject> take)
    {
        held += line.Receive(buffer.AsSpan(held), SocketFlags.None, out SocketError fault);
        return fault is SocketError.Success or SocketError.WouldBlock or SocketError.IOPending or SocketError.NoBufferSpaceAvailable && TakeWhole(take);
    }

    /// <summary>Takes bytes that were received elsewhere.</summary>
    internal bool Take(ReadOnlySpan<byte> bytes, Action<MsgObject> take)
    {
        bytes.CopyTo(buffer.AsSpan(held));
        held += bytes.Length;
        return TakeWhole(take);
    }

    /// <summary>The header could not tell the length of a larger one, and all that follows it would be misread.</summary>
    public static bool Fits(OpCode code, byte[]? body)
    {
        if (body is null || body.Length <= LargestBody) return true;
        MDebug.LogError($"{code} is not sent: {body.Length} bytes are too many");
        return false;
    }

    /// <summary>The framed message, in an array of the shared pool, which may be longer.</summary>
    public static byte[] Frame(OpCode code, ReadOnlySpan<byte> body, out int length)
    {
        length = Header + body.Length;
        byte[] frame = ArrayPool<byte>.Shared.Rent(length);
        BinaryPrimitives.WriteUInt16BigEndian(frame, (ushort)(length - LengthSize));
        BinaryPrimitives.WriteUInt32BigEndian(frame.AsSpan(LengthSize), (uint)code);
        body.CopyTo(frame.AsSpan(Header));
        return frame;
    }

    bool TakeWhole(Action<MsgObject> take)
    {
        int at = 0;
        while (held - at >= Header)
        {
            int length = BinaryPrimitives.ReadUInt16BigEndian(buffer.AsSpan(at)) + LengthSize;
            if (length < Header)
            {
                MDebug.LogError($"A message of {length} bytes is too short: the connection ends");
                return false;
            }
            if (held - at < length) break;
            take(MsgObject.Create((OpCode)BinaryPrimitives.ReadUInt32BigEndian(buffer.AsSpan(at + LengthSize)), buffer.AsSpan(at + Header, length - Header)));
            at += length;
        }
        held -= at;
        buffer.AsSpan(at, held).CopyTo(buffer);
        return true;
    }
}
