/*
 * Uses attack frame 0 only to brace the caster, so the shot comes with frame 1.
 */
namespace DravGame.Skill.SkillScript;

/// <summary>A shot before which the caster stands still for a while.</summary>
public sealed class ChargePulseShot : SkillScriptBase
{
    const int RedSkin = 1101, RedProjectile = 110902;

    static readonly VFixedPoint standTime = VFixedPoint.Create(1.4f);

    public override bool OnBeforeAttackFrame(int currentAttackFrame)
    {
        if (currentAttackFrame == 0)
        {
            Brace(standTime);
            return false;
        }
        // Returning true leaves the shot to the normal attack; the red skin emits its own
        // projectile and returns false instead.
        if (currentAttackFrame != 1 || SkinId != RedSkin) return true;
        EmitProjectile(RedProjectile, Caster.EyePos, GetProjectileVelocity());
        return false;
    }
}
