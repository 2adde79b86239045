namespace DravGame.AI.BTAction;

/// <summary>AI action that keeps a character moving in a fight: closer when out of weapon range, back when too near, sideways in between.</summary>
public sealed class PatrolAround : BTActionBase
{
    // Smallest and largest angle, in degrees, between the movement of a fighting character and the straight line to its target.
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

    /// <summary>Sets the distances that the character keeps from its target to suit its current weapon.</summary>
    public override void OnStart()
    {
        base.OnStart();
        if (AIOwner.GetSkillBySlot(Character.MainSkillSlot) is not { } weapon) return;
        aroundRangeMax = weapon.Info.DrawnReach;
        isHandToHand = AttackReach.IsHandToHand(weapon);
        aroundRangeMin = aroundRangeMax * VFixedPoint.Half;
    }

    /// <summary>Sets the AI action that attacks. The character moves around that action's target.</summary>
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
        // A few millimetres have no direction in fixed point: the character would stand still.
        if (AIOwner.Engine.MapScript?.PostOf(AIOwner) - AIOwner.Position is { } back && back.sqrMagnitude > VFixedPoint.Zero) moveDir = back;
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
        // Enemies in their own camp are healed, and the camp damages whoever follows them.
        bool isNear = distance < aroundRangeMin * aroundRangeMin || HealArea.IsHealing(target!), isFar = distance >= aroundRangeMax * aroundRangeMax;
        // At the target's exact position no direction leads to the target or away from it, so a random one is used.
        if (way == VInt3.zero) way = FMath.GetRandomDir(AIOwner.Engine, VFixedPoint.Zero, FMath.TwoPi);
        if (isNear || isFar)
        {
            VFixedPoint angle = random.Range(VerticalAngleMin, VerticalAngleMax);
            // With a melee weapon the character runs almost straight at a distant enemy.
            moveDir = FMath.Trig.CalcAnotherVector(isNear ? -way : way, isHandToHand && isFar ? angle * briefly : angle);
        }
        else
        {
            bool isRight = random.Range(VFixedPoint.Zero, VFixedPoint.One) > VFixedPoint.Half;
            VFixedPoint angle = random.Range(HorizontalAngleMin, HorizontalAngleMax);
            moveDir = FMath.Trig.CalcAnotherVector(way, isRight ? angle : -angle);
        }
        patrolDirTime = random.Range(VFixedPoint.Half, longest);
        // With a melee weapon the character changes its direction sooner, or it would walk out of reach.
        if (isHandToHand) patrolDirTime *= briefly;
    }
}
