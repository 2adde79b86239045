namespace DravGame.AI.BTAction;

/// <summary>AI action that gives a sleeping hero experience as if it hunted monsters, so that it keeps up with active heroes.</summary>
public sealed class VirtualKillMonster : BTActionBase
{
    readonly int farmMinTime = Constant(2), farmMaxTime = Constant(3), farmMinScore = Constant(4), farmMaxScore = Constant(5);

    public VirtualKillMonster(BtBaseAI ai) : base(ai)
    {
        UseFarmSalary = Constant(1) > 0;
        Reset();
    }

    public bool UseFarmSalary { get; set; }

    /// <summary>Chooses at random how long the sleeping hero waits for its next experience, and restarts that wait.</summary>
    public override void Reset()
    {
        base.Reset();
        waitFrames.SetRunStart(false);
        waitFrames.SetWaitFrame(AIOwner.Engine.RandomGenerator.Range(farmMinTime, farmMaxTime + 1) * GameConst.BattleEngineTicksInSecond);
    }

    public override TreeStatus OnUpdate()
    {
        AIOwner.AddExp(AIOwner.Engine.RandomGenerator.Range(farmMinScore, farmMaxScore + 1), false);
        return TreeStatus.Success;
    }

    static int Constant(int row) => (int)(TableAIConstantScriptable.Get()?.GetData(row)?.Value.ToInt ?? 0);
}
