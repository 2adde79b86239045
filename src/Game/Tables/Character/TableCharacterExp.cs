using ClientDataBase;

namespace DravGame;

/// <summary>Experience that a hero needs for each grade. The client does not use this table.</summary>
[Table("CharacterExp", Key = nameof(Grade))]
public sealed class TableCharacterExp : TableClassBase
{
    [Column(0)] public int Grade { get; set; }
    [Column(1)] public int UpgradeExp { get; set; }
    [Column(2)] public int TotalExp { get; set; }
    [Column(3)] public int RewardID { get; set; }
}

public sealed class TableCharacterExpScriptable : TableLoader<TableCharacterExpScriptable, int, TableCharacterExp>;

public sealed class DictionaryTableCharacterExp : SerializableDictionary<int, TableCharacterExp>;
