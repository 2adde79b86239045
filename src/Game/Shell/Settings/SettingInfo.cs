using System.Linq;
using Engine.Platform;
using Engine.Running;

namespace DravGame;

/// <summary>One number of the player's settings. Its row tells the first value, by how strong the device is.</summary>
public class SettingInfo
{
    const int Strongest = 2;

    protected int defaultValue, supportValue = 1, value;
    int deviceLevel = -1;

    /// <param name="first">The first value of a setting without a row.</param>
    public SettingInfo(eSettingType type, int first = 0)
    {
        DeviceFacts facts = Loop.BackEnd.Facts;
        TableDeviceBaseSet? row = TableDeviceBaseSetScriptable.Get()?.GetData((int)type + 1);
        Key = facts.Identifier + (row?.Type ?? type.ToString());
        defaultValue = row is null ? first : FirstValue(row, facts.Kind == "Android", GetDeviceLevel());
    }

    /// <summary>The key under which it is stored.</summary>
    public string Key { get; }

    public virtual int GetValue() => value;
    public virtual void SetValue(int value) => this.value = value;

    /// <summary>0 for what the device does not have.</summary>
    public int GetSupportValue() => supportValue;

    public void Load() => SetValue(Preferences.GetInt(Key, defaultValue));

    /// <summary>Leaves alone what was not changed here: another window may have stored a newer value.</summary>
    public void Save()
    {
        if (Preferences.GetInt(Key, defaultValue) != value) Preferences.SetInt(Key, value);
    }

    public void Reset()
    {
        SetValue(defaultValue);
        Save();
    }

    /// <summary>0 to 2, unless the table of known devices says otherwise.</summary>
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
