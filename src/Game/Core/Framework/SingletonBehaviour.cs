namespace DravGame.Framework;

/// <summary>The latest component of a class that the scene holds. Looking it up never makes one.</summary>
public abstract class SingletonBehaviour<S> : SceneComponent where S : SingletonBehaviour<S>
{
    static S? singleton;

    static SingletonBehaviour() => StaticState.OnReset(static () => singleton = null);

    public static S? Instance => singleton.Live();

    // Other names that scripts use.
    public static S? GetInstance() => Instance;
    public static S? GetInst() => Instance;

    public override void OnCreated() => singleton = (S)this;

    public override void OnDestroyed()
    {
        if (singleton == this) singleton = null;
    }
}
