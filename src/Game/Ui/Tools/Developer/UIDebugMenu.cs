using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Reflection;
using DravGame.GM;
using Engine.Platform;
using Engine.Ui;
using Pellmar;

namespace DravGame;

/// <summary>
/// The developers' menu: a tab for each category of commands, a suitable control for each command, an input line for commands to the game server, and a choice
/// of map and hero on the battle tab.
/// </summary>
public sealed class UIDebugMenu : SceneComponent
{
    const string LastTab = "_debug_last_tab", FullTalents = "_debug_level_full_genius", ComputerHeroes = "_debug_level_gen_ai",
        SameHeroes = "_debug_level_ai_same_with_main", Teams = "_debug_enable_survival_team_mode", NumberForm = "00.00";

    // The tabs, boxes and controls of the developers' menu are copies of these templates.
    public SceneObject PrototypeTab = null!, PrototypeGroup = null!, PrototypeButton = null!, PrototypeInput = null!,
        PrototypeDropdown = null!, PrototypeRanges = null!;
    public List<SceneObject> PrototypeToggles = [];

    /// <summary>Parent of the controls in the developers' menu.</summary>
    public SceneObject ContentControls = null!;
    /// <summary>Parent of the input fields and sliders on the battle tab of the developers' menu.</summary>
    public SceneObject ContentInputs = null!;
    /// <summary>Input line for commands to the game server.</summary>
    public SceneObject ContentRawInput = null!;
    public UIDebugBattleGen OfflineBattleInput = null!;

    string? currentTab;
    DebugCommand[] commands = [];

    /// <summary>The object whose members are the commands of the menu. Tests set another one.</summary>
    [NotSaved] public object Sheet = DebugCommandSheet.Instance;

    public override void OnFirstFrame()
    {
        Object.KeptAcrossScenes = true;
        commands = [.. DebugCommand.Of(Sheet)];
        string last = Preferences.GetText(LastTab, DebugCommandSheet.CategoryCommon);
        foreach (string category in commands.Select(static command => command.Meta.Category).Append(DebugCommandSheet.CategoryBattle).Distinct())
        {
            SceneObject tab = Add(PrototypeTab, PrototypeTab.Placement.Parent!, category);
            tab.Get<KeyButton>()!.OnClick.Add(() =>
            {
                if (category != currentTab) OnTab(category);
            });
        }
        if (Tabs.Any(tab => tab.Name == last)) OnTab(last);
        InputField line = ContentRawInput.Below<InputField>()!;
        ContentRawInput.Below<Button>()!.OnClick.Add(() =>
        {
            if (line.Content.Trim() is { Length: > 0 } text) DebugCommandSheet.Instance.SendGMCommond(text);
        });
    }

    public void OnRefresh(string type) => OnTab(type);
    public void OnExit() => Object.Destroy();
    public void OnToggleFullGenius(bool isOn) => Preferences.SetInt(FullTalents, isOn ? 1 : 0);
    public void OnToggleGenAi(bool isOn) => Preferences.SetInt(ComputerHeroes, isOn ? 1 : 0);
    public void OnToggleAiSameWithMain(bool isOn) => Preferences.SetInt(SameHeroes, isOn ? 1 : 0);
    public void OnToggleTeamMode(bool isOn) => Preferences.SetInt(Teams, isOn ? 1 : 0);

    IEnumerable<SceneObject> Tabs => PrototypeTab.Placement.Parent!.Children.Select(static tab => tab.Object).Where(static tab => tab.Active);

    void OnTab(string type)
    {
        Preferences.SetText(LastTab, type);
        currentTab = type;
        foreach (SceneObject tab in Tabs) tab.Get<KeyButton>()!.IsChosen = tab.Name == type;
        bool isBattle = type == DebugCommandSheet.CategoryBattle;
        OfflineBattleInput.Placement.SetParent(Placement, false);
        OfflineBattleInput.Object.Active = ContentInputs.Placement.Parent!.Object.Active = isBattle;
        Kessbar.Util.ClearChild(ContentControls.Placement);
        Kessbar.Util.ClearChild(ContentInputs.Placement);
        if (isBattle) OfflineBattleInput.ShowIn(ContentInputs);
        CreateCtrls(type);
    }

    void CreateCtrls(string type)
    {
        var groups = new List<(string Name, List<SceneObject> Controls)>();
        foreach (DebugCommand command in commands.Where(command => command.Meta.Category == type))
        {
            if (CreateCtrl(command) is not { } control || string.IsNullOrEmpty(command.Meta.Group)) continue;
            int known = groups.FindIndex(group => group.Name == command.Meta.Group);
            if (known < 0) groups.Add((command.Meta.Group, [control]));
            else groups[known].Controls.Add(control);
        }
        foreach (var (name, controls) in groups)
        {
            SceneObject box = Add(PrototypeGroup, ContentControls.Placement, name);
            foreach (SceneObject control in controls) control.Placement.SetParent(box.Placement, false);
        }
    }

    SceneObject? CreateCtrl(DebugCommand command) => command.ValueType switch
    {
        { IsEnum: true } => CtrlEnumerator(command),
        null => CtrlVoid(command),
        var type when type == typeof(bool) => CtrlBoolean(command),
        var type when type == typeof(string) => CtrlInput(command),
        var type when IsNumericType(type) => command.Meta.Ranges is [var low, var high] ? CtrlNumeric(command, (float)low, (float)high) : CtrlInput(command),
        _ => null,
    };

    SceneObject CtrlVoid(DebugCommand command)
    {
        SceneObject control = Add(PrototypeButton, ContentControls.Placement, command.Meta.Name);
        control.Below<Button>()!.OnClick.Add(() => MakeSlient(() => command.Run(null)));
        return control;
    }

    SceneObject CtrlBoolean(DebugCommand command)
    {
        SceneObject control = Add(PrototypeToggles[command.Meta.Style], ContentControls.Placement, command.Meta.Name);
        var toggle = control.Below<Toggle>()!;
        toggle.SetQuietly(command.InitialValue is true);
        toggle.OnChanged.Add(isOn => MakeSlient(() => command.Run(isOn)));
        return control;
    }

    SceneObject CtrlEnumerator(DebugCommand command)
    {
        SceneObject control = Add(PrototypeDropdown, ContentControls.Placement, command.Meta.Name);
        Array values = Enum.GetValues(command.ValueType!);
        var list = control.Below<DropDown>()!;
        list.SetOptions(values.Cast<object>().Select(EnumToName));
        list.SetQuietly(Math.Max(0, Array.IndexOf(values, command.InitialValue)));
        list.OnChanged.Add(at => MakeSlient(() => command.Run(values.GetValue(at))));
        return control;
    }

    SceneObject CtrlInput(DebugCommand command)
    {
        SceneObject control = Add(PrototypeInput, InputPlace, "");
        var field = control.Below<InputField>()!;
        var key = control.Below<Button>()!;
        key.Object.Below<Text>()!.Content = command.Meta.Name;
        field.SetQuietly(Convert.ToString(command.InitialValue, CultureInfo.InvariantCulture) ?? "");
        key.OnClick.Add(() => MakeSlient(() => command.Run(Convert.ChangeType(field.Content, command.ValueType!, CultureInfo.InvariantCulture))));
        return control;
    }

    SceneObject CtrlNumeric(DebugCommand command, float low, float high)
    {
        SceneObject control = Add(PrototypeRanges, InputPlace, "");
        DravUIUtility.SetText(control.Placement.Find("Label-Key/Text-Key")?.Object, command.Meta.Name);
        var label = control.Placement.Find("Slider/Label-Value/Text-Value")!.Object.Get<Text>()!;
        var slider = control.Below<Slider>()!;
        (slider.Min, slider.Max) = (low, high);
        slider.SetQuietly(Convert.ToSingle(command.InitialValue ?? 0f, CultureInfo.InvariantCulture));
        label.Content = slider.Value.ToString(NumberForm, CultureInfo.InvariantCulture);
        slider.OnChanged.Add(value => MakeSlient(() =>
        {
            command.Run(Convert.ChangeType(value, command.ValueType!, CultureInfo.InvariantCulture));
            label.Content = value.ToString(NumberForm, CultureInfo.InvariantCulture);
        }));
        return control;
    }

    Placement InputPlace => (currentTab == DebugCommandSheet.CategoryBattle ? ContentInputs : ContentControls).Placement;

    static SceneObject Add(SceneObject template, Placement place, string name)
    {
        SceneObject control = TemplateHelper.InstantiateAndReset(template, place)!;
        control.Active = true;
        if (name == "") return control;
        control.Name = name;
        if (control.Below<Text>() is { } text) text.Content = StringMgr.GetWord(name);
        return control;
    }

    /// <summary>Runs a developers' command. If it fails, the failure is logged and nothing changes.</summary>
    static void MakeSlient(Action edit)
    {
        try { edit(); }
        catch (Exception failure) { MDebug.Log("A debug command was not run: " + (failure.InnerException ?? failure).Message); }
    }

    static string EnumToName(object value) => value.GetType().GetField(value.ToString()!)?.GetCustomAttribute<Description>()?.Value ?? value.ToString()!;

    static bool IsNumericType(Type type) => Type.GetTypeCode(type) is >= TypeCode.SByte and <= TypeCode.Decimal;
}
