using ClientDataBase;

namespace DravGame;

/// <summary>Scores of the spectator channel. The client does not use this table.</summary>
[Table("ZolvTV")]
public sealed class TableZolvTV : TableClassBase
{
    [Column(0)] public int ID { get; set; }
    [Column(1)] public int Type { get; set; }
    [Column(2)] public int RankStart { get; set; }
    [Column(3)] public int RankEnd { get; set; }
    [Column(4)] public int Score { get; set; }
}

public sealed class TableZolvTVScriptable : TableLoader<TableZolvTVScriptable, int, TableZolvTV>;

public sealed class DictionaryTableZolvTV : SerializableDictionary<int, TableZolvTV>;
