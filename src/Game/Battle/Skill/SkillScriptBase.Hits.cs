namespace DravGame.Skill;

/// <summary>Whom a shot hits, and what a hit does.</summary>
public partial class SkillScriptBase
{
    /// <param name="candidate">Whom the projectile struck.</param>
    public void FireDamage(VInt3 firePosition, Projectile? projectile, Character? candidate)
    {
        OnBeforeDamageCalculation(firePosition);
        if (Condition.Define.TakeEffectType == "Single") FireOneShotDamage(firePosition, projectile, candidate);
        else if (Condition.Define.TakeEffectType == "AOE") FireAoeDamage(firePosition, projectile);
        if (projectile is null) Condition.Fx.CallSafely(static fx => fx.PlaySecondTriggerFx());
        else Condition.Fx.CallSafely(static (fx, cue, place) => fx.PlayCmt(cue, place), projectile.Config.SecondTrgCMT, firePosition);
        OnAfterDamageCalculation(firePosition);
    }

    /// <summary>At whom the player aims.</summary>
    public Character? GetOneShotTarget() =>
        Condition.Info.SkillAffectType == SkillAffectType.Self ? Caster : Result.LockedChar ?? Result.HiddenChar;

    /// <summary>A projectile that struck nobody still hits whom the player aims at.</summary>
    public void FireOneShotDamage(VInt3 firePosition, Projectile? projectile, Character? candidate)
    {
        var statics = new DamageStatics
        {
            FirePosition = firePosition,
            FromPosition = firePosition,
            RangeRatio = VFixedPoint.One,
            Projectile = projectile,
        };
        if (candidate is null)
        {
            candidate = GetOneShotTarget();
            VFixedPoint error = Result.Error;
            statics.IsHeadshot = Condition.Define.GetHeadshot && error <= VFixedPoint.Zero && Result.LockedChar is not null;
            if (!statics.IsHeadshot) statics.RangeRatio = VFixedPoint.One - FMath.Max(error, VFixedPoint.Zero) / 100;
        }
        if (candidate is null)
        {
            ConfirmMissTarget();
            return;
        }
        statics.TargetPosition = candidate.EyePos;
        Caster.Engine.SkillMgr.ExecuteDamage(Caster, candidate, Condition, statics);
    }

    public void ConfirmMissTarget() => BattleEvents.CharacterSkillMissTarget.Trigger(Caster, Condition);

    public virtual void GenerateDamage(ref Damage damage, Character target, in DamageStatics statics, VFixedPoint ratio)
    {
        SkillInfo info = Condition.Info;
        if (statics.IsHeadshot)
        {
            damage.IsCritical = true;
            damage.Amount = info.HeadshotDamage;
        }
        else damage.Amount = FMath.Lerp(info.MinDamage, info.StdDamage, statics.RangeRatio);
        damage.DamageRange = statics.RangeRatio * ratio;
        damage.Amount *= ratio;
    }

    /// <summary>A hit that neither wall nor shield has stopped.</summary>
    public void TakeEffectOn(Character character, Damage? damage, VInt3 firePosition, VInt3 aoeCenter)
    {
        if (damage?.Amount > VFixedPoint.Zero) Condition.Fx.CallSafely(static (fx, victim, damage) => fx.OnHit(victim, damage), character, damage);
        FireBuffs(character, SkillBuffTriggerType.WhenHit);
        ApplyDamage(character, damage);
        if (Condition.Push is { } push)
        {
            VInt3 away = (character.EyePos - firePosition).NormalizeXZ();
            character.Push(away * push.PushSpeed, push.SlipTime);
        }
        OnSkillTakeEffect(character, firePosition, aoeCenter);
        BattleEvents.CharacterSkillTakeEffectOnTarget.Trigger(Condition, character);
    }

    public void ApplyDamage(Character character, Damage? damage)
    {
        if (damage is null || damage.Amount == VFixedPoint.Zero) return;
        character.TakeDamage(damage);
        StealLife(character, damage);
    }

    /// <summary>The caster heals by a share of what was really dealt, by half of it from anybody but players.</summary>
    void StealLife(Character victim, Damage damage)
    {
        VFixedPoint percent = Condition.Info[SkillPropertyType.LFS];
        if (victim.Type != CharacterType.Player) percent /= 2;
        if (damage.IsHeal || percent <= VFixedPoint.Zero) return;
        Caster.TakeDamage(new Damage { Caster = Caster, SkillID = SkillId, Amount = -(damage.Amount * percent) / 100 });
    }
}
