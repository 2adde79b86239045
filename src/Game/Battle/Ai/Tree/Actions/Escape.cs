namespace DravGame.AI.BTAction;

public sealed class Escape : NavmeshPath
{
    public Escape(BtBaseAI ai) : base(ai) => Type = AIBehaviourMode.State_Escape;
}
