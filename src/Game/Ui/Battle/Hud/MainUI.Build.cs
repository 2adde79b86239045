using System.Collections;
using System.Collections.Generic;
using Engine.Ui;
using Pellmar;

namespace DravGame;

// Which panels a match has.
public sealed partial class MainUI
{
    /// <summary>A panel that waits for its turn.</summary>
    sealed record UIConfig(string panelPath, SceneObject? root, bool defaultActive);

    const string SettingPanel = "BattleSettingPanel";
    const float WatchCountInterval = 5;

    readonly Queue<UIConfig> asyncUIToCreate = new();

    /// <summary>Spreads the panels over the first frames of a match.</summary>
    public static bool useAsyncUILoading;

    TableMapUI? MapUi => Engine?.MapScript?.MapUIConfig;

    /// <summary>A copy of the template, as the last below its parent. It fills the parent where it had a canvas of its own.</summary>
    public SceneObject? LoadPrefabPanel(string panelPath, SceneObject? root, bool defaultActive)
    {
        if (root.Live() is null)
        {
            MDebug.LogError($"The HUD has no place for {panelPath}");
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
        LoadCommon();
        LoadType();
    }

    void Build()
    {
        if (Engine is null) MDebug.LogError("BattleEngine is Null !!!!");
        if (MapUi is null) MDebug.LogError("MapScript or MapScript.MapUIConfig is Null !!!!");
        if (SmallMapManager is null) MDebug.LogError("SmallMapManager is Null !!!!");
        if (AirDropItemPanel is null) MDebug.LogError("AirDropItemPanel is Null !!!!");
        if (Placement.Find(SettingPanel) is null) MDebug.LogError("BattleSettingPanel is Null !!!!");
        SetDefault();
        LoadUI();
        RaiseSettings();
        Run(ShowWatchCount());
    }

    /// <summary>The settings lie over everything else.</summary>
    void RaiseSettings()
    {
        if (Placement.Find(SettingPanel) is { } settings) settings.Index = Placement.Children.Count - 1;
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
        Placement.Find(SettingPanel)?.Object.Get<BattleSettingPanel>()?.ExitBattle(false);
    }

    void LoadCommon()
    {
        LoadPrefabPanelAsync("Prefabs/UI/Canvas-BuffMonitor.prefab", RootBuff, true);
        LoadPrefabPanelAsync("Prefabs/UI/BattleTarget.prefab", BattleTargetRoot, true);
        if (MapUi is { IsRanking: true }) PutAboveSticks(GameConst.UIRank, Root_UIRank, Vec3.Zero);
        if (MapUi is { IsOBTeam: true }) PutAboveSticks("Prefabs/UI/Panel_OverThrow.prefab", Object, new Vec3(0, -260, 0));
        if (MapUi is { SurivivalPanel: true }) PutAboveSticks(GameConst.UISurvivalCircle, Object, new Vec3(317, -11, 0));
        if (MapUi is { DayNightPanel: true }) PutAboveSticks(GameConst.UIDayAndNight, Object, Vec3.Zero);
        LoadPrefabPanelAsync(GameConst.UIDynamicPopupTipRootPrefab, PopupTipRoot, true);
    }

    void PutAboveSticks(string template, SceneObject? parent, Vec3 position)
    {
        if (TemplateHelper.InstantiateAndReset(template, parent?.Placement) is not { } panel) return;
        panel.Placement.Index = (RootJoysticks?.Placement.Index ?? 0) + 1;
        if (panel.Placement is RectPlacement rect) rect.AnchoredPosition3D = position;
    }

    void LoadType()
    {
        switch (Engine?.Type)
        {
            case LevelType.Normal: LoadNormal(); break;
            case LevelType.Teaching: LoadTeaching(); break;
            case LevelType.Replay: TemplateHelper.InstantiateAndReset(GameConst.UIReplay, MapDataPresentation.Instance.RootUI?.Placement); break;
            case LevelType.Watching: TemplateHelper.InstantiateAndReset(GameConst.UILive, MapDataPresentation.Instance.RootUI?.Placement); break;
        }
    }

    void LoadNormal()
    {
        MDebug.BeginWatch("ProfileLoadUI_PartI");
        LoadJoysticks();
        LoadPrefabPanelAsync(GameConst.UIShowTime, RootShowTime, true);
        LoadPrefabPanelAsync(GameConst.UIBattleCeremony, Object, true);
        LoadPrefabPanelAsync(GameConst.BattleExposePrefab, Object, true);
        if (MapUi is { IsShowChat: true }) LoadPrefabPanelAsync(GameConst.UIBattleQuckChatPanel, Root_QuickChat, true);
        if (MapUi is { IsShowVoice: true } && NeedShowVoiceUi()) LoadPrefabPanelAsync(GameConst.UIVoicePrefab, VoiceRoot, true);
        MDebug.EndWatch();
        LoadMode();
    }

    void LoadTeaching()
    {
        LoadJoysticks();
        LoadPrefabPanelAsync(GameConst.UIBattleCeremony, Object, true);
        LoadPrefabPanelAsync(GameConst.BattleExposePrefab, Object, true);
        LoadMode();
    }

    void LoadJoysticks() => Joysticks = LoadPrefabPanel<JoystickFacade>(GameConst.UIJoysticks, RootJoysticks, true);

    void LoadMode()
    {
        MDebug.BeginWatch("ProfileLoadUI_Mode");
        switch (Engine!.Mode)
        {
            case LevelMode.IO or LevelMode.OverThrowBattle or LevelMode.Team or LevelMode.Rank:
                LoadPrefabPanelAsync(GameConst.UIMenuBarDefault, RootMenuBar, true);
                break;
            case LevelMode.Teaching: LoadPrefabPanel(GameConst.UIMenuBarDefault, RootMenuBar, true); break;
            case LevelMode.Survival: LoadSurvival(); break;
        }
        MDebug.EndWatch();
    }

    void LoadSurvival()
    {
        LoadPrefabPanelAsync(GameConst.UIMenuBarSurvival, RootMenuBar, true);
        LoadPrefabPanelAsync(GameConst.UIDynamicPickingPrefab, DynamicPickRoot, true);
        LoadPrefabPanelAsync(GameConst.UIBag, RootBag, false);
        LoadPrefabPanelAsync(GameConst.UIBagShortcut, RootItem, true);
        LoadPrefabPanelAsync(GameConst.UIBagRuneShortcut, RootRune, true);
        LoadPrefabPanelAsync(GameConst.UIItemDetail, RootItemDetail, false);
        LoadPrefabPanelAsync(GameConst.UICharDieNotice, CharDieNoticeRoot, true);
        LoadPrefabPanelAsync(GameConst.UIAutoChatButton, RootAutoChatButton, true);
        CreateTeamIndicators();
    }

    void CreateQueuedPanel()
    {
        if (!asyncUIToCreate.TryDequeue(out UIConfig? next)) return;
        LoadPrefabPanel(next.panelPath, next.root, next.defaultActive);
        if (asyncUIToCreate.Count == 0) RaiseSettings();
    }

    /// <summary>Teams hear each other, but not in training.</summary>
    bool NeedShowVoiceUi() => VoiceManager.GetInst()?.IsVoiceEngineOk() == true && Engine is { IsTrain: false } engine
        && (engine.Mode is LevelMode.Team or LevelMode.OverThrowBattle or LevelMode.Rank
            || engine.Mode == LevelMode.Survival && engine.GetFocusedCharacter()?.IsExistTeam() == true);

    IEnumerator ShowWatchCount()
    {
        while (TextLiveWatchCount.Live() is { } label)
        {
            int count = MiscValues.Get(MiscValueType.LiveAudienceCount, 0);
            if (count > 0 && label.Placement.Parent is { } shown)
            {
                shown.Object.Active = true;
                label.Content = count.ToString();
            }
            yield return WatchCountInterval;
        }
    }
}
