namespace DravGame;

/// <summary>The rules of one mode.</summary>
public abstract partial class BaseMapScript : BattleSystemBase
{
    public static BaseMapScript? GetMapScript(string? name, BattleEngine engine)
    {
        MDebug.LogError("Cannot find MapMode with name:" + name);
        return null;
    }

    /// <summary>Asked once a frame, after everything else.</summary>
    public abstract bool CheckShouldBattleEnd();

    /// <summary>The first of the mode's rules that is a <typeparamref name="T"/>.</summary>
    public T? GetLogicComponent<T>() where T : class => null;
}
