using System.Collections.Generic;
using DravGame.Skill;

namespace DravGame;

// How the player's input on the skill buttons casts skills.
public partial class SkillComponent
{
    const int PressOnly = SkillCondition.PressOnly, SmartLock = SkillCondition.SmartLock;

    /// <summary>Seconds for which a press on a skill button is tried again when the skill could not be cast yet.</summary>
    static readonly VFixedPoint SkillStickTime = VFixedPoint.Create(5);

    /// <summary>Length of the aim vector, in units of the world, while the stick is at rest: short, but enough to keep a direction.</summary>
    static readonly VFixedPoint RestingAim = VFixedPoint.Create(0.05f);

    int cachWeaponSlot = NoSlot, cachLockCharIndex = -1;
    int currSkillSlot = NoSlot, currUiSlot = NoSlot, currSkillAnimatorId = -1;
    bool isAimming, isUpOper;
    VInt3 skillAimDir;

    /// <summary>Last phase of the player's finger on the button of each skill slot, as a value of InputType.</summary>
    readonly Dictionary<int, int> inputTypeMap = new();

    /// <summary>Frames since the last input on a skill button, counted while a press waits for its cast.</summary>
    int skillHoldCount;

    SkillCondition? current;

    /// <summary>The skill that the player is casting; null for none. Passive skills do not count.</summary>
    public SkillCondition? CurrentSkill
    {
        get => current;
        set
        {
            current = value;
            if (value is null) ClearCach();
        }
    }

    /// <param name="keepsPress">True to keep the press on a skill button that waits for the end of this cast.</param>
    public void EndCast(bool keepsPress)
    {
        if (keepsPress) current = null;
        else CurrentSkill = null;
    }

    /// <summary>Slot of the skill whose button was pressed while the skill could not be cast, and which is tried again; -1 for none.</summary>
    public int CachedWeaponSlot => cachWeaponSlot;

    /// <summary>Original slot of the skill that was used last, even if a buff has moved the skill to another slot; -1 for none.</summary>
    public int CurrSkillSlot => currSkillSlot;

    /// <summary>Slot in which the last used skill was at the time of its use. Buffs can move skills to other slots. -1 for none.</summary>
    public int CurrSkillUiSlot => currUiSlot;

    public int CurrSkillAnimatorId => currSkillAnimatorId;
    public VInt3 SkillAimDir => skillAimDir;

    /// <summary>Share of the walking speed that is left while a skill is being cast, 0 to 1.</summary>
    public VFixedPoint SkillSpeedRation
    {
        get
        {
            if (current?.Skill is not { } cast) return VFixedPoint.One;
            bool isSlow = cast.IsAimming() || cast.IsAttacking() && current.SelectType == SmartLock;
            return isSlow ? current.Info.AimingMoveSpeed_pct / 100 : VFixedPoint.One;
        }
    }

    public override void HandleOper(List<PlayerOper> operList)
    {
        if (!Owner.Alive)
        {
            ClearCach();
            currSkillSlot = currUiSlot = NoSlot;
            skillAimDir = VInt3.zero;
            return;
        }
        if (operList.Count == 0) HandleCachWeaponSlot();
        for (int i = 0; i < operList.Count; i++)
        {
            if (operList[i].WeaponOper is { } weaponOper) HandleWeaponOper(weaponOper);
            else HandleCachWeaponSlot();
        }
    }

    /// <summary>Handles the player's input on a skill button. Slots without a button are refused, since a modified client may send any.</summary>
    public virtual void HandleWeaponOper(WeaponOper weaponOper)
    {
        Owner.IsValidDrag = weaponOper.IsValidDrag;
        bool isAtHand = weaponOper.WeaponSlot is >= Character.MainSkillSlot and <= Character.LastHandSlot;
        if (isAtHand && GetSkillBySlot(weaponOper.WeaponSlot) is { } skill) HandleWeaponOper(weaponOper, skill);
        skillHoldCount = 0;
    }

    void HandleWeaponOper(WeaponOper weaponOper, SkillCondition skill)
    {
        Owner.OnHandleWeaponOper(weaponOper);
        int selectType = skill.SelectType;
        bool isUp = weaponOper.InputType == (int)InputType.Up;
        Aim(weaponOper, skill, selectType, isUp);
        SetInputType(skill.Slot, weaponOper.InputType);
        if (weaponOper.InputType == (int)InputType.Down) skill.Calculator?.ClearCach(TrajectoryCalculator.EUseType.Firing);

        if (isUp) Release(skill, selectType);
        else if (selectType != PressOnly) Press(skill, selectType, weaponOper.WeaponSlot);

        isAimming = !isUp && skill.Define.HasAimState;
        isUpOper = isUp;
        currSkillSlot = skill.DefaultSlot;
        currUiSlot = skill.Slot;
        currSkillAnimatorId = skill.Define.AnimatorID;
    }

    void Aim(WeaponOper weaponOper, SkillCondition skill, int selectType, bool isUp)
    {
        if (selectType != PressOnly || isUp)
        {
            VInt3 aim = selectType is PressOnly or SmartLock ? VInt3.zero : weaponOper.AimWorldDisplacement;
            if (aim == VInt3.zero) aim = Owner.FaceDirection * RestingAim;
            Owner.AimingVector = Owner.CorrectJoystickDir(aim, skill.Slot);
        }
        Owner.SetSkillAimingVector(skill.Slot, Owner.AimingVector);
        Owner.IsLockHeadShot = weaponOper.IsLockHeadShot;
        cachLockCharIndex = weaponOper.LockedCharacterIndex;
        skill.Result.AimsAtSpot = cachLockCharIndex == WeaponOper.Spot;
        HandleCachLockChar();
        if (!isUp) return;

        if (skillAimDir == VInt3.zero)
        {
            Owner.SkillCastDir = Owner.FaceDirection;
            return;
        }
        Owner.SkillCastDir = skillAimDir;
        Owner.SetFaceDirection(skillAimDir);
    }

    void Press(SkillCondition skill, int selectType, int slot)
    {
        if (TriggerSkill(skill) is null) cachWeaponSlot = slot;
        else if (selectType == SmartLock)
            Owner.TurnOnState(CharacterStateType.AutoCast, skill.TargetSelection!.Type5_LeastAttackTime);
    }

    void Release(SkillCondition skill, int selectType)
    {
        if (selectType == PressOnly)
        {
            if (Owner.IsValidDrag) TriggerSkill(skill);
        }
        else if (!skill.IsAutomatic())
        {
            if (cachWeaponSlot == NoSlot) TriggerSkill(skill);
            skill.EnterAttack();
        }
        // A weapon that locks on by itself goes on firing while the state AutoCast lasts.
        else if (selectType != SmartLock) skill.Abort();
        cachWeaponSlot = NoSlot;
    }

    /// <summary>Tries again to cast the skill whose button was pressed while it could not be cast.</summary>
    void HandleCachWeaponSlot()
    {
        if (GetSkillBySlot(cachWeaponSlot) is { } skill && skill.Info.WeaponType != WeaponType.AutomaticUnlimit)
        {
            skillHoldCount++;
            if (Owner.Engine.Dt * skillHoldCount >= SkillStickTime) GiveUpPress();
            else TriggerSkill(skill);
        }
        HandleCachLockChar();
    }

    void GiveUpPress() => HandleWeaponOper(new WeaponOper
    {
        WeaponSlot = cachWeaponSlot,
        InputType = (int)InputType.Up,
        IsValidDrag = false,
        AimWorldDisplacement = Owner.AimingVector,
        LockedCharacterIndex = -1,
    });

    void HandleCachLockChar()
    {
        VInt3 aim = Owner.Engine.GetCharacter(cachLockCharIndex) is { } locked ? locked.Position - Owner.Position : Owner.AimingVector;
        skillAimDir = aim.NormalizeXZ();
    }

    public bool CanTriggerSkill(SkillCondition skill)
    {
        if (!Owner.Alive || Owner.IsDisarmed) return false;
        if (!skill.IsPositive() || skill == current && skill.IsAutomatic()) return true;
        if (current?.Animation is { } running && skill.Animation is { } next && next.BreakLevel > running.BreakLevel) return true;
        return !Owner.IsStatsActive(CharacterStateType.CastingSkill);
    }

    /// <summary>Casts a skill. Null when the skill cannot be cast now.</summary>
    public SkillInstance? TriggerSkill(SkillCondition? condition)
    {
        if (condition is null)
        {
            MDebug.LogError("TriggerSkill skill instance is null!;");
            return null;
        }
        if (!CanTriggerSkill(condition) || condition.Trigger() is not { } cast) return null;
        cachWeaponSlot = NoSlot;
        currSkillAnimatorId = condition.Define.AnimatorID;
        if (condition.IsPositive() && !condition.IsMainWeapon()) Owner.TurnOffState(CharacterStateType.AutoCast);
        return cast;
    }

    public void SetInputType(int slot, int inputType) => inputTypeMap[slot] = inputType;

    /// <summary>Returns the last phase of the player's finger on the button of a skill slot. A slot without input counts as released.</summary>
    public int GetInputType(int slot) => inputTypeMap.GetValueOrDefault(slot, (int)InputType.Up);

    /// <summary>Forgets the player's input on all skill buttons.</summary>
    public void ClearCach()
    {
        isAimming = false;
        inputTypeMap.Clear();
        cachWeaponSlot = NoSlot;
    }
}
