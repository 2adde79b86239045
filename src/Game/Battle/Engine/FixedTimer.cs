using System;

namespace DravGame;

/// <summary>A timer of a match. After a delay it calls an action once an interval (or once a frame) until its hold time is over.</summary>
public sealed class FixedTimer
{
    int handle;
    bool isTicking;
    VFixedPoint curTriggerTime, triggerTime, holdTime, curHoldTime, intervalTime, curIntervalTime;
    Action? action;

    /// <param name="hold">Seconds for which the timer runs after the delay; below 0 for unlimited.</param>
    /// <param name="interval">Seconds between two calls; 0 or less for a call in every frame.</param>
    public void Init(VFixedPoint trigger, VFixedPoint hold, VFixedPoint interval, Action? callback, int handleId)
    {
        handle = handleId;
        isTicking = true;
        triggerTime = trigger;
        holdTime = hold;
        // The timer's first call comes right after the delay, not an interval later.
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
        // Times are tested before the length of the frame is added, so a delay of 0 calls the action in the first update.
        if (curTriggerTime >= triggerTime && !Run(delta)) return;
        curTriggerTime += delta;
    }

    /// <summary>
    /// Advances the timer by one frame after its delay, and makes the calls that are due. False when the timer has ended, or when a callback has cleared it:
    /// the object may then already serve as another timer.
    /// </summary>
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
