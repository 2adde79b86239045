namespace DravGame;

/// <summary>
/// Plays a character that acts on its own, one state at a time. The file "State_AI/Name" decides about the states; each is
/// an <see cref="AIState"/>, which the file enters, updates, asks and leaves through the operations of this class.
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

    /// <summary>Hands an operation on for the owner's next frame. The caller may use its record again.</summary>
    public void SendOperToLocal(PlayerOper oper)
    {
        oper.Index = Owner.PlayerIndex;
        Owner.LocalOper(oper);
    }
}
