using ClientDataBase;

namespace DravGame;

/// <summary>Levels of the account, with the experience to the next level and the reward.</summary>
[Table("PlayerExp", Key = nameof(Grade))]
public sealed class TablePlayerExp : TableClassBase
{
    [Column(0)] public int Grade { get; set; }
    [Column(1)] public int UpgradeExp { get; set; }
    [Column(2)] public int TotalExp { get; set; }
    [Column(3)] public int Reward { get; set; }
}

public sealed class TablePlayerExpScriptable : TableLoader<TablePlayerExpScriptable, int, TablePlayerExp>;

public sealed class DictionaryTablePlayerExp : SerializableDictionary<int, TablePlayerExp>;
