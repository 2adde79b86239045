namespace Engine.Motion;

/// <summary>
/// Code that runs in a state of a <see cref="StateAnimator"/>, besides the state's clip. Each animator has an instance of its
/// own, whose saved fields are copied from the controller.
/// </summary>
[Saved]
public abstract class StateBehaviour
{
    public virtual void OnEnter(StateAnimator animator, StateInfo state, int layer) { }

    /// <summary>Called in every frame of the state except for the one in which it was entered.</summary>
    public virtual void OnUpdate(StateAnimator animator, StateInfo state, int layer) { }

    public virtual void OnExit(StateAnimator animator, StateInfo state, int layer) { }
}

/// <summary>A state as the hash of its name, with the time since it was entered as a multiple of its length.</summary>
public readonly record struct StateInfo(int NameHash, float NormalisedTime)
{
    public bool IsNamed(string name) => NameHash == StateAnimator.Hash(name);
}
