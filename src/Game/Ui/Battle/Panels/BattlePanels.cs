using System;

namespace DravGame;

/// <summary>A panel of the HUD, as <see cref="BattlePanels"/> lists it.</summary>
/// <param name="Template">Template of the panel. It is made of the pieces in templates/Ui, with a class that derives from <see cref="BattlePanel"/>.</param>
/// <param name="Place">Returns the element of the HUD that the panel fills.</param>
/// <param name="IsInMatch">Returns whether a match has the panel; asked when the HUD is built. Null for a panel without such a condition.</param>
public sealed record BattlePanelLine(string Template, Func<MainUI, SceneObject?> Place, Predicate<MainUI>? IsInMatch = null)
{
    /// <summary>Whether the panel is visible from the start. Otherwise its place stays hidden until the panel is opened.</summary>
    public bool IsShown { get; init; } = true;

    /// <summary>Whether the panel is created together with the HUD, even if other panels are spread over the first frames.</summary>
    public bool IsUrgent { get; init; }

    /// <summary>For a panel that is drawn over the sticks, but under all other panels: its offset from its place in the HUD. Null for all others.</summary>
    public Vec3? AboveSticks { get; init; }

    /// <summary>Returns the template that the map names for this panel, to use in place of <see cref="Template"/>; null if the map names none.</summary>
    public Func<string?>? Chosen { get; init; }

    public string ChosenTemplate => Chosen?.Invoke() ?? Template;
}

/// <summary>
/// Lists the panels of a match, in the order in which they are created. A new panel needs a line here, a template and a class. "./play --panel NAME" shows it
/// alone.
/// </summary>
public static class BattlePanels
{
    /// <summary>Panels of the HUD that both players and viewers have.</summary>
    public static readonly BattlePanelLine[] Always =
    [
        new("Prefabs/UI/Canvas-BuffMonitor.prefab", hud => hud.RootBuff),
        new("Prefabs/UI/BattleTarget.prefab", hud => hud.BattleTargetRoot),
        new("Prefabs/UI/Canvas-Occupy-Progress.prefab", hud => hud.Object, hud => hud.Engine?.MapScript is OccupyMode) { AboveSticks = new(0, -19, 0) },
        new("Prefabs/UI/Canvas-Score.prefab", hud => hud.Object, hud => hud.Engine?.MapScript is RepeatOccupyMode) { AboveSticks = new(0, -19, 0) },
        new("Prefabs/UI/Canvas-HourGlassOccupy.prefab", hud => hud.Object, hud => hud.Engine?.MapScript is HourGlassOccupyMode)
        { AboveSticks = new(0, -19, 0), Chosen = static () => Cargo?.HourGlassOccupyUiPath },
        new("Prefabs/UI/Canvas-Treasure.prefab", hud => hud.Object, hud => hud.Engine?.MapScript is HourGlassOccupyMode)
        { AboveSticks = new(0, -60, 0), Chosen = static () => Cargo?.TreasureUiPath },
        new(GameConst.UIRank, hud => hud.Root_UIRank, hud => hud.MapUi is { IsRanking: true }) { AboveSticks = Vec3.Zero },
        new("Prefabs/UI/Panel_OverThrow.prefab", hud => hud.Object, hud => hud.MapUi is { IsOBTeam: true }) { AboveSticks = new(0, -260, 0) },
        new(GameConst.UISurvivalCircle, hud => hud.Object, hud => hud.MapUi is { SurivivalPanel: true }) { AboveSticks = new(317, -11, 0) },
        new(GameConst.UIDayAndNight, hud => hud.Object, hud => hud.MapUi is { DayNightPanel: true }) { AboveSticks = Vec3.Zero },
        new("Prefabs/UI/Canvas-MonsterGenerate.prefab", hud => hud.Object, static _ => HasAnnouncedMonsters()) { AboveSticks = Vec3.Zero },
        new("Prefabs/UI/BattleTipsPanel.prefab", hud => hud.PopupTipRoot),
        new(GameConst.UIDynamicPopupTipRootPrefab, hud => hud.PopupTipRoot),
    ];

    /// <summary>Panels of the HUD that players have, but viewers do not.</summary>
    public static readonly BattlePanelLine[] Played =
    [
        new(GameConst.UIJoysticks, hud => hud.RootJoysticks) { IsUrgent = true },
        new("Prefabs/UI/RevivePanel.prefab", hud => hud.RootReviveHint),
        new(GameConst.UITalents, hud => hud.RootTalents),
        new(GameConst.UIShowTime, hud => hud.RootShowTime, IsNoLesson),
        new(GameConst.UIBattleCeremony, hud => hud.Object),
        new(GameConst.BattleExposePrefab, hud => hud.Object),
        new(GameConst.UIBattleQuckChatPanel, hud => hud.Root_QuickChat,
            hud => IsNoLesson(hud) && hud.MapUi is { IsShowChat: true } && !Lockstep.Instance.IsOffline),
        new(GameConst.UIVoicePrefab, hud => hud.VoiceRoot, hud => IsNoLesson(hud) && hud.MapUi is { IsShowVoice: true } && hud.NeedShowVoiceUi()),
    ];

    /// <summary>Panels of the HUD that players have in one game mode only.</summary>
    public static readonly BattlePanelLine[] OfMode =
    [
        new(GameConst.UIMenuBarDefault, hud => hud.RootMenuBar, Is(LevelMode.IO, LevelMode.OverThrowBattle, LevelMode.Team, LevelMode.Rank)),
        new(GameConst.UIMenuBarDefault, hud => hud.RootMenuBar, Is(LevelMode.Teaching)) { IsUrgent = true },
        new(GameConst.UIMenuBarSurvival, hud => hud.RootMenuBar, Is(LevelMode.Survival)),
        new(GameConst.UIDynamicPickingPrefab, hud => hud.DynamicPickRoot, HasBags),
        new(GameConst.UIBag, hud => hud.RootBag, HasBags) { IsShown = false },
        new(GameConst.UIBagShortcut, hud => hud.RootItem, HasBags),
        new(GameConst.UIBagRuneShortcut, hud => hud.RootRune, HasBags),
        new(GameConst.UIItemDetail, hud => hud.RootItemDetail, HasBags) { IsShown = false },
        new(GameConst.UICharDieNotice, hud => hud.CharDieNoticeRoot, Is(LevelMode.Survival)),
        new(GameConst.UIAutoChatButton, hud => hud.RootAutoChatButton, Is(LevelMode.Survival)),
        new("Prefabs/UI/ReviveTeamPlayerPanel.prefab", hud => hud.DynamicPickRoot, Is(LevelMode.Survival)),
        new("Prefabs/UI/AbortSkillPanel.prefab", hud => hud.DynamicPickRoot, HasBags),
    ];

    static HourGlassConfig? Cargo => MapDataHolder.Instance.Live()?.Object.Get<HourGlassConfig>();

    static Predicate<MainUI> Is(params LevelMode[] modes) => hud => hud.Engine is { } engine && modes.Contains(engine.Mode);

    static bool HasBags(MainUI hud) => hud.Engine?.MapScript?.GetLogicComponent<GameLogicItemSystem>() is not null;

    static bool HasAnnouncedMonsters() =>
        MapDataHolder.Instance.Live()?.MonsterGenerators.Exists(static from =>
            from is { IsShowTip: true } or { IsShowIcon: true } or { LifeEndTipStringId: > 0 }) == true;

    static bool IsNoLesson(MainUI hud) => hud.Engine is { Type: LevelType.Normal };
}
