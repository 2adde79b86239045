/*
 * Forwards enter, update and exit calls to two states, one that searches for a target and one that
 * shoots at it. The search has to run first, because entering the attack copies the target found
 * so far and keeps it until the attack is entered again.
 */
namespace DravGame;

/// <summary>AI of a robot that stands where it was placed and shoots the weakest enemy in reach.</summary>
public sealed class EngineerRobotAI : StateBaseAI
{
    readonly LookTargetState lookTargetState;
    readonly AttackState attackState;
    readonly EnemyCanBeAttacked enemyCanBeAttacked = new(null);
    readonly EnemyLeastHP enemyLeastHP = new(null);

    public EngineerRobotAI(Character owner, string aiString) : base(owner, aiString)
    {
        lookTargetState = new LookTargetState(this);
        attackState = new AttackState(this, false);
    }

    public void OnEnterLookTargetState()
    {
        lookTargetState.OnEnter();
        // The search takes its target from the decorator added last, so the order counts. Exiting
        // the state clears both, hence they are added on every entry.
        lookTargetState.AddDecorator(enemyCanBeAttacked);
        lookTargetState.AddDecorator(enemyLeastHP);
    }

    public void OnUpdateLookTargetState() => lookTargetState.OnUpdate();
    public void OnExitLookTargetState() => lookTargetState.OnExit();

    public void OnEnterAttackState()
    {
        attackState.OnEnter();
        attackState.SetAttackTarget(lookTargetState.CurrentTarget);
    }

    public void OnUpdateAttackState() => attackState.OnUpdate();
    public void OnExitAttackState() => attackState.OnExit();

    public bool IsTargetAlive() => lookTargetState.IsTargetAlive();
    public bool IsTargetInMyAttackRange() => lookTargetState.IsInMyAttackRange();
}
