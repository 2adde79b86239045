using System;
using System.Collections;
using System.Collections.Generic;

namespace Engine.Scenes;

/// <summary>Something for which a routine can wait.</summary>
public interface IWait
{
    bool Done { get; }
}

/// <summary>Steps that run over several frames. A routine ends when its object is destroyed or switched off.</summary>
public sealed class Routine(SceneComponent owner, IEnumerator steps) : IWait
{
    /// <summary>A routine that yields this object goes on once everything has been drawn.</summary>
    public static readonly object FrameEnd = new();

    internal SceneComponent Owner { get; } = owner;
    internal bool WaitsForFrameEnd { get; private set; }

    IWait? awaited;
    double dueTime;
    int stepFrame;
    bool isStepping;

    public bool Done { get; private set; }

    public void Stop()
    {
        if (Done) return;
        Done = true;
        // A routine that stops itself runs on to its next yield first.
        if (!isStepping) CleanUp();
    }

    internal bool IsDue => !Done && !WaitsForFrameEnd
        && (awaited is not null ? awaited.Done : stepFrame < Clock.Frame && dueTime <= Clock.GameSeconds);

    internal bool IsDueAtFrameEnd => !Done && WaitsForFrameEnd;

    internal void Step()
    {
        awaited = null;
        WaitsForFrameEnd = false;
        dueTime = 0;
        stepFrame = Clock.Frame;
        isStepping = true;
        try
        {
            if (steps.MoveNext()) WaitFor(steps.Current);
            else Done = true;
        }
        catch (Exception failure)
        {
            Log.Exception(failure, Owner);
            Done = true;
        }
        isStepping = false;
        if (Done) CleanUp();
    }

    /// <summary>Disposes the routine's steps, which runs their "finally" blocks.</summary>
    void CleanUp()
    {
        try { (steps as IDisposable)?.Dispose(); }
        catch (Exception failure) { Log.Exception(failure, Owner); }
    }

    void WaitFor(object? yielded)
    {
        if (yielded == FrameEnd) WaitsForFrameEnd = true;
        else if (yielded is IWait wait) awaited = wait;
        else if (yielded is float or int or double) dueTime = Clock.GameSeconds + Convert.ToDouble(yielded);
    }
}

internal static class Routines
{
    static readonly List<Routine> running = new();

    public static void Reset() => running.Clear();

    public static void Start(Routine routine)
    {
        if (!routine.Owner.Object.ActiveInScene)
        {
            Log.Warning("A routine cannot start on an object that is switched off", routine.Owner);
            routine.Stop();
            return;
        }
        running.Add(routine);
        routine.Owner.RoutineCount++;
        routine.Step();
    }

    public static void StopAll(SceneComponent owner)
    {
        if (owner.RoutineCount == 0) return;
        // Only those that run now are stopped: the "finally" blocks of a stopped routine may start another one.
        for (int i = 0, count = running.Count; i < count; i++)
            if (running[i].Owner == owner) running[i].Stop();
    }

    /// <summary>Runs all routines that are due. A routine that waits for the end of another one goes on in the same frame.</summary>
    public static void RunDue()
    {
        bool found = running.Count > 0;
        while (found)
        {
            found = false;
            for (int i = 0; i < running.Count; i++)
            {
                if (!running[i].IsDue) continue;
                running[i].Step();
                found = true;
            }
        }
        DropDone();
    }

    public static void RunFrameEnd()
    {
        int count = running.Count;
        for (int i = 0; i < count; i++)
            if (running[i].IsDueAtFrameEnd) running[i].Step();
        DropDone();
    }

    static void DropDone() => running.RemoveAll(static r =>
    {
        if (r.Done) r.Owner.RoutineCount--;
        return r.Done;
    });
}
