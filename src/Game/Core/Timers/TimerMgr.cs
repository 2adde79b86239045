using System.Collections.Generic;
using DravGame.Framework;

namespace DravGame;

/// <summary>
/// Timers that are advanced together, in the order in which they were added. The timers that <c>Wait</c> returns are pooled: drop
/// the reference when the timer ends.
/// </summary>
public sealed class TimerMgr
{
    const int InitialPoolSize = 64;

    static CommonPool<Timer> Pool = NewPool();

    readonly List<Timer> timers = new();

    static TimerMgr() => StaticState.OnReset(static () => Pool = NewPool());

    public Timer Wait(float triggerTime, Timer.EventHandler updateEvent) => Wait(triggerTime, 0, -1, updateEvent);

    public Timer Wait(float triggerTime, float holdTime, Timer.EventHandler updateEvent) =>
        Wait(triggerTime, holdTime, -1, updateEvent);

    public Timer Wait(float triggerTime, float holdTime, float intervalTime, Timer.EventHandler updateEvent)
    {
        Timer timer = Start(triggerTime, holdTime, intervalTime);
        timer.EventUpdate += updateEvent;
        return timer;
    }

    public Timer Wait(float triggerTime, object? param, Timer.EventHandlerPara updateEvent) =>
        Wait(triggerTime, 0, -1, param, updateEvent);

    public Timer Wait(float triggerTime, float holdTime, object? param, Timer.EventHandlerPara updateEvent) =>
        Wait(triggerTime, holdTime, -1, param, updateEvent);

    public Timer Wait(float triggerTime, float holdTime, float intervalTime, object? param, Timer.EventHandlerPara updateEvent)
    {
        Timer timer = Start(triggerTime, holdTime, intervalTime);
        timer.EventUpdatePara += updateEvent;
        timer.ParaObject = param;
        return timer;
    }

    public void AddTimer(Timer? timer)
    {
        if (timer is not null) timers.Add(timer);
    }

    public int GetCount() => timers.Count;

    /// <summary>Advances all timers, also those that a callback adds meanwhile. Timers that end are removed in the next update.</summary>
    public void OnUpdate(float delta) => UpdateTimer(delta, timers);

    /// <summary>Advances the timers of a list. Returns true when the list is empty.</summary>
    public static bool UpdateTimer(float delta, List<Timer> timerList)
    {
        for (int i = 0; i < timerList.Count;)
        {
            if (timerList[i].IsFinish()) InternalRemoveTimer(timerList, i);
            else timerList[i++].Update(delta);
        }
        return timerList.Count == 0;
    }

    public void Clear()
    {
        for (int i = timers.Count - 1; i >= 0; i--) InternalRemoveTimer(timers, i);
    }

    /// <summary>Removes the timers that still have to wait <paramref name="time"/> seconds or more before they first fire.</summary>
    public void Clear(float time)
    {
        for (int i = timers.Count - 1; i >= 0; i--)
        {
            if (timers[i].GetTriggerReleaseTime() >= time) InternalRemoveTimer(timers, i);
        }
    }

    public void Clear(Timer timer) => InternalRemoveTimer(timers, timers.IndexOf(timer));

    Timer Start(float triggerTime, float holdTime, float intervalTime)
    {
        Timer timer = Pool.Spawn();
        timer.Restart(triggerTime, holdTime, intervalTime);
        timers.Add(timer);
        return timer;
    }

    /// <summary>Removes a timer without calling its end callback. Timers made by <c>Wait</c> go back to the pool.</summary>
    public static void InternalRemoveTimer(List<Timer> timers, int index)
    {
        if (index < 0 || index >= timers.Count) return;
        Timer timer = timers[index];
        timers.RemoveAt(index);
        timer.Clear();
        if (timer.GetType() == typeof(Timer) && !timer.IsFiring) Pool.Recycle(timer);
    }

    static CommonPool<Timer> NewPool() => CommonPool.CreatePool(static () => new Timer(0, 0, 0), InitialPoolSize);
}
