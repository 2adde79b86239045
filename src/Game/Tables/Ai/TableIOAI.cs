using ClientDataBase;

namespace DravGame;

/// <summary>Farm and gank rates of growth-mode computer players. The client does not use this table.</summary>
[Table("IOAI", Key = nameof(TypeID))]
public sealed class TableIOAI : TableClassBase
{
    [Column(0)] public string Type { get; set; }
    [Column(1)] public int TypeID { get; set; }
    [Column(2)] public VFixedPoint FarmMinTime { get; set; }
    [Column(3)] public VFixedPoint FarmMaxTime { get; set; }
    [Column(4)] public VFixedPoint FarmMinScore { get; set; }
    [Column(5)] public VFixedPoint FarmMaxScore { get; set; }
    [Column(6)] public VFixedPoint GankMinTime { get; set; }
    [Column(7)] public VFixedPoint GankMaxTime { get; set; }
    [Column(8)] public VFixedPoint GankMinScore_pct { get; set; }
    [Column(9)] public VFixedPoint GankMaxScore_pct { get; set; }
}

public sealed class TableIOAIScriptable : TableLoader<TableIOAIScriptable, int, TableIOAI>;

public sealed class DictionaryTableIOAI : SerializableDictionary<int, TableIOAI>;
