namespace DravGame.Skill;

// Shows a projectile: the cue that flies along with it, and the cues of its impacts.
public sealed partial class Projectile
{
    CmtMgr? cmtMgr;
    Cinematic? cmt;

    void CreateFx()
    {
        if (!Engine.NeedPlayPresentation) return;
        cmtMgr ??= new CmtMgr();
        SkillCondition? skill = GetRelatedSkill();
        cmt = cmtMgr.PlayCMT(Config.ProjectileCMT, new CinematicInfo
        {
            Owner = Info.CasterIndex > 0 ? Engine.GetCharacter(Info.CasterIndex) : null,
            SkillInfo = skill,
            Blackboard = skill?.Fx.GetBlackboard(),
            StartPos = Position.vec3,
            StartDir = Velocity.vec3,
        }, GetRelatedSkinId());
    }

    /// <summary>The cue that flies along with the projectile; null once the cue has ended by itself.</summary>
    Cinematic? Shown => cmtMgr?.Plays(cmt) == true ? cmt : null;

    void SyncFx(VFixedPoint dt, bool impactForward) =>
        Shown?.AddPathInfo(Position.vec3, Velocity.vec3, dt.ToFloat, Engine.CurrentPlaybackSpeed, impactForward);

    void EndFx()
    {
        Shown?.End();
        cmt = null;
        cmtMgr?.RemoveAll();
    }

    void PlayImpactFx(VInt3 impactPos, bool isTerrain, Character? impactTarget)
    {
        if (cmtMgr is null || impactTarget is not null) return;
        int id = isTerrain ? Config.BuildingTrgCMT : Config.DisappearTrgCMT;
        cmtMgr.PlayCMT(id, new CinematicInfo { TargetPos = impactPos.vec3 }, GetRelatedSkinId());
    }
}
