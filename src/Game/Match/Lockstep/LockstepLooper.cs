using System.Collections.Generic;
using DravNet;

namespace DravGame;

/// <summary>
/// Puts the frames of a match, which arrive early, late, twice or not at all, into a queue without gaps. Queued frames are final, so
/// a frame is replaced by a blank one only when the server has left it out as empty.
/// </summary>
public sealed partial class LockstepLooper : ILockstepProtoHandler
{
    /// <summary>Bytes before each frame record in a message: the frame number (4) and the length of the record (2).</summary>
    const int EntryHeaderSize = 6;

    readonly FrameRingBuffer windowBuffer = new();
    readonly Queue<FrameOpers> frameQueue = new(64);

    /// <summary>Number of the next frame to put into the queue of frames to run.</summary>
    int nextHandledFrameNO = Lockstep.FirstFrameNo;

    public LockstepStatistics Statistics { get; set; } = new();

    public FrameOpers? GetNextFrame() => frameQueue.TryDequeue(out FrameOpers? frame) ? frame : null;
    public int GetRemainFrameNum() => frameQueue.Count;
    public bool IsThereTooManyUnproceesedFrames() => frameQueue.Count > Lockstep.MinStackedFrame;
    public int GetMaxFrameNoInQueue() => nextHandledFrameNO - 1;

    /// <summary>Returns the number of the newest frame that has arrived, or that is on its way because the client has entered a running battle.</summary>
    public int GetMaxFrameNoEstimated() => System.Math.Max(GetMaxFrameNoInQueue(), reconnectServerFrameNo);

    /// <summary>Reads a frame; null when the data ends too early. Without a reader the frame is empty.</summary>
    public static FrameOpers? CreateFrame(RecyclableStreamReader? reader)
    {
        FrameOpers frame = Lockstep.Instance.CreateFrame();
        if (reader is null || frame.Deserialize(reader)) return frame;
        Lockstep.Instance.RecycleFrame(frame);
        return null;
    }

    /// <summary>Queues a frame of an offline match, where frames cannot get lost.</summary>
    public void OnReceiveLocalFrame(FrameOpers frame)
    {
        if (frame.FrameNum - nextHandledFrameNO >= Lockstep.WindowSize)
        {
            MDebug.LogError("lockstep", $"local frame {frame.FrameNum} is too far ahead of {nextHandledFrameNO}");
            Lockstep.Instance.RecycleFrame(frame);
            return;
        }
        RepaitBlankFrames(frame.FrameNum - 1);
        EnqueenFrameCommand(frame);
    }

    /// <summary>Reads a message with the newest frame, followed by earlier frames in case they were lost.</summary>
    public void OnRecevedLockstepFrame(MsgObject msg)
    {
        using var reader = RecyclableStreamReader.Create(msg.msgBody, 0, msg.getLen());
        int taken = 0;
        while (reader.LeftSize >= EntryHeaderSize)
        {
            int frameNo = reader.ReadInt32();
            if (IsFrameReceived(frameNo)) break;
            if (frameNo - windowBuffer.DesireFrameNo >= Lockstep.WindowSize)
            {
                InternalHandleFrameWindowFull();
                return;
            }
            reader.ReadUInt16();
            if (ReadFrame(reader, frameNo) is not { } frame) break;
            windowBuffer.Insert(frame);
            if (frameNo == windowBuffer.DesireFrameNo) SyncFrameWindow();
            taken++;
        }
        if (windowBuffer.DesireFrameNo < windowBuffer.MaxReceivedFrameNO) HandleFrameLoss();
        LockstepManager.CalcStartTime(windowBuffer.MaxReceivedFrameNO);
        if (taken > 1) Statistics.RedundantFrames += taken - 1;
    }

    /// <summary>Reads a frame. Returns null for a damaged record, whose frame then still counts as missing.</summary>
    static FrameOpers? ReadFrame(RecyclableStreamReader reader, int frameNo)
    {
        FrameOpers? frame = CreateFrame(reader);
        if (frame?.FrameNum == frameNo) return frame;
        MDebug.LogError("lockstep", $"frame {frameNo} is damaged");
        Lockstep.Instance.RecycleFrame(frame);
        return null;
    }

    bool IsFrameReceived(int frameNo)
    {
        if (frameNo < windowBuffer.DesireFrameNo) return true;
        // Frames that the client missed before it entered the battle arrive in pages, so they count as received. Until the server has replied, all frames do:
        // the number of the last missed one is still unknown.
        if (isReconnecting && (reconnectServerFrameNo < Lockstep.FirstFrameNo || frameNo <= reconnectServerFrameNo)) return true;
        return windowBuffer.Holds(frameNo);
    }

    /// <summary>Moves the frames that continue the sequence from the buffer into the queue of frames to run.</summary>
    void SyncFrameWindow()
    {
        if (isReconnecting) return;
        bool hasMoved = false;
        while (windowBuffer.Pop() is { } frame)
        {
            EnqueenFrameCommand(frame);
            hasMoved = true;
        }
        if (hasMoved && lastNetAliveFrame != Clock.Frame) RefreshTimeout();
    }

    void EnqueenFrameCommand(FrameOpers frame)
    {
        if (frame.FrameNum != nextHandledFrameNO)
        {
            Lockstep.Instance.RecycleFrame(frame);
            return;
        }
        nextHandledFrameNO++;
        frameQueue.Enqueue(frame);
        Lockstep.Instance.Recorder?.RecordFrame(frame);
    }

    void RepaitBlankFrames(int maxFrameNo)
    {
        while (nextHandledFrameNO <= maxFrameNo)
        {
            FrameOpers blank = Lockstep.Instance.CreateFrame();
            blank.FrameNum = nextHandledFrameNO;
            EnqueenFrameCommand(blank);
        }
    }
}
