using ClientDataBase;

namespace DravGame;

/// <summary>Time limits for a downed character who waits to be revived by a team-mate.</summary>
[Table("CharacterDying")]
public sealed class TableCharacterDying : TableClassBase
{
    [Column(0)] public int ID { get; set; } // number of revivals that have begun, plus 1
    [Column(1)] public VFixedPoint DeadTime { get; set; } // seconds until it dies
    [Column(2)] public VFixedPoint SaveTime { get; set; } // seconds that a revival takes
}

public sealed class TableCharacterDyingScriptable : TableLoader<TableCharacterDyingScriptable, int, TableCharacterDying>;

public sealed class DictionaryTableCharacterDying : SerializableDictionary<int, TableCharacterDying>;
