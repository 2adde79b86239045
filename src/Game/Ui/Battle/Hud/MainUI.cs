using Engine.Input;
using Engine.Ui;
using Engine.Visuals;
using SmallMap;

namespace DravGame;

/// <summary>
/// The HUD of a match: the roof over all its panels, and the way on which they speak to the match. It reads the match
/// and changes nothing in it.
/// </summary>
[FrameOrder(100)]
public sealed partial class MainUI : SceneComponent, IResized
{
    public enum SelectBgType { Select_Self, Select_Our, Select_Enemy, Select_None }

    /// <summary>Colours of names, by <see cref="SelectBgType"/>.</summary>
    public static readonly Colour[] CharNameColors = [new(1, 0.8f, 0.2f), Colour.Hex("#3DDFFA"), Colour.Hex("#FF3939"), Colour.White];

    public SmallMapMgr? SmallMapManager;

    /// <summary>Parents of the panels.</summary>
    public SceneObject? RootJoysticks, RootMenuBar, RootTime, RootHitIndicate, RootBattleNotice, RootShowTime, RootTalents, RootBuff, RootRune,
        RootItem, RootBag, RootAutoChatButton, Root_QuickChat, Root_UIRank, RootReviveHint, RootItemDetail, BattleTargetRoot, CharDieNoticeRoot,
        VoiceRoot, DynamicPickRoot, PopupTipRoot;

    /// <summary>Number of viewers.</summary>
    public Text? TextLiveWatchCount;

    /// <summary>Signs of a victory and of a defeat.</summary>
    public SceneObject?[] ResultTips = [];

    /// <summary>Hidden when the result is shown.</summary>
    public SceneObject?[] HiddenAtEnd = [];

    public TableConfigHolder? FriendAvatarTable;
    public AirDropItemPanel? AirDropItemPanel;
    public Button? FinishTeachingBtn;

    /// <summary>Null in matches of other modes.</summary>
    [NotSaved] public ScuffleModeRankPanel? CanvasRank;
    [NotSaved] public TreasurePanel? CanvasTreasure;

    public BattleEngine? Engine { get; set; }

    /// <summary>Null for viewers.</summary>
    public JoystickFacade? Joysticks { get; set; }

    public BattleTime? TimeUi { get; set; }

    /// <summary>Shared by the panels.</summary>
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

    /// <param name="isShown">Makes no difference: the clock goes.</param>
    public void ShowBattleTime(bool isShown)
    {
        if (RootTime is not null) RootTime.Active = false;
    }

    /// <summary>The menu lies over the match, which goes on.</summary>
    public void OpenSettings() => Settings?.OpenSettingPanel();

    public void OnClickShowSkillDescription() => Kessbar.Util.CallMethod("HeroPopupCtrl", "Awake", []);

    /// <summary>The player may change the window in the middle of a match.</summary>
    public void OnResized() => FitCanvas();

    /// <summary>On screens narrower than the one it is made for, the HUD goes by their width, on all others by their height.</summary>
    void FitCanvas()
    {
        if (Canvas is not { } canvas) return;
        float match = canvas.Reference.X / canvas.Reference.Y > Screen.Width / (float)Screen.Height ? 0 : 1;
        if (canvas.Match != match) canvas.Match = match;
    }

    /// <summary>An aimed skill is taken back, or what was opened last closes. Without either the menu opens, as long as there is a match to leave.</summary>
    void GoBack()
    {
        if (Joysticks.Live()?.Object.Get<MouseAndKeys>()?.TakeBack() == true || BackKey.Press()) return;
        if (Engine is { State: BattleEngine.EState.Running }) OpenSettings();
    }

    void OnBattleStarted()
    {
        if (Engine is not { } engine) return;
        if (SmallMapManager.Live() is { Object.ActiveInScene: true } map) map.OnBattleStarted(engine);
        // Their faces stand beside the map.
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
