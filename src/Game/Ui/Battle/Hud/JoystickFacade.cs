using DravGame.Skill;
using Engine.Ui;

namespace DravGame;

/// <summary>
/// All sticks and buttons that control a hero. Their input in a rendered frame is sent to the match as one operation, with the target on which the weapon has
/// locked.
/// </summary>
public sealed partial class JoystickFacade : SceneComponent
{
    public FreeMoveJoystick JoystickFreeMove = null!;

    /// <summary>Touch sticks of the skills, the main weapon first.</summary>
    public WeaponJoystick[] WeaponJoysticks = [];

    public CancelOperPanel? CancelAttckOper;
    public TriggerButtonWithLine? ActiveTriggerButton;

    readonly PlayerOper curFramePlayerOper = new();
    readonly MovementOper curFrameMovementOper = new();
    readonly WeaponOper curFrameWeaponOper = new();
    bool insertMovementFlag, insertWeaponFlag;

    /// <summary>Shows hints for beginners; null if there are none.</summary>
    public WeaponJoystickHelper? Helper { get; private set; }

    /// <summary>Slot of the skill whose stick is held; -1 for none.</summary>
    public int ActiveWeaponJoystickSlot { get; set; } = -1;

    /// <summary>Number of times that a stick was pressed or its skill was cast.</summary>
    public int Turns { get; set; }

    static Character? FocusedCharacter => BattleEngine.Current?.GetFocusedCharacter();

    public override void OnCreated()
    {
        for (int i = 1; i < WeaponJoysticks.Length; i++) WeaponJoysticks[i].IsUnlock = true;
        if (DravUIManager.Instance.m_BattleMainUI.Live()?.Engine?.GetFocusedCharacter() is { } hero) Welcome(hero);
        Heard.Register();
    }

    public override void OnFirstFrame()
    {
        CancelAttckOper.Live()?.SetActive(false);
        ActiveTriggerButton.Live()?.SetActive(false);
        Helper = Object.Get<WeaponJoystickHelper>();
    }

    public override void OnDestroyed()
    {
        Heard.Unregister();
        WeaponJoysticks = [];
    }

    /// <summary>Stores the input of the stick for walking for this frame, in place of an earlier one.</summary>
    public void InsertMovementOper(int inputType, bool isValidDrag, VInt3 displacement)
    {
        curFrameMovementOper.InputType = inputType;
        curFrameMovementOper.IsValidDrag = isValidDrag;
        curFrameMovementOper.MoveDir = displacement;
        insertMovementFlag = true;
    }

    /// <summary>
    /// Stores a press, drag or release of a skill's stick, to be sent at the end of the frame. Usually it replaces the stored operation. Only a stored press or
    /// release of another stick must not get lost: it is sent before a new press or release is stored, and a new drag is ignored.
    /// </summary>
    public void InsertWeaponOper(int weaponSlot, int inputType, bool isValidDrag, VInt3 displacement, int lockIndex, bool isLockHeadShot)
    {
        if (insertWeaponFlag && curFrameWeaponOper.WeaponSlot != weaponSlot && curFrameWeaponOper.InputType != (int)InputType.Drag)
        {
            if (inputType == (int)InputType.Drag) return;
            SendWeaponOper();
        }
        curFrameWeaponOper.WeaponSlot = weaponSlot;
        curFrameWeaponOper.InputType = inputType;
        curFrameWeaponOper.IsValidDrag = isValidDrag;
        curFrameWeaponOper.AimWorldDisplacement = displacement;
        curFrameWeaponOper.LockedCharacterIndex = lockIndex;
        curFrameWeaponOper.IsLockHeadShot = isLockHeadShot;
        insertWeaponFlag = true;
    }

    /// <summary>Sends the input of the sticks in this frame. Called once in each rendered frame of a running match, after its pointer events.</summary>
    public void OnUpdate(Character? focused)
    {
        if (focused is null) return;
        if (!focused.Alive || focused.Actor.Live() is null)
        {
            Forget();
            return;
        }
        foreach (WeaponJoystick stick in WeaponJoysticks) stick.RepeatLostRelease(focused);
        curFramePlayerOper.MovementOper = insertMovementFlag ? curFrameMovementOper : null;
        insertMovementFlag = false;
        TakeWeaponOper();
        UpdateLock(focused);
        if (curFramePlayerOper.MovementOper is not null || curFramePlayerOper.WeaponOper is not null) Send();
    }

    /// <summary>Sends an operation of a weapon at once, without the input of the sticks in this frame.</summary>
    public void SendOp(WeaponOper op)
    {
        if (FocusedCharacter is not { } focused) return;
        UpdateLock(focused);
        curFramePlayerOper.MovementOper = null;
        curFramePlayerOper.OutboundCommand = null;
        curFramePlayerOper.WeaponOper = op;
        Send();
    }

    public WeaponJoystick? FindJoystick(int slot)
    {
        foreach (var stick in WeaponJoysticks)
            if (stick.WeaponSlot == slot) return stick;
        return null;
    }

    public void CancelWeaponOper()
    {
        foreach (var stick in WeaponJoysticks) stick.CancelOper = true;
    }

    public void MarkSkillDetachFlag(int slot)
    {
        if (FindJoystick(slot) is { } stick) stick.CancelOper = true;
    }

    /// <summary>Listener for the switch button: triggers the switch of the map that the hero can reach.</summary>
    public void OrderActiveTrigger()
    {
        if (FocusedCharacter?.ControllingTrigger is { } area) MainUI.SendOutboundFrame(FrameCommands.ActiveTrigger(area.AreaID));
    }

    public void SetWeaponJoystickActive(bool active)
    {
        foreach (var stick in WeaponJoysticks)
            if (stick.Live() is not null) stick.Object.Active = active;
    }

    /// <summary>Shows the area that cancels a skill when the player starts to aim a skill that can be cancelled.</summary>
    public void OnWeaponJoystickDown(PointerEvent e, int slot)
    {
        if (CancellableSkill(slot) is null) return;
        CancelAttckOper!.SetActive(true);
        CancelAttckOper.OnWeaponJoystickDown(e);
    }

    public void OnWeaponJoystickMove(PointerEvent e, int slot)
    {
        if (CancellableSkill(slot) is { } skill && CanFire(skill))
        {
            CancelAttckOper!.SetActive(true);
            CancelAttckOper.OnWeaponJoystickMove(e);
        }
        else if (FocusedCharacter?.GetSkillBySlot(slot) is not null) CancelAttckOper.Live()?.SetActive(false);
    }

    public void OnWeaponJoysitckUp(PointerEvent e, int slot)
    {
        if (CancellableSkill(slot) is null) return;
        CancelAttckOper!.OnWeaponJoystickUp(e, slot);
        CancelAttckOper.SetActive(false);
    }

    SkillCondition? CancellableSkill(int slot) => CancelAttckOper.Live() is not null && FocusedCharacter is { Alive: true } hero
        && hero.GetSkillBySlot(slot) is { Ui.IsCancelArea: true } skill ? skill : null;

    /// <summary>Whether there is enough ammunition and energy for a skill.</summary>
    internal static bool CanFire(SkillCondition skill) =>
        !(skill.Ammo is { } ammo && ammo.MaxAmmo > VFixedPoint.Zero && ammo.CurAmmo <= VFixedPoint.Zero)
        && skill.Owner.Info.Energy >= skill.Info.EnergyPerAtk;

    /// <summary>Drops all input of the sticks, so that nothing is held when the next frame begins.</summary>
    void Forget()
    {
        lockCharIndex = -1;
        lockHeadShotTime = lockHeadShotDelayTime = 0;
        curFramePlayerOper.MovementOper = null;
        curFramePlayerOper.WeaponOper = null;
        insertMovementFlag = insertWeaponFlag = false;
        ActiveWeaponJoystickSlot = -1;
    }

    /// <summary>Sends the stored operation of a weapon before the end of the frame, to make room for another one.</summary>
    public void SendWeaponOper()
    {
        if (FocusedCharacter is not { Alive: true } focused) return;
        curFramePlayerOper.MovementOper = null;
        TakeWeaponOper();
        UpdateLock(focused);
        Send();
    }

    void TakeWeaponOper()
    {
        curFramePlayerOper.WeaponOper = insertWeaponFlag ? curFrameWeaponOper : null;
        insertWeaponFlag = false;
    }

    void Send()
    {
        if (curFramePlayerOper.WeaponOper is { } oper) ActiveWeaponJoystickSlot = oper.InputType == (int)InputType.Up ? -1 : oper.WeaponSlot;
        if (BattleEngine.Current is { } engine) curFramePlayerOper.Index = engine.MyPlayerIndex;
        DravNetworkManager.SendPlayerOpersPbFromLocal(curFramePlayerOper);
    }
}
