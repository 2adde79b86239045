/*
 * Supplies the Rush step of DashStrike, turning the caster before the dash; the subclasses differ
 * only in the distance and duration they pass to the constructor.
 */
namespace DravGame.Skill.SkillScript;

/// <summary>A rush through enemies, with a strike where it began.</summary>
public abstract class RushAndStrike(int distance, float duration) : DashStrike
{
    static readonly VFixedPoint stopTime = VFixedPoint.Create(0.1f);

    readonly VFixedPoint PushDistance = VFixedPoint.Create(distance), PushDuration = VFixedPoint.Create(duration);

    protected override void Rush()
    {
        Caster.SetFaceDirection(Caster.SkillCastDir);
        Dash(Caster.SkillCastDir, PushDistance, PushDuration, stopTime);
    }
}

/// <summary>
/// Covers 8 units in 0.13 seconds, about 62 per second, against 25 for SlaughterRush.
/// </summary>
public sealed class AssasinDash() : RushAndStrike(8, 0.13f);

public sealed class SlaughterRush() : RushAndStrike(5, 0.2f);
