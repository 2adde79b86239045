using ClientDataBase;

namespace DravGame;

/// <summary>Experience to the next grade of a hero.</summary>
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
