using System;

namespace DravGame;

/// <summary>The frames of a match on a battle server.</summary>
public class LockstepNetServer : LockstepServer
{
    const int SlowStart = 30;

    public override void OnInit()
    {
        base.OnInit();
        state = LockstepState.Reconnect;
    }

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

    /// <summary>A slow machine never gets quite to the newest frame: two seconds behind it, its player sees the match.</summary>
    protected virtual int CaughtUpAt(int delay) => looper.GetMaxFrameNoEstimated() - (state == LockstepState.Reconnect ? Math.Max(delay, SlowStart) : delay);
}
