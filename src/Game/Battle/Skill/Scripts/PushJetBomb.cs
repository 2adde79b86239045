/*
 * Splits the skill by attack frame: frame 0 only returns true, frame 1 swaps the buffs and then
 * throws the caster, and later frames do nothing.
 */
namespace DravGame.Skill.SkillScript;

/// <summary>A shot ahead, which throws the caster back and up.</summary>
public sealed class PushJetBomb : SkillScriptBase
{
    const int MoonWalkingBuffId = 252;

    static readonly VFixedPoint PushDuration = VFixedPoint.Create(2);

    public override bool OnBeforeAttackFrame(int currentAttackFrame)
    {
        if (currentAttackFrame != 1) return currentAttackFrame == 0;
        Engine.BuffMgr.RemoveBuff(Caster, MoonWalkingBuffId);
        Engine.BuffMgr.AddBuff(Caster, Caster, Whole(Info.ScriptArg0), 0, false);
        // The negative value points against SkillCastDir, hence backwards.
        Jet(Caster.SkillCastDir, ahead: -12, up: 8, PushDuration);
        return false;
    }
}
