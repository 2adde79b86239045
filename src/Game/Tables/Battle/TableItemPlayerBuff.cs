using ClientDataBase;

namespace DravGame;

/// <summary>Kept for the sheet; the client reads no row of it.</summary>
[Table("ItemPlayerBuff")]
public sealed class TableItemPlayerBuff : TableClassBase
{
    [Column(0)] public int ID { get; set; }
    [Column(1)] public int Type { get; set; }
    [Column(2)] public VFixedPoint Duration { get; set; }
    [Column(3)] public VFixedPoint Ratio { get; set; }
}

public sealed class TableItemPlayerBuffScriptable : TableLoader<TableItemPlayerBuffScriptable, int, TableItemPlayerBuff>;

public sealed class DictionaryTableItemPlayerBuff : SerializableDictionary<int, TableItemPlayerBuff>;
