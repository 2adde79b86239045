using ClientDataBase;

namespace DravGame;

/// <summary>Skill interval of each hero for simulated fights between computer players. The client does not use this table.</summary>
[Table("AI")]
public sealed class TableAI : TableClassBase
{
    [Column(0)] public string Name { get; set; }
    [Column(1)] public int ID { get; set; }
    [Column(2)] public VFixedPoint DPSRatio { get; set; }
}

public sealed class TableAIScriptable : TableLoader<TableAIScriptable, int, TableAI>;

public sealed class DictionaryTableAI : SerializableDictionary<int, TableAI>;
