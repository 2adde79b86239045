using ClientDataBase;

namespace DravGame;

/// <summary>The numbered constants of the spectator channel. The client does not use this table.</summary>
[Table("ZolvTVConstant")]
public sealed class TableZolvTVConstant : TableClassBase
{
    [Column(0)] public int ID { get; set; }
    [Column(1)] public VFixedPoint Value { get; set; }
}

public sealed class TableZolvTVConstantScriptable : TableLoader<TableZolvTVConstantScriptable, int, TableZolvTVConstant>;

public sealed class DictionaryTableZolvTVConstant : SerializableDictionary<int, TableZolvTVConstant>;
