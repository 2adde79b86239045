namespace DravGame;

/// <summary>AI of a puppet that flies above a given target and shoots.</summary>
public sealed class PuppetSecondSkillAI : StateBaseAI
{
    readonly MoveToAttackState moveToAttackState;

    public PuppetSecondSkillAI(Character owner, string aiString) : base(owner, aiString) => moveToAttackState = new MoveToAttackState(this);

    public void SetSwitchTarget(Character switchTarget) => moveToAttackState.SetLockedTarget(switchTarget);

    public void OnEnterMoveToAttackState() => moveToAttackState.OnEnter();
    public void UpdateMoveToAttackState() => moveToAttackState.OnUpdate();
    public void OnExitMoveToAttackState() => moveToAttackState.OnExit();
}
