using System.Linq;
using Engine.Platform;
using Engine.Running;

namespace DravGame;

/// <summary>A numeric setting of the player. Its row in the table of device settings has a default for each performance level of devices.</summary>
public class SettingInfo
{
    const int Strongest = 2;

    protected int defaultValue, supportValue = 1, value;
    int deviceLevel = -1;

    public SettingInfo(eSettingType type)
    {
        DeviceFacts facts = Loop.BackEnd.Facts;
        TableDeviceBaseSet? row = TableDeviceBaseSetScriptable.Get()?.GetData((int)type + 1);
        Key = facts.Identifier + (row?.Type ?? type.ToString());
        if (row is not null) defaultValue = FirstValue(row, facts.Kind == "Android", GetDeviceLevel());
    }

    /// <summary>Key of the preference that stores the setting.</summary>
    public string Key { get; }

    public virtual int GetValue() => value;
    public virtual void SetValue(int value) => this.value = value;

    /// <summary>Returns 0 when the device does not support the setting, else 1.</summary>
    public int GetSupportValue() => supportValue;

    public void Load() => SetValue(Preferences.GetInt(Key, defaultValue));

    /// <summary>Stores the value of the setting if it differs from the stored one.</summary>
    public void Save()
    {
        if (Preferences.GetInt(Key, defaultValue) != value) Preferences.SetInt(Key, value);
    }

    public void Reset()
    {
        SetValue(defaultValue);
        Save();
    }

    /// <summary>Returns how powerful the device is, from 0 to 2. The table of known devices may contain other levels.</summary>
    public int GetDeviceLevel()
    {
        if (deviceLevel == -1) deviceLevel = MeasureDevice(Loop.BackEnd.Facts);
        return deviceLevel;
    }

    static int MeasureDevice(DeviceFacts facts)
    {
        int level = Strongest;
        if (facts.GraphicsMemoryMegabytes < 1024 || facts.MemoryMegabytes < 2048 || facts.ProcessorMegahertz <= 1499) level--;
        if (!facts.DrawsOnOwnThread || facts.ProcessorMegahertz < 1000) level--;
        if (!facts.HasShadows || facts.ShaderLevel < 30) level = 0;
        foreach (TableDevice device in TableDeviceScriptable.Get()?.GetAllData().Values.AsEnumerable() ?? [])
            if (facts.GraphicsName.Contains(device.GPU)) level = device.Lv;
        return level;
    }

    static int FirstValue(TableDeviceBaseSet row, bool isAndroid, int level) => level switch
    {
        0 => isAndroid ? row.Android012 : row.IOS012,
        1 => isAndroid ? row.Android123 : row.IOS123,
        2 => isAndroid ? row.Android234 : row.IOS234,
        _ => 0,
    };
}
