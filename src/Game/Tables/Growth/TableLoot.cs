/*
 * Lists the loot groups of a drop as six numbered pairs of group id and probability. Callers walk
 * the pairs by number through GetGroupID and GetProbability, which must be given the same index to
 * stay in step. The ids lead to TableLootGroup, where the weighted choice of items is described.
 */
using ClientDataBase;

namespace DravGame;

/// <summary>What drops when a unit dies or a rune generator fires: up to six loot groups, each with its own probability.</summary>
[Table("Loot")]
public sealed class TableLoot : TableClassBase
{
    [Column(0)] public string LootName { get; set; }
    [Column(1)] public int ID { get; set; }
    [Column(2)] public int GroupAmount { get; set; }
    /// <summary>
    /// Each pair lies three columns after the last: group n has its id in column 3n+1 and its
    /// probability in 3n+2, so group 3 uses 10 and 11. An id below 1 passes the reference check as
    /// an empty slot.
    /// </summary>
    [Column(4), Refers(typeof(TableLootGroup))] public int GroupID1 { get; set; }
    [Column(5)] public VFixedPoint Probability1 { get; set; } // 1 always, 0 never
    [Column(7), Refers(typeof(TableLootGroup))] public int GroupID2 { get; set; }
    [Column(8)] public VFixedPoint Probability2 { get; set; }
    [Column(10), Refers(typeof(TableLootGroup))] public int GroupID3 { get; set; }
    [Column(11)] public VFixedPoint Probability3 { get; set; }
    [Column(13), Refers(typeof(TableLootGroup))] public int GroupID4 { get; set; }
    [Column(14)] public VFixedPoint Probability4 { get; set; }
    [Column(16), Refers(typeof(TableLootGroup))] public int GroupID5 { get; set; }
    [Column(17)] public VFixedPoint Probability5 { get; set; }
    [Column(19), Refers(typeof(TableLootGroup))] public int GroupID6 { get; set; }
    [Column(20)] public VFixedPoint Probability6 { get; set; }

    /// <summary>Returns the loot group with that number, from 1 to 6.</summary>
    public int GetGroupID(int index) => NumberedColumns.At("TableLoot.GetGroupID", index,
        [GroupID1, GroupID2, GroupID3, GroupID4, GroupID5, GroupID6]);

    /// <summary>
    /// Index 2 gives Probability2, while 0 or 7 logs an error and gives the default value instead
    /// of throwing.
    /// </summary>
    public VFixedPoint GetProbability(int index) => NumberedColumns.At("TableLoot.GetProbability", index,
        [Probability1, Probability2, Probability3, Probability4, Probability5, Probability6]);
}

public sealed class TableLootScriptable : TableLoader<TableLootScriptable, int, TableLoot>;

public sealed class DictionaryTableLoot : SerializableDictionary<int, TableLoot>;
