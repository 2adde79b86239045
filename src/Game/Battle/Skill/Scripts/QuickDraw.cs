/*
 * Does all its work on attack frame 0, and only while the caster is on the ground; in the air the
 * refill is skipped along with the roll.
 */
namespace DravGame.Skill.SkillScript;

/// <summary>A roll that refills the revolver.</summary>
public sealed class QuickDraw : SkillScriptBase
{
    const int RevolverID = 2301, Talent = 2311200, TalentGained = 2311201;

    static readonly VFixedPoint PushDuration = VFixedPoint.Create(0.4f), stopTime = VFixedPoint.Create(0.3f);

    public override bool OnBeforeAttackFrame(int currentAttackFrame)
    {
        if (currentAttackFrame != 0 || !Caster.IsOnGround) return false;
        Caster.SetFaceDirection(Caster.SkillCastDir);
        Dash(Caster.SkillCastDir, VFixedPoint.Create(5), PushDuration, stopTime);
        if (HasBuff(Caster, Talent)) FireBuff(Caster, TalentGained);
        // The ammo belongs to another skill of the caster, so a caster without that skill still
        // rolls.
        Caster.GetSkillByID(RevolverID)?.Ammo?.Reset(true);
        return false;
    }
}
