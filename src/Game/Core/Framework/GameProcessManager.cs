using System.Collections.Generic;
using System.Linq;

namespace DravGame.Framework;

/// <summary>Runs the processes once per rendered frame, in the order in which they came.</summary>
public sealed class GameProcessManager : Singleton<GameProcessManager>
{
    /// <summary>A process that has taken its leave is nothing until the pass is over.</summary>
    readonly List<GameProcess?> processList = [];

    /// <summary>A process that runs already is left alone.</summary>
    public T AttachProcess<T>(T process) where T : GameProcess
    {
        if (process.IsAlive) return process;
        if (!processList.Contains(process)) processList.Add(process);
        process.OnInit();
        return process;
    }

    public T? GetProcess<T>() where T : GameProcess => processList.OfType<T>().FirstOrDefault();

    /// <summary>What is attached meanwhile has its first update in the next pass.</summary>
    public void Update(float deltaTime)
    {
        int count = processList.Count;
        for (int i = 0; i < count && i < processList.Count; i++)
        {
            if (processList[i] is not { } process) continue;
            if (process.CurrentState == GameProcess.State.Running) process.OnUpdate(deltaTime);
            // Its update may have aborted all processes, and the list is another one now.
            if (!process.IsDead || i >= processList.Count || processList[i] != process) continue;
            processList[i] = null;
            process.OnExit();
        }
        processList.RemoveAll(static process => process is null);
    }

    /// <summary>Ends them without calling their exit callbacks.</summary>
    public void AbortAllProcesses()
    {
        foreach (GameProcess? process in processList)
        {
            if (process is { IsAlive: true }) process.Exit();
        }
        processList.Clear();
    }
}
