using System.Collections.Generic;
using DravGame.Framework;

namespace DravGame;

/// <summary>A monster to spawn, from its row in the monster table. Its times are match times in seconds.</summary>
public sealed class MonsterGeneratorInfo(TableIOMonsterLevel row)
{
    public readonly int Id = row.ID, CharacterId = row.CharacterID, CharacterLevel = row.Level, LootId = row.LootID;
    public readonly VFixedPoint BeginTime = row.BeginTime, EndTime = row.EndTime;
}

/// <summary>Cache of the monster table's rows, shared by all generators.</summary>
public sealed class MonsterGeneratorInfoHelper : Singleton<MonsterGeneratorInfoHelper>
{
    readonly Dictionary<int, MonsterGeneratorInfo> infoMap = [];

    /// <summary>Returns the monster from the row with an ID in the monster table; null when there is no such row.</summary>
    public MonsterGeneratorInfo? GetInfo(int id)
    {
        if (infoMap.TryGetValue(id, out var known)) return known;
        if (TableIOMonsterLevelScriptable.Get()?.GetData(id) is not { } row) return null;
        return infoMap[row.ID] = new MonsterGeneratorInfo(row);
    }
}
