namespace DravGame;

/// <summary>AI state that waits. An interrupted wait counts towards the next one.</summary>
public sealed class IdleState : AIState
{
    readonly WaitFrames keepTimer = new(15);

    public IdleState(StateBaseAI stateAI) : base(stateAI) => keepTimer.SetRunStart(false);

    public void SetIdleTime(VFixedPoint second) => keepTimer.SetWaitSecond(second);

    /// <summary>True when the character has waited long enough. Each call counts as one frame.</summary>
    public override bool Transition() => keepTimer.Update();
}
