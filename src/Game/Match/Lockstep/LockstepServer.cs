using System;
using DravGame.Framework;
using Kessbar;

namespace DravGame;

/// <summary>Base of the sources of frames: returns the next frame of a match when it is due.</summary>
/// <param name="looper">Puts the frames of this match in order.</param>
/// <param name="state">How far the client lags behind the match when it starts.</param>
public abstract class LockstepServer(LockstepLooper looper, LockstepState state) : GameProcess
{
    protected readonly LockstepLooper looper = looper;
    protected LockstepState state = state;

    /// <summary>True once a frame with a wrong number was reported and dropped. The numbers of all later frames are accepted unchecked.</summary>
    bool isFrameMismatch;

    /// <summary>Progress of catching up in percent; never decreases.</summary>
    int fastForwardProcess;

    public LockstepState LockstepState => state;

    /// <summary>Speed at which the match is shown, relative to real time.</summary>
    public virtual float Speed => 1;

    public virtual int GetRemainFrameNum() => looper.GetRemainFrameNum();

    /// <param name="currentFrameNo">Number of the last frame that was run.</param>
    /// <param name="delay">Number of frames behind the newest one at which the match counts as caught up.</param>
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

    /// <summary>Restores the volume of music and sounds, which are silent while a match loads and catches up.</summary>
    internal static void RestoreMusic() => LuaHelper.GetMusicManager().Live()?.Restore();

    void FinishFastforward()
    {
        fastForwardProcess = Lockstep.MaxFastForwardProgress;
        // Collects the garbage of catching up now, not in the middle of play.
        GC.Collect(0);
        if (state == LockstepState.Reconnect)
        {
            RestoreMusic();
            // The countdowns of buffs that began while many frames ran at once are up to some seconds ahead.
            if (BattleEngine.Current is { BuffMgr: { } buffs }) buffs.ShowAnew();
        }
        state = LockstepState.Normal;
        Lockstep.Instance.IsShowProgress = false;
    }
}
