namespace DravGame.Skill.SkillScript;

/// <summary>A gun whose hits are all vital.</summary>
public sealed class FortGun : SkillScriptBase
{
    public override void GenerateDamage(ref Damage damage, Character target, in DamageStatics statics, VFixedPoint ratio)
    {
        damage.IsVital = true;
        base.GenerateDamage(ref damage, target, statics, ratio);
    }
}
