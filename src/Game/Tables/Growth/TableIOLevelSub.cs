using ClientDataBase;

namespace DravGame;

/// <summary>Factors of the experience that a killed character drops and that others gain for the kill, by the difference of their growth levels.</summary>
[Table("IOLevelSub", Key = nameof(LevelSub))]
public sealed class TableIOLevelSub : TableClassBase
{
    [Column(0)] public int LevelSub { get; set; } // level of the character who gains experience, minus that of the dead one
    [Column(1)] public VFixedPoint DropRatio { get; set; }
    [Column(2)] public VFixedPoint ExpRateTB { get; set; } // factor of the experience gained
}

public sealed class TableIOLevelSubScriptable : TableLoader<TableIOLevelSubScriptable, int, TableIOLevelSub>;

public sealed class DictionaryTableIOLevelSub : SerializableDictionary<int, TableIOLevelSub>;
