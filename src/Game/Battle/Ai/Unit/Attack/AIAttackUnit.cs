/*
 * Turns the behaviour tree's requests into weapon orders for the character. TrigAttack and
 * StopAttack only set flags; the next Update refreshes which skills can be cast, then either
 * advances the skill in use or picks a new one, and clears both flags. A use spans several
 * updates: UseSkill sends drag orders, then a release, then waits out the pause before another
 * skill can be picked. Init fills the priority list from the tables, and the choice of targets
 * reads the same list to learn how far the next skill reaches.
 */
using System.Collections.Generic;
using DravGame.Skill;

namespace DravGame;

/// <summary>Unit that chooses an agent's target, and uses the character's skills when the behaviour tree asks for an attack.</summary>
public partial class AIAttackUnit : AILogicUnit
{
    static readonly VFixedPoint usualRange = VFixedPoint.Create(5), usualReach = VFixedPoint.Create(10), usualError = VFixedPoint.Create(30);

    readonly WeaponOper weaponOper = new();
    bool trigAttackFlag, stopAttackFlag;
    AISkillUnit? currentSkillUnit;
    VFixedPoint attackIntervalModulus = VFixedPoint.One, attackAccuracyModulus = VFixedPoint.One;

    public AIAttackUnit(AIAgent owner, Character puppet) : base(owner, puppet, UnitType.Attack) { }

    /// <summary>Largest aiming error of the agent, in degrees.</summary>
    protected VFixedPoint AttackErrorRange { get; set; } = usualError;

    /// <summary>The character's skills by priority, the highest first.</summary>
    protected List<AISkillUnit> SkillUnitList { get; } = [];

    protected SkillCondition? MainSkill => Puppet.GetSkillBySlot(Character.MainSkillSlot);

    public VFixedPoint AttackRangeMin => MainSkill is { } skill ? skill.Info.DrawnMaxRange * VFixedPoint.Half : VFixedPoint.Two;
    public VFixedPoint AttackRangeMax => MainSkill?.Info.DrawnMaxRange ?? usualRange;

    /// <summary>A fixed point at which the agent shoots instead of its target; the origin for none.</summary>
    public VInt3 AttackPosition { get; set; }

    public override void Init()
    {
        Destroy();
        (AttackPosition, targetLastPos, currentSkillUnit) = (VInt3.zero, VInt3.zero, null);
        SkillUnitList.Clear();
        if (TableAISkillScriptable.Get()?.GetData(Puppet.CharacterID) is { } row)
        {
            int[] priorities = [row.Priority0, row.Priority1, row.Priority2, row.Priority3];
            // Slots count from 1 and the array from 0; it holds four priorities, so LastHandSlot
            // must not exceed 4.
            for (int slot = 1; slot <= Character.LastHandSlot; slot++) AddSkill(slot, priorities[slot - 1]);
        }
        if (TableAILevelScriptable.Get()?.GetData(Owner.AiLevel) is { } level)
            SetAttackModulus(level.IntervalModulus, level.AccuracyModulus);
    }

    public void SetAttackModulus(VFixedPoint interval, VFixedPoint accuracy) => (attackIntervalModulus, attackAccuracyModulus) = (interval, accuracy);

    /// <summary>In the next update, uses the best skill that is ready, unless a skill is in use.</summary>
    public void TrigAttack() => trigAttackFlag = true;

    /// <summary>In the next update, releases the skill that the agent is holding.</summary>
    public void StopAttack() => stopAttackFlag = true;

    public override void Update(VFixedPoint dt)
    {
        for (int i = 0; i < SkillUnitList.Count; i++) SkillUnitList[i].CanCast = CheckSkillEnable(SkillUnitList[i].Slot);
        // CanCast is not asked again once a skill is in use, so a hold goes on even when energy or
        // ammo runs out.
        if (currentSkillUnit is not null) UseSkill(currentSkillUnit, dt);
        else if (trigAttackFlag && !stopAttackFlag)
        {
            currentSkillUnit = NextSkill();
            currentSkillUnit?.GenerateDragTime(Engine, attackIntervalModulus);
        }
        // A request lasts for one update: a trigger that comes during a hold or a pause is
        // dropped, not queued.
        trigAttackFlag = stopAttackFlag = false;
        ForgetTheDead(dt);
    }

    public override void Destroy()
    {
        Target = null;
        trigAttackFlag = stopAttackFlag = false;
    }

    public bool CheckSkillEnable(int slot)
    {
        if (Puppet.GetSkillBySlot(slot) is not { } skill) return false;
        if (skill.Info.EnergyPerAtk > VFixedPoint.Zero) return Puppet.Info.Energy >= skill.Info.EnergyPerAtk;
        // A skill without an energy cost needs ammo left, unless it is unlimited or the count
        // equals the maximum, as with 0 of 0.
        return skill.Ammo is { } ammo && (ammo.CurAmmo > VFixedPoint.Zero || ammo.CurAmmo == ammo.MaxAmmo || ammo.IsUnlimited);
    }

    public int GetWeaponOperCharacterIndex() => IsFit(Target) ? Target!.CharacterIndex : -1;

    /// <summary>Returns the direction of the aim. The aim at a character has a random error, which is new on each call.</summary>
    public VInt3 GetWeaponOperDisplacement()
    {
        if (AttackPosition == VInt3.zero && !IsFit(Target)) return Puppet.FaceDirection;
        VInt3 way = (AttackPosition == VInt3.zero ? Target!.Position : AttackPosition) - Puppet.Position, flat = way.SetV3Y(VFixedPoint.Zero);
        // Directly above or below the aim point the flat way is zero and gives no direction, so
        // the facing is used.
        if (flat == VInt3.zero) return Puppet.FaceDirection;
        return AttackPosition == VInt3.zero ? FMath.Trig.CalcAnotherVector(way, CalcAttackAngle()) : flat;
    }

    public VFixedPoint CalcAttackAngle() => AimError.Draw(Engine.RandomGenerator, AttackErrorRange, attackAccuracyModulus);

    /// <summary>Adds the main weapon to the skills that the agent uses, with the lowest priority.</summary>
    protected void AddMainSkill()
    {
        // Call this after Init, which clears the list; appending keeps the order because AddSkill
        // admits no priority below 1.
        if (MainSkill is { } skill) SkillUnitList.Add(new AISkillUnit(skill, Character.MainSkillSlot, 1, true));
    }

    void AddSkill(int slot, int priority)
    {
        if (priority <= 0 || Puppet.GetSkillBySlot(slot) is not { TargetSelection: not null } skill) return;
        if (skill.Define.IsForTheHurt) return;
        // Inserts before the first lower priority, so equal priorities keep the order of their
        // slots: 3, 1 and 3 for slots 1 to 3 give the order 1, 3, 2.
        int place = SkillUnitList.FindIndex(other => other.Priorty < priority);
        SkillUnitList.Insert(place < 0 ? SkillUnitList.Count : place, new AISkillUnit(skill, slot, priority, false));
    }

    AISkillUnit? NextSkill()
    {
        for (int i = 0; i < SkillUnitList.Count; i++)
        {
            if (SkillUnitList[i].CanCast) return SkillUnitList[i];
        }
        return null;
    }

    void UseSkill(AISkillUnit skill, VFixedPoint dt)
    {
        if (stopAttackFlag)
        {
            // Releases with the drag marked invalid and skips the pause, so the next trigger can
            // pick a skill at once.
            Order(skill, InputType.Up, false);
            currentSkillUnit = null;
        }
        else if (skill.Status == AISkillUnit.SkillStatus.Interval)
        {
            skill.IntervalTime -= dt;
            if (skill.IntervalTime < VFixedPoint.Zero) currentSkillUnit = null;
        }
        else
        {
            if (skill.Type != AISkillUnit.SkillCastType.Up) skill.DragTime -= dt;
            // With 0.5 seconds to hold and updates of 0.25, the first sends Drag and the second,
            // with 0 left, sends Up; a quick skill starts at 0 and is released in its first
            // update.
            bool isHeld = skill.Type != AISkillUnit.SkillCastType.Up && skill.DragTime > VFixedPoint.Zero;
            Order(skill, isHeld ? InputType.Drag : InputType.Up, true);
            if (!isHeld) skill.Status = AISkillUnit.SkillStatus.Interval;
        }
    }

    void Order(AISkillUnit skill, InputType phase, bool isValid)
    {
        // One object is reused for all orders, so each order overwrites the one before.
        weaponOper.WeaponSlot = skill.Slot;
        weaponOper.IsLockHeadShot = false;
        weaponOper.LockedCharacterIndex = GetWeaponOperCharacterIndex();
        weaponOper.AimWorldDisplacement = GetWeaponOperDisplacement();
        weaponOper.IsValidDrag = isValid;
        weaponOper.InputType = (int)phase;
        Owner.PlayerOper.WeaponOper = weaponOper;
    }
}
