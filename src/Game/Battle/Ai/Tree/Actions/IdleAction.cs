namespace DravGame.AI.BTAction;

public sealed class IdleAction(BtBaseAI ai) : BTActionBase(ai)
{
    public override TreeStatus OnUpdate() => TreeStatus.Success;
}
