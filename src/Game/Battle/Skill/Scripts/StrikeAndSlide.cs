/*
 * Turns a caster on the ground before the attack frame and dashes along the same cast direction
 * after it, with the distance and duration given by the subclass.
 */
namespace DravGame.Skill.SkillScript;

/// <summary>A strike after which the caster slides ahead. Does nothing in the air.</summary>
public abstract class StrikeAndSlide(float distance, float duration) : SkillScriptBase
{
    static readonly VFixedPoint stopTime = VFixedPoint.Create(0.1f);

    readonly VFixedPoint PushDistance = VFixedPoint.Create(distance), PushDuration = VFixedPoint.Create(duration);

    public override bool OnBeforeAttackFrame(int currentAttackFrame)
    {
        if (Caster.IsOnGround) Caster.SetFaceDirection(Caster.SkillCastDir);
        return Caster.IsOnGround;
    }

    public override void OnAfterAttackFrame(int currentAttackFrame) => Dash(Caster.SkillCastDir, PushDistance, PushDuration, stopTime);
}

public sealed class PushDash() : StrikeAndSlide(2.5f, 0.3f);

/// <summary>
/// Twice the distance of PushDash in two thirds of the time: 25 units per second against about 8.3.
/// </summary>
public sealed class SkateRush() : StrikeAndSlide(5, 0.2f);
