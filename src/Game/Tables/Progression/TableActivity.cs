/*
 * Gives an activity its window, type and index, keyed by ID. The start and the end are each spread
 * over two string columns and stay text here, so code that compares times must parse them first.
 */
using ClientDataBase;

namespace DravGame;

/// <summary>An activity and its time window. The client does not use this table.</summary>
[Table("Activity")]
public sealed class TableActivity : TableClassBase
{
    [Column(0)] public int ID { get; set; }
    [Column(2)] public string StartTime1 { get; set; }
    [Column(3)] public string StartTime2 { get; set; }
    /// <summary>
    /// Column 4 is skipped, as column 1 is above.
    /// </summary>
    [Column(5)] public string EndTime1 { get; set; }
    [Column(6)] public string EndTime2 { get; set; }
    [Column(7)] public int TimeType { get; set; }
    [Column(8)] public int ActivityType { get; set; }
    [Column(9)] public int IndexID { get; set; }
    [Column(10)] public bool OpenWindow { get; set; }
}

public sealed class TableActivityScriptable : TableLoader<TableActivityScriptable, int, TableActivity>;

public sealed class DictionaryTableActivity : SerializableDictionary<int, TableActivity>;
