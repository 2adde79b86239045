namespace DravGame;

/// <summary>AI state that walks straight to a point.</summary>
public sealed class MoveToPointState(StateBaseAI stateAI) : AIState(stateAI)
{
    /// <summary>Squared distance, in units of the world, at which the character counts as having reached its destination.</summary>
    static readonly VFixedPoint arrival = VFixedPoint.Create(0.1f);

    readonly PlayerOper playerOper = new();
    readonly MovementOper moveOper = new();
    VInt3 destination;

    public void SetDestination(VInt3 destination) => this.destination = destination;

    public bool IsArriveToDes() => (destination - Owner.Position).sqrMagnitude <= arrival;
    public override bool Transition() => IsArriveToDes();

    public override void OnUpdate()
    {
        moveOper.Walk(destination - Owner.Position);
        Send();
    }

    public void StopMove()
    {
        moveOper.Stand();
        Send();
    }

    public override void OnExit()
    {
        base.OnExit();
        StopMove();
    }

    void Send()
    {
        playerOper.MovementOper = moveOper;
        StateAI.SendOperToLocal(playerOper);
    }
}
