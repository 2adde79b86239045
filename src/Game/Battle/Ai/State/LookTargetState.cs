using System.Collections.Generic;

namespace DravGame;

/// <summary>AI state that searches for an enemy at intervals, less often while there is none.</summary>
public sealed class LookTargetState : AIState
{
    /// <summary>Logic frames between two searches for an enemy while there is no target.</summary>
    const int Seldom = 15;

    /// <summary>Logic frames between two searches for an enemy while there is a target.</summary>
    const int Often = 7;

    readonly WaitFrames updateTimer = new(Often);
    readonly FindEnemy findEnemy;
    readonly List<Decorator> decorators = [];

    /// <summary>Squared distance, in units of the world, up to which the main weapon can be aimed.</summary>
    readonly VFixedPoint attackRange;

    public LookTargetState(StateBaseAI stateAI) : base(stateAI)
    {
        findEnemy = new FindEnemy(Owner, stateAI);
        VFixedPoint reach = Owner.GetSkillBySlot(Character.MainSkillSlot)?.Info.AimMaxLimit ?? VFixedPoint.Zero;
        attackRange = reach * reach;
    }

    public Character? CurrentTarget { get; private set; }

    /// <summary>Adds a filter that narrows the choice of enemies until the AI state ends.</summary>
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
