using System;
using System.Buffers;
using System.Buffers.Binary;
using System.Collections.Generic;

namespace DravNet;

public sealed partial class RUDP
{
    /// <summary>Number of datagrams with acknowledgements of later segments after which a segment is sent again.</summary>
    const int MostPassedOver = 2;

    /// <summary>Segments that wait to be sent. The lock on this queue also guards the next sequence number.</summary>
    readonly Queue<SendPackage> sendQueue = new(64);

    /// <summary>Segments that the current call of <see cref="Update"/> sends.</summary>
    readonly Queue<SendPackage> sendBuffer = new(64);

    /// <summary>Segments that were sent and are not acknowledged yet, by their number.</summary>
    readonly List<SendPackage> waitAckList = new(MaxWaitingSendLength);

    readonly byte[] datagram = new byte[DatagramSize];
    uint currentSEQ = 1;

    public void SendMessage(OpCode opCode, byte[]? bytes, bool isReliable) => SendMessage(opCode, bytes ?? [], bytes?.Length ?? 0, isReliable);

    public void SendMessage(OpCode opCode, byte[] bytes, int length, bool isReliable)
    {
        byte[] payload = ArrayPool<byte>.Shared.Rent(length + sizeof(uint));
        BinaryPrimitives.WriteUInt32BigEndian(payload, (uint)opCode);
        bytes.AsSpan(0, length).CopyTo(payload.AsSpan(sizeof(uint)));
        var message = payload.AsSpan(0, length + sizeof(uint));
        if (isReliable) Queue(message);
        else SendRaw(message);
        ArrayPool<byte>.Shared.Return(payload);
    }

    /// <summary>Sends the payload at once, in a datagram of its own.</summary>
    void SendRaw(ReadOnlySpan<byte> payload)
    {
        int length = DatagramHeader + DataHeader + payload.Length;
        byte[] bytes = ArrayPool<byte>.Shared.Rent(length);
        WriteDataSegment(bytes.AsSpan(DatagramHeader), payload, 0, 1);
        Send(bytes, length);
        ArrayPool<byte>.Shared.Return(bytes);
    }

    /// <summary>Splits a payload into segments, which the next calls of <see cref="Update"/> send.</summary>
    void Queue(ReadOnlySpan<byte> payload)
    {
        int pieces = (payload.Length + MaxDataLength - 1) / MaxDataLength;
        lock (sendQueue)
        {
            for (int i = 0; i < pieces; i++)
            {
                var piece = payload.Slice(i * MaxDataLength, Math.Min(MaxDataLength, payload.Length - i * MaxDataLength));
                SendPackage package = SendPackage.Create(piece.Length + DataHeader, currentSEQ++);
                package.RTO = RTO;
                WriteDataSegment(package.Content, piece, package.SEQ, pieces);
                sendQueue.Enqueue(package);
            }
        }
    }

    static void WriteDataSegment(Span<byte> into, ReadOnlySpan<byte> payload, uint seq, int pieces)
    {
        BinaryPrimitives.WriteUInt16BigEndian(into, (ushort)(payload.Length + DataHeader - sizeof(ushort)));
        into[2] = (byte)DataControlBits.Data;
        BinaryPrimitives.WriteUInt32BigEndian(into[3..], seq);
        BinaryPrimitives.WriteUInt16BigEndian(into[7..], (ushort)pieces);
        payload.CopyTo(into[DataHeader..]);
    }

    void SendAck(uint seq)
    {
        // The header of the next datagram already acknowledges this segment.
        if (seq < UNA) return;
        SendPackage package = SendPackage.Create(AckSize, 0);
        BinaryPrimitives.WriteUInt16BigEndian(package.Content, AckSize - sizeof(ushort));
        package.Content[2] = (byte)DataControlBits.Ack;
        BinaryPrimitives.WriteUInt32BigEndian(package.Content.AsSpan(3), seq);
        sendBuffer.Enqueue(package);
    }

    void ProcessSendQueue()
    {
        lock (sendQueue)
        {
            while (waitAckList.Count < MaxWaitingSendLength && sendQueue.TryDequeue(out SendPackage? package))
            {
                package.LastSendTimestamp = clock;
                waitAckList.Add(package);
                sendBuffer.Enqueue(package);
            }
        }
        ResendLost();
        FillDatagrams();
    }

    void ResendLost()
    {
        for (int i = 0; i < waitAckList.Count; i++)
        {
            SendPackage package = waitAckList[i];
            if (package.Fastack >= MostPassedOver) package.Fastack = 0;
            else if (clock - package.LastSendTimestamp > package.RTO) package.RTO = RTO = Math.Min(RTO * 1.5f, MaxRTO);
            else continue;
            package.LastSendTimestamp = clock;
            sendBuffer.Enqueue(package);
        }
    }

    void FillDatagrams()
    {
        int length = DatagramHeader;
        while (sendBuffer.TryDequeue(out SendPackage? package))
        {
            if (length + package.Length > DatagramSize)
            {
                Send(datagram, length);
                length = DatagramHeader;
            }
            package.Content.AsSpan(0, package.Length).CopyTo(datagram.AsSpan(length));
            length += package.Length;
            if (package.SEQ == 0) package.Release();
        }
        if (length > DatagramHeader) Send(datagram, length);
    }

    /// <summary>Sends a datagram. A failure is treated like a loss on the way.</summary>
    void Send(byte[] bytes, int length)
    {
        BinaryPrimitives.WriteUInt32BigEndian(bytes.AsSpan(2), sessionID);
        BinaryPrimitives.WriteUInt32BigEndian(bytes.AsSpan(6), UNA);
        BinaryPrimitives.WriteUInt16BigEndian(bytes, CRCCheck.crc16(bytes, 2, length));
        send(bytes, length);
    }
}
