using ClientDataBase;

namespace DravGame;

/// <summary>What the kill of a hero is worth, by the difference of the two growth levels.</summary>
[Table("IOLevelSub", Key = nameof(LevelSub))]
public sealed class TableIOLevelSub : TableClassBase
{
    [Column(0)] public int LevelSub { get; set; } // level of the one who gains minus level of the dead
    [Column(1)] public VFixedPoint DropRatio { get; set; }
    [Column(2)] public VFixedPoint ExpRateTB { get; set; } // factor of the experience gained
}

public sealed class TableIOLevelSubScriptable : TableLoader<TableIOLevelSubScriptable, int, TableIOLevelSub>;

public sealed class DictionaryTableIOLevelSub : SerializableDictionary<int, TableIOLevelSub>;
