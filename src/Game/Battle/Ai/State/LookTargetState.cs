using System.Collections.Generic;

namespace DravGame;

/// <summary>Looks for an enemy now and then; less often while there is none.</summary>
public sealed class LookTargetState : AIState
{
    const int Seldom = 15, Often = 7;

    readonly WaitFrames updateTimer = new(Often);
    readonly FindEnemy findEnemy;
    readonly List<Decorator> decorators = [];

    /// <summary>Squared.</summary>
    readonly VFixedPoint attackRange;

    public LookTargetState(StateBaseAI stateAI) : base(stateAI)
    {
        findEnemy = new FindEnemy(Owner, stateAI);
        VFixedPoint reach = Owner.GetSkillBySlot(Character.MainSkillSlot)?.Info.AimMaxLimit ?? VFixedPoint.Zero;
        attackRange = reach * reach;
    }

    public Character? CurrentTarget { get; private set; }

    /// <summary>Adds the filter until the state is left.</summary>
    public void AddDecorator(Decorator decorator)
    {
        decorator.SetBeDecorator(findEnemy);
        decorators.Add(decorator);
    }

    public bool IsTargetAlive() => CurrentTarget is { Alive: true };

    public bool IsInMyAttackRange() =>
        CurrentTarget is { Alive: true } target && (target.Position - Owner.Position).sqrMagnitude < attackRange;

    public override void OnEnter()
    {
        base.OnEnter();
        CurrentTarget = null;
    }

    public override void OnUpdate()
    {
        if (!updateTimer.Update() || decorators.Count == 0) return;
        findEnemy.ProgressNextFrame();
        for (int i = 0; i < decorators.Count; i++) decorators[i].Progress();
        CurrentTarget = decorators[^1].GetTarget();
        updateTimer.SetWaitFrame(CurrentTarget is null ? Seldom : Often);
    }

    public override void OnExit()
    {
        base.OnExit();
        decorators.Clear();
    }

    public override bool Transition() => CurrentTarget is not null;
}
