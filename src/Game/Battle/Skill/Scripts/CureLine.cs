namespace DravGame.Skill.SkillScript;

/// <summary>A beam that hurts enemies and heals friends. It is stronger while it has only one or two targets.</summary>
public sealed class CureLine : SkillScriptBase
{
    /// <summary>Talent: healing others heals the caster a little, too.</summary>
    const int SelfHealTalent = 899430;

    static readonly VFixedPoint selfHealShare = VFixedPoint.Create(0.05f);

    readonly Damage healSelf = new();

    VFixedPoint CureHpCoef => Info.ScriptArg0;

    public override void GenerateDamage(ref Damage damage, Character target, in DamageStatics statics, VFixedPoint ratio)
    {
        base.GenerateDamage(ref damage, target, statics, ratio);
        if (GetAoeTargetsCount() <= 2)
        {
            damage.IsVital = true;
            damage.Amount *= FMath.Max(VFixedPoint.One, Info.ScriptArg1);
        }
        if (target.Camp != Caster.Camp) return;
        if (target == Caster || target.Type != CharacterType.Player)
        {
            damage.Amount = VFixedPoint.Zero;
            return;
        }
        // The beam looks different for a moment after a vital attack. Damage records the time of that attack elsewhere; healing has to record it here.
        if (damage.IsVital) Condition.Fx.LastVitalAttackTime = Engine.Ticks;
        damage.Amount = -(damage.Amount * CureHpCoef);
        if (HasBuff(Caster, SelfHealTalent)) HealSelf(damage.Amount * selfHealShare);
    }

    void HealSelf(VFixedPoint amount)
    {
        healSelf.Reset();
        healSelf.Amount = amount;
        healSelf.Caster = healSelf.Victim = Caster;
        healSelf.BuffID = SelfHealTalent;
        healSelf.IgnorePopupCd = true;
        Caster.TakeDamage(healSelf);
    }
}
