namespace DravGame.AI.BTAction;

/// <summary>Goes home and stays there until it is well again.</summary>
public sealed class BackHome : NavmeshPath
{
    int hpRate;

    public BackHome(BtBaseAI ai) : base(ai) => Type = AIBehaviourMode.State_Back_Home;

    /// <summary>In parts of <see cref="BtBaseAI.MaxHPValue"/>.</summary>
    public void SetHpRate(int hpRate) => this.hpRate = hpRate;

    public override TreeStatus OnUpdate()
    {
        TreeStatus walk = base.OnUpdate();
        return Ai!.GetHpRate() < hpRate ? TreeStatus.Running : walk;
    }
}
