using System;
using System.Collections.Generic;

namespace DravGame;

/// <summary>The timers of a match. They run on logic time, in the order in which they were set, so that all clients agree.</summary>
public sealed class FixedTimerMgr : BattleSystemBase
{
    public const int InitialPoolSize = 200;

    /// <summary>Timers in the order in which they were set. A cleared timer leaves a null until the next update.</summary>
    readonly List<FixedTimer?> timers = new(InitialPoolSize);

    readonly CommonPool<FixedTimer> pool = CommonPool.CreatePool<FixedTimer>(InitialPoolSize);

    /// <summary>Handle for the next timer. 0 is never a handle.</summary>
    int uid = 1;

    /// <summary>Calls an action once after a delay in seconds, or repeatedly from then on. Returns the handle of the timer.</summary>
    public int SetTimer(VFixedPoint firstDelay, Action? action, VFixedPoint rate = default, bool isLoop = false) => isLoop
        ? SetTimer(action, firstDelay, VFixedPoint.Create(-1), rate)
        : SetTimer(action, firstDelay, VFixedPoint.Zero, VFixedPoint.Create(-1));

    /// <param name="triggerTime">Seconds until the timer's first call.</param>
    /// <param name="holdTime">Seconds for which the timer goes on after its first call; below 0 for unlimited.</param>
    /// <param name="intervalTime">Seconds between two calls; 0 or less for a call in every frame.</param>
    public int SetTimer(Action? action, VFixedPoint triggerTime, VFixedPoint holdTime, VFixedPoint intervalTime)
    {
        FixedTimer timer = pool.Spawn();
        timer.Init(triggerTime, holdTime, intervalTime, action, uid);
        timers.Add(timer);
        return uid++;
    }

    public void Clear(int handleId)
    {
        for (int i = 0; i < timers.Count; i++)
        {
            if (timers[i]?.GetHandle() != handleId) continue;
            GiveBack(i);
            return;
        }
    }

    /// <summary>Ends a timer and sets its handle to 0.</summary>
    public void Clear(ref int handleId)
    {
        if (handleId <= 0) return;
        Clear(handleId);
        handleId = 0;
    }

    public override void OnUpdate(VFixedPoint dt)
    {
        bool hasGaps = false;
        // Callbacks may add timers, which run in the same loop.
        for (int i = 0; i < timers.Count; i++)
        {
            if (timers[i] is { } timer)
            {
                if (timer.IsFinish()) GiveBack(i);
                else Update(timer, dt);
            }
            hasGaps |= timers[i] is null;
        }
        if (hasGaps) timers.RemoveAll(static timer => timer is null);
    }

    static void Update(FixedTimer timer, VFixedPoint dt)
    {
        try
        {
            timer.Update(dt);
        }
        catch (Exception failure)
        {
            MDebug.LogError(failure);
        }
    }

    void GiveBack(int place)
    {
        timers[place]!.Stop();
        pool.Recycle(timers[place]);
        timers[place] = null;
    }
}
