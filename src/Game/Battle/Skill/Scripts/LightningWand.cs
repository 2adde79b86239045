namespace DravGame.Skill.SkillScript;

/// <summary>A wand whose hits are vital while the caster has a charge buff.</summary>
public sealed class LightningWand : SkillScriptBase
{
    public override void GenerateDamage(ref Damage damage, Character target, in DamageStatics statics, VFixedPoint ratio)
    {
        damage.IsVital = HasBuff(Caster, 18032) || HasBuff(Caster, 273);
        base.GenerateDamage(ref damage, target, statics, ratio);
    }
}
