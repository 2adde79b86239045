using ClientDataBase;

namespace DravGame;

/// <summary>A word that stands in the code as its first authors wrote it, and what players read instead.</summary>
[Table("Word", Key = nameof(Written))]
public sealed class TableWord : TableClassBase
{
    [Column(0)] public string Written { get; set; }
    [Column(1)] public string Content { get; set; }
}

public sealed class TableWordScriptable : TableLoader<TableWordScriptable, string, TableWord>;

public sealed class DictionaryTableWord : SerializableDictionary<string, TableWord>;
