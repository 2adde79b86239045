namespace DravGame.Skill.SkillScript;

/// <summary>A pistol that does double damage to victims who do not see the caster.</summary>
public sealed class Pistol : SkillScriptBase
{
    public override void GenerateDamage(ref Damage damage, Character target, in DamageStatics statics, VFixedPoint ratio)
    {
        damage.IsVital = !Caster.IsExposedToCamp(target.Camp);
        base.GenerateDamage(ref damage, target, statics, damage.IsVital ? VFixedPoint.Two : ratio);
    }
}
