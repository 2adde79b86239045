namespace DravGame;

/// <summary>A part of a tree. It goes on when it was running in the frame before.</summary>
abstract class TreeNode(int index)
{
    /// <summary>Must hold in every step.</summary>
    public TreeTest? If;

    /// <summary>Must hold to begin.</summary>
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

/// <summary>Asks its children from the top in every step; the first that does not fail decides. So a row interrupts those below.</summary>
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

/// <summary>One child after another until one fails.</summary>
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

/// <summary>Calls an operation of the agent.</summary>
/// <param name="begin">Works out the arguments, which stay while the node runs. False when one of them is nobody.</param>
sealed class DoNode(int index, TreeTest? begin, TreeCall call) : TreeNode(index)
{
    protected override TreeStatus Act(TreeRun run, ref int place, bool goesOn) =>
        goesOn || begin is null || begin(run) ? call(run) : TreeStatus.Failure;
}
