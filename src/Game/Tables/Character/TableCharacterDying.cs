using ClientDataBase;

namespace DravGame;

/// <summary>Times of a downed character that waits for a team-mate.</summary>
[Table("CharacterDying")]
public sealed class TableCharacterDying : TableClassBase
{
    [Column(0)] public int ID { get; set; } // 1 + the revivals begun on it so far
    [Column(1)] public VFixedPoint DeadTime { get; set; } // seconds until it dies
    [Column(2)] public VFixedPoint SaveTime { get; set; } // seconds that a revival takes
}

public sealed class TableCharacterDyingScriptable : TableLoader<TableCharacterDyingScriptable, int, TableCharacterDying>;

public sealed class DictionaryTableCharacterDying : SerializableDictionary<int, TableCharacterDying>;
