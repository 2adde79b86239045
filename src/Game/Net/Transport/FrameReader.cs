using System;
using System.Buffers;
using System.Buffers.Binary;
using System.Net.Sockets;
using DravGame;

namespace DravNet;

/// <summary>Reads messages from the stream of the game server: a length, an op code and a body each. Never blocks.</summary>
sealed class FrameReader
{
    /// <summary>Size in bytes of the length field before each message. The length does not count this field.</summary>
    const int LengthSize = sizeof(ushort);

    /// <summary>Size in bytes of the length field and the op code before each message.</summary>
    const int Header = LengthSize + sizeof(uint);

    const int LargestBody = ushort.MaxValue - sizeof(uint);

    /// <summary>Buffer for received bytes. It has room for the largest message and more.</summary>
    readonly byte[] buffer = new byte[102400];

    /// <summary>Number of received bytes in the buffer that wait for the rest of their message.</summary>
    int held;

    public void Reset() => held = 0;

    /// <summary>Reads once from a socket. Returns false when the connection is lost, or has received invalid data.</summary>
    public bool Read(Socket line, Action<MsgObject> take)
    {
        held += line.Receive(buffer.AsSpan(held), SocketFlags.None, out SocketError fault);
        return fault is SocketError.Success or SocketError.WouldBlock or SocketError.IOPending or SocketError.NoBufferSpaceAvailable && TakeWhole(take);
    }

    /// <summary>Reads messages from bytes that the caller has received. Returns false when they are invalid.</summary>
    internal bool Take(ReadOnlySpan<byte> bytes, Action<MsgObject> take)
    {
        bytes.CopyTo(buffer.AsSpan(held));
        held += bytes.Length;
        return TakeWhole(take);
    }

    /// <summary>
    /// Returns whether the length field can hold the message's size, and logs an error if not. Sent anyway, such a message would make all following data
    /// unreadable.
    /// </summary>
    public static bool Fits(OpCode code, byte[]? body)
    {
        if (body is null || body.Length <= LargestBody) return true;
        MDebug.LogError($"{code} is not sent: {body.Length} bytes are too many");
        return false;
    }

    /// <summary>Returns the message with its header, in an array from the shared pool that may be longer than the message.</summary>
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
