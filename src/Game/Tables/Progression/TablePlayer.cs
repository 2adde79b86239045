using ClientDataBase;

namespace DravGame;

/// <summary>A grade of the player and its experience. The client does not use this table.</summary>
[Table("Player", Key = nameof(Grade))]
public sealed class TablePlayer : TableClassBase
{
    [Column(0)] public int Grade { get; set; }
    [Column(1)] public int UpgradeExp { get; set; }
    [Column(2)] public int TotalExp { get; set; }
}

public sealed class TablePlayerScriptable : TableLoader<TablePlayerScriptable, int, TablePlayer>;

public sealed class DictionaryTablePlayer : SerializableDictionary<int, TablePlayer>;
