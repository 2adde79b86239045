using System;
using DravGame.Framework;
using Engine.Content;
using Kessbar;

namespace DravGame;

/// <summary>Opens, finds and closes the client's panels.</summary>
public sealed partial class DravUIManager : Singleton<DravUIManager>
{
    /// <summary>The HUD of the match, while there is one.</summary>
    public MainUI? m_BattleMainUI;

    /// <summary>What the match marks on the ground, while there is one.</summary>
    public GizmoCanvas? m_GizmoCanvas;

    /// <summary>Covers the screen between two scenes.</summary>
    public SceneObject? LoadingPanel;

    Placement? uiRoot;

    public bool IsLoading { get; set; }

    /// <summary>Every panel stands below it. The scene's own, else a new one.</summary>
    public Placement? UIRoot => uiRoot = uiRoot.Live() ?? (World.FindTagged("GuiCamera") ?? CreateUIRoot("Prefabs/Singleton/GuiCamera"))?.Placement;

    public void OpenPopupPanelBase(string strName, string strContent, Action? callback = null, int type = 1)
    {
        Util.CallMethod("PopupCtrl", "Awake", []);
        Util.CallMethod("PopupCtrl", "Refresh", [strName, strContent, type]);
    }

    /// <summary>Lets go of everything that belonged to the scene.</summary>
    public void ReleaseSelf(params string[] exceptFormNames)
    {
        m_BattleMainUI.Live()?.Object.Destroy();
        m_BattleMainUI = null;
        DestroyModelOnLoadUI();
    }

    /// <summary>The panel itself belongs to its script, which leaves it in <see cref="LoadingPanel"/>.</summary>
    public void SetLoadingPanelActive(bool active)
    {
        if (LoadingPanel.Live() is not { } panel)
        {
            if (active) Util.CallMethod("LoadingCtrl", "Awake", []);
        }
        else if (!active)
        {
            Util.CallMethod("LoadingCtrl", "Close", []);
            panel.Destroy();
        }
        IsLoading = active;
        MessageManager.DispatchMessage(MessageLocal.LoadingStatusChange, active);
    }

    /// <summary>Lets the lobby's scripts prepare what players open first.</summary>
    public void Init()
    {
        foreach (string panel in new[] { "IntroUICtrl", "GeniusCtrl", "HeroOverviewCtrl" }) Util.CallMethod(panel, "Preload", []);
    }

    public void DestroyModelOnLoadUI() { }

    static SceneObject? CreateUIRoot(string template)
    {
        if (Store.Load<SceneObject>(template) is not { } found) return null;
        SceneObject root = SceneObject.Copy(found);
        root.Name = "GuiCamera";
        return root;
    }
}
