using DravGame.Skill;

namespace DravGame;

// The target on which the current weapon has locked, and the lock on the target's head.
public sealed partial class JoystickFacade
{
    /// <summary>Seconds of aiming at a head after which the weapon locks on it.</summary>
    const float LockHeadShotMaxTime = 0.6f;
    /// <summary>Seconds for which the weapon stays locked on a head after the player no longer aims at it.</summary>
    const float LockHeadShotDelayMaxTime = 1;

    readonly TrajectoryCalculator.Result result = new();
    int lockCharIndex = -1;
    float lockHeadShotTime, lockHeadShotDelayTime;
    bool isLockHeadShot;

    public bool IsLockHeadShot => isLockHeadShot;

    /// <summary>Result of aiming the current weapon or skill; null while none is aimed.</summary>
    public TrajectoryCalculator.Result? Result =>
        FocusedCharacter?.GetSkillBySlot(ActiveWeaponJoystickSlot)?.Calculator is null ? null : result;

    void UpdateLock(Character focused)
    {
        result.ResetError();
        result.ResetLockChar();
        int target = FindTarget(focused, out bool isHeadAimed);
        if (target != lockCharIndex) lockHeadShotTime = lockHeadShotDelayTime = 0;
        lockCharIndex = target;
        UpdateHeadShotLock(isHeadAimed, Clock.FrameTime);
        if (curFramePlayerOper.WeaponOper is { } oper) oper.IsLockHeadShot = isLockHeadShot;
    }

    /// <summary>
    /// Finds the index of the character on which the weapon locks; -1 for none. A new target is sent to the match even if no stick has moved.
    /// </summary>
    int FindTarget(Character focused, out bool isHeadAimed)
    {
        isHeadAimed = false;
        if (!focused.Alive || focused.IsStatsActive(CharacterStateType.ReduceHeight))
        {
            ActiveWeaponJoystickSlot = -1;
            if (lockCharIndex != -1) LetGoOfTarget();
            return -1;
        }
        if (curFramePlayerOper.WeaponOper is { } oper)
        {
            if (SkillBeside(oper, focused) is { } running)
            {
                oper.AimWorldDisplacement = focused.GetSkillAimingVector(running.Slot);
                oper.LockedCharacterIndex = running.Result.LockedChar?.CharacterIndex ?? -1;
                return lockCharIndex;
            }
            if (focused.GetSkillBySlot(oper.WeaponSlot) is not { Calculator: { } calculator } skill) return lockCharIndex;
            if (oper.InputType == (int)InputType.Down) calculator.ClearCach(TrajectoryCalculator.EUseType.UI);
            if (TargetOf(skill, oper.AimWorldDisplacement, oper.InputType, ref isHeadAimed) is not { } found) return lockCharIndex;
            return oper.LockedCharacterIndex = found;
        }
        if (ActiveWeaponJoystickSlot != -1) return FollowHeldStick(focused, ref isHeadAimed);
        if (lockCharIndex != -1) LetGoOfTarget();
        return -1;
    }

    /// <summary>
    /// Returns the skill that the hero is casting while the player cancels the aim of another skill; else null. In the match even a cancelled aim turns the
    /// hero. To keep the hero's direction, the cancellation is sent with the direction and the target of the skill that is being cast.
    /// </summary>
    static SkillCondition? SkillBeside(WeaponOper oper, Character hero) =>
        oper is { InputType: (int)InputType.Up, IsValidDrag: false } && hero.IsStatsActive(CharacterStateType.CastingSkill)
        && hero.CurrentSkill is { } running && running.Slot != oper.WeaponSlot ? running : null;

    int FollowHeldStick(Character focused, ref bool isHeadAimed)
    {
        WeaponJoystick? held = FindJoystick(ActiveWeaponJoystickSlot);
        VInt3 aim = held is null ? VInt3.zero : new VInt3(held.WorldActualDisplacement);
        int target = -1;
        if (held is not null && focused.GetSkillBySlot(ActiveWeaponJoystickSlot) is { Calculator: not null } skill)
            target = TargetOf(skill, aim, held.InputType, ref isHeadAimed) ?? -1;
        if (target == lockCharIndex) return target;
        InsertWeaponOper(ActiveWeaponJoystickSlot, held?.InputType ?? (int)InputType.Empty, held?.IsValidDrag ?? false, aim,
            held is { AimsAtSpot: true } ? WeaponOper.Spot : target, false);
        TakeWeaponOper();
        return target;
    }

    int? TargetOf(SkillCondition skill, VInt3 aim, int inputType, ref bool isHeadAimed)
    {
        result.AimsAtSpot = FindJoystick(skill.Slot) is { AimsAtSpot: true };
        skill.Calculator!.CalculateResult(skill.Owner, skill, aim, inputType, isLockHeadShot, result, TrajectoryCalculator.EUseType.UI);
        if (result.LockedChar is not { } target) return null;
        isHeadAimed = result.Error <= VFixedPoint.Zero && !skill.IsAutomatic();
        return target.CharacterIndex;
    }

    void LetGoOfTarget()
    {
        if (curFramePlayerOper.WeaponOper is { } oper)
        {
            oper.LockedCharacterIndex = -1;
            oper.IsLockHeadShot = false;
            return;
        }
        InsertWeaponOper(-1, (int)InputType.Empty, false, VInt3.zero, -1, false);
        TakeWeaponOper();
    }

    void UpdateHeadShotLock(bool isHeadAimed, float dt)
    {
        if (isHeadAimed)
        {
            lockHeadShotTime += dt;
            isLockHeadShot = lockHeadShotTime > LockHeadShotMaxTime;
            lockHeadShotDelayTime = isLockHeadShot ? LockHeadShotDelayMaxTime : 0;
            return;
        }
        lockHeadShotDelayTime -= dt;
        isLockHeadShot = lockHeadShotDelayTime > 0;
        if (!isLockHeadShot) lockHeadShotTime = 0;
    }
}
