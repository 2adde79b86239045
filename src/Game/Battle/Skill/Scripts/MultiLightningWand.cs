namespace DravGame.Skill.SkillScript;

/// <summary>Strikes every character whom the caster can see and aim at. The hits are vital while the caster has the charge buff.</summary>
public sealed class MultiLightningWand : SkillScriptBase
{
    public override bool OnEnterAoeRange(Character target) => target.IsExposedToCamp(Caster.Camp) && target.CanBeAimmedBy(Caster);

    public override void GenerateDamage(ref Damage damage, Character target, in DamageStatics statics, VFixedPoint ratio)
    {
        damage.IsVital = HasBuff(Caster, 18032);
        base.GenerateDamage(ref damage, target, statics, VFixedPoint.One);
    }
}
