namespace DravGame.Framework;

/// <summary>
/// Base of components with a single instance: the one created last. <see cref="Instance"/> is null while the scene has none.
/// </summary>
public abstract class SingletonBehaviour<S> : SceneComponent where S : SingletonBehaviour<S>
{
    static S? singleton;

    static SingletonBehaviour() => StaticState.OnReset(static () => singleton = null);

    public static S? Instance => singleton.Live();

    // The single instance under further names, which scripts use.
    public static S? GetInstance() => Instance;
    public static S? GetInst() => Instance;

    public override void OnCreated() => singleton = (S)this;

    public override void OnDestroyed()
    {
        if (singleton == this) singleton = null;
    }
}
