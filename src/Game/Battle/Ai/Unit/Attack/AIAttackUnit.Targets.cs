namespace DravGame;

// Chooses an agent's target, and remembers who has attacked its character.
public partial class AIAttackUnit
{
    /// <summary>Distance, in units of the world, up to which an agent keeps its target and remembers attackers.</summary>
    static readonly VFixedPoint FollowMax = VFixedPoint.Create(15);

    /// <summary>Weight of a character's share of health in the choice of a target.</summary>
    static readonly VFixedPoint EvalueHpModulus = VFixedPoint.Create(10.0f);

    /// <summary>Weight of the distance, for each unit of the world, in the choice of a target.</summary>
    static readonly VFixedPoint EvalueDistModulus = VFixedPoint.Create(0.3f);

    /// <summary>Share of its own health above which a character attacks any target.</summary>
    static readonly VFixedPoint brave = VFixedPoint.Half;

    /// <summary>Share of its own health above which a wounded character attacks targets who have a smaller share left than itself.</summary>
    static readonly VFixedPoint careful = VFixedPoint.Create(0.3f);

    /// <summary>
    /// Upper limit of the random number that a badly wounded character draws. It attacks only targets whose share of health is below that number.
    /// </summary>
    static readonly VFixedPoint luck = VFixedPoint.Create(1.1f);

    /// <summary>Characters who have damaged the agent's character lately, by character index.</summary>
    readonly PlaceMap<AIBeAttackInfo> attackers = new();

    VFixedPoint beAttackRememberTime = VFixedPoint.Create(5);
    VInt3 targetLastPos;

    public Character? Target { get; private set; }

    public void SetBeAttackRememberTime(VFixedPoint time) => beAttackRememberTime = time;

    /// <summary>Searches for a target unless there is one: first the worst attacker, then a weak and near enemy. True when a new target was found.</summary>
    public bool SearchTarget(VFixedPoint radius)
    {
        if (IsHaveTarget()) return false;
        VFixedPoint most = VFixedPoint.Zero;
        for (int i = 0; i < attackers.Places; i++)
        {
            if (!attackers.IsTaken(i)) continue;
            AIBeAttackInfo attacker = attackers[i];
            if (IsNearBy(attacker.Caster, FollowMax) && IsDareToOffence(attacker.Caster) && attacker.Damage > most)
                (Target, most) = (attacker.Caster, attacker.Damage);
        }
        if (Target is not null) return true;
        VFixedPoint best = VFixedPoint.MaxValue;
        foreach (Character other in Engine.GetCharacters(CharacterType.All))
        {
            if (other.SameCamp(Puppet) || !IsNearBy(other, radius) || !IsDareToOffence(other)) continue;
            VFixedPoint value = EvaluteTarget(other);
            if (value < best) (Target, best) = (other, value);
        }
        return Target is not null;
    }

    /// <summary>True when there is a target. Drops a target who is dead, far away or too strong.</summary>
    public bool IsHaveTarget()
    {
        if (!IsNearBy(Target, FollowMax) || !IsDareToOffence(Target)) Target = null;
        return Target is not null;
    }

    public bool IsTargetCanAttack() => CheckTargetCanAttack(Target);

    public bool CheckTargetCanAttack(Character? target)
    {
        if (!IsFit(target)) return false;
        VFixedPoint reach = NextSkill() is { } skill && skill.SkillMaxRange > VFixedPoint.Zero ? skill.SkillMaxRange : usualReach;
        return target!.IsExposedToCamp(Puppet.Camp) && target.CanBeAimmedBy(Puppet) && Engine.CalcCanCharacterAimAnother(Puppet, target, reach, false);
    }

    public VInt3 GetTargetPos() => Target?.Position ?? VInt3.zero;

    /// <summary>Remembers an attacker. Ignores damage from the character itself and from its own camp.</summary>
    public void BeAttacked(Character? caster, VFixedPoint damage)
    {
        if (caster is null || caster.SameCamp(Puppet)) return;
        // An untargetable summon cannot be attacked in return, so its summoner is remembered instead.
        if (caster.IsStatsActive(CharacterStateType.Untargettable) && caster.SummonOwner is { } summoner) caster = summoner;
        if (!attackers.Contains(caster.CharacterIndex)) attackers.Add(caster.CharacterIndex, new AIBeAttackInfo { Caster = caster });
        ref AIBeAttackInfo attacker = ref attackers[attackers.Find(caster.CharacterIndex)];
        attacker.Damage += damage;
        attacker.RemainTime = beAttackRememberTime;
    }

    /// <summary>Returns the position of the last attacker who is still alive; the origin for none.</summary>
    public VInt3 GetAttackerPos()
    {
        (VInt3 position, VFixedPoint latest) = (VInt3.zero, VFixedPoint.Zero);
        for (int i = 0; i < attackers.Places; i++)
        {
            if (attackers.IsTaken(i) && IsFit(attackers[i].Caster) && attackers[i].RemainTime > latest)
                (position, latest) = (attackers[i].Caster.Position, attackers[i].RemainTime);
        }
        return position;
    }

    public bool IsNoAttacker() => attackers.Count == 0;

    /// <summary>True when the agent's target has moved by more than a unit of the world since the last call.</summary>
    public bool CheckTargetPositionChange()
    {
        if (Target is null) return true;
        VFixedPoint way = (Target.Position - targetLastPos).sqrMagnitude;
        targetLastPos = Target.Position;
        return way > VFixedPoint.One;
    }

    /// <param name="value">Largest distance on the ground between the agent's character and the target, in units of the world; below 0 for any.</param>
    public virtual bool IsNearBy(Character? target, VFixedPoint value) =>
        IsFit(target) && (value < VFixedPoint.Zero || target!.Position.XZSqrDistance(Puppet.Position) < value * value);

    public virtual bool IsDareToOffence(Character? target)
    {
        if (!IsFit(target)) return false;
        VFixedPoint health = Puppet.HpPercent;
        if (health > brave) return true;
        return (health > careful ? health : Engine.RandomGenerator.Range(VFixedPoint.Zero, luck)) > target!.HpPercent;
    }

    /// <summary>Rates a possible target. The lowest value is the best one.</summary>
    public virtual VFixedPoint EvaluteTarget(Character target) =>
        EvalueHpModulus * target.HpPercent + EvalueDistModulus * (Puppet.Position - target.Position).SetV3Y(VFixedPoint.Zero).magnitude;

    protected static bool IsFit(Character? target) => target is { IsLiving: true };

    void ForgetTheDead(VFixedPoint dt)
    {
        if (!IsFit(Target)) Target = null;
        for (int i = 0; i < attackers.Places; i++)
        {
            if (!attackers.IsTaken(i)) continue;
            ref AIBeAttackInfo attacker = ref attackers[i];
            attacker.RemainTime -= dt;
            if (!IsFit(attacker.Caster) || attacker.RemainTime <= VFixedPoint.Zero || !IsNearBy(attacker.Caster, FollowMax)) attackers.RemoveAt(i);
        }
    }
}
