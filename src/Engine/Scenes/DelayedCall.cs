/*
 * Holds actions back until game time reaches their due time. DelayedCalls keeps them sorted by
 * Due; RunDue takes the due ones off the front and runs them, and Run puts a repeating call back
 * through Add. Cancel only clears IsPending, so a cancelled call stays listed until its time comes
 * and Run skips it.
 */
using System;
using System.Collections.Generic;

namespace Engine.Scenes;

/// <summary>A call that comes later, once or again and again, in game time.</summary>
public sealed class DelayedCall
{
    readonly SceneComponent owner;
    readonly Action call;
    readonly double every;

    internal DelayedCall(SceneComponent owner, float seconds, Action call, float every)
    {
        this.owner = owner;
        this.call = call;
        this.every = every;
        Due = Clock.GameSeconds + seconds;
    }

    public bool IsPending { get; private set; } = true;

    internal double Due { get; private set; }

    public void Cancel() => IsPending = false;

    internal void Run()
    {
        if (!IsPending) return;
        if (owner.IsDestroyed)
        {
            Cancel();
            return;
        }
        if (every > 0)
        {
            // Counted from the old due time, not the clock, so lateness does not add up: with an
            // interval of 0.5, a call due at 10 but run at 10.2 is next due at 10.5.
            Due += every;
            DelayedCalls.Add(this);
        }
        else IsPending = false;
        try { call(); }
        catch (Exception failure) { Log.Exception(failure, owner); }
    }
}

internal static class DelayedCalls
{
    /// <summary>Pending calls in the order of their times; calls for the same time in the order of their requests.</summary>
    static readonly List<DelayedCall> waiting = new();
    static readonly List<DelayedCall> due = new();

    public static void Reset()
    {
        waiting.Clear();
        due.Clear();
    }

    public static void Add(DelayedCall call)
    {
        int at = waiting.Count;
        while (at > 0 && waiting[at - 1].Due > call.Due) at--;
        waiting.Insert(at, call);
    }

    public static void RunDue()
    {
        while (due.Count < waiting.Count && waiting[due.Count].Due <= Clock.GameSeconds) due.Add(waiting[due.Count]);
        if (due.Count == 0) return;
        // Removed before they run, because Run may insert into this list; a repeat that is already
        // overdue waits for the next RunDue.
        waiting.RemoveRange(0, due.Count);
        foreach (var call in due) call.Run();
        due.Clear();
    }
}
