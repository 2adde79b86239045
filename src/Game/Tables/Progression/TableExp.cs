using ClientDataBase;

namespace DravGame;

/// <summary>Experience and reward for each grade. The client does not use this table.</summary>
[Table("Exp", Key = nameof(Grade))]
public sealed class TableExp : TableClassBase
{
    [Column(0)] public int Grade { get; set; }
    [Column(1)] public int UpgradeExp { get; set; }
    [Column(2)] public int TotalExp { get; set; }
    [Column(3)] public int RewardID { get; set; }
}

public sealed class TableExpScriptable : TableLoader<TableExpScriptable, int, TableExp>;

public sealed class DictionaryTableExp : SerializableDictionary<int, TableExp>;
