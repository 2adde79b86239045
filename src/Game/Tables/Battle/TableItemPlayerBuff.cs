using ClientDataBase;

namespace DravGame;

/// <summary>Buffs that items give to players. The client does not use this table.</summary>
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
