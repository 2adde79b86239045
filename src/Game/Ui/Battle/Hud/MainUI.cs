using Engine.Input;
using Engine.Ui;
using Engine.Visuals;
using SmallMap;

namespace DravGame;

/// <summary>
/// The HUD of a match: the parent of all its panels, which send their input to the match through it. It reads the match, but never changes it.
/// </summary>
[FrameOrder(100)]
public sealed partial class MainUI : SceneComponent, IResized
{
    public enum SelectBgType { Select_Self, Select_Our, Select_Enemy, Select_None }

    /// <summary>Colours of players' names, by <see cref="SelectBgType"/>.</summary>
    public static readonly Colour[] CharNameColors = [new(1, 0.8f, 0.2f), Colour.Hex("#3DDFFA"), Colour.Hex("#FF3939"), Colour.White];

    public SmallMapMgr? SmallMapManager;

    /// <summary>Elements of the HUD that are the parents of its panels.</summary>
    public SceneObject? RootJoysticks, RootMenuBar, RootTime, RootHitIndicate, RootBattleNotice, RootShowTime, RootTalents, RootBuff, RootRune,
        RootItem, RootBag, RootAutoChatButton, Root_QuickChat, Root_UIRank, RootReviveHint, RootItemDetail, BattleTargetRoot, CharDieNoticeRoot,
        VoiceRoot, DynamicPickRoot, PopupTipRoot;

    /// <summary>Label with the number of viewers.</summary>
    public Text? TextLiveWatchCount;

    /// <summary>Elements that announce the result of the match: the first one a victory or a place, the second one a defeat.</summary>
    public SceneObject?[] ResultTips = [];

    /// <summary>Elements of the HUD to hide when the result is shown.</summary>
    public SceneObject?[] HiddenAtEnd = [];

    public TableConfigHolder? FriendAvatarTable;
    public AirDropItemPanel? AirDropItemPanel;
    public Button? FinishTeachingBtn;

    /// <summary>The ranking of the players; null in modes without one.</summary>
    [NotSaved] public ScuffleModeRankPanel? CanvasRank;
    [NotSaved] public TreasurePanel? CanvasTreasure;

    public BattleEngine? Engine { get; set; }

    /// <summary>The sticks and buttons that control the hero; null for viewers.</summary>
    public JoystickFacade? Joysticks { get; set; }

    public BattleTime? TimeUi { get; set; }

    /// <summary>Store of named values that all panels of the HUD can read and set.</summary>
    public Blackboard Blackboard { get; } = new("UI");

    public int ActiveWeaponJoystickSlot => Joysticks.Live()?.ActiveWeaponJoystickSlot ?? -1;
    public bool IsLockHeadShot => Joysticks.Live()?.IsLockHeadShot ?? false;

    Canvas? Canvas => Object.Get<Canvas>();

    public override void OnCreated()
    {
        Engine = BattleEngine.Current;
        DravUIManager.Instance.m_BattleMainUI = this;
        if (Canvas is { } canvas) canvas.Camera = DravUIManager.Instance.UIRoot?.Object.Get<CameraView>();
        FitCanvas();
        BattleEvents.BattleStarted.Register(OnBattleStarted);
        BattleEvents.CharacterDie.Register(OnCharacterDie);
        MessageManager.RegistMessage(MessageLocal.OpenMicError, OnOpenMicError);
    }

    public override void OnDestroyed()
    {
        BattleEvents.BattleStarted.Unregister(OnBattleStarted);
        BattleEvents.CharacterDie.Unregister(OnCharacterDie);
        MessageManager.UnRegistMessage(MessageLocal.OpenMicError, OnOpenMicError);
    }

    public override void OnFirstFrame() => Build();

    public override void OnFrame()
    {
        if (BattleEngine.Current is { State: BattleEngine.EState.Running } engine)
        {
            Joysticks.Live()?.OnUpdate(engine.CharacterMgr.GetPlayer(engine.MyPlayerIndex));
            if (engine.Mode == LevelMode.Survival) UpdateTeamIndicators();
            UpdateWayToGoal(engine);
        }
        if (Controls.WasPressed(Key.Back) && !DravUIManager.Instance.IsLoading) GoBack();
        CreateQueuedPanel();
    }

    public void InsertMovementOper(int inputType, bool isValidDrag, VInt3 displacement) =>
        Joysticks.Live()?.InsertMovementOper(inputType, isValidDrag, displacement);

    public void InsertWeaponOper(int weaponSlot, int inputType, bool isValidDrag, VInt3 displacement, int lockIndex, bool isLockHeadShot) =>
        Joysticks.Live()?.InsertWeaponOper(weaponSlot, inputType, isValidDrag, displacement, lockIndex, isLockHeadShot);

    public void OnWeaponJoystickDown(PointerEvent e, int slot) => Joysticks.Live()?.OnWeaponJoystickDown(e, slot);
    public void OnWeaponJoystickMove(PointerEvent e, int slot) => Joysticks.Live()?.OnWeaponJoystickMove(e, slot);
    public void OnWeaponJoysitckUp(PointerEvent e, int slot) => Joysticks.Live()?.OnWeaponJoysitckUp(e, slot);
    public void CancelWeaponOper() => Joysticks.Live()?.CancelWeaponOper();
    public void MarkSkillDetachFlag(int slot) => Joysticks.Live()?.MarkSkillDetachFlag(slot);
    public WeaponJoystick? GetWeaponJoystick(int slot) => Joysticks.Live()?.FindJoystick(slot);

    public void ShowHourGlassTips(string tip) { }

    /// <param name="isShown">Has no effect: the clock of the match is hidden in any case.</param>
    public void ShowBattleTime(bool isShown)
    {
        if (RootTime is not null) RootTime.Active = false;
    }

    /// <summary>Opens the menu of the match, which goes on behind it.</summary>
    public void OpenSettings() => Settings?.OpenSettingPanel();

    public void OnClickShowSkillDescription() => Kessbar.Util.CallMethod("HeroPopupCtrl", "Awake", []);

    /// <summary>Adapts the HUD when the player resizes the window during a match.</summary>
    public void OnResized() => FitCanvas();

    /// <summary>Scales the HUD by the height of the screen, or by its width on screens that are narrower than intended.</summary>
    void FitCanvas()
    {
        if (Canvas is not { } canvas) return;
        float match = canvas.Reference.X / canvas.Reference.Y > Screen.Width / (float)Screen.Height ? 0 : 1;
        if (canvas.Match != match) canvas.Match = match;
    }

    /// <summary>Handles the back key: cancels an aimed skill, else closes what was opened last, else opens the menu while the match runs.</summary>
    void GoBack()
    {
        if (Joysticks.Live()?.Object.Get<MouseAndKeys>()?.TakeBack() == true || BackKey.Press()) return;
        if (Engine is { State: BattleEngine.EState.Running }) OpenSettings();
    }

    void OnBattleStarted()
    {
        if (Engine is not { } engine) return;
        if (SmallMapManager.Live() is { Object.ActiveInScene: true } map) map.OnBattleStarted(engine);
        // Shows or hides the faces of the team-mates beside the small map.
        if (FriendAvatarTable.Live() is { } friends)
        {
            friends.Object.Active = engine.Type != LevelType.Watching && MapUi is { IsAllyInfo: true }
                && (engine.Mode != LevelMode.Survival || engine.GetFocusedCharacter()?.IsExistTeam() == true);
            if (friends.Object.Active) friends.Init();
        }
    }

    void OnOpenMicError(Message message) =>
        DravUIManager.Instance.OpenPopupPanelBase("", StringMgr.GetStrByID(eStringTypeEnum.Tips, 111));
}
