using ClientDataBase;

namespace DravGame;

/// <summary>A grade of the player, its experience and its reward. The client only loads it.</summary>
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
