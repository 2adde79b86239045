/*
 * Supplies the rush that DashStrike starts on attack frame 0 if the caster is grounded; the strike
 * follows on frame 1.
 */
namespace DravGame.Skill.SkillScript;

/// <summary>Runs through its enemies.</summary>
public sealed class AssasinDash : DashStrike
{
    static readonly VFixedPoint PushDuration = VFixedPoint.Create(0.13f), stopTime = VFixedPoint.Create(0.1f);

    protected override void Rush()
    {
        Caster.SetFaceDirection(Caster.SkillCastDir);
        Dash(Caster.SkillCastDir, VFixedPoint.Create(8), PushDuration, stopTime);
    }
}
