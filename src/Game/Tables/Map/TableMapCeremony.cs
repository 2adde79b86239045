using ClientDataBase;

namespace DravGame;

/// <summary>Ceremonies of a match, such as its start: a start effect, a count-down and an end effect.</summary>
[Table("MapCeremony")]
public sealed class TableMapCeremony : TableClassBase
{
    [Column(1)] public int ID { get; set; }
    [Column(2)] public string Start_Effect { get; set; }
    [Column(3)] public int Start_Duration { get; set; } // seconds, like the other durations
    [Column(4)] public string Start_AudioPath { get; set; }
    [Column(5)] public int CountDown_Duration { get; set; }
    [Column(6), Refers(TableAsset.Template)] public string CountDown_Prefab { get; set; }
    [Column(7)] public string End_Effect { get; set; }
    [Column(8)] public int End_Duration { get; set; }
    [Column(9)] public string End_AudioPath { get; set; }
}

public sealed class TableMapCeremonyScriptable : TableLoader<TableMapCeremonyScriptable, int, TableMapCeremony>;

public sealed class DictionaryTableMapCeremony : SerializableDictionary<int, TableMapCeremony>;
