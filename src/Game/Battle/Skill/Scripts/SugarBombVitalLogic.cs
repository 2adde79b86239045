/*
 * Judges a bomb by its bounce count, using the same IsFresh test for the damage and for what
 * ShowVital is told on impact.
 */
namespace DravGame.Skill.SkillScript;

/// <summary>A bomb that makes vital hits until it has bounced a few times.</summary>
public class SugarBombVitalLogic : SkillScriptBase
{
    public override bool OnBeforeAttackFrame(int currentAttackFrame)
    {
        FireBuffOnFirstFrame(currentAttackFrame);
        return true;
    }

    public override void GenerateDamage(ref Damage damage, Character target, in DamageStatics statics, VFixedPoint ratio)
    {
        damage.IsVital = IsFresh(statics.Projectile);
        base.GenerateDamage(ref damage, target, statics, damage.IsVital ? ratio * Info.ScriptArg1 : ratio);
    }

    public override void OnProjectileImpact(Projectile projectile, VInt3 impactPos, Character? impactTarget, bool impactTerrain)
    {
        ShowVital(IsFresh(projectile));
        base.OnProjectileImpact(projectile, impactPos, impactTarget, impactTerrain);
    }

    /// <summary>
    /// With ScriptArg2 at 2, bombs with 0 or 1 bounces are fresh and one with 2 is not. Without a
    /// projectile the comparison with null is false, so such damage is not vital.
    /// </summary>
    bool IsFresh(Projectile? bomb) => bomb?.BounceTimes < Whole(Info.ScriptArg2);
}
