using ClientDataBase;

namespace DravGame;

/// <summary>The name of an item type. The client does not use this table.</summary>
[Table("ItemType", Key = nameof(ItemType))]
public sealed class TableItemType : TableClassBase
{
    [Column(0)] public string Name { get; set; }
    [Column(1)] public int ItemType { get; set; }
}

public sealed class TableItemTypeScriptable : TableLoader<TableItemTypeScriptable, int, TableItemType>;

public sealed class DictionaryTableItemType : SerializableDictionary<int, TableItemType>;
