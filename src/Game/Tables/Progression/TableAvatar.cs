using ClientDataBase;

namespace DravGame;

/// <summary>An avatar picture. The client does not use this table.</summary>
[Table("Avatar")]
public sealed class TableAvatar : TableClassBase
{
    [Column(0)] public int ID { get; set; }
    [Column(1)] public string AvatarImage { get; set; }
    [Column(2)] public string URL { get; set; }
}

public sealed class TableAvatarScriptable : TableLoader<TableAvatarScriptable, int, TableAvatar>;

public sealed class DictionaryTableAvatar : SerializableDictionary<int, TableAvatar>;
