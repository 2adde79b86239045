/*
 * Holds one broadcast per row, keyed by ID, with its type, repeat count and level and medal
 * values. Content is an int, so the message wording is not in this table.
 */
using ClientDataBase;

namespace DravGame;

/// <summary>A broadcast to all players. The client does not use this table.</summary>
[Table("Broadcast")]
public sealed class TableBroadcast : TableClassBase
{
    [Column(0)] public int ID { get; set; }
    [Column(2)] public int Type { get; set; }
    [Column(3)] public int RepeatTimes { get; set; }
    [Column(4)] public int Level { get; set; }
    [Column(5)] public int RankMedal { get; set; }
    [Column(6)] public int Content { get; set; }
}

public sealed class TableBroadcastScriptable : TableLoader<TableBroadcastScriptable, int, TableBroadcast>;

public sealed class DictionaryTableBroadcast : SerializableDictionary<int, TableBroadcast>;
