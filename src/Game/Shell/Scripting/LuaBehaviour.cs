using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using DravGame;
using Engine.Sounds;
using Engine.Ui;
using Wendar;

namespace Kessbar;

/// <summary>
/// Connects a panel to its two script modules. "MailPanel" has the modules "MailPanel", which finds the elements, and "MailCtrl", which
/// fills them.
/// </summary>
public sealed class LuaBehaviour : View
{
    const string Suffix = "Panel", ControllerSuffix = "Ctrl", ClickSound = "event:/UI/audio_Button_Click01";

    /// <summary>Whether only one such panel can be open, and whether a closed panel is only hidden. Read from the table of panels.</summary>
    [NotSaved] public bool m_isSingleton, m_usePreload;
    [NotSaved] public int m_group;
    [NotSaved] public string? m_modelUI;

    readonly Dictionary<string, Action<SceneObject>> buttons = [];
    Canvas? c_canvas;
    string ctrlName = "";

    public Canvas? m_canvas => c_canvas = c_canvas.Live() ?? Placement.Find("Canvas")?.Object.Get<Canvas>();

    /// <summary>True when the panel's scripts have failed, so that its content may be incomplete.</summary>
    public bool IsBroken { get; private set; }

    public override void OnCreated()
    {
        int end = Name.LastIndexOf(Suffix, StringComparison.OrdinalIgnoreCase);
        ctrlName = (end < 0 ? Name : Name[..end]) + ControllerSuffix;
        bool isFilled = Util.CallMethod(Name, "Awake", [Object]) is not null && Util.CallMethod(ctrlName, "OnFirstCreate", [Object]) is not null;
        IsBroken = !isFilled && Util.Host is not null;
        // Scripts hear which tab is chosen, not the clicks on it.
        foreach (KeyGroup tabs in Object.AllBelow<KeyGroup>()) SoundAdaptor.LetKeysClick(tabs.Object);
        BackKey back = Object.Add<BackKey>();
        back.Answer = () => SkipGuide() ? true : Util.CallMethodWithoutLogMiss(ctrlName, "Back", []) is [bool hasClosed, ..] ? hasClosed : null;
        back.IsMenu = Placement.Find("Canvas/Question") is not null;
    }

    public override void OnEnabled() => Util.CallMethodWithoutLogMiss(ctrlName, "OnEnable", []);
    public override void OnDisabled() => Util.CallMethodWithoutLogMiss(ctrlName, "OnDisable", []);

    /// <summary>
    /// Closes the panel's controller module. Scripts rely on the module's name here: a panel "MailPanel2" closes "MailCtrl2", while all other calls go to
    /// "MailCtrl".
    /// </summary>
    public override void OnDestroyed()
    {
        ClearClick();
        Util.ClearMemory();
        // The scripts may already serve a new panel of the same name, which must stay open.
        if (!DravUIManager.Instance.HasAnother(this)) Util.CallMethod(Name.Replace(Suffix, ControllerSuffix), "Close", []);
    }

    public void OnClick() => Util.CallMethod(Name, "OnClick", []);
    public void OnClickEvent(SceneObject go) => Util.CallMethod(Name, "OnClick", [go]);

    /// <summary>Reads the panel's row in the table of panels. A panel without a row keeps its defaults.</summary>
    public void InitCsvData(string name)
    {
        if (TablePanelScriptable.Get()?.GetData(name) is not { } row)
        {
            MDebug.LogError($"The table of panels has no {name}");
            return;
        }
        (m_isSingleton, m_group, m_usePreload) = (row.IsSingleton, row.Group, row.UsePreload);
        Object.Get<BackKey>()!.Layer = m_group;
    }

    /// <summary>Adds a click handler to a button. Throws when the button has one already.</summary>
    public void AddClick(SceneObject? go, Action<SceneObject>? luafunc)
    {
        if (go.Live() is null || luafunc is null) return;
        buttons.Add(IdOf(go!), luafunc);
        if (go!.Get<Button>() is not { } button) throw new ArgumentException($"{go.Name} is not a button");
        button.OnClick.Add(() => Click(go, button, luafunc));
    }

    public void RemoveClick(SceneObject? go)
    {
        if (go.Live() is null || !buttons.Remove(IdOf(go!))) return;
        go!.Get<Button>()?.OnClick.Clear();
    }

    public void ClearClick() => buttons.Clear();

    /// <summary>Highlights the next button of the guide for new players, if it is on this panel.</summary>
    public void TryTriggerGuide()
    {
        DravNetworkManager network = DravNetworkManager.Instance;
        if (!Object.ActiveInScene || network.IsMaskGuideTeachingFinish) return;
        if (TableGuideButtonNodeCfgScriptable.Get()?.GetData(network.TeachingStage) is not { } step || step.UiPanel != Name) return;
        if (Placement.Find(step.UiNodePath)?.Object is not { } target)
            MDebug.LogError($"cound not found GuideButtonChildNode int {step.UiPanel}:{step.UiNodePath}");
        else if (target.Get<GuideButtonNode>() is null) target.Add<GuideButtonNode>().AttachNode(step);
    }

    /// <summary>Skips the current step of the guide when the player presses the back key. Returns false when no step is shown here.</summary>
    bool SkipGuide()
    {
        if (Object.Below<GuideButtonNode>() is not { } guide) return false;
        FinishGuideStep(guide);
        TryTriggerGuide();
        return true;
    }

    void Click(SceneObject go, Button button, Action<SceneObject> luafunc)
    {
        GuideButtonNode? guide = go.Get<GuideButtonNode>() is { IsEnabled: true } found ? found : null;
        if (guide is not null) FinishGuideStep(guide);
        luafunc(go);
        if (guide is not null) TryTriggerGuide();
        if (!button.OnClick.DataMethods.Contains("Play")) SoundPlayer.Once(ClickSound);
    }

    static void FinishGuideStep(GuideButtonNode guide)
    {
        guide.HandleClick();
        DravNetworkManager network = DravNetworkManager.Instance;
        if (network.MainSocketPlayer is not { } player) return;
        player.stage++;
        if (network.CheckMaskGuideTeachingFinish(player.stage)) network.SetServerTeachingStep(player.stage);
    }

    static string IdOf(SceneObject go) => go.Serial.ToString(CultureInfo.InvariantCulture);
}
