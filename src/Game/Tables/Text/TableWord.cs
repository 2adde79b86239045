using ClientDataBase;

namespace DravGame;

/// <summary>Translations of the Chinese words and phrases that the code contains.</summary>
[Table("Word", Key = nameof(Written))]
public sealed class TableWord : TableClassBase
{
    [Column(0)] public string Written { get; set; }
    [Column(1)] public string Content { get; set; }
}

public sealed class TableWordScriptable : TableLoader<TableWordScriptable, string, TableWord>;

public sealed class DictionaryTableWord : SerializableDictionary<string, TableWord>;
