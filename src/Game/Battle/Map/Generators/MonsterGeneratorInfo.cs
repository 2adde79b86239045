using System.Collections.Generic;
using DravGame.Framework;

namespace DravGame;

/// <summary>A monster as the table of monsters has it. Its times are seconds of the match.</summary>
public sealed class MonsterGeneratorInfo(TableIOMonsterLevel row)
{
    public readonly int Id = row.ID, CharacterId = row.CharacterID, CharacterLevel = row.Level, LootId = row.LootID;
    public readonly VFixedPoint BeginTime = row.BeginTime, EndTime = row.EndTime;
}

/// <summary>Made on first request, and shared by all generators.</summary>
public sealed class MonsterGeneratorInfoHelper : Singleton<MonsterGeneratorInfoHelper>
{
    readonly Dictionary<int, MonsterGeneratorInfo> infoMap = [];

    /// <summary>Null without a row.</summary>
    public MonsterGeneratorInfo? GetInfo(int id)
    {
        if (infoMap.TryGetValue(id, out var known)) return known;
        if (TableIOMonsterLevelScriptable.Get()?.GetData(id) is not { } row) return null;
        return infoMap[row.ID] = new MonsterGeneratorInfo(row);
    }
}
