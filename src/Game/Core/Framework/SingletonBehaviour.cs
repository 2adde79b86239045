namespace DravGame.Framework;

/// <summary>The latest component of a class that the scene holds. Looking it up never makes one.</summary>
public abstract class SingletonBehaviour<S> : SceneComponent where S : SingletonBehaviour<S>
{
    static S? kSingleton;

    static SingletonBehaviour() => StaticState.OnReset(static () => kSingleton = null);

    public static S? Instance => kSingleton.Live();

    // Other names that scripts use.
    public static S? GetInstance() => Instance;
    public static S? GetInst() => Instance;

    public override void OnCreated() => kSingleton = (S)this;

    public override void OnDestroyed()
    {
        if (kSingleton == this) kSingleton = null;
    }
}
