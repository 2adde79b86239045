namespace DravGame;

/// <summary>Waits. A wait that was broken off is finished by the next one.</summary>
public sealed class IdleState : AIState
{
    readonly WaitFrames keepTimer = new(15);

    public IdleState(StateBaseAI stateAI) : base(stateAI) => keepTimer.SetRunStart(false);

    public void SetIdleTime(VFixedPoint second) => keepTimer.SetWaitSecond(second);

    /// <summary>True when the time is over. Each call counts as one frame.</summary>
    public override bool Transition() => keepTimer.Update();
}
