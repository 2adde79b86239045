namespace DravGame.Skill;

/// <summary>
/// Base class of all skill scripts, and the script of skills whose rows name none. One object serves all casts of one skill of one
/// character, so its fields outlive a cast.
/// </summary>
public partial class SkillScriptBase : ISkillDesignerScript, ISkillScript, IProjectileStateCallback
{
    protected VFixedPoint aimTimeElapsed;

    public SkillCondition Condition { get; set; } = null!;
    public VFixedPoint AttackTimeElapsed { get; set; }
    public int CastFailedReason { get; protected set; }

    public int SlotIndex => Condition.Slot;
    public int SkillId => Condition.SkillID;
    public Character Caster => Condition.Owner;

    /// <summary>Result of the player's aim.</summary>
    public TrajectoryCalculator.Result Result => Condition.Result;

    public VFixedPoint AimTimeRatio
    {
        get
        {
            VFixedPoint full = Condition.Info.MaxChargeTime;
            if (full == VFixedPoint.Zero) return full;
            // Buffs that shorten the charge can together take away more than its whole time.
            return full < VFixedPoint.Zero ? VFixedPoint.One : FMath.Clamp(aimTimeElapsed / full, VFixedPoint.Zero, VFixedPoint.One);
        }
    }

    public void OnInit(SkillCondition condition) => Condition = condition;

    /// <summary>True when the skill can be cast now. A refusal sets <see cref="CastFailedReason"/>.</summary>
    public virtual bool CanCast()
    {
        if (!Condition.IsCoolDownFinish() || Condition.Ammo is { } ammo && ammo.IsOverheat()) return Refuse(CastFailure.CoolingDown);
        if (!Condition.Define.CanUseInTheAir && !Caster.IsOnGround) return Refuse(CastFailure.InTheAir);
        if (Condition.IsResourcesEnough()) return true;
        return Refuse(Condition.Info.WeaponType == WeaponType.AutomaticUnlimit ? CastFailure.OutOfFuel : CastFailure.OutOfAmmo);
    }

    public virtual bool IsWorthCasting(VFixedPoint distance) => true;

    protected bool Refuse(int reason)
    {
        CastFailedReason = reason;
        return false;
    }

    public virtual void OnTrigger() => Condition.Fx.CallSafely(static fx => fx.OnTrigger());

    public virtual void OnEnterAimState()
    {
        aimTimeElapsed = VFixedPoint.Zero;
        Condition.Fx.CallSafely(static fx => fx.OnEnterAimState());
    }

    /// <summary>
    /// Returns true to start the attack. Automatic weapons and skills that are only pressed start by themselves, all others when the player releases
    /// the skill's stick.
    /// </summary>
    public virtual bool OnAimingStateUpdate(VFixedPoint dt)
    {
        aimTimeElapsed += dt;
        Caster.IsAiming = Condition.Define.HasAimState;
        if (Condition.SelectType == SkillCondition.PressOnly) return Condition.IsCoolDownFinish();
        if (Condition.Ammo is { } ammo && ammo.IsOverheat())
        {
            if (Caster.SkillComp?.GetInputType(SlotIndex) == (int)InputType.Up) Condition.Abort();
            return false;
        }
        if (!Condition.IsCoolDownFinish() || !Condition.IsAutomatic()) return false;
        return Condition.SelectType == SkillCondition.SmartLock || Caster.IsValidDrag;
    }

    public virtual void OnExitAimState() => Condition.Fx.CallSafely(static fx => fx.OnFinishAim());

    public virtual void OnEnterAttackState()
    {
        AttackTimeElapsed = VFixedPoint.Zero;
        internalAttackFrame = 0;
        FireBuffs(Caster, SkillBuffTriggerType.WhenEnterAttackState);
        Condition.Fx.CallSafely(static fx => fx.OnEnterAttack());
    }

    /// <summary>Fires the attack frames that are due. Weapons of type AutomaticUnlimit have none and attack until other code stops them.</summary>
    public virtual bool OnRealAttackUpdate(VFixedPoint dt) =>
        Condition.Info.WeaponType != WeaponType.AutomaticUnlimit && FireAttackUpdate();

    public virtual void OnExitAttackState()
    {
        FireBuffs(Caster, SkillBuffTriggerType.WhenExitAttackState);
        Condition.Fx.CallSafely(static fx => fx.OnFinishAttack());
    }

    /// <summary>Ends a cast. The cues of a cast that was cut short play on to their end.</summary>
    public void OnFinish(bool isAbort)
    {
        Caster.IsAiming = false;
        Condition.Fx.CallSafely(static fx => fx.OnFinishSkill(isAbort: false));
    }

    /// <summary>Never called by the client. Scripts that fire their attack frames themselves may call it before each update of the attack.</summary>
    public virtual bool OnBeforeAttackUpdate(VFixedPoint dt) => true;

    public virtual void OnAfterAttackUpdate(VFixedPoint dt) { }
    public virtual bool OnBeforeAttackFrame(int currentAttackFrame) => true;
    public virtual void OnAfterAttackFrame(int currentAttackFrame) { }
    public virtual bool OnEnterAoeRange(Character target) => true;
    public virtual void OnBeforeDamageCalculation(VInt3 firePosition) { }
    public virtual void OnAfterDamageCalculation(VInt3 firePosition) { }

    /// <summary>Called after each hit that neither a wall nor a shield has stopped.</summary>
    public virtual void OnSkillTakeEffect(Character character, VInt3 firePosition, VInt3 aoeCenter) { }

    public virtual void OnProjectileBounce(Projectile projectile, VInt3 impactPos, Character? impactTarget) { }
    public virtual void OnProjectileTerminate(Projectile projectile) { }
}
