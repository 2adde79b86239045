namespace DravGame;

/// <summary>AI state in which a character flies around its summoner.</summary>
public sealed class TurnAroundState(StateBaseAI stateAI) : AIState(stateAI)
{
    public static readonly VFixedPoint AroundRadius = VFixedPoint.Create(1.5f), AroundHeight = VFixedPoint.One;

    /// <summary>Degrees per frame by which the character circles its summoner.</summary>
    static readonly VFixedPoint AroundSpeed = VFixedPoint.Create(10);

    readonly Character? aroundChar = stateAI.Owner.SummonOwner;
    VInt3 offsetFromCenter = new(VFixedPoint.Zero, VFixedPoint.Zero, AroundRadius);

    public override void OnEnter()
    {
        base.OnEnter();
        Follow(true);
    }

    public override void OnUpdate()
    {
        if (aroundChar is null) return;
        offsetFromCenter = FMath.Trig.CalcAnotherVector(offsetFromCenter, AroundSpeed).Normalize() * AroundRadius;
        Owner.Position = (aroundChar.Position + offsetFromCenter).AddV3Y(AroundHeight);
        Owner.SetFaceDirection(offsetFromCenter.SetV3Y(VFixedPoint.Zero));
    }

    public override void OnExit()
    {
        base.OnExit();
        Follow(false);
    }

    public override bool Transition() => false;

    void Follow(bool follows)
    {
        if (Owner.MoveComp is FloatMovingComponent floats) floats.IsFollowState = follows;
    }
}
