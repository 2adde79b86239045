using ClientDataBase;

namespace DravGame;

/// <summary>Tuning numbers. Who reads one knows what it means; the table's texts say it in short.</summary>
[Table("Constant")]
public sealed class TableConstant : TableClassBase
{
    [Column(0)] public int ID { get; set; }
    [Column(1)] public VFixedPoint Value { get; set; }
}
public sealed class TableConstantScriptable : TableLoader<TableConstantScriptable, int, TableConstant>;
public sealed class DictionaryTableConstant : SerializableDictionary<int, TableConstant>;
