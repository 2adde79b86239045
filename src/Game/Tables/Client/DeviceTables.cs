using ClientDataBase;

namespace DravGame;

/// <summary>How strong devices are, by a piece of the name of their graphics chip. The last row that fits decides.</summary>
[Table("Device")]
public sealed class TableDevice : TableClassBase
{
    [Column(0)] public int ID { get; set; }
    [Column(1)] public string GPU { get; set; }

    /// <summary>0 to 2, stronger devices higher.</summary>
    [Column(2)] public int Lv { get; set; }
}
public sealed class TableDeviceScriptable : TableLoader<TableDeviceScriptable, int, TableDevice>;
public sealed class DictionaryTableDevice : SerializableDictionary<int, TableDevice>;

/// <summary>The twelve settings of a player (1 to 12) with their first values, by platform and strength of the device.</summary>
[Table("DeviceBaseSet")]
public sealed class TableDeviceBaseSet : TableClassBase
{
    [Column(0)] public int ID { get; set; }

    /// <summary>The end of the key under which the player's own value is stored.</summary>
    [Column(1)] public string Type { get; set; }

    // The three columns of a platform: weak, middle and strong devices.
    [Column(2)] public int IOS012 { get; set; }
    [Column(3)] public int IOS123 { get; set; }
    [Column(4)] public int IOS234 { get; set; }
    [Column(5)] public int Android012 { get; set; }
    [Column(6)] public int Android123 { get; set; }
    [Column(7)] public int Android234 { get; set; }
}
public sealed class TableDeviceBaseSetScriptable : TableLoader<TableDeviceBaseSetScriptable, int, TableDeviceBaseSet>;
public sealed class DictionaryTableDeviceBaseSet : SerializableDictionary<int, TableDeviceBaseSet>;
