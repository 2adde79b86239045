namespace DravGame.Skill.SkillScript;

/// <summary>A throw that creates a healing area where it lands.</summary>
public sealed class CureAreaBuild : SkillScriptBase
{
    const int SummonId = 10020;

    /// <summary>Buffs of the healing area when the caster has no talent for it.</summary>
    static readonly int[] plainBuffs = [58, 59];
    /// <summary>Buffs of the healing area when the caster has the first talent for it.</summary>
    static readonly int[] firstTalentBuffs = [811101, 811103];
    /// <summary>Buffs of the healing area when the caster has the second talent for it.</summary>
    static readonly int[] secondTalentBuffs = [811201, 811204];

    const int FirstTalent = 811100, SecondTalent = 811200;

    VFixedPoint LifeTime => Info.ScriptArg0;

    [SkillPreloadMeta]
    public static void OnPreload(TableSkill info, int skinId, int poolCount) => Character.Preload(SummonId, poolCount, skinId);

    public override void OnAfterAttackFrame(int currentAttackFrame)
    {
        if (ThrownOnGround is not { } place || Build(SummonId, place, LifeTime) is not { } area) return;
        bool hasFirst = HasBuff(Caster, FirstTalent), hasSecond = HasBuff(Caster, SecondTalent);
        if (!hasFirst && !hasSecond) AddBuffs(area, plainBuffs);
        if (hasFirst) AddBuffs(area, firstTalentBuffs);
        if (hasSecond) AddBuffs(area, secondTalentBuffs);
    }

    void AddBuffs(Summon area, int[] ids)
    {
        foreach (int id in ids) Engine.BuffMgr.AddBuff(area, area, id, SkillId, false);
    }
}
