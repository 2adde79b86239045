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

    protected virtual int CaughtUpAt(int delay) =>
        looper.GetMaxFrameNoEstimated() - (state == LockstepState.Reconnect ? Math.Max(delay, Lockstep.FramesFarBehind) : delay);
}
