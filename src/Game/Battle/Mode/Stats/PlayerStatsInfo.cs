using System.Collections.Generic;
using DravNet;

namespace DravGame;

/// <summary>What one player has done. Times are whole seconds.</summary>
public sealed class PlayerStatsInfo
{
    public long PlayerId;
    public int CharacterID, MapID;

    /// <summary>Always 0: a field of the report.</summary>
    public int LevelOnGameOver, Duration;

    /// <summary>When the hero reached the highest level, and when it came into the match.</summary>
    public int TimeInFullLevel, BeginTimeStamp;

    /// <summary>Kills of the growth mode's monsters.</summary>
    public int KillEve;

    public int Kill, Death, Assistant, Damage, Injury, Cure;

    /// <summary>Points, as the mode counts them, and how often they were given for a place that was held.</summary>
    public int MapScore, ResourceCount;

    public int TripleKill, Quadrakill, PentaKill, LegendaryKill;

    /// <summary>In the growth mode: the longest life, and the frame in which the present one began.</summary>
    public int MaxAliveTime, LastBornTick;

    public int TotalExpGain;

    /// <summary>Seconds for which the player's camp stood alone at the point, and for which both did.</summary>
    public VFixedPoint OnlyOccupy, BothOccupy;

    public TeamCountInfo TeamCountInfo = new();
    public readonly Dictionary<int, SkillCountInfo> SkillInfosWithID = [];
    public readonly List<HeroMapCountInfo> HeroMoveInfos = [], HeroDieInfos = [];
    public readonly List<BuffSelectInfo> BuffSelectInfos = [];

    /// <summary>By item id.</summary>
    public readonly Dictionary<int, ItemStatsRecord> Items = [];

    /// <summary>Its counters, new ones if there are none.</summary>
    public SkillCountInfo Skill(int id)
    {
        if (!SkillInfosWithID.TryGetValue(id, out var count)) SkillInfosWithID.Add(id, count = new SkillCountInfo { SkillID = id });
        return count;
    }
}

/// <summary>A camp, and the experience that a player of it got from where.</summary>
public sealed class TeamCountInfo
{
    public int Camp, ExpFromKillEnemy, ExpFromBuff, ExpFromMonster;

    public team_count_info GetPBType() => new()
    {
        camp = Camp,
        exp_from_kill_enemy = ExpFromKillEnemy,
        exp_from_buff = ExpFromBuff,
        exp_from_monster = ExpFromMonster,
    };

    public override string ToString() => "\n  TeamCountInfo\n  {\n    {"
        + $"\n      Camp: {Camp}\n      ExpFromKillEnemy: {ExpFromKillEnemy}\n      ExpFromBuff: {ExpFromBuff}\n      ExpFromMonster: {ExpFromMonster}"
        + "\n    }\n  }\n";
}

/// <summary>Where a player was at a time.</summary>
public sealed class HeroMapCountInfo
{
    public ArrayPt ArrayPt;
    public int TimeInBattle;

    public hero_map_count_info GetPBType() => new() { arraypt_row = ArrayPt.Row, arraypt_col = ArrayPt.Column, time_in_battle = TimeInBattle };

    public override string ToString() => $"    {{\n      ArrayPt: {ArrayPt}\n      TimeInBattle: {TimeInBattle}\n    }}\n";
}

/// <summary>What a player did with the items of one kind.</summary>
public sealed class ItemStatsRecord
{
    public int Pick, Drop, Use, Equip;
}
