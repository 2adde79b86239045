namespace DravGame;

/// <summary>AI state that waits. Frames of a wait that was interrupted are subtracted from the next wait.</summary>
public sealed class IdleState : AIState
{
    readonly WaitFrames keepTimer = new(15);

    public IdleState(StateBaseAI stateAI) : base(stateAI) => keepTimer.SetRunStart(false);

    public void SetIdleTime(VFixedPoint second) => keepTimer.SetWaitSecond(second);

    /// <summary>True when the character has waited long enough. Each call counts as one frame.</summary>
    public override bool Transition() => keepTimer.Update();
}
