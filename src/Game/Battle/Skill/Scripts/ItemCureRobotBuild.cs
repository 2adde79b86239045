/*
 * Makes room among the caster's healing robots, then creates a new one slightly above the caster's
 * position and gives it its life time and buff.
 */
using DravGame.CharacterScript;

namespace DravGame.Skill.SkillScript;

/// <summary>Puts up a robot that heals. The number of such robots for each caster is limited.</summary>
public sealed class ItemCureRobotBuild : SkillScriptBase
{
    const int SummonId = 10071;

    static readonly VFixedPoint hover = VFixedPoint.Create(0.3f);

    VFixedPoint LifeTime => Info.ScriptArg0;

    /// <summary>
    /// Scales the pool by the same argument that limits the robots: a limit of 2 with a poolCount
    /// of 3 preloads 6.
    /// </summary>
    [SkillPreloadMeta]
    public static void OnPreload(TableSkill info, int skinId, int poolCount) =>
        Character.Preload(SummonId, poolCount * Whole(info.ScriptArg1), skinId);

    public override void OnAfterAttackFrame(int currentAttackFrame)
    {
        MakeRoom<ItemCureRobot>(Whole(Info.ScriptArg1));
        VInt3 place = Caster.Position.AddV3Y(hover);
        // Without a robot there is nothing to set up, but room has already been made by then.
        if (Caster.CreateSummon<ItemCureRobot>(SummonId, place, VInt3.forward, CharacterType.Summon, false) is not { } robot) return;
        robot.SetLifeTime(LifeTime);
        Engine.BuffMgr.AddBuff(robot, robot, Whole(Info.ScriptArg2), 0, false);
    }
}
