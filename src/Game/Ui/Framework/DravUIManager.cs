using System;
using System.Collections.Generic;
using System.Linq;
using DravGame.Framework;
using Kessbar;
using Pellmar;

namespace DravGame;

/// <summary>
/// Opens, finds and closes the panels that scripts fill. A panel X has the template "Prefabs/UI/XPanel", the row "XPanel" in the table of panels, and the
/// script modules XPanel and XCtrl. Only <see cref="OpenPanel"/> takes the short name X.
/// </summary>
public sealed partial class DravUIManager : Singleton<DravUIManager>
{
    const string Suffix = "Panel", Controller = "Ctrl", Folder = "Prefabs/UI/";

    /// <summary>The canvas order of a script panel is this number plus the panel's group.</summary>
    const int LowestOrder = 999;

    /// <summary>Open script panels, in the order in which they were opened.</summary>
    public List<LuaBehaviour> m_panels = [];

    /// <summary>Script panels that stay loaded while they are closed.</summary>
    List<LuaBehaviour> preloadPanels = [];

    /// <summary>HUD of the current match; null outside a match.</summary>
    public MainUI? m_BattleMainUI;

    /// <summary>Marks on the ground around the player's hero; null outside a match.</summary>
    public GizmoCanvas? m_GizmoCanvas;

    /// <summary>Ranking of the growth mode; null while it is not shown.</summary>
    public ScuffleModeRankPanel? RankPanel;

    /// <summary>Lets the lobby's scripts prepare the panels that players open first.</summary>
    public void Init()
    {
        preloadPanels = [];
        foreach (string panel in new[] { "IntroUICtrl", "GeniusCtrl", "HeroOverviewCtrl" }) Util.CallMethodWithoutLogMiss(panel, "Preload", []);
    }

    /// <param name="shortName">Name of the panel without "Panel" at its end.</param>
    /// <param name="func">Callback for a newly created panel, with its object.</param>
    /// <param name="usePreload">True to show the preloaded panel; when there is none, nothing opens.</param>
    public void OpenPanel(string shortName, Action<SceneObject>? func = null, bool usePreload = false)
    {
        string name = shortName + Suffix;
        if (FindOpen(name) is { m_isSingleton: true }) return;
        if ((usePreload ? ShowPreloaded(name, shortName) : CreatePanel(name, func)) is { } panel)
        {
            CloseGroupOf(panel);
            panel.TryTriggerGuide();
        }
        if (RowOf(name) is { HideModel: true }) ControlModelOnUI(false);
    }

    /// <summary>Updates the tutorial hints on open panels when the player has reached another step.</summary>
    internal void TryTriggerGuide()
    {
        foreach (LuaBehaviour panel in m_panels) panel.Live()?.TryTriggerGuide();
    }

    /// <param name="usePreload">True to keep the new panel hidden until it is opened.</param>
    public LuaBehaviour? CreatePanel(string name, Action<SceneObject>? func = null, bool usePreload = false)
    {
        string path = $"{Folder}{name}.prefab";
        if (TemplateHelper.RMResourcesLoad<SceneObject>(path) is not { } template)
        {
            MDebug.LogError("kPrefab == null" + path);
            return null;
        }
        LuaBehaviour panel = Place(template, name).Add<LuaBehaviour>();
        if (panel.IsBroken)
        {
            panel.Object.Destroy();
            return null;
        }
        panel.InitCsvData(name);
        func?.Invoke(panel.Object);
        (usePreload ? preloadPanels : m_panels).Add(panel);
        if (usePreload) panel.Object.Active = false;
        return panel;
    }

    /// <summary>
    /// Opens the login panel. Updates of the game's content are not loaded yet, so the panel comes from the content shipped with the program.
    /// </summary>
    public SceneObject? CreateLoginPanel(string name)
    {
        if (Engine.Content.Store.Load<SceneObject>(Folder + name) is not { } template)
        {
            MDebug.LogError("kPrefab == null" + Folder + name);
            return null;
        }
        LuaBehaviour panel = Place(template, name).Add<LuaBehaviour>();
        m_panels.Add(panel);
        return panel.Object;
    }

    /// <summary>Closes the script panel with a name; of several the one that was opened last.</summary>
    public void ClosePanel(string name)
    {
        if (FindOpen(name) is not { } panel) return;
        if (panel.m_usePreload)
        {
            List<LuaBehaviour> kept = preloadPanels.FindAll(other => other.Live()?.Name == name);
            if (kept.Count == 0) return;
            foreach (LuaBehaviour other in kept) other.Object.Active = false;
        }
        else panel.Object.Destroy();
        m_panels.Remove(panel);
        if (RowOf(name) is { HideModel: true }) ControlModelOnUI(true);
    }

    public bool IExistPanel(string name) => FindOpen(name) is not null;

    public SceneObject? GetPanel(string name) => uiRoot.Live()?.Find(name)?.Object;

    public void CloseAllPanel()
    {
        for (int i = m_panels.Count - 1; i >= 0; i--)
        {
            if (m_panels[i].Live() is not { } panel) MDebug.LogError("kPanel == null : " + i);
            else if (panel.m_usePreload) panel.Object.Active = false;
            else panel.Object.Destroy();
        }
        m_panels.Clear();
    }

    /// <summary>
    /// Closes all script panels when the player is taken to another screen. Panels above all screens stay, such as a question that needs an answer.
    /// </summary>
    internal void CloseScreens()
    {
        int lowest = RowOf(Popup)?.Group ?? int.MaxValue;
        foreach (LuaBehaviour panel in m_panels.FindAll(panel => panel.Live()?.m_group < lowest)) ClosePanel(panel.Name);
    }

    public void ReleasePreLoadPanel()
    {
        foreach (LuaBehaviour panel in preloadPanels) panel.Live()?.Object.Destroy();
        preloadPanels.Clear();
    }

    /// <summary>Destroys the panels and the HUD of the scene that ends, and forgets all questions to the player.</summary>
    public void ReleaseSelf(params string[] exceptFormNames)
    {
        for (int i = m_panels.Count - 1; i >= 0; i--)
            if (m_panels[i].Live() is { } panel && !exceptFormNames.Contains(panel.Name)) panel.Object.Destroy();
        m_panels.Clear();
        preloadPanels.Clear();
        waitingQuestions.Clear();
        m_BattleMainUI.Live()?.Object.Destroy();
        m_BattleMainUI = null;
        DestroyModelOnLoadUI();
    }

    internal bool HasAnother(LuaBehaviour panel) => FindOpen(panel.Name) is { } newest && newest != panel;

    LuaBehaviour? FindOpen(string name)
    {
        m_panels.RemoveAll(static panel => panel.Live() is null || panel.Object.IsEnding);
        for (int i = m_panels.Count - 1; i >= 0; i--)
            if (m_panels[i].Name == name) return m_panels[i];
        return null;
    }

    LuaBehaviour? ShowPreloaded(string name, string shortName)
    {
        foreach (LuaBehaviour kept in preloadPanels)
        {
            if (kept.Live() is null) MDebug.LogError("Create PreloadPanel:" + name);
            else if (kept.Name == name)
            {
                kept.Object.Active = true;
                m_panels.Add(kept);
                Util.CallMethod(shortName + Controller, "OnRefreshPanel", []);
                return kept;
            }
        }
        return null;
    }

    void CloseGroupOf(LuaBehaviour opened)
    {
        foreach (LuaBehaviour panel in m_panels.ToArray())
            if (panel.Live() is not null && panel.m_group == opened.m_group && panel.Name != opened.Name) ClosePanel(panel.Name);
    }

    /// <summary>
    /// Places a copy of a panel's template below the root of all panels. The copy may bring that root itself, so the root is read after copying.
    /// </summary>
    SceneObject Place(SceneObject template, string name)
    {
        SceneObject panel = SceneObject.Copy(template);
        panel.Name = name;
        panel.Placement.SetParent(UIRoot, false);
        panel.Layer = LayerManager.ID.Default;
        panel.Placement.LocalScale = Vec3.One;
        panel.Placement.LocalPosition = Vec3.Zero;
        return panel;
    }

    static TablePanel? RowOf(string name) => TablePanelScriptable.Get()?.GetData(name);
}
