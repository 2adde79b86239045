namespace DravGame;

/// <summary>
/// Base class of everything that runs a behaviour tree from "content/ai". The files call the agent's public methods and read its public fields by name:
/// renaming a member breaks the files.
/// </summary>
public abstract class TreeAgent
{
    TreeRun? run;

    /// <summary>Loads the agent's tree. False when the file is missing or does not fit the agent's class.</summary>
    protected bool LoadTree(string name)
    {
        run = BehaviourTrees.Find(name, GetType()) is { } tree ? new TreeRun(tree, this) : null;
        return run is not null;
    }

    protected void UnloadTree() => run = null;

    /// <summary>Runs one step of the tree, once a logic frame. After a skipped frame all nodes start anew.</summary>
    protected TreeStatus StepTree(int frame) => run?.Step(frame) ?? TreeStatus.Invalid;
}
