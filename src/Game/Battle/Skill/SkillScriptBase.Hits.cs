namespace DravGame.Skill;

// Finds the victims of a shot, and applies the effects of a hit.
public partial class SkillScriptBase
{
    /// <param name="candidate">The character that the projectile has hit; null for none.</param>
    public void FireDamage(VInt3 firePosition, Projectile? projectile, Character? candidate)
    {
        OnBeforeDamageCalculation(firePosition);
        if (Condition.Define.TakeEffectType == "Single") FireOneShotDamage(firePosition, projectile, candidate);
        else if (Condition.Define.TakeEffectType == "AOE") FireAoeDamage(firePosition, projectile);
        if (projectile is null) Condition.Fx.CallSafely(static fx => fx.PlaySecondTriggerFx());
        else Condition.Fx.CallSafely(static (fx, cue, place) => fx.PlayCmt(cue, place), projectile.Config.SecondTrgCMT, firePosition);
        OnAfterDamageCalculation(firePosition);
    }

    /// <summary>Returns the character at whom the player aims; null for none.</summary>
    public Character? GetOneShotTarget() =>
        Condition.Info.SkillAffectType == SkillAffectType.Self ? Caster : Result.LockedChar ?? Result.HiddenChar;

    /// <summary>Hits a single character. Without a candidate it hits the character at whom the player aims.</summary>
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

    /// <summary>Applies a hit that neither a wall nor a shield has stopped.</summary>
    public void TakeEffectOn(Character character, Damage? damage, VInt3 firePosition, VInt3 aoeCenter)
    {
        if (damage?.Amount > VFixedPoint.Zero) Condition.Fx.CallSafely(static (fx, victim, damage) => fx.OnHit(victim, damage), character, damage);
        FireBuffs(character, SkillBuffTriggerType.WhenHit);
        ApplyDamage(character, damage);
        if (Condition.Push is { } push)
        {
            character.Push(Caster.PushDirection(firePosition, character) * push.PushSpeed, push.SlipTime);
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

    /// <summary>Heals the caster by a share of the damage that was really dealt; by half of that share when the victim is not a player.</summary>
    void StealLife(Character victim, Damage damage)
    {
        VFixedPoint percent = Condition.Info[SkillPropertyType.LFS];
        if (victim.Type != CharacterType.Player) percent /= 2;
        if (damage.IsHeal || percent <= VFixedPoint.Zero) return;
        Caster.TakeDamage(new Damage { Caster = Caster, SkillID = SkillId, Amount = -(damage.Amount * percent) / 100 });
    }
}
