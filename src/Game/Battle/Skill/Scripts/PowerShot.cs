namespace DravGame.Skill.SkillScript;

/// <summary>A shot that is weakest close by. Its damage grows with the distance, up to the full damage.</summary>
public sealed class PowerShot : SkillScriptBase
{
    static readonly VFixedPoint leastRatio = VFixedPoint.Create(0.2f);

    public override void GenerateDamage(ref Damage damage, Character target, in DamageStatics statics, VFixedPoint ratio)
    {
        VFixedPoint rise = VFixedPoint.Two - (Info.AOEr + VFixedPoint.Half);
        if (rise != VFixedPoint.Zero)
        {
            VFixedPoint slope = (VFixedPoint.One - leastRatio) / rise;
            ratio = slope * DistanceTo(target) + (VFixedPoint.One - slope * 2);
            // Very close to the caster the damage ratio would be negative, and the shot would heal.
            ratio = FMath.Clamp(ratio, VFixedPoint.Zero, VFixedPoint.One);
        }
        base.GenerateDamage(ref damage, target, statics, ratio);
    }
}
