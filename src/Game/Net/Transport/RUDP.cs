using System.Collections.Generic;
using DravGame;

namespace DravNet;

/// <summary>
/// Carries messages over datagrams that get lost, come twice or out of order. A reliable message is cut into numbered
/// segments, which are sent until the peer acknowledges them and handed out in order; an unreliable one is a datagram of
/// its own. The owner brings socket and clock: one thread calls <see cref="Recv"/> and <see cref="Update"/>; any other may
/// send and take messages. Both ends of a line are alike.
/// </summary>
public sealed partial class RUDP
{
    /// <summary>Transmits one datagram; false when it did not go out.</summary>
    public delegate bool SendFunc(byte[] bytes, int length);

    /// <summary>Sees each message before it is queued, on the network's thread; may take it away.</summary>
    public delegate void RecvCallback(ref MsgObject? message);

    public const ushort MaxDataLength = 1381;

    /// <summary>So many segments may be open at once.</summary>
    public const ushort MaxWaitingSendLength = 32;

    public const float DefaultRTO = 0.1f, MaxRTO = 2;

    const int DatagramSize = GameConst.UdpMTU, DatagramHeader = GameConst.UdpHeaderSize, DataHeader = GameConst.UdpDataSegmentHeaderSize, AckSize = 7;

    readonly uint sessionID;
    readonly SendFunc send;
    readonly RecvCallback? arrived;
    readonly Queue<MsgObject> unpackedMessages = new();

    /// <summary>Seconds of the owner's clock.</summary>
    float clock;

    /// <summary>The time-out for new segments; 0 until the peer has acknowledged one, which then are sent again at once.</summary>
    volatile float RTO;

    public RUDP(uint session, SendFunc sendFunc, RecvCallback? recvMessageCallback = null)
    {
        sessionID = session;
        send = sendFunc;
        arrived = recvMessageCallback;
    }

    /// <summary>Messages that nobody has taken yet. Whoever sees them pile up stops receiving.</summary>
    public int Unread { get { lock (unpackedMessages) return unpackedMessages.Count; } }

    /// <summary>Segments that have not gone out yet.</summary>
    public int Unsent { get { lock (sendQueue) return sendQueue.Count; } }

    /// <summary>Once each pass of the network's thread.</summary>
    public void Update(float deltaTime)
    {
        clock += deltaTime;
        ProcessSendQueue();
    }

    public MsgObject? GetUnpackedMessage()
    {
        lock (unpackedMessages) return unpackedMessages.TryDequeue(out MsgObject? message) ? message : null;
    }

    /// <summary>Only when no other thread uses it any more.</summary>
    public void Close()
    {
        foreach (SendPackage package in waitAckList) package.Release();
        waitAckList.Clear();
        while (sendBuffer.TryDequeue(out SendPackage? package))
        {
            if (package.SEQ == 0) package.Release();
        }
        while (sendQueue.TryDequeue(out SendPackage? package)) package.Release();
        while (recvBuffer.TryDequeue(out RecvPackage? package)) package.Release();
        while (GetUnpackedMessage() is { } message) message.Release();
    }
}
