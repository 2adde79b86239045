namespace DravGame.AI.BTAction;

/// <summary>Keeps moving in a fight: closer when it is too far for its weapon, back when it is too near, sideways in between.</summary>
public sealed class PatrolAround : BTActionBase
{
    // Degrees away from the straight way to the target.
    static readonly VFixedPoint HorizontalAngleMin = VFixedPoint.Create(60), HorizontalAngleMax = VFixedPoint.Create(120);
    static readonly VFixedPoint VerticalAngleMin = VFixedPoint.Create(-60), VerticalAngleMax = VFixedPoint.Create(60);

    static readonly VFixedPoint longest = VFixedPoint.Create(1.5f), briefly = VFixedPoint.Create(0.2f);

    readonly MovementOper moper = new();
    VFixedPoint aroundRangeMin = VFixedPoint.Two, aroundRangeMax = VFixedPoint.Create(5);
    bool isHandToHand;
    AutoAttack? autoAttack;
    Character? target;
    VFixedPoint patrolDirTime;
    VInt3 moveDir;

    public PatrolAround(BtBaseAI ai) : base(ai)
    {
        waitFrames.SetWaitFrame(10);
        waitFrames.Update();
        OnStart();
    }

    /// <summary>Takes the distances that suit the weapon at hand.</summary>
    public override void OnStart()
    {
        base.OnStart();
        if (AIOwner.GetSkillBySlot(Character.MainSkillSlot) is not { } weapon) return;
        aroundRangeMax = weapon.Info.AimMaxLimit;
        isHandToHand = AttackReach.IsHandToHand(weapon);
        aroundRangeMin = aroundRangeMax * VFixedPoint.Half;
    }

    /// <summary>The action whose target it circles.</summary>
    public void SetAutoAttack(AutoAttack auto) => autoAttack = auto;

    public override void Reset()
    {
        base.Reset();
        autoAttack = null;
        target = null;
    }

    public override TreeStatus OnUpdate()
    {
        if (autoAttack is not null) target = autoAttack.Target;
        if (target is not { Alive: true }) return TreeStatus.Success;
        patrolDirTime -= AIOwner.Engine.Dt;
        if (patrolDirTime <= VFixedPoint.Zero || moveDir == VInt3.zero) ChooseDirection((target.Position - AIOwner.Position).SetV3Y(VFixedPoint.Zero));
        moper.Walk(moveDir);
        Ai!.SendMoveOper(moper);
        return TreeStatus.Success;
    }

    public override void OnStop()
    {
        moper.Stand();
        Ai!.SendMoveOper(moper);
        IsRunning = false;
        patrolDirTime = VFixedPoint.Zero;
        moveDir = VInt3.zero;
    }

    void ChooseDirection(VInt3 way)
    {
        Random random = AIOwner.Engine.RandomGenerator;
        VFixedPoint distance = way.sqrMagnitude;
        bool isNear = distance < aroundRangeMin * aroundRangeMin, isFar = distance >= aroundRangeMax * aroundRangeMax;
        // On the very same spot no way leads to the target, nor away from it.
        if (way == VInt3.zero) way = FMath.GetRandomDir(AIOwner.Engine, VFixedPoint.Zero, FMath.TwoPi);
        if (isNear || isFar)
        {
            VFixedPoint angle = random.Range(VerticalAngleMin, VerticalAngleMax);
            // Who has to touch an enemy runs straight at him.
            moveDir = FMath.Trig.CalcAnotherVector(isNear ? -way : way, isHandToHand && isFar ? angle * briefly : angle);
        }
        else
        {
            bool isRight = random.Range(VFixedPoint.Zero, VFixedPoint.One) > VFixedPoint.Half;
            VFixedPoint angle = random.Range(HorizontalAngleMin, HorizontalAngleMax);
            moveDir = FMath.Trig.CalcAnotherVector(way, isRight ? angle : -angle);
        }
        patrolDirTime = random.Range(VFixedPoint.Half, longest);
        // A longer step would lead out of reach.
        if (isHandToHand) patrolDirTime *= briefly;
    }
}
