using System;

namespace DravGame;

/// <summary>Source of frames for a match on a battle server.</summary>
public class LockstepNetServer(LockstepLooper looper) : LockstepServer(looper, LockstepState.Reconnect)
{
    public override void OnUpdate(float deltaTime)
    {
        looper.Update();
        if (state == LockstepState.Normal && looper.GetRemainFrameNum() >= Lockstep.MinStackedFrame) state = LockstepState.Fastforward;
    }

    public override FrameOpers? GetFrame(int currentFrameNo, int delay)
    {
        UpdateFastforward(currentFrameNo, CaughtUpAt(delay));
        return FrameNoCheck(looper.GetNextFrame(), currentFrameNo + 1);
    }

    /// <summary>
    /// Returns the number of the frame at which the match counts as caught up. After a broken line the average delay is as long as the break: without a limit,
    /// the client would show and play all that it has missed within a second.
    /// </summary>
    protected virtual int CaughtUpAt(int delay) => looper.GetMaxFrameNoEstimated()
        - (state == LockstepState.Reconnect ? Math.Max(delay, Lockstep.MostFramesBehind) : Math.Min(delay, Lockstep.MostFramesBehind));
}
