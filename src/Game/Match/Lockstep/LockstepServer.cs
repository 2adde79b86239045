using System;
using DravGame.Framework;
using Kessbar;

namespace DravGame;

/// <summary>Hands the match its next frame when that is due.</summary>
public abstract class LockstepServer : GameProcess
{
    protected LockstepLooper looper = null!;
    protected LockstepState state;

    /// <summary>One frame had a wrong number. From then on the numbers are not looked at.</summary>
    bool isFrameMismatch;

    /// <summary>Percent; it never goes down.</summary>
    int fastForwardProcess;

    public LockstepState LockstepState => state;

    public override void OnInit()
    {
        base.OnInit();
        looper = Lockstep.Instance.Looper!;
        state = LockstepState.Disable;
    }

    public virtual int GetRemainFrameNum() => looper.GetRemainFrameNum();

    /// <param name="currentFrameNo">The last frame that was run.</param>
    /// <param name="delay">So many frames behind the newest one the match counts as caught up.</param>
    public abstract FrameOpers? GetFrame(int currentFrameNo, int delay);

    protected void UpdateFastforward(int currentFrameNo, int maxFrameNo)
    {
        if (state == LockstepState.Normal) return;
        if (currentFrameNo < maxFrameNo)
        {
            int progress = (int)((long)currentFrameNo * Lockstep.MaxFastForwardProgress / maxFrameNo);
            fastForwardProcess = Math.Max(fastForwardProcess, progress);
        }
        else FinishFastforward();
        if (!Lockstep.Instance.IsShowProgress) return;
        Util.CallMethod("LoadingCtrl", "OnReconnect", []);
        Util.CallMethod("LoadingCtrl", "RefreshPanel", [fastForwardProcess]);
    }

    protected FrameOpers? FrameNoCheck(FrameOpers? frame, int expectFrameNo)
    {
        if (frame is null || isFrameMismatch || frame.FrameNum == expectFrameNo) return frame;
        MDebug.LogError("lockstep", $"next frame no mismatch, expected {expectFrameNo}, get {frame.FrameNum}");
        Lockstep.Instance.RecycleFrame(frame);
        isFrameMismatch = true;
        return null;
    }

    /// <summary>Loading the match has turned it down.</summary>
    internal static void RestoreMusic() => LuaHelper.GetMusicManager().Live()?.Restore();

    void FinishFastforward()
    {
        fastForwardProcess = Lockstep.MaxFastForwardProgress;
        // What catching up has left behind goes now, not in the middle of play.
        GC.Collect(0);
        if (state == LockstepState.Reconnect) RestoreMusic();
        state = LockstepState.Normal;
        Lockstep.Instance.IsShowProgress = false;
    }
}
