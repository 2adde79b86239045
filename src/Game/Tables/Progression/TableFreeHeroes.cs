using ClientDataBase;

namespace DravGame;

/// <summary>A period in which some heroes are free. The client does not use this table.</summary>
[Table("FreeHeroes")]
public sealed class TableFreeHeroes : TableClassBase
{
    [Column(0)] public int ID { get; set; }
    [Column(2)] public string StartTime1 { get; set; }
    [Column(3)] public string StartTime2 { get; set; }
    [Column(5)] public string EndTime1 { get; set; }
    [Column(6)] public string EndTime2 { get; set; }
    [Column(7)] public int[] FreeHeroes { get; set; }
}

public sealed class TableFreeHeroesScriptable : TableLoader<TableFreeHeroesScriptable, int, TableFreeHeroes>;

public sealed class DictionaryTableFreeHeroes : SerializableDictionary<int, TableFreeHeroes>;
