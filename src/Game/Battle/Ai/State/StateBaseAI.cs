namespace DravGame;

/// <summary>
/// Base class of AIs that are state machines. The file "State_AI/Name" decides when the state changes; each state is an <see cref="AIState"/>, which the file
/// enters, updates, tests and leaves by calling methods of the AI.
/// </summary>
public abstract class StateBaseAI : BtAgentBase
{
    protected StateBaseAI(Character owner, string aiString)
    {
        Owner = owner;
        InitForBTree(aiString);
    }

    public Character Owner { get; set; }

    public override void InitForBTree(string btreeName) => base.InitForBTree("State_AI/" + btreeName);

    /// <summary>Queues a copy of the character's input for its next logic frame. Callers may reuse <paramref name="oper"/>.</summary>
    public void SendOperToLocal(PlayerOper oper)
    {
        oper.Index = Owner.PlayerIndex;
        Owner.LocalOper(oper);
    }
}
