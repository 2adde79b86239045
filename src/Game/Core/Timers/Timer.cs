using System;

namespace DravGame;

/// <summary>
/// Timer that waits, then fires on every update or at an interval until its hold time is over. All times are seconds, advanced by the frame time that the owner
/// passes in. An update first checks whether to fire and then adds its time, so the timer fires one update after its wait is over.
/// </summary>
public class Timer
{
    public delegate void EventHandler();
    public delegate void EventHandlerPara(object? argument);

    protected bool isRunning, isInitialised, isEnded;
    protected float triggerTime, curTriggerTime;
    protected float holdTime, curHoldTime;
    protected float intervalTime, curIntervalTime;

    public EventHandler? EventEnd, EventUpdate;
    public EventHandlerPara? EventUpdatePara;
    public object? ParaObject;

    /// <param name="holdTime">Seconds for which the timer keeps firing; 0 fires once, a negative value never ends.</param>
    /// <param name="intervalTime">Seconds between two firings; 0 or less fires on every update.</param>
    public Timer(float triggerTime, float holdTime, float intervalTime = -1) =>
        Restart(triggerTime, holdTime, intervalTime);

    public void Restart(float triggerTime, float holdTime, float intervalTime)
    {
        this.triggerTime = triggerTime;
        this.holdTime = holdTime;
        this.intervalTime = curIntervalTime = intervalTime;
        curTriggerTime = curHoldTime = 0;
        isRunning = true;
        isInitialised = isEnded = false;
    }

    /// <summary>True while a callback of the timer runs; the timer must not be reused during that.</summary>
    internal bool IsFiring { get; private set; }

    public bool IsFinish() => !isRunning;

    /// <summary>Ends the timer. Its end callback runs only if one of the timer's own callbacks calls this.</summary>
    public void Stop() => isRunning = false;

    public void Clear()
    {
        isRunning = false;
        EventEnd = EventUpdate = null;
        EventUpdatePara = null;
        ParaObject = null;
    }

    public float GetTriggerTime() => triggerTime;
    public float GetTriggerReleaseTime() => triggerTime - curTriggerTime;
    public float GetHoldReleaseTime() => holdTime - curHoldTime;

    public void ResetTriggerTime(float seconds)
    {
        triggerTime = seconds;
        curTriggerTime = 0;
    }

    public void ResetHoldTime(float seconds)
    {
        holdTime = seconds;
        curHoldTime = 0;
    }

    public void Update(float deltaTime)
    {
        if (!isRunning) return;
        if (curTriggerTime >= triggerTime)
        {
            CountHold(deltaTime);
            if (intervalTime <= 0) Do(deltaTime);
            else if (!FireIntervals(deltaTime)) return;
        }
        curTriggerTime += deltaTime;
    }

    protected virtual void OnInit() { }
    protected virtual void OnEnd() { }
    protected virtual void OnUpdate(float deltaTime) { }

    void CountHold(float delta)
    {
        if (holdTime < 0) return;
        if (curHoldTime >= holdTime)
        {
            isRunning = false;
            curIntervalTime -= curHoldTime - holdTime;
        }
        curHoldTime += delta;
    }

    /// <summary>Fires once for each interval that has passed. Returns false when the timer has ended.</summary>
    bool FireIntervals(float delta)
    {
        while (curIntervalTime >= intervalTime)
        {
            curIntervalTime -= intervalTime;
            Do(intervalTime);
            if (!isRunning) return false;
        }
        curIntervalTime += delta;
        return true;
    }

    void Do(float step)
    {
        IsFiring = true;
        if (!isInitialised)
        {
            OnInit();
            isInitialised = true;
        }
        OnUpdate(step);
        try { EventUpdate?.Invoke(); }
        catch (Exception failure) { MDebug.LogError("EventUpdate error:" + failure.Message); }
        try { EventUpdatePara?.Invoke(ParaObject); }
        catch (Exception failure) { MDebug.LogError("EventUpdatePara error:" + failure.Message); }

        if (!isRunning && !isEnded)
        {
            isEnded = true;
            OnEnd();
            EventEnd?.Invoke();
        }
        IsFiring = false;
    }
}
