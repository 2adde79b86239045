using System;

namespace DravGame.Skill;

/// <summary>
/// One skill of a character: its attributes, magazine, aim and script, whether it can be cast, and its running cast, of which there is
/// one at most.
/// </summary>
public sealed partial class SkillCondition : ISkillStateCallback
{
    /// <summary>Slot number of a skill that is in none of the character's slots.</summary>
    public const int InvalidSlot = -1;

    /// <summary>Target selection type of skills that are cast by a press, without aiming.</summary>
    public const int PressOnly = 0;
    /// <summary>Target selection type of skills that shoot straight.</summary>
    public const int Shot = 1;
    /// <summary>Target selection type of skills whose row in the table of areas says how they are aimed.</summary>
    public const int ByArea = 2;
    /// <summary>Target selection type of skills that throw in an arc.</summary>
    public const int Throw = 3;
    /// <summary>Target selection type of skills whose row in the table of target selections says how they are aimed.</summary>
    public const int ByLocation = 4;
    /// <summary>Target selection type of weapons that lock on to a target by themselves.</summary>
    public const int SmartLock = 5;

    /// <summary>Seconds until the skill can be cast again. Usually ends a little below zero; the next cool-down is shortened by that.</summary>
    VFixedPoint cooldownTime;

    /// <summary>Whether the character loses the skill after one cast.</summary>
    bool detachWhenFinished;

    SkillCondition(Character owner, SkillInfo info, int defaultSlot)
    {
        Owner = owner;
        Info = info;
        DefaultSlot = defaultSlot;
        Fx = new SkillEffect(this);
        Ammo = CreateAmmo();
        if (Ammo is not null) Ammo.OnAmmoChangedEvent += OnAmmoChanged;
        Calculator = CreateCalculator();
        Script = SkillSystem.CreateScript(this);
        Script.OnInit(this);
    }

    /// <summary>Raised when a cast of the skill has consumed its energy or shots.</summary>
    public event Action? OnResourceConsumed;

    /// <summary>The running cast of the skill; null for none.</summary>
    public SkillInstance? Skill { get; set; }

    /// <summary>Id of the skill that refills this skill's empty magazine; 0 for none.</summary>
    public int ReloadSkillID { get; private set; }

    /// <summary>
    /// The skill's magazine, which it may share with the skill in another slot. Null when the table row refers to a slot without a magazine.
    /// </summary>
    public Ammo? Ammo { get; }

    public Character Owner { get; }
    public SkillInfo Info { get; }

    /// <summary>Calculates where the skill is aimed; null for skills that are not aimed.</summary>
    public TrajectoryCalculator? Calculator { get; }

    public TrajectoryCalculator.Result Result { get; } = new();
    public SkillEffect Fx { get; }
    public ISkillScript Script { get; }

    public TableSkill Define => Info.Define;
    public TableSkillUI? Ui => Info.UI;
    public TableSkillAnim? Animation => Info.Animation;
    public TableSkillAOE? Aoe => Info.AOE;
    public TableSkillTargetSelect? TargetSelection => Info.TargetSelection;
    public TableSkillPush? Push => Info.Push;

    public int SkillID => Define.ID;
    public int DefaultSlot { get; }
    public int Slot { get; private set; } = InvalidSlot;

    public int SelectType => TargetSelection?.SelectType ?? PressOnly;

    /// <summary>
    /// Whether the length of the aim counts, as for throws, leaps and areas. Of a shot only the direction counts, and a weapon that locks on finds its target.
    /// </summary>
    public bool IsAimedAtPlace => SelectType is PressOnly or ByArea or Throw or ByLocation;

    public bool IsMainWeapon() => Slot == Character.MainSkillSlot;
    public bool IsAutomatic() => Info.WeaponType is WeaponType.AutomaticOneShot or WeaponType.AutomaticMultiShot or WeaponType.AutomaticUnlimit;
    public bool IsPositive() => Define.GetSkillType() is SkillType.Positive or SkillType.PositiveItem;
    public bool IsCasting() => Skill is not null;
    public bool IsCdrAffacted() => Slot is 2 or 3;
    public bool IsCoolDownFinish() => cooldownTime <= VFixedPoint.Zero;

    /// <summary>Creates a skill. Logs an error and returns null if its table row or its owner is missing.</summary>
    public static SkillCondition? Create(Character? owner, int skillId, int defaultSlot, bool detachAfterFinish)
    {
        if (TableSkillScriptable.Get()?.GetData(skillId) is null)
        {
            MDebug.LogError("Create Skill, ID Mismatch : " + skillId);
            return null;
        }
        if (owner is null)
        {
            MDebug.LogError("Create Skill, owner is null: " + skillId);
            return null;
        }
        if (SkillInfo.Create(owner.Info, skillId) is not { } info) return null;
        return new SkillCondition(owner, info, defaultSlot) { detachWhenFinished = detachAfterFinish };
    }

    public void SetReloadSkill(int id) => ReloadSkillID = id;

    public void Attach(int slot)
    {
        Slot = slot;
        Owner.Engine.BuffMgr.FireBuffEvents(Owner, BuffMgr.EventAttach, slot, SkillID);
        if (Owner.IsMainChar) BattleEvents.MainPlayerSkillAttached.Trigger(this);
    }

    public void Detach()
    {
        Abort();
        int slot = Slot;
        Slot = InvalidSlot;
        Owner.Engine.BuffMgr.FireBuffEvents(Owner, BuffMgr.EventDetach, slot, SkillID);
    }

    /// <summary>Starts a cast or returns the running one. Null while the skill cannot be cast.</summary>
    public SkillInstance? Trigger() => Skill ?? (IsCoolDownFinish() ? Owner.Engine.SkillMgr.CreateSkill(this, this) : null);

    /// <summary>Starts the attack of the running cast when the player lets go of the skill.</summary>
    public void EnterAttack() => Skill?.EnterAttack();

    public void Abort() => Skill?.Abort();

    /// <summary>Starts the skill's cool-down. Called by scripts when the last attack frame has fired.</summary>
    public void BeginCoolDown() => cooldownTime += Info.ShootInterval;

    public void PerformAimAssist(VInt3 joystickVector, int inputType, bool islockHeadshot, TrajectoryCalculator.Result result,
        TrajectoryCalculator.EUseType type) =>
        Calculator?.CalculateResult(Owner, this, joystickVector, inputType, islockHeadshot, result, type);

    public void OnUpdate(VFixedPoint delta)
    {
        if (cooldownTime > VFixedPoint.Zero) cooldownTime -= delta;
        if (ReloadSkillID > 0 && !IsCasting() && Define.AmmoPerAtk > VFixedPoint.Zero && Ammo?.CurAmmo <= VFixedPoint.Zero
            && Owner.GetSkillByID(ReloadSkillID) is { } reload) Owner.TriggerSkill(reload);
        Ammo?.Update(delta);
    }

    /// <summary>Returns the seconds that it takes to regain one shot.</summary>
    public VFixedPoint GetRegainTime()
    {
        VFixedPoint time = Info[SkillPropertyType.RegainTime];
        return IsCdrAffacted() ? time * (VFixedPoint.One - Owner.Info[CharacterPropertyType.CDR] / VFixedPoint.Create(100)) : time;
    }

    public VFixedPoint GetMaxAttackRange() => Define.TakeEffectType switch
    {
        "Single" => Info.MaxRange,
        "AOE" => Info.AOEr,
        _ => VFixedPoint.Zero,
    };

    /// <summary>True when the hero has the level that the skill needs. Skills without such a level are unlocked while they are in a slot.</summary>
    public bool IsUnlocked()
    {
        if (Owner.Info.UI is { } ui)
        {
            if (SkillID == ui.SkillID1) return Owner.Level >= ui.SkillLimitLevel1;
            if (SkillID == ui.SkillID2) return Owner.Level >= ui.SkillLimitLevel2;
            if (SkillID == ui.SkillID3) return Owner.Level >= ui.SkillLimitLevel3;
        }
        return Slot != InvalidSlot;
    }

    /// <summary>True when the skill affects the character: enemies, team-mates, the caster or everyone, as its table row says.</summary>
    public bool CheckAffectType(Character caster, Character? victim)
    {
        if (victim is null || victim.Type == CharacterType.Shield || victim.IsStatsActive(CharacterStateType.Untargettable)) return false;
        return Info.SkillAffectType switch
        {
            SkillAffectType.All => true,
            SkillAffectType.Ally => caster != victim && caster.Camp == victim.Camp,
            SkillAffectType.Self => caster == victim,
            SkillAffectType.Enemy => caster.Camp != victim.Camp,
            SkillAffectType.EnemyExcludeNeutral => caster.Camp != victim.Camp && victim.Camp != 0,
            _ => false,
        };
    }
}
