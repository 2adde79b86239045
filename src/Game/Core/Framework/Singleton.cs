using System.Threading;

namespace DravGame.Framework;

/// <summary>Base of classes with a single instance, which is created on first use and never released.</summary>
public abstract class Singleton<T> where T : Singleton<T>, new()
{
    static T? instance;

    static Singleton() => StaticState.OnReset(static () => instance = null);

    protected Singleton() { }

    public static T Instance => Volatile.Read(ref instance) ?? Create();

    // The single instance under further names, which scripts use.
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

/// <summary>Lock shared by all singletons: with one lock each, two that create each other could deadlock two threads.</summary>
static class SingletonGate
{
    public static readonly object Lock = new();
}
