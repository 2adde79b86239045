using ClientDataBase;

namespace DravGame;

/// <summary>Performance levels of devices, by a part of the name of their graphics chip. The last matching row counts.</summary>
[Table("Device")]
public sealed class TableDevice : TableClassBase
{
    [Column(0)] public int ID { get; set; }
    [Column(1)] public string GPU { get; set; }

    /// <summary>Performance level, from 0 for weak to 2 for strong devices.</summary>
    [Column(2)] public int Lv { get; set; }
}
public sealed class TableDeviceScriptable : TableLoader<TableDeviceScriptable, int, TableDevice>;
public sealed class DictionaryTableDevice : SerializableDictionary<int, TableDevice>;

/// <summary>Defaults of the player's twelve settings, ids 1 to 12, by platform and performance level of the device.</summary>
[Table("DeviceBaseSet")]
public sealed class TableDeviceBaseSet : TableClassBase
{
    [Column(0)] public int ID { get; set; }

    /// <summary>Last part of the key under which the player's choice for the setting is stored.</summary>
    [Column(1)] public string Type { get; set; }

    // Defaults of the setting for each platform and performance level. Names end in 012 for weak devices, in 123 for middle and in 234 for strong ones.
    [Column(2)] public int IOS012 { get; set; }
    [Column(3)] public int IOS123 { get; set; }
    [Column(4)] public int IOS234 { get; set; }
    [Column(5)] public int Android012 { get; set; }
    [Column(6)] public int Android123 { get; set; }
    [Column(7)] public int Android234 { get; set; }
}
public sealed class TableDeviceBaseSetScriptable : TableLoader<TableDeviceBaseSetScriptable, int, TableDeviceBaseSet>;
public sealed class DictionaryTableDeviceBaseSet : SerializableDictionary<int, TableDeviceBaseSet>;
