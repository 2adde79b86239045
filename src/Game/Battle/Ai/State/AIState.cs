namespace DravGame;

/// <summary>What a character does while its machine is in one state.</summary>
public abstract class AIState(StateBaseAI stateAI)
{
    protected StateBaseAI StateAI => stateAI;
    protected Character Owner => stateAI.Owner;

    public bool Active { get; set; }

    public virtual void OnEnter() => Active = true;
    public virtual void OnUpdate() { }
    public virtual void OnExit() => Active = false;

    /// <summary>The state is over.</summary>
    public abstract bool Transition();
}
