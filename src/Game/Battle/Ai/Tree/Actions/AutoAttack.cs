using DravGame.Skill;
using DravGame.Skill.SkillScript;

namespace DravGame.AI.BTAction;

/// <summary>Phase of the on-screen stick for a weapon: released, dragged, pressed or idle.</summary>
public enum AttackType { Attack_Up, Attack_Drag, Attack_Down, Attack_None }

/// <summary>Prepared inputs of the weapon stick for the AI: press, drag and release. Callers copy them.</summary>
public static class AutoAttackStatic
{
    public static readonly WeaponOper Woper_Down = Make(InputType.Down), Woper_Drag = Make(InputType.Drag), Woper_Up = Make(InputType.Up);

    static WeaponOper Make(InputType phase) =>
        new() { WeaponSlot = Character.MainSkillSlot, IsValidDrag = true, LockedCharacterIndex = -1, InputType = (int)phase };
}

/// <summary>
/// AI action that attacks like a human player: presses the stick of a weapon or skill, aims inaccurately, holds the stick for a while and releases it, and
/// keeps moving meanwhile.
/// </summary>
public sealed partial class AutoAttack : BTActionBase
{
    static readonly VFixedPoint shortestHold = VFixedPoint.Create(5), longestHold = VFixedPoint.Create(10);

    /// <summary>Character ID of the hero whose main weapon the computer releases as soon as it is aimed, instead of holding the stick for a while.</summary>
    const int HeroWithoutHold = 3;

    /// <summary>True to attack like a player, with skills and movement; false to only fire the main weapon.</summary>
    readonly bool useSkill;

    readonly SearchTarget searchAttackTarget;
    readonly PatrolAround patrolAround;
    readonly WeaponOper woper = new();
    readonly WaitFrames calcAimVectorTimer = new(5);

    SkillCondition? curSkill;
    int curWeaponslot, automaticCount, dragHoldTick = 7;
    AttackType curAttackType;

    public AutoAttack(BtBaseAI ai, bool useSkill) : base(ai)
    {
        Reset();
        this.useSkill = useSkill;
        searchAttackTarget = new SearchTarget(ai, true);
        searchAttackTarget.AddDecorator(new EnemyCanBeAttacked(null));
        searchAttackTarget.AddDecorator(new EnemyLeastHP(null));
        patrolAround = new PatrolAround(ai);
        curSkill = MainSkill;
        if (useSkill) InitSkillPriorityList();
        maxAssistAngle = BtAIManager.Instance.IsFirstGame ? beginnersError : usualError;
    }

    public Character? Target { get; private set; }

    /// <summary>The main weapon. Looked up on each use, since some heroes change weapons in a fight.</summary>
    SkillCondition? MainSkill => AIOwner.GetSkillBySlot(Character.MainSkillSlot);

    bool IsDuel => useSkill && IsAttackHero();

    VFixedPoint ChargeTime => curSkill?.Define.MaxChargeTime ?? VFixedPoint.Zero;

    public bool IsAttackMonster() => Target is { Type: CharacterType.Monster };
    public bool IsAttackHero() => Target is { Type: CharacterType.Player };

    public override void Reset()
    {
        Target = null;
        attackDirection = VInt3.zero;
        curAttackType = AttackType.Attack_None;
        curWeaponslot = Character.MainSkillSlot;
        automaticCount = 0;
    }

    /// <summary>Begins an attack: chooses the skill whose stick is pressed next.</summary>
    public override void OnStart()
    {
        IsRunning = true;
        int slot = IsDuel ? ChooseWeaponSlot() : Character.MainSkillSlot;
        curSkill = AIOwner.GetSkillBySlot(slot);
        // The newly chosen skill has another range, so the aim is computed again at once.
        if (slot != curWeaponslot) calcAimVectorTimer.SetRunStart(true);
        curWeaponslot = slot;
        curAttackType = AttackType.Attack_None;
        if (IsDuel)
        {
            Type = AIBehaviourMode.State_Attack_Patrol;
            patrolAround.SetAutoAttack(this);
            patrolAround.OnStart();
        }
        else if (!useSkill || IsAttackMonster()) Type = AIBehaviourMode.State_Attack;
    }

    public override TreeStatus OnUpdate()
    {
        if (Target is not { Alive: true } || !Ai!.CheckCharacterIsAttacked(Target)) return TreeStatus.Success;
        if (!useSkill)
        {
            woper.CopyFrom(AutoAttackStatic.Woper_Up);
            woper.AimWorldDisplacement = Target.Position - AIOwner.Position;
            Ai.SendWeaponOper(woper);
            return TreeStatus.Success;
        }
        MoveStick();
        if (calcAimVectorTimer.Update()) CalculateAimVector();
        woper.WeaponSlot = curWeaponslot;
        // A skill may have put another one into its slot since the press, such as the one that undoes it.
        woper.IsValidDrag = curWeaponslot == Character.MainSkillSlot || AIOwner.GetSkillBySlot(curWeaponslot) == curSkill;
        woper.AimWorldDisplacement = attackDirection;
        // Skills that are not aimed go to this character, else in the direction of the walk: heroes would plant themselves, fly or punch past their enemy.
        woper.LockedCharacterIndex = curSkill?.SelectType is SkillCondition.PressOnly or SkillCondition.SmartLock ? Target.CharacterIndex : -1;
        TreeStatus status = curAttackType == AttackType.Attack_Up ? FinishPull() : TreeStatus.Running;
        Ai.SendWeaponOper(woper);
        if (IsDuel) patrolAround.OnUpdate();
        // The new target is no hero, so the character stops circling around its previous one.
        else if (patrolAround.IsRunning) patrolAround.OnStop();
        return status;
    }

    public override void OnStop()
    {
        if (useSkill)
        {
            if (woper.InputType != (int)InputType.Up)
            {
                woper.CopyFrom(AutoAttackStatic.Woper_Up);
                // A skill that is still aimed is taken back. It would keep the hero from firing.
                (woper.WeaponSlot, woper.IsValidDrag) = (curWeaponslot, curWeaponslot == Character.MainSkillSlot);
                Ai!.SendWeaponOper(woper);
            }
            if (IsDuel) patrolAround.OnStop();
        }
        IsRunning = false;
    }

    void MoveStick()
    {
        switch (curAttackType)
        {
            case AttackType.Attack_None:
                woper.CopyFrom(AutoAttackStatic.Woper_Down);
                curAttackType = AttackType.Attack_Down;
                break;
            case AttackType.Attack_Down:
                woper.CopyFrom(AutoAttackStatic.Woper_Drag);
                curAttackType = AttackType.Attack_Drag;
                dragHoldTick = (int)(AIOwner.Engine.RandomGenerator.Range(shortestHold, longestHold) * Ai!.AttackIntervalModulus).ToInt;
                break;
            case AttackType.Attack_Drag:
                if (IsHeld()) woper.CopyFrom(AutoAttackStatic.Woper_Drag);
                else
                {
                    woper.CopyFrom(AutoAttackStatic.Woper_Up);
                    curAttackType = AttackType.Attack_Up;
                }
                break;
        }
    }

    /// <summary>
    /// Whether to keep holding the stick: automatic weapons until they are empty, a guard until the target is within reach, other weapons for a moment,
    /// skills and melee weapons not at all.
    /// </summary>
    bool IsHeld()
    {
        bool isWeapon = curWeaponslot == Character.MainSkillSlot;
        // A talent may have replaced the weapon since the press. The old one would never be charged.
        if (isWeapon) curSkill = MainSkill;
        if (!(curSkill?.Ammo?.CurAmmo > VFixedPoint.Zero)) return false;
        if (curSkill.Script is ShieldBuild shield) return Target is { } target && shield.IsWorthCasting((target.Position - AIOwner.Position).magnitude);
        bool isAutomatic = curSkill.IsAutomatic();
        if (ChargeTime == VFixedPoint.Zero && (!isWeapon || AIOwner.CharacterID == HeroWithoutHold || !isAutomatic && AttackReach.IsHandToHand(curSkill)))
            return false;
        // A weapon that charges, such as a bow, is held until it is fully charged. Its reach follows a frame later.
        if (ChargeTime > VFixedPoint.Zero)
            return curSkill.Skill?.Script.AimTimeRatio < VFixedPoint.One || curSkill.Info.AimMaxLimit < curSkill.Info.DrawnReach;
        // An automatic weapon with unlimited ammunition is released now and then, or skills would never be used.
        if (isAutomatic && curSkill.Define.AmmoPerAtk > VFixedPoint.Zero) return true;
        if (automaticCount < dragHoldTick)
        {
            automaticCount++;
            return true;
        }
        automaticCount = 0;
        return false;
    }

    /// <summary>Begins the next pull of the trigger when the weapon is ready. Succeeds when the target can no longer be attacked.</summary>
    TreeStatus FinishPull()
    {
        bool canAttack = CanAttackEnemy();
        if (!CanIContinueToAttackEnemy())
        {
            curAttackType = AttackType.Attack_None;
            return TreeStatus.Success;
        }
        if (canAttack) OnStart();
        return TreeStatus.Running;
    }
}
