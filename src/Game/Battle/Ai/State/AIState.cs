namespace DravGame;

/// <summary>Base class of the states of a <see cref="StateBaseAI"/>: what a character does while the state is active.</summary>
public abstract class AIState(StateBaseAI stateAI)
{
    protected StateBaseAI StateAI => stateAI;
    protected Character Owner => stateAI.Owner;

    public bool Active { get; set; }

    public virtual void OnEnter() => Active = true;
    public virtual void OnUpdate() { }
    public virtual void OnExit() => Active = false;

    /// <summary>True when the AI state is over.</summary>
    public abstract bool Transition();
}
