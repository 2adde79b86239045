/*
 * Goes through the caster's robots by index on each attack frame; without robots the skill has no
 * effect.
 */
using DravGame.CharacterScript;

namespace DravGame.Skill.SkillScript;

/// <summary>Strengthens all robots that the caster has built, and the caster once for each robot.</summary>
public sealed class StrengthenRobot : SkillScriptBase
{
    const int Skin = 701, RobotBuff = 16, SkinRobotBuff = 7091, CasterBuff = 7092, Cue = GameConst.CmtEngineerStrengthenRobot;

    [SkillPreloadMeta]
    public static void OnPreload(TableSkill info, int skinId, int poolCount) => CmtMgr.Preload(Cue, skinId, poolCount, 0);

    public override bool OnBeforeAttackFrame(int currentAttackFrame)
    {
        // The first null ends the loop, so robots must be numbered from 0 without gaps.
        for (int i = 0; Caster.GetSummon<EngineerRobot>(i) is { } robot; i++)
        {
            Engine.BuffMgr.AddBuff(robot, robot, SkinId == Skin ? SkinRobotBuff : RobotBuff, SkillId, false);
            // Stands inside the loop on purpose of the count: three robots mean three AddBuff
            // calls on the caster.
            Engine.BuffMgr.AddBuff(Caster, Caster, CasterBuff, SkillId, false);
            PlayCue(Cue, robot);
        }
        return false;
    }
}
