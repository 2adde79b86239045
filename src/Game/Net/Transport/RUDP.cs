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
    /// <summary>Sends a datagram; false when that has failed.</summary>
    public delegate bool SendFunc(byte[] bytes, int length);

    /// <summary>Called for each message before it is queued, on the thread of the connection. Setting the message to null removes it.</summary>
    public delegate void RecvCallback(ref MsgObject? message);

    public const ushort MaxDataLength = 1381;

    /// <summary>Number of segments that may wait for an acknowledgement at the same time.</summary>
    public const ushort MaxWaitingSendLength = 32;

    public const float DefaultRTO = 0.1f, MaxRTO = 2;

    const int DatagramSize = GameConst.UdpMTU, DatagramHeader = GameConst.UdpHeaderSize, DataHeader = GameConst.UdpDataSegmentHeaderSize, AckSize = 7;

    readonly uint sessionID;
    readonly SendFunc send;
    readonly RecvCallback? arrived;
    readonly Queue<MsgObject> unpackedMessages = new();

    /// <summary>Seconds that have passed on this connection: the sum of the time steps of <see cref="Update"/>.</summary>
    float clock;

    /// <summary>
    /// Seconds after which a new segment is sent again. 0 before the first acknowledgement: each call of <see cref="Update"/> then repeats segments.
    /// </summary>
    volatile float RTO;

    public RUDP(uint session, SendFunc sendFunc, RecvCallback? recvMessageCallback = null)
    {
        sessionID = session;
        send = sendFunc;
        arrived = recvMessageCallback;
    }

    /// <summary>Number of received messages that were not read yet. The caller should stop receiving when there are too many.</summary>
    public int Unread { get { lock (unpackedMessages) return unpackedMessages.Count; } }

    /// <summary>Number of segments that were not sent yet.</summary>
    public int Unsent { get { lock (sendQueue) return sendQueue.Count; } }

    /// <summary>Sends waiting segments and acknowledgements. Called in each pass of the thread of the connection.</summary>
    public void Update(float deltaTime)
    {
        clock += deltaTime;
        ProcessSendQueue();
    }

    public MsgObject? GetUnpackedMessage()
    {
        lock (unpackedMessages) return unpackedMessages.TryDequeue(out MsgObject? message) ? message : null;
    }

    /// <summary>Releases all buffers. No other thread may use the object any more.</summary>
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
