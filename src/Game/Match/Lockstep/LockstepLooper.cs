using System.Collections.Generic;
using DravNet;

namespace DravGame;

/// <summary>
/// Makes one line without gaps of the frames that arrive early, late, twice or not at all. What the line holds is
/// final: only a frame that the server has left out may become a blank one.
/// </summary>
public sealed partial class LockstepLooper : ILockstepProtoHandler
{
    /// <summary>Before each frame record of a message stand its number and its length.</summary>
    const int EntryHeaderSize = 6;

    readonly FrameRingBuffer windowBuffer = new();
    readonly Queue<FrameOpers> frameQueue = new(64);

    /// <summary>The next frame of the line.</summary>
    int nextHandledFrameNO = Lockstep.FirstFrameNo;

    public LockstepStatistics Statistics { get; set; } = new();

    public FrameOpers? GetNextFrame() => frameQueue.TryDequeue(out FrameOpers? frame) ? frame : null;
    public int GetRemainFrameNum() => frameQueue.Count;
    public bool IsThereTooManyUnproceesedFrames() => frameQueue.Count > Lockstep.MinStackedFrame;
    public int GetMaxFrameNoInQueue() => nextHandledFrameNO - 1;

    /// <summary>The newest frame that is here or on its way in pages.</summary>
    public int GetMaxFrameNoEstimated() => System.Math.Max(GetMaxFrameNoInQueue(), reconnectServerFrameNo);

    /// <summary>Null when the data ends before the frame.</summary>
    public static FrameOpers? CreateFrame(RecyclableStreamReader? reader)
    {
        FrameOpers frame = Lockstep.Instance.CreateFrame();
        if (reader is null || frame.Deserialize(reader)) return frame;
        Lockstep.Instance.RecycleFrame(frame);
        return null;
    }

    /// <summary>Called only in matches without a server, whose frames cannot get lost.</summary>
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

    /// <summary>The newest frame comes first; behind it may follow those before it, in case they were lost.</summary>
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

    /// <summary>A damaged record is as good as none: its frame is still missing.</summary>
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
        // Pages bring those; how many is unknown until the server has answered.
        if (isReconnecting && (reconnectServerFrameNo < Lockstep.FirstFrameNo || frameNo <= reconnectServerFrameNo)) return true;
        return windowBuffer.Holds(frameNo);
    }

    /// <summary>Moves on what continues the line.</summary>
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
