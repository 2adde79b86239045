namespace DravGame.Skill.SkillScript;

/// <summary>Throws a web that holds characters who walk into it.</summary>
public sealed class SpiderWebBuild : SkillScriptBase
{
    const int SummonID = 10013, WebCue = GameConst.CmtSpiderWeb, WebBuff = 84;

    /// <summary>First talent of the caster that adds a buff to the web.</summary>
    const int FirstTalent = 907100;
    /// <summary>Buff of the web for a caster with the first talent.</summary>
    const int FirstTalentBuff = 907101;
    /// <summary>Second talent of the caster that adds a buff to the web.</summary>
    const int SecondTalent = 907200;
    /// <summary>Buff of the web for a caster with the second talent.</summary>
    const int SecondTalentBuff = 907201;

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
        if (BuildOnGround(SummonID, impactPos, LifeTime) is not { } web) return;
        PlayCue(WebCue, web);
        web.TurnOnState(CharacterStateType.Untargettable, LifeTime);
        FireBuff(web, WebBuff);
        if (Engine.BuffMgr.IsCharacterHasBuff(Caster, FirstTalent)) FireBuff(web, FirstTalentBuff);
        if (Engine.BuffMgr.IsCharacterHasBuff(Caster, SecondTalent)) FireBuff(web, SecondTalentBuff);
    }
}
