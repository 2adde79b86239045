using System;
using System.Buffers;
using System.Buffers.Binary;
using System.Collections.Generic;
using DravGame;

namespace DravNet;

public sealed partial class RUDP
{
    /// <summary>Number of segments in the receive window. Segments that are further ahead are dropped.</summary>
    const int WindowSize = GameConst.UdpWindSize;

    /// <summary>
    /// Greatest number of segments of one message, about four megabytes. No real message is that large, and a peer must not fill the memory with one.
    /// </summary>
    const int MostPieces = 3000;

    /// <summary>Received segments that wait for earlier ones, as a ring buffer: the segment with number n is at n modulo the size.</summary>
    readonly RecvPackage?[] recvWind = new RecvPackage?[WindowSize];

    /// <summary>Segments in the right order that do not form a whole message yet.</summary>
    readonly Queue<RecvPackage> recvBuffer = new();

    /// <summary>Number of the last segment up to which all were received.</summary>
    volatile uint UNA;

    bool hasComplained;

    /// <summary>Handles a received datagram. False when it is damaged or belongs to another session; it is ignored then.</summary>
    public bool Recv(byte[] buffer, int len)
    {
        if (len < DatagramHeader || BinaryPrimitives.ReadUInt16BigEndian(buffer) != CRCCheck.crc16(buffer, 2, len)) return false;
        if (BinaryPrimitives.ReadUInt32BigEndian(buffer.AsSpan(2)) != sessionID) return false;
        uint coUna = BinaryPrimitives.ReadUInt32BigEndian(buffer.AsSpan(6)), newestAck = 0;
        for (var rest = buffer.AsSpan(DatagramHeader, len - DatagramHeader); rest.Length > 0;)
        {
            int length = TakeSegment(rest, ref newestAck);
            if (length == 0)
            {
                if (!hasComplained) MDebug.LogError("Receive Illegal Package");
                hasComplained = true;
                break;
            }
            rest = rest[length..];
        }
        CountPassedOver(newestAck);
        ReleaseUpTo(coUna);
        while (recvBuffer.TryPeek(out RecvPackage? first) && recvBuffer.Count >= first.MaxPiece) Join(first.MaxPiece);
        return true;
    }

    /// <summary>
    /// Handles the next segment of a datagram, and returns its length. 0 for an invalid segment, after which the rest of the datagram cannot be read.
    /// </summary>
    int TakeSegment(ReadOnlySpan<byte> rest, ref uint newestAck)
    {
        if (rest.Length < AckSize) return 0;
        int length = BinaryPrimitives.ReadUInt16BigEndian(rest) + sizeof(ushort);
        if (length > rest.Length) return 0;
        uint seq = BinaryPrimitives.ReadUInt32BigEndian(rest[3..]);
        switch ((DataControlBits)rest[2])
        {
            case DataControlBits.Ack when length == AckSize:
                TakeAck(seq, ref newestAck);
                return length;
            case DataControlBits.Data when length > DataHeader:
                int pieces = BinaryPrimitives.ReadUInt16BigEndian(rest[7..]);
                if (pieces is 0 or > MostPieces) return 0;
                TakeData(seq, pieces, rest[DataHeader..length]);
                return length;
            default:
                return 0;
        }
    }

    /// <summary>Handles an acknowledgement. Each one resets the time-outs of all segments that are not acknowledged yet.</summary>
    void TakeAck(uint seq, ref uint newestAck)
    {
        RTO = DefaultRTO;
        for (int i = waitAckList.Count - 1; i >= 0; i--)
        {
            SendPackage package = waitAckList[i];
            package.RTO = DefaultRTO;
            if (package.SEQ != seq) continue;
            newestAck = Math.Max(newestAck, seq);
            waitAckList.RemoveAt(i);
            package.Release();
        }
    }

    void TakeData(uint seq, int pieces, ReadOnlySpan<byte> payload)
    {
        if (seq == 0)
        {
            Unpack(payload);
            return;
        }
        if (seq <= UNA || seq - UNA >= WindowSize) return;
        ref RecvPackage? slot = ref recvWind[seq % WindowSize];
        if (slot is null)
        {
            slot = RecvPackage.Create(payload, pieces);
            Slide();
        }
        SendAck(seq);
    }

    void Slide()
    {
        while (recvWind[(UNA + 1) % WindowSize] is { } next)
        {
            UNA++;
            recvWind[UNA % WindowSize] = null;
            recvBuffer.Enqueue(next);
        }
    }

    void CountPassedOver(uint newestAck)
    {
        foreach (SendPackage package in waitAckList)
        {
            if (package.SEQ < newestAck) package.Fastack++;
        }
    }

    void ReleaseUpTo(uint coUna)
    {
        for (int i = waitAckList.Count - 1; i >= 0; i--)
        {
            if (waitAckList[i].SEQ > coUna) continue;
            waitAckList[i].Release();
            waitAckList.RemoveAt(i);
        }
    }

    void Join(int pieces)
    {
        byte[] joined = ArrayPool<byte>.Shared.Rent(pieces * MaxDataLength);
        int length = 0;
        for (int i = 0; i < pieces; i++)
        {
            RecvPackage package = recvBuffer.Dequeue();
            if (length + package.Length <= joined.Length) package.Data.AsSpan(0, package.Length).CopyTo(joined.AsSpan(length));
            length += package.Length;
            package.Release();
        }
        if (length <= joined.Length) Unpack(joined.AsSpan(0, length));
        ArrayPool<byte>.Shared.Return(joined);
    }

    /// <summary>Queues a received message. A payload that is too short for an op code is ignored.</summary>
    void Unpack(ReadOnlySpan<byte> payload)
    {
        if (payload.Length < sizeof(uint)) return;
        MsgObject? message = MsgObject.Create((OpCode)BinaryPrimitives.ReadUInt32BigEndian(payload), payload[sizeof(uint)..]);
        arrived?.Invoke(ref message);
        if (message is null) return;
        lock (unpackedMessages) unpackedMessages.Enqueue(message);
    }
}
