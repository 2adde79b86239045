namespace DravGame.Skill;

/// <summary>
/// One cast of a skill: aiming, attacking, and the rest of its animation. The skill's script decides when the cast goes on. Automatic
/// weapons alternate between aiming and attacking for as long as they are held.
/// </summary>
public sealed class SkillInstance
{
    /// <summary>Steps of an attack: waiting until its cost is due, paying the cost, and firing.</summary>
    public enum AttackState { BeforeAttack, Consume, Attacking }

    readonly FsmState stateNone = new("StateNone"), stateAimming = new("StateAimming"), stateAttacking = new("StateAttacking"),
        stateAfterAttack = new("StateAfterAttacking"), stateFinish = new("StateFinish");
    readonly FsmEvent eventStart = new(), eventEnd = new(), eventFinish = new(), eventAimming = new(), eventAfterAttack = new(), eventReset = new();
    readonly FsmManager fsmManager;

    AttackState internalAttackState;
    ISkillStateCallback? stateCallback;
    SkillCondition condition = null!;

    public SkillInstance()
    {
        stateAimming.Enter = OnStateAimmingEnter;
        stateAimming.Execute = OnStateAimmingUpdate;
        stateAimming.Exit = OnStateAimmingExit;
        stateAttacking.Enter = OnStateAttackingEnter;
        stateAttacking.Execute = OnStateAttackingUpdate;
        stateAttacking.Exit = OnStateAttackingExit;
        stateAfterAttack.Execute = OnStateAfterAttackUpdate;
        stateFinish.Enter = OnStateFinishEnter;

        fsmManager = new FsmManager(stateNone, false);
        Lead(eventAimming, stateNone, stateAimming);
        Lead(eventAimming, stateAttacking, stateAimming);
        Lead(eventStart, stateAimming, stateAttacking);
        Lead(eventAfterAttack, stateAttacking, stateAfterAttack);
        Lead(eventFinish, stateAfterAttack, stateFinish);
        Lead(eventEnd, stateAimming, stateFinish);
        Lead(eventEnd, stateAttacking, stateFinish);
        Lead(eventEnd, stateAfterAttack, stateFinish);
        Lead(eventReset, stateFinish, stateNone);
    }

    /// <summary>Script of the skill; null while this object lies in its pool.</summary>
    public ISkillScript Script { get; set; } = null!;

    public Character Caster => condition.Owner;

    public bool IsAimming() => fsmManager.IsStateActive(stateAimming);
    public bool IsAttacking() => fsmManager.IsStateActive(stateAttacking) || fsmManager.IsStateActive(stateAfterAttack);
    public bool IsFinish() => fsmManager.IsStateActive(stateFinish);

    /// <summary>True when the cast has run to its end, false when it was cut short.</summary>
    public bool HasRunOut { get; private set; }

    /// <summary>Starts a cast. False when the script refuses. A cast that needs no aiming has already attacked when this method returns.</summary>
    public bool Init(SkillCondition skill, ISkillStateCallback? callback)
    {
        Script = skill.Script;
        if (!Script.CanCast()) return false;
        condition = skill;
        stateCallback = callback;
        HasRunOut = false;
        Script.OnTrigger();
        stateCallback?.OnStateInit(this);
        return true;
    }

    public bool Start() => fsmManager.OnEvent(eventAimming);
    public void Abort() => fsmManager.OnEvent(eventEnd);
    public void OnUpdate(VFixedPoint dt) => fsmManager.OnExecute(dt);

    /// <summary>Starts the attack when the player lets go of the skill. Aborts the cast instead if the aiming stick is in its middle.</summary>
    public void EnterAttack()
    {
        if (!condition.IsAutomatic() && condition.SelectType != SkillCondition.PressOnly && !Caster.IsValidDrag) Abort();
        else if (!IsAttacking() && condition.IsCoolDownFinish()) fsmManager.OnEvent(eventStart);
    }

    /// <summary>Clears the cast before it returns to its pool.</summary>
    public void Reset()
    {
        fsmManager.OnEvent(eventReset);
        Script = null!;
        condition = null!;
        stateCallback = null;
    }

    void OnStateAimmingEnter()
    {
        Script.OnEnterAimState();
        // A held weapon without a cool-down waits for the next frame: it would start one attack after another within this frame, without end.
        bool isHeldWithoutCoolDown = fsmManager.GetPreviousState() == stateAttacking && condition.Info.ShootInterval <= VFixedPoint.Zero;
        if (!isHeldWithoutCoolDown) OnStateAimmingUpdate(VFixedPoint.Zero);
    }

    void OnStateAimmingUpdate(VFixedPoint dt)
    {
        if (Script.OnAimingStateUpdate(dt)) fsmManager.OnEvent(eventStart);
    }

    void OnStateAimmingExit() => Script.OnExitAimState();

    void OnStateAttackingEnter()
    {
        condition.Result.ResetError();
        Aim(Caster.AimingVector, InputType.Down);
        Script.OnEnterAttackState();
        // The cast may have ended already, by a buff that the script has fired. The callback fires buffs as well.
        if (!IsFinish()) stateCallback?.OnStateEnterAttack(this);
        if (IsFinish()) return;
        internalAttackState = AttackState.BeforeAttack;
        OnStateAttackingUpdate(VFixedPoint.Zero);
    }

    void OnStateAttackingUpdate(VFixedPoint dt)
    {
        if (!AimOn())
        {
            Abort();
            return;
        }
        Script.AttackTimeElapsed += dt;
        HoldStill(dt);
        if (internalAttackState == AttackState.BeforeAttack && Script.AttackTimeElapsed >= condition.Info.ConsumeTime)
            internalAttackState = AttackState.Consume;
        if (!IsFinish() && internalAttackState == AttackState.Consume) Consume();
        if (!IsFinish() && internalAttackState == AttackState.Attacking && Script.OnRealAttackUpdate(dt))
            fsmManager.OnEvent(IsHeld() ? eventAimming : eventAfterAttack);
    }

    void OnStateAttackingExit() => Script.OnExitAttackState();

    /// <summary>Updates the aim from the player's stick. False when the skill cannot be used at the aimed place.</summary>
    bool AimOn()
    {
        bool isFrozen = Caster.IsStatsActive(CharacterStateType.Crippled) && Caster.IsStatsActive(CharacterStateType.CannotRotate);
        if (isFrozen || condition.Calculator is null) return true;
        Aim(Caster.GetSkillAimingVector(condition.Slot), InputType.Drag);
        return condition.Result.ValidOperation;
    }

    void Aim(VInt3 vector, InputType inputType) => condition.Calculator?.CalculateResult(Caster, condition, vector, (int)inputType,
        Caster.IsLockHeadShot, condition.Result, TrajectoryCalculator.EUseType.Firing);

    /// <summary>Holds the caster still for the first part of the attack, by states that last two frames and are renewed in every frame.</summary>
    void HoldStill(VFixedPoint dt)
    {
        if (condition.Animation is not { } animation || animation.CrippledTime <= Script.AttackTimeElapsed) return;
        Caster.TurnOnState(CharacterStateType.Crippled, dt * 2);
        Caster.TurnOnState(CharacterStateType.CannotRotate, dt * 2);
    }

    void Consume()
    {
        if (!condition.ConsumeResources())
        {
            Abort();
            return;
        }
        stateCallback?.OnResourceConsumed(this);
        internalAttackState = AttackState.Attacking;
    }

    bool IsHeld() => condition.IsAutomatic() && Caster.SkillComp is { } skills && skills.GetInputType(condition.Slot) != (int)InputType.Up;

    void OnStateAfterAttackUpdate(VFixedPoint dt)
    {
        Script.AttackTimeElapsed += dt;
        if (Script.AttackTimeElapsed < condition.Info.ForcePlayTime) return;
        HasRunOut = true;
        fsmManager.OnEvent(eventFinish);
        // The callback may cast the same skill again at once, so it is called only when this cast has finished.
        stateCallback?.OnStateFinishAttack(this);
    }

    void OnStateFinishEnter()
    {
        Script.OnFinish(Script.AttackTimeElapsed < condition.Info.ForcePlayTime);
        if (fsmManager.GetPreviousState() == stateAttacking) stateCallback?.OnStateFinishAttack(this);
        stateCallback?.OnStateRecycled(this);
    }

    void Lead(FsmEvent on, FsmState from, FsmState to) => fsmManager.AddTrans(on, new FsmTrans(from, to));
}
