using DravGame.CharacterScript;

namespace DravGame.Skill.SkillScript;

/// <summary>Builds a robot that shoots by itself. The oldest robot is removed when there are too many.</summary>
public sealed class EngineerRobotBuild : SkillScriptBase
{
    const int SummonID1 = 10010, SummonID2 = 10083, Skin = 701, BuildCue = GameConst.CmtEngineerBuildRobot;

    /// <summary>Buff with which each robot that the caster builds starts.</summary>
    const int StartBuff = 7021;
    /// <summary>Talent that gives robots another buff at their start.</summary>
    const int StartTalent = 15070120;
    /// <summary>Buff with which a robot starts when its builder has the talent for it.</summary>
    const int TalentStartBuff = 15070121;

    /// <summary>Talent: removing a robot to make room for a new one shortens the time until the next can be built.</summary>
    const int RegainTalent = 15070420;
    /// <summary>Id of the skill that builds robots.</summary>
    const int OwnID = 702;

    static readonly VFixedPoint regained = VFixedPoint.Create(0.7f);

    VFixedPoint MaxNum => Info.ScriptArg0;

    [SkillPreloadMeta]
    public static void OnPreload(TableSkill info, int skinId, int poolCount) =>
        CmtMgr.Preload(BuildCue, skinId, poolCount * Whole(info.ScriptArg0), 0);

    /// <summary>Builds one robot and ends the attack at once, even when attack frames are still to come.</summary>
    public override bool OnRealAttackUpdate(VFixedPoint dt)
    {
        if (!Caster.IsOnGround) return true;
        StandStill(Info.Duration);
        base.OnRealAttackUpdate(dt);
        if (Build<EngineerRobot>(SkinId == Skin ? SummonID2 : SummonID1, AimedPlace) is not { } robot) return true;
        robot.SetOwner(Caster);
        FireBuff(robot, HasBuff(Caster, StartTalent) ? TalentStartBuff : StartBuff);
        PlayCue(BuildCue, robot);
        if (Caster.GetSummonCount<EngineerRobot>() > Whole(MaxNum)) Replace();
        return true;
    }

    void Replace()
    {
        RemoveOldest<EngineerRobot>();
        if (HasBuff(Caster, RegainTalent) && Caster.GetSkillByID(OwnID) is { Ammo: { } ammo } own) ammo.LeftRegainTime -= regained * own.GetRegainTime();
    }
}
