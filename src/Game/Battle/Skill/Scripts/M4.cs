/*
 * Measures the distance when damage is generated, and lets that one test decide both the vital
 * flag and the damage ratio.
 */
namespace DravGame.Skill.SkillScript;

/// <summary>A rifle that hits harder from far away.</summary>
public sealed class M4 : SkillScriptBase
{
    VFixedPoint RangeCondition => Info.ScriptArg0;
    VFixedPoint DamageCoef => Info.ScriptArg1;

    public override void GenerateDamage(ref Damage damage, Character target, in DamageStatics statics, VFixedPoint ratio)
    {
        damage.IsVital = DistanceTo(target) >= RangeCondition;
        // The ratio passed in is not used: nearer hits count as one.
        base.GenerateDamage(ref damage, target, statics, damage.IsVital ? DamageCoef : VFixedPoint.One);
    }
}
