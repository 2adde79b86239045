using System;
using System.Collections.Generic;
using DravGame.Skill;
using Engine.Input;
using Engine.Ui;

namespace DravGame;

/// <summary>
/// The stick that aims and fires the skill of one slot. A press starts at the skill's automatic aim, a drag aims, and a release
/// fires skills that do not fire while held. Ignores the mouse, which <see cref="MouseAndKeys"/> handles.
/// </summary>
public partial class WeaponJoystick : WorldJoystick, IPointerDown, IDrag, IPointerUp, IPointerEnter, IPointerExit
{
    protected const int Down = (int)DravGame.InputType.Down, Drag = (int)DravGame.InputType.Drag, Up = (int)DravGame.InputType.Up;

    /// <summary>Seconds after which an unchanged drag of the stick is sent to the match again.</summary>
    const float lastInputDelayTimeMax = 4;

    /// <summary>
    /// Seconds that the match has to react to an input. If the skill still counts as released after that, the match has forgotten the input, and it is sent
    /// again.
    /// </summary>
    const float AnswerTime = 0.25f;

    /// <summary>Smallest change in the length of the aim, in units of the world, that is sent to the match.</summary>
    static float SendOperDistanceThreshold = 0.1f;

    /// <summary>
    /// Smallest change in the direction of the aim that is sent to the match, as the cosine of the angle between the old and the new direction.
    /// </summary>
    static float SendOperAngleThreshold = 0.9995f;

    /// <summary>
    /// Area of the screen in which a press on the stick is ignored, since the finger has slipped from another control. Null for none. Only used for the
    /// heroes whose ids are in <see cref="shieldIDList"/>.
    /// </summary>
    [Saved] RectPlacement? shieldArea;
    [Saved] List<int> shieldIDList = [];

    bool isUnlock, isInvalidClick;
    int inputType = (int)DravGame.InputType.Empty;
    float lastCastFaildTipTime;

    /// <summary>Game time at which the last input was sent to the match, in seconds.</summary>
    float sentAt;

    /// <summary>
    /// Grows with each press of any stick and each cast of a skill. Of several sticks in use, the one with the highest number acts, and the others wait.
    /// </summary>
    int turn;

    /// <summary>Number of the frame in which a release by mouse struck last.</summary>
    int struckIn = -1;

    VInt3 lastSendDisplacement;
    bool lastSendCounted;
    readonly InputWatch watch = new();

    /// <summary>Slot of the skill that the stick aims. 1: the main weapon; below 0: none.</summary>
    [NotSaved] public int WeaponSlot;

    /// <summary>True when releasing the stick cancels the skill instead of using it.</summary>
    [NotSaved] public bool CancelOper;

    /// <summary>Phase of the press (down, drag or up) that was sent to the match last.</summary>
    public int InputType => inputType;

    /// <summary>The press of the stick that was sent to the match and has not been released yet; null for none.</summary>
    protected PointerEvent? EventData { get; private set; }

    /// <summary>True while the player aims with the stick. Skills that are only pressed are never aimed.</summary>
    public bool IsAiming => EventData is not null && SkillOf(FocusedCharacter) is { SelectType: not SkillCondition.PressOnly };

    /// <summary>
    /// True when the stick is held, but its aim is not shown because another stick was released. False for a hero who lies on the ground, and cannot aim at all.
    /// </summary>
    public bool IsHidden => EventData is not null && Hud is { ActiveWeaponJoystickSlot: < 0 }
        && FocusedCharacter?.IsStatsActive(CharacterStateType.ReduceHeight) == false;

    /// <summary>True when a release would use the skill now.</summary>
    public bool WouldFire => IsSkillCanTrigger(WeaponSlot) && SkillOf(FocusedCharacter) is { } skill && JoystickFacade.CanFire(skill);

    /// <summary>
    /// True when the stick holds a weapon that strikes once at its release, such as fists, and could strike now. Weapons whose shots grow stronger while they
    /// are aimed have a lowest damage; they wait for the player.
    /// </summary>
    public bool ShouldStrike => WouldFire && !IsMainWeaponBlocked && SkillOf(FocusedCharacter) is { Info: { WeaponType: WeaponType.OneShot } info } skill
        && skill.IsMainWeapon() && skill.IsCoolDownFinish() && info.MinDamage == VFixedPoint.Zero;

    /// <summary>
    /// True in the frame in which a release by mouse strikes with a weapon such as fists, and while the held button waits for the end of that strike. It then
    /// presses the stick again, so the aim is still shown.
    /// </summary>
    public bool IsStriking => struckIn == Clock.Frame || EventData is null && Finger is { } held && MouseAndKeys.Aims(held)
        && FocusedCharacter is { CurrentSkill: { } strike } && strike.Slot == WeaponSlot;

    /// <summary>
    /// True for throws and areas that are aimed by mouse: they go exactly where the pointer is. Shots need the aim assistance, since
    /// they hit only the target that it locks on.
    /// </summary>
    public bool AimsAtSpot { get; private set; }

    /// <summary>True while mouse or keys hold the stick. They aim exactly, so neither the stick's circle nor a hint about aiming is shown.</summary>
    public bool IsHeldExactly => EventData is { } press && MouseAndKeys.Aims(press);

    /// <summary>Whether the stick can be used. A locked stick is moved off the screen.</summary>
    public bool IsUnlock
    {
        get => isUnlock;
        set
        {
            isUnlock = value;
            OnUnlockStateChange();
            if (rootRectTransform is not null) rootRectTransform.AnchoredPosition = value ? initialPosition : DravUIUtility.InfinityPosition2D;
        }
    }

    protected static MainUI? Hud => DravUIManager.Instance.m_BattleMainUI.Live();
    protected static SkillTip? Tip => Hud?.Placement.Find(SkillTip.Path)?.Object.Get<SkillTip>();

    public override void OnCreated()
    {
        BattleEvents.JoystickFreeMovePause.Register(OnJoystickPause);
        BattleEvents.JoystickFreeMoveRecover.Register(OnJoystickRecover);
        SendOperDistanceThreshold = GameConst.AimSendDistance.Number;
        SendOperAngleThreshold = GameConst.AimSendCosine.Number;
    }

    public override void OnFirstFrame()
    {
        IsUnlock = true;
        canvasRectTrans = (RectPlacement)Placement.Parent!;
        rootRectTransform = (RectPlacement)Placement;
        initialPosition = rootRectTransform.AnchoredPosition;
        DoStart();
    }

    public override void OnFrame()
    {
        if (SkillOf(FocusedCharacter) is not { } skill) return;
        ShowSkill(skill);
        Remind(skill);
    }

    public override void OnDisabled()
    {
        LetGo();
        Tip?.Hide();
    }

    public override void OnDestroyed()
    {
        BattleEvents.JoystickFreeMovePause.Unregister(OnJoystickPause);
        BattleEvents.JoystickFreeMoveRecover.Unregister(OnJoystickRecover);
    }

    public void OnPointerDown(PointerEvent e)
    {
        if (e.IsMouse) return;
        if (!MouseAndKeys.Aims(e)) GoFirst();
        Press(e);
    }

    public void OnDrag(PointerEvent e)
    {
        if (!e.IsMouse) Follow(e);
    }

    public void OnPointerUp(PointerEvent e)
    {
        if (!e.IsMouse) Lift(e);
    }

    /// <summary>
    /// Handles a press on a skill's stick. A press that is refused at first begins later: with the first drag, or as soon as the weapon may fire.
    /// </summary>
    protected virtual void Press(PointerEvent e)
    {
        Finger = e;
        isInvalidClick = IsInputValid() && !IsMainWeaponBlocked && CheckClickShield(e);
        if (!isInvalidClick) Begin(e);
    }

    protected virtual void Follow(PointerEvent e)
    {
        isInvalidClick = false;
        if (EventData != e)
        {
            Begin(e);
            return;
        }
        if (!IsInputValid() || IsMainWeaponBlocked || WaitsForOther || AimedSkill is not { } skill) return;
        OnDragActor(e, skill);
        OnInputDrag(Position - PressPosition);
        inputType = Drag;
        SendWeaponOper(new VInt3(WorldActualDisplacement), IsValidDrag, IsHidden);
        KeepSpeed(skill.Owner);
        if (!IsHeldExactly) Hud!.OnWeaponJoystickMove(e, WeaponSlot);
        BattleEvents.WeaponJoystickDrag.Trigger(WeaponSlot, e.Delta.Length);
    }

    /// <summary>Handles the release of a skill's stick. The match is told of it even while the weapon is blocked.</summary>
    protected virtual void Lift(PointerEvent e)
    {
        Finger = null;
        isInvalidClick = false;
        if (!IsInputValid() || EventData is null || AimedSkill is not { } skill) return;
        bool isExact = IsHeldExactly, hasWaited = WaitsForOther;
        if (isExact && ShouldStrike) struckIn = Clock.Frame;
        EventData = null;
        OnPointerUpActor(e, skill);
        // OnWeaponJoysitckUp sets CancelOper when the finger is lifted over the area that cancels the skill.
        if (!isExact) Hud!.OnWeaponJoysitckUp(e, WeaponSlot);
        OnInputUp(Position - PressPosition);
        bool counts = IsValidDrag && !CancelOper && !IsMainWeaponBlocked;
        // Until the cast is over, no other skill that is held may be aimed again.
        if (counts && WeaponSlot != Character.MainSkillSlot) GoFirst();
        if (counts && hasWaited && !skill.IsAutomatic()) PressAgain();
        inputType = Up;
        SendWeaponOper(new VInt3(WorldActualDisplacement), counts, true);
        BattleEvents.WeaponJoystickUp.Trigger(counts, counts && skill.Ui is { CameraRetard: true }, WeaponSlot);
        KeepSpeed(skill.Owner);
    }

    /// <summary>Describes the skill when the mouse points at its icon, except while the player shoots.</summary>
    public void OnPointerEnter(PointerEvent e)
    {
        if (e.IsMouse && !Controls.IsHeld(MouseButton.Left) && SkillOf(FocusedCharacter) is { } skill) Tip?.Show(skill, e.Under!.Placement);
    }

    public void OnPointerExit(PointerEvent e)
    {
        if (e.IsMouse) Tip?.Hide();
    }

    /// <summary>Lets this stick act before others that are held. Called when the player presses it or casts its skill.</summary>
    public void GoFirst()
    {
        if (Hud?.Joysticks.Live() is { } sticks) turn = ++sticks.Turns;
    }

    /// <summary>Ends the press in the match without using the skill. The finger may still be on the stick.</summary>
    public void LetGo()
    {
        if (EventData is not { } press) return;
        PointerEvent? finger = Finger;
        CancelOper = true;
        Lift(press);
        Finger = finger;
    }

    /// <summary>Hands the aim of the stick to the HUD, which sends the input of all sticks once per rendered frame.</summary>
    /// <param name="isForceSend">Whether to send the aim even if it has hardly changed.</param>
    public void SendWeaponOper(VInt3 displacement, bool isValidDrag, bool isForceSend)
    {
        if (!isForceSend && !IsWorthSending(displacement.vec3, lastSendDisplacement.vec3, SendOperDistanceThreshold, SendOperAngleThreshold)) return;
        Hud?.InsertWeaponOper(WeaponSlot, inputType, isValidDrag, displacement, AimsAtSpot ? WeaponOper.Spot : -1, false);
        (lastSendDisplacement, lastSendCounted) = (displacement, isValidDrag);
        sentAt = Clock.GameTime;
        watch.Start();
    }

    /// <summary>Sends a release again that the line has lost. Without it, the weapon would fire on, or the hero aim the skill for ever.</summary>
    public void RepeatLostRelease(Character hero)
    {
        if (inputType == Up && (hero.SkillComp.GetInputType(WeaponSlot) != Up || IsAimedInMatch(hero)) && watch.IsOver(hero))
            SendWeaponOper(lastSendDisplacement, lastSendCounted, true);
    }

    /// <summary>
    /// Whether the hero aims the skill in the match. A skill that breaks off a shot lets the match forget what is held, but not what is aimed. The main weapon may
    /// also be aimed after its release, until its next shot, and so may skills that go on by themselves.
    /// </summary>
    bool IsAimedInMatch(Character hero) => WeaponSlot != Character.MainSkillSlot
        && hero.CurrentSkill is { Skill: { } cast } skill && skill.Slot == WeaponSlot && !skill.IsAutomatic() && cast.IsAimming();

    /// <summary>Returns how far the camera looks ahead in the direction of the aim, in units of the world.</summary>
    public virtual Vec3 CameraDisplacement() =>
        !IsHeldExactly && FocusedCharacter is { } hero && !hero.IsDisarmed ? WorldActualDisplacement : Vec3.Zero;

    public override void ClearState()
    {
        base.ClearState();
        inputType = (int)DravGame.InputType.Empty;
        ClearView();
    }

    public static bool IsSkillCanTrigger(int slot) => FocusedCharacter is { IsHangUpAI: false } hero
        && hero.GetSkillBySlot(slot) is { } skill && hero.SkillComp.CanTriggerSkill(skill);

    protected virtual void OnUnlockStateChange() { }

    /// <summary>True for the main weapon while it cannot fire, or while the player aims a skill whose stick was pressed later.</summary>
    bool IsMainWeaponBlocked => WeaponSlot == Character.MainSkillSlot
        && (!IsSkillCanTrigger(WeaponSlot) || HasLater(static stick => stick.IsAiming));

    /// <summary>
    /// True for a skill while another stick that was pressed later is held, or while a skill whose stick was released later is cast. Aiming this skill would
    /// interrupt the shots or the cast.
    /// </summary>
    bool WaitsForOther => WeaponSlot != Character.MainSkillSlot && HasLater(static stick => stick.IsInUse);

    /// <summary>True while the stick is held. For a skill, also from its release until the cast is over.</summary>
    bool IsInUse => WeaponSlot == Character.MainSkillSlot ? Finger is not null
        : EventData is not null || SinceInput < AnswerTime || FocusedCharacter is { CurrentSkill: { } cast } && cast.Slot == WeaponSlot;

    /// <summary>Whether another stick that meets the condition was pressed, or its skill cast, after this one.</summary>
    bool HasLater(Predicate<WeaponJoystick> condition)
    {
        foreach (WeaponJoystick stick in Hud?.Joysticks.Live()?.WeaponJoysticks ?? [])
            if (stick.turn > turn && condition(stick)) return true;
        return false;
    }

    /// <summary>Seconds since the last input was sent to the match.</summary>
    float SinceInput => Clock.GameTime - sentAt;

    /// <summary>The skill that the stick aims. Null when its slot has no skill that can be aimed, or the hero has no model in the scene.</summary>
    SkillCondition? AimedSkill =>
        FocusedCharacter is { } hero && hero.Actor.Live() is not null && SkillOf(hero) is { TargetSelection: not null } skill ? skill : null;

    protected SkillCondition? SkillOf(Character? hero) => hero?.GetSkillBySlot(WeaponSlot);

    void Begin(PointerEvent e)
    {
        if (!IsInputValid() || IsMainWeaponBlocked || AimedSkill is not { } skill) return;
        ShowWhyNotCast(skill);
        bool isExact = MouseAndKeys.Aims(e);
        // The press may have been refused at first, and the finger has moved since. The drag is measured from where the finger is now.
        if (!isExact) e.PressPosition = e.Position;
        AimsAtSpot = isExact && skill.IsAimedAtPlace;
        VInt3 aim = isExact ? default : FirstAim(skill);
        EventData = e;
        OnPointerDownActor(e, aim, skill);
        if (!isExact) Hud!.OnWeaponJoystickDown(e, WeaponSlot);
        CancelOper = false;
        OnInputDown(Position - PressPosition);
        KeepSpeed(skill.Owner);
        inputType = Down;
        SendWeaponOper(isExact ? new VInt3(WorldActualDisplacement) : aim, IsValidDrag, true);
        BattleEvents.WeaponJoystickDown.Trigger(WeaponSlot);
    }

    /// <summary>
    /// Sends the press of a skill again just before its release. While the skill waited for another stick, the match has forgotten the press, and it ignores a
    /// release without one while the weapon waits for its next shot.
    /// </summary>
    void PressAgain()
    {
        inputType = Down;
        SendWeaponOper(new VInt3(WorldActualDisplacement), true, true);
        Hud!.Joysticks.Live()?.SendWeaponOper();
    }

    /// <summary>
    /// Sends the press again as soon as the weapon may fire: the match forgets it after a cast, a stun or a death. Also sends an
    /// unchanged drag again from time to time.
    /// </summary>
    void Remind(SkillCondition skill)
    {
        if (Finger is not { } finger || isInvalidClick || IsMainWeaponBlocked) return;
        bool isForgotten = SinceInput > AnswerTime && skill.Owner.SkillComp.GetInputType(WeaponSlot) == Up;
        if (EventData is null || isForgotten && inputType == Down) Begin(finger);
        else if (isForgotten || inputType == Drag && SinceInput > lastInputDelayTimeMax)
            SendWeaponOper(new VInt3(WorldActualDisplacement), IsValidDrag, true);
    }

    void KeepSpeed(Character hero) => hero.Blackboard.SetData(Character.JoystickSpeed, (Position - PressPosition).Length);

    void ShowWhyNotCast(SkillCondition skill)
    {
        if (skill.IsMainWeapon() || skill.Script.CanCast() || skill.Script.CastFailedReason < 1) return;
        if (Clock.RealTime <= lastCastFaildTipTime + GameConst.ConstKeyCastFaildTipCd.Number) return;
        BattleEvents.InBattleTriggerPopupTip.Trigger(StringMgr.GetStrByID(eStringTypeEnum.Skill, skill.Script.CastFailedReason));
        lastCastFaildTipTime = Clock.RealTime;
    }

    /// <summary>Returns the aim of a new press: the target that the skill chooses by itself, or else the hero's direction.</summary>
    static VInt3 FirstAim(SkillCondition skill)
    {
        TableSkillTargetSelect row = skill.TargetSelection!;
        bool aimsByItself = row.SelectType != SkillCondition.SmartLock && row.SmartSelect
            && !(row.SmartSelectSetting && GameSetting.Instance.IAssistAimOpen != 0);
        return aimsByItself && CameraController.MainCamera is { } camera
            && CalculateSmartCastDir(skill.Owner, skill, camera, out VInt3 aim, out _) ? aim : skill.Owner.FaceDirection;
    }

    bool CheckClickShield(PointerEvent e)
    {
        if (FocusedCharacter is not { } hero || !shieldIDList.Contains(hero.Info.Define.ID) || shieldArea.Live() is not { } area
            || MouseAndKeys.Aims(e)) return false;
        if (Canvas.ToLocal(area, e.PressPosition, e.Camera) is not { } point || !area.Rect.Contains(point)) return false;
        BattleEvents.WeaponInvalidDown.Trigger(WeaponSlot);
        return true;
    }

    void OnJoystickPause()
    {
        LetGo();
        IsPause = true;
    }

    void OnJoystickRecover() => IsPause = false;
}
