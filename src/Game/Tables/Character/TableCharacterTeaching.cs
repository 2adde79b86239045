using ClientDataBase;

namespace DravGame;

/// <summary>Lesson maps of the heroes. The client does not use this table.</summary>
[Table("CharacterTeaching")]
public sealed class TableCharacterTeaching : TableClassBase
{
    [Column(0)] public string Name { get; set; }
    [Column(1)] public int ID { get; set; }
    [Column(2)] public int MapID { get; set; }
}

public sealed class TableCharacterTeachingScriptable : TableLoader<TableCharacterTeachingScriptable, int, TableCharacterTeaching>;

public sealed class DictionaryTableCharacterTeaching : SerializableDictionary<int, TableCharacterTeaching>;
