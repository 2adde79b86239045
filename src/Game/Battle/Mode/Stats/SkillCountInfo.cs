using DravNet;

namespace DravGame;

/// <summary>How a player has used one skill.</summary>
public sealed class SkillCountInfo
{
    public int SkillID, ShotCount;

    /// <summary>Frames in which it met anybody, and of these the ones in which it met a hero first.</summary>
    public int HitShotCount, Single_Enemy_Hit;

    /// <summary>Hits on a vital spot, and of these the ones on heroes.</summary>
    public int HeadShotCount, HeadShotCountHero;

    public int Damage, Cure, DamageToEnemy;

    /// <summary>At most one for each time that it could be cast.</summary>
    public int HitHeroSkillCount;

    public int HitEnemyCount, HitFriendCount, HitMonsterCount;

    /// <summary>Always 0: fields of the report.</summary>
    public int HitShotCountDiffSkill, OverHeatCount;

    /// <summary>How well aimed all its hits were together.</summary>
    public VFixedPoint DamageRate;

    /// <summary>The frames of the last hit, and of the last one on a hero that was counted.</summary>
    public int lastHitFrame = -1, lasHitHeroFrame = -1;

    public main_skill_log_info GetMainSkillPBType() => new()
    {
        skill_id = SkillID,
        shot_count = ShotCount,
        hit_shot_count = HitShotCount,
        head_shot_count = HeadShotCount,
        head_shot_hero_count = HeadShotCountHero,
        single_enemy_hit = Single_Enemy_Hit,
        hit_enemy_skill_count = HitHeroSkillCount,
        cure = Cure,
        damage = Damage,
        enemy_damage = DamageToEnemy,
        over_heat_Count = OverHeatCount,
        damage_rate = DamageRate.ToFloat,
    };

    public skill_log_info GetSkillPBType() => new()
    {
        skill_id = SkillID,
        shot_count = ShotCount,
        hit_shot_count = HitShotCount,
        head_shot_count = HeadShotCount,
        head_shot_hero_count = HeadShotCountHero,
        single_enemy_hit = Single_Enemy_Hit,
        hit_enemy_skill_count = HitHeroSkillCount,
        hit_enemy_count = HitEnemyCount,
        hit_friend_count = HitFriendCount,
        hit_monster_count = HitMonsterCount,
        cure = Cure,
        damage = Damage,
        enemy_damage = DamageToEnemy,
    };

    public string ToMainSkillString() => "  MainSkill\n  {"
        + $"\n    SkillID: {SkillID}\n    ShotCount: {ShotCount}\n    HitShotCount: {HitShotCount}"
        + $"\n    HeadShotCount: {HeadShotCount}\n    HeadShotCountHero: {HeadShotCountHero}\n    Damage: {Damage}"
        + $"\n    Single_Enemy_Hit: {Single_Enemy_Hit}\n    HitHeroSkillCount: {HitHeroSkillCount}"
        + $"\n    DamageToEnemy: {DamageToEnemy}\n    OverHeatCount: {OverHeatCount}\n  }}\n";

    public string ToSkillString() => "  Skill\n  {"
        + $"\n    SkillID: {SkillID}\n    ShotCount: {ShotCount}\n    HitShotCount: {HitShotCount}"
        + $"\n    HeadShotCount: {HeadShotCount}\n    HeadShotCountHero: {HeadShotCountHero}\n    Damage: {Damage}\n    Cure: {Cure}"
        + $"\n    Single_Enemy_Hit: {Single_Enemy_Hit}\n    HitHeroSkillCount: {HitHeroSkillCount}"
        + $"\n    DamageToEnemy: {DamageToEnemy}\n    DamageRate: {DamageRate}"
        + $"\n    HitEnemyCount: {HitEnemyCount}\n    HitFriendCount: {HitFriendCount}\n    HitMonsterCount: {HitMonsterCount}\n  }}\n";
}
