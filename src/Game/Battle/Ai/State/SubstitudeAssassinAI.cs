namespace DravGame;

/// <summary>AI of an assassin's double: stands still for a moment, as the hero would, then hunts the weakest enemy.</summary>
public sealed class SubstitudeAssassinAI : StateBaseAI
{
    readonly IdleState idleState;
    readonly LookTargetState lookTargetState;
    readonly PathToEnemyState pathToEnemyState;
    readonly AttackState attackState;

    public SubstitudeAssassinAI(Character owner, string aiString) : base(owner, aiString)
    {
        idleState = new IdleState(this);
        lookTargetState = new LookTargetState(this);
        pathToEnemyState = new PathToEnemyState(this);
        attackState = new AttackState(this, true);
    }

    public void SetIdleTime(VFixedPoint idleTime) => idleState.SetIdleTime(idleTime);
    public void OnEnterIdleState() => idleState.OnEnter();
    public void UpdateIdleState() => idleState.OnUpdate();
    public bool IsIdleStateEnd() => idleState.Transition();
    public void OnExitIdleState() => idleState.OnExit();

    public void OnEnterLookTargetState()
    {
        lookTargetState.OnEnter();
        lookTargetState.AddDecorator(new EnemyLeastHP(null));
    }

    public void UpdateLookTargetState() => lookTargetState.OnUpdate();
    public void OnExitLookTargetState() => lookTargetState.OnExit();

    public void OnEnterPathState()
    {
        pathToEnemyState.OnEnter();
        pathToEnemyState.SetPathTarget(lookTargetState.CurrentTarget);
    }

    public void UpdatePathState() => pathToEnemyState.OnUpdate();
    public void OnExitPathState() => pathToEnemyState.OnExit();

    public void OnEnterAttackState()
    {
        attackState.OnEnter();
        attackState.SetAttackTarget(lookTargetState.CurrentTarget);
    }

    public void UpdateAttackState() => attackState.OnUpdate();
    public void OnExitAttackState() => attackState.OnExit();

    public bool IsFindEnemy() => lookTargetState.Transition();
    public bool IsTargetAlive() => lookTargetState.IsTargetAlive();
    public bool IsTargetInMyAttackRange() => lookTargetState.IsInMyAttackRange();
}
