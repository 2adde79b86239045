namespace DravGame;

/// <summary>Behaviour tree node that is a state machine: it stays in a state until the condition of one of that state's transitions holds.</summary>
sealed class MachineNode(int index, MachineState[] states) : TreeNode(index)
{
    /// <param name="place">Number of the machine's current state, from 1; 0 before the first state is entered.</param>
    protected override TreeStatus Act(TreeRun run, ref int place, bool goesOn)
    {
        if (place == 0) Enter(run, ref place, 0);
        MachineState state = states[place - 1];
        state.Update?.Invoke(run);
        foreach (MachineWay way in state.Ways)
        {
            if (!way.When(run)) continue;
            state.Exit?.Invoke(run);
            way.Do?.Invoke(run);
            Enter(run, ref place, way.To);
            break;
        }
        return TreeStatus.Running;
    }

    void Enter(TreeRun run, ref int place, int state)
    {
        place = state + 1;
        states[state].Enter?.Invoke(run);
    }
}

sealed record MachineState(TreeTest? Enter, TreeTest? Update, TreeTest? Exit, MachineWay[] Ways);

sealed record MachineWay(int To, TreeTest When, TreeTest? Do);
