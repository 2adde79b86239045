using ClientDataBase;

namespace DravGame;

/// <summary>Numbered constants for the computer players.</summary>
[Table("AIConstant")]
public sealed class TableAIConstant : TableClassBase
{
    [Column(0)] public int ID { get; set; }
    [Column(1)] public VFixedPoint Value { get; set; }
}

public sealed class TableAIConstantScriptable : TableLoader<TableAIConstantScriptable, int, TableAIConstant>;

public sealed class DictionaryTableAIConstant : SerializableDictionary<int, TableAIConstant>;
