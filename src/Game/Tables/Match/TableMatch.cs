/*
 * Holds one match-making zone setting per row, keyed by ID, with a lower and upper CCU bound and
 * two sets of zone numbers. Every column is an int, so exchanged column numbers would still
 * compile and load the wrong values.
 */
using ClientDataBase;

namespace DravGame;

/// <summary>Match-making zones. The client does not use this table.</summary>
[Table("Match")]
public sealed class TableMatch : TableClassBase
{
    [Column(0)] public int ID { get; set; }
    [Column(1)] public int CCU_min { get; set; }
    [Column(2)] public int CCU_max { get; set; }
    [Column(3)] public int ModeType { get; set; }
    [Column(4)] public int ExtendZoneInterval { get; set; }
    /// <summary>
    /// Columns 5 to 7 and 8 to 10 repeat the same three values in the same order, first for the
    /// small zone, then for the large one.
    /// </summary>
    [Column(5)] public int SmallZone_BasicR { get; set; }
    [Column(6)] public int SmallZone_MaxR { get; set; }
    [Column(7)] public int SmallZone_Speed { get; set; }
    [Column(8)] public int LargeZone_BasicR { get; set; }
    [Column(9)] public int LargeZone_MaxR { get; set; }
    [Column(10)] public int LargeZone_Speed { get; set; }
    [Column(11)] public int Rule { get; set; }
    [Column(12)] public int DistrictMatchTime { get; set; }
}

public sealed class TableMatchScriptable : TableLoader<TableMatchScriptable, int, TableMatch>;

public sealed class DictionaryTableMatch : SerializableDictionary<int, TableMatch>;
