using DravNet;

namespace DravGame;

/// <summary>Statistics on one skill of a player.</summary>
public sealed class SkillCountInfo
{
    public int SkillID, ShotCount;

    /// <summary>Number of frames in which the skill hit a target.</summary>
    public int HitShotCount;
    /// <summary>Number of frames in which the first target that the skill hit was a hero.</summary>
    public int Single_Enemy_Hit;

    /// <summary>Number of the skill's headshots and vital hits.</summary>
    public int HeadShotCount;
    /// <summary>Number of the skill's headshots and vital hits on heroes.</summary>
    public int HeadShotCountHero;

    public int Damage, Cure, DamageToEnemy;

    /// <summary>Number of the skill's hits on heroes. Hits that follow a counted one faster than the skill regains a shot do not count.</summary>
    public int HitHeroSkillCount;

    public int HitEnemyCount, HitFriendCount, HitMonsterCount;

    /// <summary>Unused: no code sets this count, so it is always 0.</summary>
    public int HitShotCountDiffSkill;
    /// <summary>How often the skill has overheated. Always 0, since no code counts it.</summary>
    public int OverHeatCount;

    /// <summary>Sum of the accuracy of all hits of the skill: the better a hit was aimed, the more it adds.</summary>
    public VFixedPoint DamageRate;

    /// <summary>Logic frame of the skill's last hit; -1 for none.</summary>
    public int lastHitFrame = -1;
    /// <summary>Logic frame of the last hit that <see cref="HitHeroSkillCount"/> has counted; -1 for none.</summary>
    public int lasHitHeroFrame = -1;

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
