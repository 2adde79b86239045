namespace DravGame;

/// <summary>A node of a behaviour tree. It continues when it was running in the previous frame, else it starts anew.</summary>
abstract class TreeNode(int index)
{
    /// <summary>Condition that must hold whenever the tree node runs; null for none.</summary>
    public TreeTest? If;

    /// <summary>Condition that must hold for the tree node to start; null for none.</summary>
    public TreeTest? When;

    public TreeStatus Step(TreeRun run)
    {
        ref NodeMemory memory = ref run.Nodes[index];
        bool goesOn = memory.GoesOnIn == run.Frame;
        if (If is not null && !If(run) || !goesOn && When is not null && !When(run)) return TreeStatus.Failure;
        TreeStatus status = Act(run, ref memory.Place, goesOn);
        if (status == TreeStatus.Running) memory.GoesOnIn = run.Frame + 1;
        return status;
    }

    protected abstract TreeStatus Act(TreeRun run, ref int place, bool goesOn);
}

/// <summary>Tree node that runs its children from the top in every step until one does not fail. A child can thus interrupt those below it.</summary>
sealed class FirstNode(int index, TreeNode[] children) : TreeNode(index)
{
    protected override TreeStatus Act(TreeRun run, ref int place, bool goesOn)
    {
        foreach (TreeNode child in children)
        {
            TreeStatus status = child.Step(run);
            if (status != TreeStatus.Failure) return status;
        }
        return TreeStatus.Failure;
    }
}

/// <summary>Tree node that runs its children one after another until one fails.</summary>
sealed class AllNode(int index, TreeNode[] children) : TreeNode(index)
{
    protected override TreeStatus Act(TreeRun run, ref int place, bool goesOn)
    {
        if (!goesOn) place = 0;
        for (; place < children.Length; place++)
        {
            TreeStatus status = children[place].Step(run);
            if (status != TreeStatus.Success) return status;
        }
        return TreeStatus.Success;
    }
}

/// <summary>Tree node that calls a method of the agent.</summary>
/// <param name="begin">Computes the arguments, which stay the same while the node runs. False when an object among them is null.</param>
sealed class DoNode(int index, TreeTest? begin, TreeCall call) : TreeNode(index)
{
    protected override TreeStatus Act(TreeRun run, ref int place, bool goesOn) =>
        goesOn || begin is null || begin(run) ? call(run) : TreeStatus.Failure;
}
