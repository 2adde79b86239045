namespace DravGame;

/// <summary>Waits. A wait that was broken off is finished by the next one.</summary>
public sealed class IdleState : AIState
{
    readonly WaitFrames keepTimer = new(15);

    public IdleState(StateBaseAI stateAI) : base(stateAI) => keepTimer.SetRunStart(false);

    public void SetIdleTime(VFixedPoint second) => keepTimer.SetWaitSecond(second);

    /// <summary>The time is over. Each question counts as a frame.</summary>
    public override bool Transition() => keepTimer.Update();
}
