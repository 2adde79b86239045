using ClientDataBase;

namespace DravGame;

/// <summary>The skill interval of a hero in simulated fights. Heroes find theirs by row order, not by key.</summary>
[Table("AI")]
public sealed class TableAI : TableClassBase
{
    [Column(0)] public string Name { get; set; }
    [Column(1)] public int ID { get; set; }
    [Column(2)] public VFixedPoint DPSRatio { get; set; }
}

public sealed class TableAIScriptable : TableLoader<TableAIScriptable, int, TableAI>;

public sealed class DictionaryTableAI : SerializableDictionary<int, TableAI>;
