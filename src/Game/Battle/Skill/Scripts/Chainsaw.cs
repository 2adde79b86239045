namespace DravGame.Skill.SkillScript;

/// <summary>A saw that heats up with every character it hits. The hits of a hot saw are vital.</summary>
public sealed class Chainsaw : SkillScriptBase
{
    const int Cutting = 20013, Heat = 20011, Overdrive = 20012;

    /// <summary>Talent: the saw heats up twice as fast.</summary>
    const int FastHeat = 20091;
    /// <summary>Talent: every hit gives the caster a buff.</summary>
    const int Bloodlust = 2015200;
    /// <summary>Buff that the caster gets for each hit when having the talent for it.</summary>
    const int BloodlustGained = 2015201;

    public override bool OnBeforeAttackFrame(int currentAttackFrame)
    {
        FireBuffOnFirstFrame(currentAttackFrame, Cutting);
        return true;
    }

    public override void GenerateDamage(ref Damage damage, Character target, in DamageStatics statics, VFixedPoint ratio)
    {
        damage.IsVital = Engine.BuffMgr.GetBuffCount(Caster, Heat) >= 5 || Engine.BuffMgr.GetBuffCount(Caster, Overdrive) >= 2;
        base.GenerateDamage(ref damage, target, statics, damage.IsVital ? Info.ScriptArg0 : VFixedPoint.One);
    }

    public override void OnSkillTakeEffect(Character character, VInt3 firePosition, VInt3 aoeCenter)
    {
        bool isFast = HasBuff(Caster, FastHeat);
        FireBuff(Caster, Heat);
        if (isFast) FireBuff(Caster, Heat);
        if (HasBuff(Caster, Bloodlust)) FireBuff(Caster, BloodlustGained);
    }
}
