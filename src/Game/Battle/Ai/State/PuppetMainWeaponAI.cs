namespace DravGame;

/// <summary>AI of a puppet that circles its summoner, and flies out to shoot at the summoner's target.</summary>
public sealed class PuppetMainWeaponAI : StateBaseAI
{
    readonly TurnAroundState turnAroundState;
    readonly CircleMoveToAttackState circleMoveToAttackState;
    bool isChangeTarget;

    public PuppetMainWeaponAI(Character owner, string aiString) : base(owner, aiString)
    {
        turnAroundState = new TurnAroundState(this);
        circleMoveToAttackState = new CircleMoveToAttackState(this);
    }

    /// <summary>Sends the puppet to attack the target of the summoner's shot.</summary>
    public void SetSwitchTarget(Character switchTarget)
    {
        isChangeTarget = true;
        circleMoveToAttackState.SetLockedTarget(switchTarget);
    }

    public void OnEnterTurnAroundState() => turnAroundState.OnEnter();
    public void UpdateTurnAroundState() => turnAroundState.OnUpdate();
    public void OnExitTurnAroundState() => turnAroundState.OnExit();

    public void OnEnterMoveToAttackState() => circleMoveToAttackState.OnEnter();
    public void UpdateMoveToAttackState() => circleMoveToAttackState.OnUpdate();
    public void OnExitMoveToAttackState() => circleMoveToAttackState.OnExit();

    /// <summary>True at the first call after the puppet got a new target, then false until it gets another one.</summary>
    public bool IsChangeTarget()
    {
        bool isNew = isChangeTarget;
        isChangeTarget = false;
        return isNew;
    }

    public bool IsTargetOutOfMyAttackRange() => circleMoveToAttackState.IsTargetOutOfMyAttackRange();
}
