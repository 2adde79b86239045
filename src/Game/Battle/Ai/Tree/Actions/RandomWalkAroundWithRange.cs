namespace DravGame.AI.BTAction;

/// <summary>AI action that wanders for a while around the place where it started.</summary>
public sealed class RandomWalkAroundWithRange : BTActionBase
{
    const int LargestTurn = 100;

    readonly WaitFrames keepTimer = new(15);
    readonly MovementOper moveOper = new();
    VInt3 aroundCenter, moveDirection;

    /// <summary>Squared distance, in units of the world, up to which the character wanders from its starting place.</summary>
    VFixedPoint aroundRadius;

    public RandomWalkAroundWithRange(BtBaseAI ai) : base(ai)
    {
        Type = AIBehaviourMode.State_Random_Walk_Around;
        keepTimer.SetRunStart(false);
        Reset();
    }

    public void SetAroundRadius(VFixedPoint radius) => aroundRadius = radius * radius;

    /// <summary>Sets for how many seconds the character wanders. The time of a walk that was interrupted is subtracted from the next one.</summary>
    public void SetKeepTime(VFixedPoint second) => keepTimer.SetWaitSecond(second);

    public MovementOper GetMoveOper() => moveOper;

    public override void Reset()
    {
        base.Reset();
        aroundCenter = AIOwner.Engine.MapScript?.PostOf(AIOwner) ?? AIOwner.Position;
        moveDirection = Turned(VInt3.forward);
    }

    public override void OnStart()
    {
        IsRunning = true;
        Reset();
    }

    public override TreeStatus OnUpdate()
    {
        if (keepTimer.Update()) return TreeStatus.Success;
        VInt3 back = aroundCenter - AIOwner.Position;
        if (back.sqrMagnitude >= aroundRadius) moveDirection = Turned(back);
        moveOper.Walk(moveDirection);
        Ai!.SendMoveOper(moveOper);
        return TreeStatus.Running;
    }

    public override void OnStop()
    {
        IsRunning = false;
        moveOper.Stand();
        Ai!.SendMoveOper(moveOper);
    }

    VInt3 Turned(VInt3 direction) =>
        FMath.Trig.CalcAnotherVector(direction, FMath.Trig.GetRandomAngle(AIOwner.Engine, -LargestTurn, LargestTurn));
}
