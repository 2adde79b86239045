namespace Engine.Motion;

/// <summary>
/// What a state of a <see cref="StateAnimator"/> does besides its clip. Each animator has its own; its saved fields come from the
/// controller.
/// </summary>
[Saved]
public abstract class StateBehaviour
{
    public virtual void OnEnter(StateAnimator animator, StateInfo state, int layer) { }

    /// <summary>Every frame but the one in which the state was entered.</summary>
    public virtual void OnUpdate(StateAnimator animator, StateInfo state, int layer) { }

    public virtual void OnExit(StateAnimator animator, StateInfo state, int layer) { }
}

/// <summary>A state by the hash of its name, and how often its length has passed since it began.</summary>
public readonly record struct StateInfo(int NameHash, float NormalisedTime)
{
    public bool IsNamed(string name) => NameHash == StateAnimator.Hash(name);
}
