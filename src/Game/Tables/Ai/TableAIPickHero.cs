using ClientDataBase;

namespace DravGame;

/// <summary>Weights for the choice of a computer player's hero. The client does not use this table.</summary>
[Table("AIPickHero")]
public sealed class TableAIPickHero : TableClassBase
{
    [Column(0)] public string Name { get; set; }
    [Column(1)] public int ID { get; set; }
    [Column(2)] public VFixedPoint Weight { get; set; }
}

public sealed class TableAIPickHeroScriptable : TableLoader<TableAIPickHeroScriptable, int, TableAIPickHero>;

public sealed class DictionaryTableAIPickHero : SerializableDictionary<int, TableAIPickHero>;
