/*
 * Spends attack frame 0 on the leap, which needs ground underfoot, and lets later frames attack
 * normally.
 */
namespace DravGame.Skill.SkillScript;

/// <summary>A leap back and up, during which the caster fires.</summary>
public sealed class BackJumpShot : SkillScriptBase
{
    static readonly VInt3 JumpVelocity = new(11, 9, 11);
    static readonly VFixedPoint leapTime = VFixedPoint.Create(0.7f), stopTime = VFixedPoint.Create(0.1f);

    public override bool OnBeforeAttackFrame(int currentAttackFrame)
    {
        if (currentAttackFrame != 0) return true;
        if (!Caster.IsOnGround) return false;
        VInt3 aim = Caster.SkillCastDir;
        // Aiming along (0, 0, 1) gives a push of (0, 9, -11): x and z are reversed, y ignores the
        // aim.
        Caster.PushSelf(new VInt3(-aim.x, VFixedPoint.One, -aim.z) * JumpVelocity, leapTime, stopTime);
        return false;
    }
}
