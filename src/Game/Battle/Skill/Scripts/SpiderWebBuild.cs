namespace DravGame.Skill.SkillScript;

/// <summary>Throws a web that holds whoever walks into it.</summary>
public sealed class SpiderWebBuild : SkillScriptBase
{
    const int SummonID = 10013, WebCue = GameConst.CmtSpiderWeb, WebBuff = 84;

    /// <summary>Talents of the caster, and what they add to the web.</summary>
    const int FirstTalent = 907100, FirstTalentBuff = 907101, SecondTalent = 907200, SecondTalentBuff = 907201;

    static readonly VFixedPoint LifeTime = VFixedPoint.Create(3.5f);

    [SkillPreloadMeta]
    public static void OnPreload(TableSkill info, int skinId, int poolCount)
    {
        Character.Preload(SummonID, poolCount, skinId);
        CmtMgr.Preload(WebCue, skinId, poolCount, 0);
        BuffMgr.Preload(FirstTalentBuff, skinId, poolCount);
        BuffMgr.Preload(SecondTalentBuff, skinId, poolCount);
    }

    public override void OnProjectileImpact(Projectile projectile, VInt3 impactPos, Character? impactTarget, bool impactTerrain)
    {
        base.OnProjectileImpact(projectile, impactPos, impactTarget, false);
        if (Build(SummonID, impactPos, LifeTime) is not { } web) return;
        PlayCue(WebCue, web);
        web.TurnOnState(CharacterStateType.Untargettable, LifeTime);
        FireBuff(web, WebBuff);
        if (Engine.BuffMgr.IsCharacterHasBuff(Caster, FirstTalent)) FireBuff(web, FirstTalentBuff);
        if (Engine.BuffMgr.IsCharacterHasBuff(Caster, SecondTalent)) FireBuff(web, SecondTalentBuff);
    }
}
