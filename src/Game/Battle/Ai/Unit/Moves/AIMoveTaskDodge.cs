namespace DravGame;

/// <summary>Movement task that dodges around a target for as long as the target can be attacked. Stands still in front of monsters.</summary>
public sealed class AIMoveTaskDodge(AIMoveUnit owner, Character puppet) : AIMoveTask(owner, puppet)
{
    static readonly VFixedPoint DodgeTimeMin = VFixedPoint.Half, DodgeTimeMax = VFixedPoint.Create(1.5f);

    // Smallest and largest angle, in degrees, between the movement of a dodging character and the straight line to its target.
    static readonly VFixedPoint DodgeVerAngleMin = VFixedPoint.Create(-60), DodgeVerAngleMax = VFixedPoint.Create(60);
    static readonly VFixedPoint DodgeHorAngleMin = VFixedPoint.Create(60), DodgeHorAngleMax = VFixedPoint.Create(180);

    Character? target;
    VFixedPoint minRange, maxRange;

    /// <summary>Seconds until the dodging character changes its direction.</summary>
    VFixedPoint dodgeTime;

    bool isDodging;

    /// <summary>True when an obstacle ended the last dodge, so that the next one leads sideways.</summary>
    bool isBlocked;

    public void InitDodge(Character? target, VFixedPoint minRange, VFixedPoint maxRange) =>
        (this.target, this.minRange, this.maxRange) = (target, minRange, maxRange);

    public override void StartTask(MovePurpose purpose)
    {
        base.StartTask(purpose);
        (isDodging, isBlocked, target) = (false, false, null);
    }

    public override void EndTask()
    {
        base.EndTask();
        target = null;
    }

    public override bool IsTaskFinish() => target is null || !Owner.Owner.AttackUnit.CheckTargetCanAttack(target);
    public override TaskType GetTaskType() => TaskType.Dodge;

    public override void Update(VFixedPoint dt)
    {
        if (isDodging)
        {
            dodgeTime -= dt;
            isBlocked = IsStuck(dt);
            isDodging = dodgeTime > VFixedPoint.Zero && !isBlocked;
            return;
        }
        VInt3 direction = GetDodgeDir();
        if (direction == VInt3.zero)
        {
            Owner.Stop();
            return;
        }
        Owner.MoveFollow(direction);
        dodgeTime = Random.Range(DodgeTimeMin, DodgeTimeMax);
        isDodging = true;
    }

    public VInt3 GetDodgeDir()
    {
        if (target is null or { Type: CharacterType.Monster }) return VInt3.zero;
        VInt3 way = (target.Position - Puppet.Position).SetV3Y(VFixedPoint.Zero);
        VFixedPoint distance = way.sqrMagnitude;
        // At the target's exact position no direction leads to the target or away from it, so a random one is used.
        if (way == VInt3.zero) way = FMath.GetRandomDir(Puppet.Engine, VFixedPoint.Zero, FMath.TwoPi);
        if (!isBlocked && distance > maxRange * maxRange) return FMath.Trig.CalcAnotherVector(way, Random.Range(DodgeVerAngleMin, DodgeVerAngleMax));
        if (!isBlocked && distance < minRange * minRange) return FMath.Trig.CalcAnotherVector(-way, Random.Range(DodgeVerAngleMin, DodgeVerAngleMax));
        bool isRight = Random.Range(VFixedPoint.Zero, VFixedPoint.One) > VFixedPoint.Half;
        VFixedPoint angle = Random.Range(DodgeHorAngleMin, DodgeHorAngleMax);
        return FMath.Trig.CalcAnotherVector(way, isRight ? angle : -angle);
    }
}
