using System.Threading;

namespace DravGame.Framework;

/// <summary>The one instance of a plain class, made on first use and kept for the whole run.</summary>
public abstract class Singleton<T> where T : Singleton<T>, new()
{
    static T? instance;

    static Singleton() => StaticState.OnReset(static () => instance = null);

    protected Singleton() { }

    public static T Instance => Volatile.Read(ref instance) ?? Create();

    // Other names that scripts use.
    public static T Ins => Instance;
    public static T GetInstance() => Instance;
    public static T GetInst() => Instance;

    static T Create()
    {
        lock (SingletonGate.Lock)
        {
            if (instance is null) Volatile.Write(ref instance, new T());
            return instance!;
        }
    }
}

/// <summary>One lock for all types: with one each, two singletons that need each other could block two threads.</summary>
static class SingletonGate
{
    public static readonly object Lock = new();
}
