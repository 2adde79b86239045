using ClientDataBase;

namespace DravGame;

/// <summary>A monster that generators of a map can spawn.</summary>
[Table("IOMonsterLevel")]
public sealed class TableIOMonsterLevel : TableClassBase
{
    [Column(0)] public int ID { get; set; }
    [Column(1), Refers(typeof(TableCharacter))] public int CharacterID { get; set; }
    [Column(2)] public int Level { get; set; }
    [Column(3)] public VFixedPoint BeginTime { get; set; }
    [Column(4)] public VFixedPoint EndTime { get; set; } // seconds of the match; later spawns take another row
    [Column(5), Refers(typeof(TableLoot))] public int LootID { get; set; }
}

public sealed class TableIOMonsterLevelScriptable : TableLoader<TableIOMonsterLevelScriptable, int, TableIOMonsterLevel>;

public sealed class DictionaryTableIOMonsterLevel : SerializableDictionary<int, TableIOMonsterLevel>;
