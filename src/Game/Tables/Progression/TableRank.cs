using ClientDataBase;

namespace DravGame;

/// <summary>Ranks of players, with their levels. The client does not use this table.</summary>
[Table("Rank")]
public sealed class TableRank : TableClassBase
{
    [Column(0)] public int ID { get; set; }
    [Column(2)] public int Rank { get; set; }
    [Column(3)] public int Level { get; set; }
    [Column(4)] public int Diminish { get; set; }
}

public sealed class TableRankScriptable : TableLoader<TableRankScriptable, int, TableRank>;

public sealed class DictionaryTableRank : SerializableDictionary<int, TableRank>;
