using System.Collections;

namespace DravGame.Framework;

/// <summary>
/// A routine that can be paused and stopped, and tells when it has ended. It outlives scenes. Stopping
/// takes effect when the wait that the routine asked for is over.
/// </summary>
public sealed class Task
{
    /// <param name="manual">It was stopped; else it ran out.</param>
    public delegate void FinishedHandler(bool manual);

    static TaskRunner? _taskRunner;

    static Task() => StaticState.OnReset(static () => _taskRunner = null);

    readonly IEnumerator? _routine;
    bool _running, _paused, _manualStopped;

    /// <summary>Called once; dropped after that.</summary>
    public event FinishedHandler? finishedHandler;

    public Task(IEnumerator? c, bool autoStart = true, FinishedHandler? finishedHandler = null)
    {
        _routine = c;
        this.finishedHandler = finishedHandler;
        if (autoStart) Start();
    }

    public void Start()
    {
        _running = true;
        _manualStopped = false;
        if (_taskRunner.Live() is null)
        {
            var runner = new SceneObject("TaskRunner") { KeptAcrossScenes = true };
            _taskRunner = runner.Add<TaskRunner>();
        }
        _taskRunner!.Run(CallWrapper());
    }

    public void Stop()
    {
        _manualStopped = true;
        _running = false;
    }

    public void Pause() => _paused = true;
    public void UnPause() => _paused = false;

    IEnumerator CallWrapper()
    {
        yield return null;
        while (_running)
        {
            if (_paused) yield return null;
            else if (_routine?.MoveNext() == true) yield return _routine.Current;
            else _running = false;
        }
        finishedHandler?.Invoke(_manualStopped);
        finishedHandler = null;
    }
}

/// <summary>Runs the steps of all tasks.</summary>
public sealed class TaskRunner : SceneComponent;
