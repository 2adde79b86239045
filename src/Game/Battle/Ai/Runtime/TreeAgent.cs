namespace DravGame;

/// <summary>
/// Whoever thinks by a file of "content/ai". The file calls the agent's public methods and reads its public fields by
/// name: renaming one breaks the files.
/// </summary>
public abstract class TreeAgent
{
    TreeRun? run;

    /// <summary>False when there is no such file, or it does not fit this class.</summary>
    protected bool LoadTree(string name)
    {
        run = BehaviourTrees.Find(name, GetType()) is { } tree ? new TreeRun(tree, this) : null;
        return run is not null;
    }

    protected void UnloadTree() => run = null;

    /// <summary>One step a logic frame. A frame left out ends whatever was going on.</summary>
    protected TreeStatus StepTree(int frame) => run?.Step(frame) ?? TreeStatus.Invalid;
}
