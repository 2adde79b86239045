using ClientDataBase;

namespace DravGame;

/// <summary>The name of a player's avatar. The client does not use this table.</summary>
[Table("PlayerAvatar")]
public sealed class TablePlayerAvatar : TableClassBase
{
    [Column(0)] public int ID { get; set; }
    [Column(2)] public int AvatarNameID { get; set; }
}

public sealed class TablePlayerAvatarScriptable : TableLoader<TablePlayerAvatarScriptable, int, TablePlayerAvatar>;

public sealed class DictionaryTablePlayerAvatar : SerializableDictionary<int, TablePlayerAvatar>;
