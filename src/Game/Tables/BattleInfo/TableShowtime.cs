using ClientDataBase;

namespace DravGame;

/// <summary>Feats of heroes, such as many critical hits, that are announced during a match.</summary>
[Table("Showtime")]
public sealed class TableShowtime : TableClassBase
{
    [Column(0)] public int ID { get; set; }
    [Column(1), Refers(typeof(TableCharacter))] public int CharacterID { get; set; }
    [Column(3)] public int TitleID { get; set; }
    [Column(5)] public int DescriptionID { get; set; }
    [Column(6), Refers(TableAsset.Picture)] public string Icon { get; set; }
    [Column(7)] public int Type { get; set; } // 1 critical hits, 2 accuracy, 3 damage, 4 healing
    [Column(8)] public VFixedPoint Coef_a { get; set; } // part of the target per hero level
    [Column(9)] public VFixedPoint Coef_b { get; set; } // constant part of the target
    [Column(10)] public VFixedPoint LimitValue { get; set; } // least number of shots, or seconds
    [Column(11)] public int Priority { get; set; }
}

public sealed class TableShowtimeScriptable : TableLoader<TableShowtimeScriptable, int, TableShowtime>;

public sealed class DictionaryTableShowtime : SerializableDictionary<int, TableShowtime>;
