namespace ClientDataBase;

/// <summary>Base of the table registry and the table checker, which have a single instance each. Safe for several threads.</summary>
public abstract class Singleton<T> where T : Singleton<T>, new()
{
    static readonly object guard = new();
    static T? instance;

    static Singleton() => DravGame.Framework.StaticState.OnReset(static () => instance = null);

    public static T Instance
    {
        get
        {
            lock (guard) return instance ??= new T();
        }
    }
}
