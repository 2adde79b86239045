namespace DravGame.Framework;

/// <summary>The latest component of a class that the scene holds. Looking it up never makes one.</summary>
public abstract class SingletonBehaviour<S> : SceneComponent where S : SingletonBehaviour<S>
{
    static S? m_kSingleton;

    static SingletonBehaviour() => StaticState.OnReset(static () => m_kSingleton = null);

    public static S? GetInstance() => m_kSingleton.Live();
    public static S? GetInst() => m_kSingleton.Live();

    public override void OnCreated() => m_kSingleton = (S)this;

    public override void OnDestroyed()
    {
        if (m_kSingleton == this) m_kSingleton = null;
    }
}
