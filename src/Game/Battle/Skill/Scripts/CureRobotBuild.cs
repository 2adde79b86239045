/*
 * Turns a projectile's impact into a robot: older summons make room first, then the new one is
 * placed, given its lifetime and its buff.
 */
namespace DravGame.Skill.SkillScript;

/// <summary>Throws robots that heal. The number of the caster's summons is limited.</summary>
public sealed class CureRobotBuild : SkillScriptBase
{
    const int SummonId = 10037;

    VFixedPoint LifeTime => Info.ScriptArg0;

    [SkillPreloadMeta]
    public static void OnPreload(TableSkill info, int skinId, int poolCount) =>
        Character.Preload(SummonId, poolCount * Whole(info.ScriptArg1), skinId);

    public override void OnProjectileImpact(Projectile projectile, VInt3 impactPos, Character? impactTarget, bool impactTerrain)
    {
        base.OnProjectileImpact(projectile, impactPos, impactTarget, false);
        // Runs before the new robot exists, so the limit in ScriptArg1, which also sizes the
        // preloaded pool, is applied to the older ones.
        MakeRoom<Summon>(Whole(Info.ScriptArg1));
        if (ThrowTarget is null) return;
        // Without ground below, the robot appears at the impact point itself.
        VInt3 place = GroundBelow(impactPos) ?? impactPos;
        if (Caster.CreateSummon<Summon>(SummonId, place, VInt3.forward, CharacterType.Summon, false) is not { } robot) return;
        robot.SetLifeTime(LifeTime);
        Engine.BuffMgr.AddBuff(robot, robot, Whole(Info.ScriptArg2), 0, false);
    }
}
