using System.Collections;

namespace DravGame.Framework;

/// <summary>
/// A coroutine that can be paused and stopped, reports its end, and survives changes of scene. If it is stopped while it waits, for example for some seconds,
/// it ends only after that wait.
/// </summary>
public sealed class Task
{
    /// <param name="manual">True when the task was stopped, false when it ran to its end.</param>
    public delegate void FinishedHandler(bool manual);

    static TaskRunner? taskRunner;

    static Task() => StaticState.OnReset(static () => taskRunner = null);

    readonly IEnumerator? routine;
    bool running, paused, manualStopped;

    /// <summary>Called when the task has ended. The handlers are removed after one call.</summary>
    public event FinishedHandler? finishedHandler;

    public Task(IEnumerator? c, bool autoStart = true, FinishedHandler? finishedHandler = null)
    {
        routine = c;
        this.finishedHandler = finishedHandler;
        if (autoStart) Start();
    }

    public void Start()
    {
        running = true;
        manualStopped = false;
        if (taskRunner.Live() is null)
        {
            var runner = new SceneObject("TaskRunner") { KeptAcrossScenes = true };
            taskRunner = runner.Add<TaskRunner>();
        }
        taskRunner!.Run(CallWrapper());
    }

    public void Stop()
    {
        manualStopped = true;
        running = false;
    }

    public void Pause() => paused = true;
    public void UnPause() => paused = false;

    IEnumerator CallWrapper()
    {
        yield return null;
        while (running)
        {
            if (paused) yield return null;
            else if (routine?.MoveNext() == true) yield return routine.Current;
            else running = false;
        }
        finishedHandler?.Invoke(manualStopped);
        finishedHandler = null;
    }
}

/// <summary>Component that runs the coroutines of all tasks.</summary>
public sealed class TaskRunner : SceneComponent;
