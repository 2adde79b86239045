/*
 * Derives the push speed from a distance and a duration, so changing either constant changes the
 * speed.
 */
namespace DravGame.Skill.SkillScript;

/// <summary>Pushes the caster a short way ahead.</summary>
public sealed class ItemBoost : SkillScriptBase
{
    static readonly VFixedPoint PushDistance = VFixedPoint.Create(1.8f), PushDuration = VFixedPoint.Create(0.6f);

    /// <summary>
    /// 1.8 / 0.6 gives a speed of 3 along the facing direction, held for 0.6.
    /// </summary>
    public override void OnAfterAttackFrame(int currentAttackFrame) =>
        Caster.JetPush(Caster.FaceDirection * PushDistance / PushDuration, PushDuration);
}
