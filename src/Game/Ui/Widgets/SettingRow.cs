using System;
using Engine.Ui;

namespace DravGame;

/// <summary>A row in which the player chooses the value of a setting. Belongs to a copy of the template "Ui/SettingRow".</summary>
public sealed class SettingRow : SceneComponent
{
    public eSettingType Setting;

    /// <summary>Ids of the interface texts that name the setting's options.</summary>
    public int[] Options = [];

    /// <summary>Value of the setting for each option. Empty if the values are the indices of the options.</summary>
    public int[] Values = [];

    OptionSwitch Switch => field ??= Placement.Find("Switch")!.Object.Get<OptionSwitch>()!;

    public override void OnCreated()
    {
        Switch.SetOptions(Array.ConvertAll(Options, static text => StringMgr.GetStrByID(eStringTypeEnum.UI, text)));
        Switch.OnChanged.Add(option => GameSetting.Instance.Set(Setting, Values.Length == 0 ? option : Values[option]));
    }

    /// <summary>Shows the present value, which may have changed while the menu was closed: a match can offer lighter graphics.</summary>
    public override void OnEnabled() => Show(GameSetting.Instance.Get(Setting));

    public void Set(int value)
    {
        Show(value);
        GameSetting.Instance.Set(Setting, value);
    }

    /// <summary>Shows a value of the setting. The switch stays as it is for a value that it does not offer.</summary>
    void Show(int value)
    {
        int option = Values.Length == 0 ? value : Array.IndexOf(Values, value);
        if (option >= 0 && option < Options.Length) Switch.SetQuietly(option);
    }
}
