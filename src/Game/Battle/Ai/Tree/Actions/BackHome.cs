namespace DravGame.AI.BTAction;

/// <summary>AI action that walks to the hero's spawn point and stays there until the hero has healed.</summary>
public sealed class BackHome : NavmeshPath
{
    int hpRate;

    public BackHome(BtBaseAI ai) : base(ai) => Type = AIBehaviourMode.State_Back_Home;

    /// <summary>Sets the health at which the hero may leave its spawn point, from 0 to <see cref="BtBaseAI.MaxHPValue"/> for full health.</summary>
    public void SetHpRate(int hpRate) => this.hpRate = hpRate;

    public override TreeStatus OnUpdate()
    {
        if (Ai!.GetHpRate() >= hpRate) return base.OnUpdate();
        // At home the path is not asked any more: it would be planned again, and lead a step away.
        if (HasPath() && IsLastPoint() && IsReachToNext() || base.OnUpdate() != TreeStatus.Running) Stand();
        return TreeStatus.Running;
    }
}
