namespace DravGame.Skill.SkillScript;

/// <summary>Weakest close by; the damage rises to the full with the distance.</summary>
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
            // Very close it would come out below nothing, and heal.
            ratio = FMath.Clamp(ratio, VFixedPoint.Zero, VFixedPoint.One);
        }
        base.GenerateDamage(ref damage, target, statics, ratio);
    }
}
