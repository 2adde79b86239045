using System;

namespace DravGame;

/// <summary>A timer of the match: waits, then calls once an interval (or once a frame) until its hold has run out.</summary>
public sealed class FixedTimer
{
    int handle;
    bool isTicking;
    VFixedPoint curTriggerTime, triggerTime, holdTime, curHoldTime, intervalTime, curIntervalTime;
    Action? action;

    /// <param name="hold">Below 0 it never ends.</param>
    /// <param name="interval">0 or less calls once a frame.</param>
    public void Init(VFixedPoint trigger, VFixedPoint hold, VFixedPoint interval, Action? callback, int handleId)
    {
        handle = handleId;
        isTicking = true;
        triggerTime = trigger;
        holdTime = hold;
        // The first call comes at the start, not an interval later.
        intervalTime = curIntervalTime = interval;
        curTriggerTime = curHoldTime = VFixedPoint.Zero;
        action = callback;
    }

    public int GetHandle() => handle;
    public bool IsFinish() => !isTicking;
    public void Do() => action?.Invoke();

    public void Stop()
    {
        isTicking = false;
        action = null;
        triggerTime = holdTime = intervalTime = curTriggerTime = curHoldTime = curIntervalTime = VFixedPoint.Zero;
    }

    public void Update(VFixedPoint delta)
    {
        if (!isTicking) return;
        // Times are tested before the frame is added, so a delay of 0 runs in the first update.
        if (curTriggerTime >= triggerTime && !Run(delta)) return;
        curTriggerTime += delta;
    }

    /// <summary>False once the timer has ended, or a callback cleared it: then it may already serve somebody else.</summary>
    bool Run(VFixedPoint delta)
    {
        int own = handle;
        if (holdTime >= VFixedPoint.Zero)
        {
            if (curHoldTime >= holdTime)
            {
                isTicking = false;
                curIntervalTime -= curHoldTime - holdTime;
            }
            curHoldTime += delta;
        }
        if (intervalTime <= VFixedPoint.Zero)
        {
            Do();
            return isTicking && handle == own;
        }
        while (curIntervalTime >= intervalTime)
        {
            curIntervalTime -= intervalTime;
            Do();
            if (!isTicking || handle != own) return false;
        }
        curIntervalTime += delta;
        return isTicking;
    }
}
