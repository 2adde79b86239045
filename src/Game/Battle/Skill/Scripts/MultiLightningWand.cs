namespace DravGame.Skill.SkillScript;

/// <summary>Strikes everybody whom its caster can see and aim at. It hurts while he is charged.</summary>
public sealed class MultiLightningWand : SkillScriptBase
{
    public override bool OnEnterAoeRange(Character target) => target.IsExposedToCamp(Caster.Camp) && target.CanBeAimmedBy(Caster);

    public override void GenerateDamage(ref Damage damage, Character target, in DamageStatics statics, VFixedPoint ratio)
    {
        damage.IsVital = HasBuff(Caster, 18032);
        base.GenerateDamage(ref damage, target, statics, VFixedPoint.One);
    }
}
