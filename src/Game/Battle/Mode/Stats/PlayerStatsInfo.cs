using System.Collections.Generic;
using DravNet;

namespace DravGame;

/// <summary>Statistics of one player. Times are whole seconds.</summary>
public sealed class PlayerStatsInfo
{
    public long PlayerId;
    public int CharacterID, MapID;

    /// <summary>Level of the hero at the end of the match. Always 0, since no code sets it.</summary>
    public int LevelOnGameOver;
    /// <summary>Unused: no code sets this duration, so it is always 0.</summary>
    public int Duration;

    /// <summary>Match time in seconds at which the hero reached the highest level.</summary>
    public int TimeInFullLevel;
    /// <summary>Match time in seconds at which the hero entered the match.</summary>
    public int BeginTimeStamp;

    /// <summary>Number of the growth mode's monsters that the player has killed.</summary>
    public int KillEve;

    public int Kill, Death, Assistant, Damage, Injury, Cure;

    /// <summary>The player's points, as the mode counts them.</summary>
    public int MapScore;
    /// <summary>How often the player got points for taking cargo.</summary>
    public int ResourceCount;

    public int TripleKill, Quadrakill, PentaKill, LegendaryKill;

    /// <summary>Length of the hero's longest life in seconds; only in the growth mode.</summary>
    public int MaxAliveTime;
    /// <summary>Logic frame in which the hero's present life began; only in the growth mode.</summary>
    public int LastBornTick;

    public int TotalExpGain;

    /// <summary>Seconds for which the player's camp was alone at the capture point.</summary>
    public VFixedPoint OnlyOccupy;
    /// <summary>Seconds for which both camps were at the capture point.</summary>
    public VFixedPoint BothOccupy;

    public TeamCountInfo TeamCountInfo = new();
    public readonly Dictionary<int, SkillCountInfo> SkillInfosWithID = [];
    public readonly List<HeroMapCountInfo> HeroMoveInfos = [], HeroDieInfos = [];
    public readonly List<BuffSelectInfo> BuffSelectInfos = [];

    /// <summary>What the player did with items, by item id.</summary>
    public readonly Dictionary<int, ItemStatsRecord> Items = [];

    /// <summary>Returns the player's statistics of a skill, and creates them if needed.</summary>
    public SkillCountInfo Skill(int id)
    {
        if (!SkillInfosWithID.TryGetValue(id, out var count)) SkillInfosWithID.Add(id, count = new SkillCountInfo { SkillID = id });
        return count;
    }
}

/// <summary>A player's camp, and how much experience the player got from each source.</summary>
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

/// <summary>Position of a player at a time of the match.</summary>
public sealed class HeroMapCountInfo
{
    public ArrayPt ArrayPt;
    public int TimeInBattle;

    public hero_map_count_info GetPBType() => new() { arraypt_row = ArrayPt.Row, arraypt_col = ArrayPt.Column, time_in_battle = TimeInBattle };

    public override string ToString() => $"    {{\n      ArrayPt: {ArrayPt}\n      TimeInBattle: {TimeInBattle}\n    }}\n";
}

/// <summary>How often a player has picked up, dropped, used and equipped items of one kind.</summary>
public sealed class ItemStatsRecord
{
    public int Pick, Drop, Use, Equip;
}
