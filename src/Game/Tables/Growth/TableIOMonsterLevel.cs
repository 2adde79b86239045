using ClientDataBase;

namespace DravGame;

/// <summary>Monsters that the generators of a map can spawn, by match time.</summary>
[Table("IOMonsterLevel")]
public sealed class TableIOMonsterLevel : TableClassBase
{
    [Column(0)] public int ID { get; set; }
    [Column(1), Refers(typeof(TableCharacter))] public int CharacterID { get; set; }
    [Column(2)] public int Level { get; set; }
    [Column(3)] public VFixedPoint BeginTime { get; set; }
    [Column(4)] public VFixedPoint EndTime { get; set; } // seconds of match time after which another row is used
    [Column(5), Refers(typeof(TableLoot))] public int LootID { get; set; }
}

public sealed class TableIOMonsterLevelScriptable : TableLoader<TableIOMonsterLevelScriptable, int, TableIOMonsterLevel>;

public sealed class DictionaryTableIOMonsterLevel : SerializableDictionary<int, TableIOMonsterLevel>;
