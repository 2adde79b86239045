namespace ClientDataBase;

/// <summary>The one instance of the table registry or the table checker, whichever thread asks first.</summary>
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
