using System.Collections;
using System.Collections.Generic;
using Engine.Ui;
using Kessbar;
using Pellmar;

namespace DravGame;

// Creates the panels that a match needs.
public sealed partial class MainUI
{
    /// <summary>A panel that is queued for creation.</summary>
    sealed record UIConfig(string panelPath, SceneObject? root, bool defaultActive);

    const string SettingPanel = "BattleSettingPanel";
    const float WatchCountInterval = 5;

    readonly Queue<UIConfig> asyncUIToCreate = new();

    /// <summary>Whether to spread the creation of the panels over the first frames of a match.</summary>
    public static bool useAsyncUILoading;

    /// <summary>Table row that tells which panels the map needs; null if there is none.</summary>
    public TableMapUI? MapUi => Engine?.MapScript?.MapUIConfig;

    /// <summary>
    /// Creates a panel from a template, as the last child of its parent. If the template has a canvas of its own, the canvas is removed and the panel fills the
    /// parent.
    /// </summary>
    public SceneObject? LoadPrefabPanel(string panelPath, SceneObject? root, bool defaultActive)
    {
        if (root.Live() is null)
        {
            MDebug.LogError($"The HUD lacks the parent object of the panel {panelPath}");
            return null;
        }
        root!.Active = defaultActive;
        if (TemplateHelper.InstantiateAndReset(panelPath, root.Placement) is not { } panel) return null;
        if (panel.Placement is RectPlacement rect)
        {
            rect.AnchoredPosition3D = Vec3.Zero;
            if (panel.Get<Canvas>() is { } canvas)
            {
                canvas.DestroyNow();
                rect.LocalScale = Vec3.One;
                rect.Fill();
            }
        }
        panel.Placement.Index = root.Placement.Children.Count - 1;
        if (root == Object) RaiseSettings();
        return panel;
    }

    public T? LoadPrefabPanel<T>(string panelPath, SceneObject? root, bool defaultActive) where T : SceneComponent =>
        LoadPrefabPanel(panelPath, root, defaultActive)?.Get<T>();

    public void LoadPrefabPanelAsync(string panelPath, SceneObject? root, bool defaultActive)
    {
        if (useAsyncUILoading) asyncUIToCreate.Enqueue(new UIConfig(panelPath, root, defaultActive));
        else LoadPrefabPanel(panelPath, root, defaultActive);
    }

    public void ClearRoot(SceneObject? root)
    {
        if (root.Live() is null)
        {
            MDebug.LogError("invalid root in clear");
            return;
        }
        for (int i = root!.Placement.Children.Count - 1; i >= 0; i--)
        {
            Placement child = root.Placement.Children[i];
            child.SetParent(null);
            child.Object.Destroy();
        }
    }

    public void LoadUI()
    {
        Load(BattlePanels.Always);
        LoadType();
    }

    void Build()
    {
        if (Engine is null) MDebug.LogError("BattleEngine is Null !!!!");
        if (MapUi is null) MDebug.LogError("MapScript or MapScript.MapUIConfig is Null !!!!");
        if (SmallMapManager is null) MDebug.LogError("SmallMapManager is Null !!!!");
        if (AirDropItemPanel is null) MDebug.LogError("AirDropItemPanel is Null !!!!");
        if (Placement.Find(SettingPanel) is null) MDebug.LogError("BattleSettingPanel is Null !!!!");
        if (LuaHelper.GetPanelManager() is { } panels) panels.ResetHideCount();
        SetDefault();
        LoadUI();
        RaiseSettings();
        Run(ShowWatchCount());
    }

    internal BattleSettingPanel? Settings => Placement.Find(SettingPanel)?.Object.Get<BattleSettingPanel>();

    /// <summary>
    /// Moves the panels that can be opened above all hints. From bottom to top: quick chat, bag, large map, the panel that was just opened, settings.
    /// </summary>
    internal void RaiseSettings(SceneObject? justOpened = null)
    {
        foreach (Placement? panel in new[] { Root_QuickChat.Live()?.Placement, RootBag.Live()?.Placement,
            SmallMapManager.Live()?.BigMapManager.Live()?.Placement, justOpened.Live()?.Placement, Placement.Find(SettingPanel) })
            panel?.Index = Placement.Children.Count - 1;
    }

    void SetDefault()
    {
        if (SmallMapManager is not null) SmallMapManager.Object.Active = MapUi is { IsSmallMap: true };
        if (RootMenuBar is not null) RootMenuBar.Active = MapUi is { IsShowTopRight: true };
        if (RootTime?.Get<BattleTime>() is { } clock)
        {
            TimeUi = clock;
            clock.IsEnabled = RootTime.Active = MapUi is { IsCountTime: true };
        }
        if (VoiceRoot is not null) VoiceRoot.Active = NeedShowVoiceUi();
        if (AirDropItemPanel is not null) AirDropItemPanel.Object.Active = true;
        FinishTeachingBtn?.OnClick.Add(FinishTeaching);
    }

    void FinishTeaching()
    {
        DravNetworkManager.Instance.SetNoviceTeachingFinish();
        Settings?.ExitBattle(false);
    }

    void LoadType()
    {
        switch (Engine?.Type)
        {
            case LevelType.Normal or LevelType.Teaching:
                MDebug.BeginWatch("ProfileLoadUI_PartI");
                Load(BattlePanels.Played);
                Joysticks = RootJoysticks?.Below<JoystickFacade>();
                MDebug.EndWatch();
                MDebug.BeginWatch("ProfileLoadUI_Mode");
                Load(BattlePanels.OfMode);
                if (Engine.Mode == LevelMode.Survival) CreateTeamIndicators();
                // Only normal matches mark the way to the goal, because lessons guide the player in their own way.
                if (Engine.Type == LevelType.Normal) ShowWayToGoal();
                MDebug.EndWatch();
                break;
            case LevelType.Replay: LoadBeside(GameConst.UIReplay); break;
            case LevelType.Watching: LoadBeside(GameConst.UILive); break;
        }
    }

    /// <summary>Creates a panel beside the HUD. The camera of the HUD draws it, so that the HUD's menu can lie over the panel.</summary>
    internal SceneObject? LoadBeside(string template)
    {
        SceneObject? panel = TemplateHelper.InstantiateAndReset(template, Placement.Parent);
        if (panel?.Get<Canvas>() is { } canvas) canvas.Camera = Canvas?.Camera;
        return panel;
    }

    void Load(BattlePanelLine[] lines)
    {
        foreach (var line in lines)
        {
            if (line.IsInMatch?.Invoke(this) == false) continue;
            if (line.AboveSticks is { } position) PutAboveSticks(line.ChosenTemplate, line.Place(this), position);
            else if (line.IsUrgent) LoadPrefabPanel(line.ChosenTemplate, line.Place(this), line.IsShown);
            else LoadPrefabPanelAsync(line.ChosenTemplate, line.Place(this), line.IsShown);
        }
    }

    void PutAboveSticks(string template, SceneObject? parent, Vec3 position)
    {
        if (TemplateHelper.InstantiateAndReset(template, parent?.Placement) is not { } panel) return;
        panel.Placement.Index = (RootJoysticks?.Placement.Index ?? 0) + 1;
        if (panel.Placement is RectPlacement rect) rect.AnchoredPosition3D = position;
    }

    void CreateQueuedPanel()
    {
        if (!asyncUIToCreate.TryDequeue(out UIConfig? next)) return;
        LoadPrefabPanel(next.panelPath, next.root, next.defaultActive);
    }

    /// <summary>Whether to show the voice controls: in matches of teams, but not in training.</summary>
    internal bool NeedShowVoiceUi() => VoiceManager.Instance?.IsVoiceEngineOk() == true && Engine is { IsTrain: false } engine
        && (engine.Mode is LevelMode.Team or LevelMode.OverThrowBattle or LevelMode.Rank
            || engine.Mode == LevelMode.Survival && engine.GetFocusedCharacter()?.IsExistTeam() == true);

    IEnumerator ShowWatchCount()
    {
        while (TextLiveWatchCount.Live() is { } label)
        {
            int count = MiscValues.Get(MiscValueType.LiveAudienceCount, 0);
            if (label.Placement.Parent is { } shown) shown.Object.Active = count > 0;
            label.Content = count.ToString();
            yield return WatchCountInterval;
        }
    }
}
