using System.Collections.Generic;
using DravGame.Skill;
using Engine.Motion;

namespace DravGame;

/// <summary>
/// Shows beginners how a skill is aimed: when they only tap it, hold it without aiming, or keep pressing beside it.
/// </summary>
public sealed class WeaponJoystickHelper : SceneComponent
{
    const string AutomaticHint = "Eff_ui_Teach02", AimedHint = "Eff_ui_Teach03";

    /// <summary>Only skills with this mark are watched.</summary>
    const int Watched = 1;

    const int None = -1;

    readonly List<float> invalidDownRecord = [];

    /// <summary>Times of the last presses, by slot.</summary>
    readonly Dictionary<int, List<float>> _pressTimeMap = [];

    int _checkMaxLevel, _hintMaxCount, _pressPerSecondMaxCount, _maxInvalidDownThreshold;
    float _dragMaxTime, _dragThreshold, _maxInvalidDownDuration;

    int _dragWeaponSlot = None, _activeWeaponSlot = None;
    float _dragStickTime;
    bool _dragValidFlag;
    SceneObject? _hintCanvas;
    ClipPlayer? _hintAnimation;

    /// <summary>In this match.</summary>
    public int ShowHintCount { get; private set; }

    static Character? FocusedCharacter => LockstepManager.GetBattleEngine()?.GetFocusedCharacter();

    (BattleEvent, MessageFunc)[] Heard =>
    [
        (BattleEvent.WeaponJoystickDown, OnJoystickDown),
        (BattleEvent.WeaponJoystickUp, OnJoystickUp),
        (BattleEvent.WeaponJoystickDrag, OnJoystickDrag),
        (BattleEvent.WeaponInvalidDown, OnInvalidDown),
    ];

    public override void OnCreated() => BattleEngine.RegisterEvents(Heard);
    public override void OnDestroyed() => BattleEngine.UnregisterEvents(Heard);

    public override void OnFirstFrame()
    {
        _checkMaxLevel = (int)Constant(9).ToInt;
        _hintMaxCount = (int)Constant(10).ToInt;
        _pressPerSecondMaxCount = (int)Constant(11).ToInt;
        _dragMaxTime = Constant(12).ToFloat;
        _dragThreshold = Constant(13).ToFloat;
        _maxInvalidDownDuration = Constant(87).ToFloat;
        _maxInvalidDownThreshold = (int)Constant(88).ToInt;
        _hintCanvas = Placement.Parent?.Parent?.Find("RHandTeaching")?.Object;
        _hintAnimation = _hintCanvas?.Get<ClipPlayer>();
    }

    public override void OnFrame()
    {
        if (_activeWeaponSlot != None && !(FocusedCharacter?.CurrHP > VFixedPoint.Zero)) HideHint(_activeWeaponSlot);
        if (ShowHintCount >= _hintMaxCount || _dragWeaponSlot == None) return;
        _dragStickTime += Clock.FrameTime;
        if (_dragStickTime <= _dragMaxTime) return;
        ShowHint(_dragWeaponSlot);
        _dragWeaponSlot = None;
        _dragStickTime = 0;
    }

    public void ShowHint(int weaponSlot)
    {
        if (ShowHintCount >= _hintMaxCount || FocusedCharacter?.GetSkillBySlot(weaponSlot) is not { } skill) return;
        if (_hintCanvas is { Active: false } hint)
        {
            hint.Active = true;
            _hintAnimation?.Play(skill.IsAutomatic() ? AutomaticHint : AimedHint);
        }
        _activeWeaponSlot = weaponSlot;
        ShowHintCount++;
    }

    public void HideHint(int weaponSlot)
    {
        if (weaponSlot != _activeWeaponSlot) return;
        if (_hintCanvas.Live() is { } hint) hint.Active = false;
        _activeWeaponSlot = None;
    }

    /// <summary>Whether there may be a hint at all.</summary>
    public bool ValidCheck() => !(DravNetworkManager.Instance.MainSocketPlayer is { } player && player.level >= _checkMaxLevel)
        && ShowHintCount < _hintMaxCount && _hintCanvas.Live() is not { Active: true }
        && LockstepManager.GetBattleEngine()?.MapConfig is { Type: not -1 };

    /// <summary>Many presses within a second.</summary>
    public void PressCheck(int weaponSlot)
    {
        if (_pressPerSecondMaxCount < 2) return;
        if (!_pressTimeMap.TryGetValue(weaponSlot, out var times)) _pressTimeMap[weaponSlot] = times = [];
        if (times.Count == _pressPerSecondMaxCount) times.RemoveAt(0);
        times.Add(Clock.GameTime);
        if (times.Count == _pressPerSecondMaxCount && times[^1] - times[0] < 1) ShowHint(weaponSlot);
    }

    public void DragCheck(int weaponSlot)
    {
        _dragWeaponSlot = weaponSlot;
        _dragStickTime = 0;
    }

    /// <summary>The first refused press counts until a hint has come of it.</summary>
    public void InvalidDownCheck(int weaponSlot)
    {
        if (_maxInvalidDownThreshold < 2) return;
        if (invalidDownRecord.Count == _maxInvalidDownThreshold) invalidDownRecord.RemoveAt(invalidDownRecord.Count - 1);
        invalidDownRecord.Add(Clock.GameTime);
        if (invalidDownRecord.Count != _maxInvalidDownThreshold || invalidDownRecord[^1] - invalidDownRecord[0] >= _maxInvalidDownDuration) return;
        ShowHint(weaponSlot);
        invalidDownRecord.Clear();
    }

    static VFixedPoint Constant(int row) => GameConst.GetConst(row, VFixedPoint.Zero);

    static bool IsWatched(int slot) => FocusedCharacter?.GetSkillBySlot(slot) is { TargetSelection.WarningType: Watched };

    void OnJoystickDown(Message message)
    {
        int slot = message.GetParam<int>(0);
        if (!ValidCheck() || !IsWatched(slot)) return;
        PressCheck(slot);
        DragCheck(slot);
    }

    void OnJoystickDrag(Message message)
    {
        int slot = message.GetParam<int>(0);
        _dragValidFlag |= message.GetParam<float>(1) >= _dragThreshold;
        if (_dragValidFlag || !ValidCheck())
        {
            HideHint(slot);
            _dragWeaponSlot = None;
        }
        else if (IsWatched(slot)) _dragWeaponSlot = slot;
        else return;
        _dragStickTime = 0;
    }

    void OnJoystickUp(Message message)
    {
        _dragWeaponSlot = None;
        _dragStickTime = 0;
        _dragValidFlag = false;
    }

    void OnInvalidDown(Message message)
    {
        int slot = message.GetParam<int>(0);
        if (slot != _activeWeaponSlot && ValidCheck()) InvalidDownCheck(slot);
    }
}
