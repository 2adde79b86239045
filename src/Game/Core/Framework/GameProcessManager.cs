using System.Collections.Generic;
using System.Linq;

namespace DravGame.Framework;

/// <summary>Updates the client's long activities, called processes, once per rendered frame, in the order in which they were attached.</summary>
public sealed class GameProcessManager : Singleton<GameProcessManager>
{
    /// <summary>Attached processes. Entries of processes that ended in the current pass are null until its end.</summary>
    readonly List<GameProcess?> processList = [];

    /// <summary>Starts a process, unless it is running already.</summary>
    public T AttachProcess<T>(T process) where T : GameProcess
    {
        if (process.IsAlive) return process;
        if (!processList.Contains(process)) processList.Add(process);
        process.OnInit();
        return process;
    }

    public T? GetProcess<T>() where T : GameProcess => processList.OfType<T>().FirstOrDefault();

    /// <summary>Updates all processes. Those attached during this pass are first updated in the next one.</summary>
    public void Update(float deltaTime)
    {
        int count = processList.Count;
        for (int i = 0; i < count && i < processList.Count; i++)
        {
            if (processList[i] is not { } process) continue;
            if (process.CurrentState == GameProcess.State.Running) process.OnUpdate(deltaTime);
            // The update may have aborted all processes and so replaced the entries of the list.
            if (!process.IsDead || i >= processList.Count || processList[i] != process) continue;
            processList[i] = null;
            process.OnExit();
        }
        processList.RemoveAll(static process => process is null);
    }

    /// <summary>Ends all activities of the client that run as a <see cref="GameProcess"/>, without calling their exit callbacks.</summary>
    public void AbortAllProcesses()
    {
        foreach (GameProcess? process in processList)
        {
            if (process is { IsAlive: true }) process.Exit();
        }
        processList.Clear();
    }
}
