using System;
using System.Collections.Generic;

namespace DravGame;

/// <summary>The timers of a match. They run on logic time, in the order in which they were set, so that all clients agree.</summary>
public sealed class FixedTimerMgr : BattleSystemBase
{
    public const int InitialPoolSize = 200;

    /// <summary>A cleared timer leaves a gap until the next update.</summary>
    readonly List<FixedTimer?> timers = new(InitialPoolSize);

    readonly CommonPool<FixedTimer> pool = CommonPool.CreatePool<FixedTimer>(InitialPoolSize);

    /// <summary>0 never names a timer.</summary>
    int uid = 1;

    /// <summary>Calls once after the delay, or then again and again.</summary>
    public int SetTimer(VFixedPoint firstDelay, Action? action, VFixedPoint rate = default, bool isLoop = false) => isLoop
        ? SetTimer(action, firstDelay, VFixedPoint.Create(-1), rate)
        : SetTimer(action, firstDelay, VFixedPoint.Zero, VFixedPoint.Create(-1));

    /// <param name="holdTime">How long it runs after the trigger; below 0 without end.</param>
    /// <param name="intervalTime">0 or less calls once a frame.</param>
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

    /// <summary>And forgets the handle.</summary>
    public void Clear(ref int handleId)
    {
        if (handleId <= 0) return;
        Clear(handleId);
        handleId = 0;
    }

    public override void OnUpdate(VFixedPoint dt)
    {
        bool hasGaps = false;
        // Callbacks add to the list: new timers run in the same walk.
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
