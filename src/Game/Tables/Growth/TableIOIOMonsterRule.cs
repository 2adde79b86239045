/*
 * Pairs a character and level with a begin and an end time, as plain data whose loader finds rows
 * by an int key.
 */
using ClientDataBase;

namespace DravGame;

/// <summary>Monsters of the growth mode. The client does not use this table.</summary>
[Table("IOIOMonsterRule")]
public sealed class TableIOIOMonsterRule : TableClassBase
{
    [Column(0)] public int ID { get; set; }
    /// <summary>
    /// Values below 1 count as empty when TableReferences looks for ids without a character row.
    /// </summary>
    [Column(1), Refers(typeof(TableCharacter))] public int CharacterID { get; set; }
    [Column(2)] public int Level { get; set; }
    [Column(3)] public VFixedPoint BeginTime { get; set; }
    [Column(4)] public VFixedPoint EndTime { get; set; }
}

public sealed class TableIOIOMonsterRuleScriptable : TableLoader<TableIOIOMonsterRuleScriptable, int, TableIOIOMonsterRule>;

public sealed class DictionaryTableIOIOMonsterRule : SerializableDictionary<int, TableIOIOMonsterRule>;
