using System;
using System.Diagnostics;
using System.Linq;
using System.Threading;
using DravGame;

namespace DravNet;

// Measures the delay to the battle server and back, by a probe each half second.
public partial class RUDPConnection
{
    const int ProbeInterval = 500, HighPing = 460;

    /// <summary>How often each delay was measured, by delay in milliseconds. The last entry counts all higher delays.</summary>
    static readonly uint[] FrequencyCounting = new uint[HighPing + 1];

    /// <summary>Guards the probes: the main thread sends the first one of a new socket, possibly at the same time as the thread of the connection.</summary>
    readonly Lock pingLock = new();

    long socketCreateTime;
    int pingSeq, lastPingSeqRecv, lastPing, nextPingUpdate;

    public RUDPConnection() => OnPingUpdate = Count;

    /// <summary>Raised with the latest delay in milliseconds before each probe, on the thread of the connection.</summary>
    public event Action<int> OnPingUpdate;

    public static int MinPing { get; set; } = int.MaxValue;
    public static int MaxPing { get; set; }
    public static int NumExtremeHighPing { get; set; }

    /// <summary>Median delay to the battle server in milliseconds; 0 before the second measurement.</summary>
    public static int MedianPing
    {
        get
        {
            long total = FrequencyCounting.Sum(static count => count), sum = 0;
            if (total < 2) return 0;
            int ping = -1;
            while (sum < total / 2) sum += FrequencyCounting[++ping];
            return ping;
        }
    }

    /// <summary>Milliseconds since the socket was opened.</summary>
    public int CurrentTimestamp => (int)Stopwatch.GetElapsedTime(socketCreateTime).TotalMilliseconds;

    static void ResetStatistics()
    {
        (MinPing, MaxPing, NumExtremeHighPing) = (int.MaxValue, 0, 0);
        Array.Clear(FrequencyCounting);
    }

    static void Count(int ping)
    {
        if (ping < 0) MDebug.LogError($"ping value error {ping}");
        ping = Math.Max(ping, 0);
        FrequencyCounting[Math.Min(ping, HighPing)]++;
        if (ping >= HighPing)
        {
            NumExtremeHighPing++;
            return;
        }
        MaxPing = Math.Max(MaxPing, ping);
        MinPing = Math.Min(MinPing, ping);
    }

    void ResetPing()
    {
        lock (pingLock)
        {
            socketCreateTime = Stopwatch.GetTimestamp();
            nextPingUpdate = ProbeInterval;
        }
    }

    void UpdatePing()
    {
        int ping;
        lock (pingLock)
        {
            if (CurrentTimestamp < nextPingUpdate) return;
            int unanswered = pingSeq - 1 - lastPingSeqRecv;
            ping = lastPing + Math.Max(unanswered, 0) * ProbeInterval;
        }
        OnPingUpdate(ping);
        SendPing();
    }

    void SendPing()
    {
        network_delay_tos probe;
        lock (pingLock)
        {
            int now = CurrentTimestamp;
            probe = new network_delay_tos { seq = pingSeq++, timestamp = now };
            nextPingUpdate = now + ProbeInterval;
        }
        SendMessage(OpCode.REQ_NETWORK_DELAY_TOS, ProtoUtil.SerializeProto(probe), false);
    }

    void InternalReceiveMessage(ref MsgObject? message)
    {
        if (message?.msgID != OpCode.REP_NETWORK_DELAY_TOC) return;
        network_delay_toc reply;
        try { reply = ProtoUtil.DeserializeProto<network_delay_toc>(message); }
        catch (Exception) { return; }
        lock (pingLock)
        {
            lastPingSeqRecv = reply.seq;
            // A probe from before the last reconnection has a later timestamp, because the time is counted anew from there. It tells no delay.
            if (CurrentTimestamp - reply.timestamp is >= 0 and var delay) lastPing = delay;
        }
    }
}
