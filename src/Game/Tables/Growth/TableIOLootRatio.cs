using ClientDataBase;

namespace DravGame;

/// <summary>Experience that a hero drops at death, and times until the revival, by growth level.</summary>
[Table("IOLootRatio", Key = nameof(Level))]
public sealed class TableIOLootRatio : TableClassBase
{
    [Column(0)] public int Level { get; set; }
    [Column(1)] public VFixedPoint LootRatio { get; set; } // percent of the experience dropped
    [Column(2)] public VFixedPoint RespawnTime { get; set; } // seconds of protection after a revival
    [Column(3)] public VFixedPoint RespawnTime1 { get; set; } // seconds of waiting, by the mode's rule
    [Column(4)] public VFixedPoint RespawnTime2 { get; set; }
    [Column(5)] public VFixedPoint RespawnTime3 { get; set; }
}

public sealed class TableIOLootRatioScriptable : TableLoader<TableIOLootRatioScriptable, int, TableIOLootRatio>;

public sealed class DictionaryTableIOLootRatio : SerializableDictionary<int, TableIOLootRatio>;
