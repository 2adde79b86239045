/*
 * Links each achievement level to its needed points, icon and reward. Level itself is the key,
 * named in the attribute because the row has no ID, so a level can be looked up directly.
 */
using ClientDataBase;

namespace DravGame;

/// <summary>Achievement levels, and the points that they need.</summary>
[Table("AchieveLevel", Key = nameof(Level))]
public sealed class TableAchieveLevel : TableClassBase
{
    [Column(0)] public int Level { get; set; }
    [Column(1)] public int NeedPoint { get; set; }
    [Column(2), Refers(TableAsset.Icon)] public string Icon { get; set; }
    [Column(3)] public int Reward { get; set; }
}

public sealed class TableAchieveLevelScriptable : TableLoader<TableAchieveLevelScriptable, int, TableAchieveLevel>;

public sealed class DictionaryTableAchieveLevel : SerializableDictionary<int, TableAchieveLevel>;
