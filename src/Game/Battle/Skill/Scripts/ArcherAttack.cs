namespace DravGame.Skill.SkillScript;

/// <summary>A bow that reaches farther and hits harder the longer it is drawn.</summary>
public sealed class ArcherAttack : SkillScriptBase
{
    const int FullDrawTalent = 615200;

    /// <summary>Change of the bow's range after each shot, in units, until the bow is drawn again. Negative, since the bow then has hardly any range.</summary>
    static readonly VFixedPoint slack = VFixedPoint.Create(-15.9f);

    static readonly VFixedPoint talentRatio = VFixedPoint.Create(1.3f);

    /// <summary>Share of the damage that is left when the bow is not drawn at all.</summary>
    VFixedPoint MinDamageCoef => Info.ScriptArg0;

    /// <summary>Share of the reach that is left when the bow is not drawn at all.</summary>
    VFixedPoint MinRangeCoef => Info.ScriptArg1;

    public override bool OnAimingStateUpdate(VFixedPoint dt)
    {
        VFixedPoint missing = (AimTimeRatio - VFixedPoint.One) * (VFixedPoint.One - MinRangeCoef);
        SetReach(FMath.Max(slack, Info.Base[SkillPropertyType.AimMaxLimit] * missing), FMath.Max(slack, Info.Base[SkillPropertyType.TargetMaxRange] * missing));
        return base.OnAimingStateUpdate(dt);
    }

    public override bool OnBeforeAttackFrame(int currentAttackFrame)
    {
        // Also an arrow that hits nobody looks special.
        if (AimTimeRatio == VFixedPoint.One) Condition.Fx.LastVitalAttackTime = Engine.Ticks;
        return true;
    }

    public override void OnAfterAttackFrame(int currentAttackFrame) => SetReach(slack, slack);

    public override void GenerateDamage(ref Damage damage, Character target, in DamageStatics statics, VFixedPoint ratio)
    {
        VFixedPoint drawn = AimTimeRatio, least = MinDamageCoef;
        // When MinDamageCoef is zero, the bow does no damage at all, however far it is drawn.
        VFixedPoint coef = least == VFixedPoint.Zero ? least : drawn * drawn * (VFixedPoint.One - least) + least;
        if (drawn == VFixedPoint.One)
        {
            damage.IsVital = true;
            if (HasBuff(Caster, FullDrawTalent)) coef *= talentRatio;
        }
        base.GenerateDamage(ref damage, target, statics, coef);
    }

    void SetReach(VFixedPoint aim, VFixedPoint range)
    {
        if (Info.Mod is not { } mod) return;
        mod[SkillPropertyType.AimMaxLimit] = aim;
        mod[SkillPropertyType.TargetMaxRange] = range;
    }
}
