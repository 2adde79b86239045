using ClientDataBase;

namespace DravGame;

/// <summary>Coefficients of the medals. The client does not use this table.</summary>
[Table("BattleMedal", Key = nameof(MedalType))]
public sealed class TableBattleMedal : TableClassBase
{
    [Column(0)] public int MedalType { get; set; }
    [Column(2)] public VFixedPoint coef_a { get; set; }
    [Column(3)] public VFixedPoint coef_b { get; set; }
}

public sealed class TableBattleMedalScriptable : TableLoader<TableBattleMedalScriptable, int, TableBattleMedal>;

public sealed class DictionaryTableBattleMedal : SerializableDictionary<int, TableBattleMedal>;
