using System.Collections.Generic;

namespace DravGame.AI.BTAction;

/// <summary>AI action that searches for an enemy. Filters narrow the choice one after another, and the last one picks the target.</summary>
public sealed class SearchTarget : BTActionBase
{
    readonly FindEnemy findEnemy;
    readonly FindEnemyWithoutView findEnemyWithoutView;
    readonly List<Decorator> decorators = [];
    bool useView;

    public SearchTarget(BtBaseAI ai, bool useView) : base(ai)
    {
        Type = AIBehaviourMode.State_Search_Target;
        findEnemy = new FindEnemy(AIOwner, ai);
        findEnemyWithoutView = new FindEnemyWithoutView(AIOwner, ai);
        this.useView = useView;
    }

    public Character? CurrentTarget { get; private set; }

    public void AddDecorator(Decorator decorator)
    {
        decorator.SetBeDecorator(useView ? findEnemy : findEnemyWithoutView);
        decorators.Add(decorator);
    }

    public void ClearDecorator() => decorators.Clear();

    /// <summary>Sets whether only enemies in sight are searched. Call this before adding filters: each keeps the setting with which it was added.</summary>
    public void SetUseView(bool useView) => this.useView = useView;

    public override TreeStatus OnUpdate()
    {
        (useView ? findEnemy : findEnemyWithoutView).ProgressNextFrame();
        for (int i = 0; i < decorators.Count; i++) decorators[i].Progress();
        CurrentTarget = decorators[^1].GetTarget();
        return CurrentTarget is null ? TreeStatus.Failure : TreeStatus.Success;
    }
}
