using ClientDataBase;

namespace DravGame;

/// <summary>Kept for the sheet; the client reads no row of it.</summary>
[Table("CharacterTeaching")]
public sealed class TableCharacterTeaching : TableClassBase
{
    [Column(0)] public string Name { get; set; }
    [Column(1)] public int ID { get; set; }
    [Column(2)] public int MapID { get; set; }
}

public sealed class TableCharacterTeachingScriptable : TableLoader<TableCharacterTeachingScriptable, int, TableCharacterTeaching>;

public sealed class DictionaryTableCharacterTeaching : SerializableDictionary<int, TableCharacterTeaching>;
