using ClientDataBase;

namespace DravGame;

/// <summary>The numbered constants of broadcasts. The client does not use this table.</summary>
[Table("BroadcastConst")]
public sealed class TableBroadcastConst : TableClassBase
{
    [Column(0)] public int ID { get; set; }
    [Column(1)] public VFixedPoint Value { get; set; }
}

public sealed class TableBroadcastConstScriptable : TableLoader<TableBroadcastConstScriptable, int, TableBroadcastConst>;

public sealed class DictionaryTableBroadcastConst : SerializableDictionary<int, TableBroadcastConst>;
