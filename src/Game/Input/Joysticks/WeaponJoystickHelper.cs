using System.Collections.Generic;
using Engine.Motion;

namespace DravGame;

/// <summary>Shows beginners how a skill is aimed: when they only tap its stick, hold the stick without aiming, or keep pressing beside it.</summary>
public sealed class WeaponJoystickHelper : SceneComponent
{
    const string AutomaticHint = "Eff_ui_Teach02", AimedHint = "Eff_ui_Teach03";

    /// <summary>Value of WarningType, in the table of target selections, that marks the skills for which beginners get hints about aiming.</summary>
    const int Watched = 1;

    const int None = -1;

    readonly List<float> invalidDownRecord = [];

    /// <summary>Times of the last presses on the sticks, in seconds, by skill slot.</summary>
    readonly Dictionary<int, List<float>> pressTimeMap = [];

    int checkMaxLevel, hintMaxCount, pressPerSecondMaxCount, maxInvalidDownThreshold;
    float dragMaxTime, dragThreshold, maxInvalidDownDuration;

    int dragWeaponSlot = None, activeWeaponSlot = None;
    float dragStickTime;
    bool dragValidFlag;
    SceneObject? hintCanvas;
    ClipPlayer? hintAnimation;

    /// <summary>Number of hints about aiming that were shown in this match.</summary>
    public int ShowHintCount { get; private set; }

    static Character? FocusedCharacter => BattleEngine.Current?.GetFocusedCharacter();

    EventHandlers Heard => field ??= new(this)
    {
        { BattleEvents.WeaponJoystickDown, OnJoystickDown },
        { BattleEvents.WeaponJoystickUp, OnJoystickUp },
        { BattleEvents.WeaponJoystickDrag, OnJoystickDrag },
        { BattleEvents.WeaponInvalidDown, OnInvalidDown },
    };

    public override void OnCreated() => Heard.Register();
    public override void OnDestroyed() => Heard.Unregister();

    public override void OnFirstFrame()
    {
        checkMaxLevel = GameConst.JoystickHintMaxLevel.Whole;
        hintMaxCount = GameConst.JoystickHintMaxCount.Whole;
        pressPerSecondMaxCount = GameConst.JoystickHintPresses.Whole;
        dragMaxTime = GameConst.JoystickHintDragTime.Number;
        dragThreshold = GameConst.JoystickHintDrag.Number;
        maxInvalidDownDuration = GameConst.JoystickHintPressTime.Number;
        maxInvalidDownThreshold = GameConst.JoystickHintRefusals.Whole;
        hintCanvas = Placement.Parent?.Parent?.Find("RHandTeaching")?.Object;
        hintAnimation = hintCanvas?.Get<ClipPlayer>();
    }

    public override void OnFrame()
    {
        if (activeWeaponSlot != None && FocusedCharacter is not { IsLiving: true }) HideHint(activeWeaponSlot);
        if (ShowHintCount >= hintMaxCount || dragWeaponSlot == None) return;
        dragStickTime += Clock.FrameTime;
        if (dragStickTime <= dragMaxTime) return;
        ShowHint(dragWeaponSlot);
        dragWeaponSlot = None;
        dragStickTime = 0;
    }

    public void ShowHint(int weaponSlot)
    {
        if (ShowHintCount >= hintMaxCount || FocusedCharacter?.GetSkillBySlot(weaponSlot) is not { } skill) return;
        if (hintCanvas is { Active: false } hint)
        {
            hint.Active = true;
            hintAnimation?.Play(skill.IsAutomatic() ? AutomaticHint : AimedHint);
        }
        activeWeaponSlot = weaponSlot;
        ShowHintCount++;
    }

    public void HideHint(int weaponSlot)
    {
        if (weaponSlot != activeWeaponSlot) return;
        if (hintCanvas.Live() is { } hint) hint.Active = false;
        activeWeaponSlot = None;
    }

    /// <summary>Returns whether the player is a beginner and a hint about aiming may be shown now.</summary>
    public bool ValidCheck() => !(DravNetworkManager.Instance.MainSocketPlayer is { } player && player.level >= checkMaxLevel)
        && ShowHintCount < hintMaxCount && hintCanvas.Live() is not { Active: true }
        && BattleEngine.Current?.MapConfig is { Type: not -1 };

    /// <summary>Shows a hint about aiming when a skill is pressed many times within a second.</summary>
    public void PressCheck(int weaponSlot)
    {
        if (pressPerSecondMaxCount < 2) return;
        if (!pressTimeMap.TryGetValue(weaponSlot, out var times)) pressTimeMap[weaponSlot] = times = [];
        if (times.Count == pressPerSecondMaxCount) times.RemoveAt(0);
        times.Add(Clock.GameTime);
        if (times.Count == pressPerSecondMaxCount && times[^1] - times[0] < 1) ShowHint(weaponSlot);
    }

    public void DragCheck(int weaponSlot)
    {
        dragWeaponSlot = weaponSlot;
        dragStickTime = 0;
    }

    /// <summary>
    /// Shows a hint about aiming after many presses, within a short time, in the area beside the stick where presses are ignored. The time counts from the
    /// first such press since the last hint.
    /// </summary>
    public void InvalidDownCheck(int weaponSlot)
    {
        if (maxInvalidDownThreshold < 2) return;
        if (invalidDownRecord.Count == maxInvalidDownThreshold) invalidDownRecord.RemoveAt(invalidDownRecord.Count - 1);
        invalidDownRecord.Add(Clock.GameTime);
        if (invalidDownRecord.Count != maxInvalidDownThreshold || invalidDownRecord[^1] - invalidDownRecord[0] >= maxInvalidDownDuration) return;
        ShowHint(weaponSlot);
        invalidDownRecord.Clear();
    }

    /// <summary>Returns whether hints about aiming are shown for the skill of a slot. Players with mouse and keys need none.</summary>
    bool IsWatched(int slot) => FocusedCharacter?.GetSkillBySlot(slot) is { TargetSelection.WarningType: Watched }
        && Object.Get<JoystickFacade>()?.FindJoystick(slot) is not { IsHeldExactly: true };

    void OnJoystickDown(int slot)
    {
        if (!ValidCheck() || !IsWatched(slot)) return;
        PressCheck(slot);
        DragCheck(slot);
    }

    void OnJoystickDrag(int slot, float moved)
    {
        dragValidFlag |= moved >= dragThreshold;
        if (dragValidFlag || !ValidCheck())
        {
            HideHint(slot);
            dragWeaponSlot = None;
        }
        else if (IsWatched(slot)) dragWeaponSlot = slot;
        else return;
        dragStickTime = 0;
    }

    void OnJoystickUp(bool isShot, bool isCameraLate, int slot)
    {
        dragWeaponSlot = None;
        dragStickTime = 0;
        dragValidFlag = false;
    }

    void OnInvalidDown(int slot)
    {
        if (slot != activeWeaponSlot && ValidCheck()) InvalidDownCheck(slot);
    }
}
