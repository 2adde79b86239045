namespace DravGame.Skill.SkillScript;

/// <summary>Hits whoever does not see the caster twice as hard.</summary>
public sealed class Pistol : SkillScriptBase
{
    public override void GenerateDamage(ref Damage damage, Character target, in DamageStatics statics, VFixedPoint ratio)
    {
        damage.IsVital = !Caster.IsExposedToCamp(target.Camp);
        base.GenerateDamage(ref damage, target, statics, damage.IsVital ? VFixedPoint.Two : ratio);
    }
}
