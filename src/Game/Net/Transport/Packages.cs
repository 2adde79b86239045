using System;
using System.Buffers;
using DravGame;

namespace DravNet;

public enum DataControlBits : byte { Ack = 3, Data = 4 }

/// <summary>A segment of a message that is sent to the peer.</summary>
sealed class SendPackage
{
    static readonly CommonPool<SendPackage> pool = CommonPool.CreatePool<SendPackage>(GameConst.DefaultProtocolPoolSize);

    public byte[] Content = [];
    public int Length;

    /// <summary>Sequence number; 0 for a segment that is never repeated.</summary>
    public uint SEQ;

    public float LastSendTimestamp;

    /// <summary>Seconds without an acknowledgement after which the segment is sent again.</summary>
    public float RTO;

    /// <summary>Number of datagrams that have acknowledged a later segment, but not this one.</summary>
    public int Fastack;

    public static SendPackage Create(int length, uint seq)
    {
        SendPackage package = pool.Spawn();
        package.Content = ArrayPool<byte>.Shared.Rent(length);
        package.Length = length;
        package.SEQ = seq;
        return package;
    }

    public void Release()
    {
        ArrayPool<byte>.Shared.Return(Content);
        Content = [];
        (Length, SEQ, LastSendTimestamp, RTO, Fastack) = (0, 0, 0, 0, 0);
        pool.Recycle(this);
    }
}

/// <summary>A received piece of a message.</summary>
sealed class RecvPackage
{
    static readonly CommonPool<RecvPackage> pool = CommonPool.CreatePool<RecvPackage>(GameConst.DefaultProtocolPoolSize);

    public byte[] Data = [];
    public int Length;

    /// <summary>Number of pieces that form the message.</summary>
    public int MaxPiece;

    public static RecvPackage Create(ReadOnlySpan<byte> payload, int pieces)
    {
        RecvPackage package = pool.Spawn();
        package.Data = ArrayPool<byte>.Shared.Rent(payload.Length);
        payload.CopyTo(package.Data);
        package.Length = payload.Length;
        package.MaxPiece = pieces;
        return package;
    }

    public void Release()
    {
        ArrayPool<byte>.Shared.Return(Data);
        Data = [];
        (Length, MaxPiece) = (0, 0);
        pool.Recycle(this);
    }
}
