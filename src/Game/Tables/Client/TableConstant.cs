using ClientDataBase;

namespace DravGame;

/// <summary>Constants that designers can tune. The table's file describes each of them.</summary>
[Table("Constant")]
public sealed class TableConstant : TableClassBase
{
    [Column(0)] public int ID { get; set; }
    [Column(1)] public VFixedPoint Value { get; set; }
}
public sealed class TableConstantScriptable : TableLoader<TableConstantScriptable, int, TableConstant>;
public sealed class DictionaryTableConstant : SerializableDictionary<int, TableConstant>;
