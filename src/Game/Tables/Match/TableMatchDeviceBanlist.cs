using ClientDataBase;

namespace DravGame;

/// <summary>Devices kept out of a match type. The client does not use this table.</summary>
[Table("MatchDeviceBanlist")]
public sealed class TableMatchDeviceBanlist : TableClassBase
{
    [Column(0)] public int ID { get; set; }
    [Column(1)] public int MatchTypeId { get; set; }
    [Column(2)] public string Device { get; set; }
}

public sealed class TableMatchDeviceBanlistScriptable : TableLoader<TableMatchDeviceBanlistScriptable, int, TableMatchDeviceBanlist>;

public sealed class DictionaryTableMatchDeviceBanlist : SerializableDictionary<int, TableMatchDeviceBanlist>;
