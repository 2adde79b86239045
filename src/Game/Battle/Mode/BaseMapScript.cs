namespace DravGame;

/// <summary>The rules of one mode.</summary>
public abstract partial class BaseMapScript : BattleSystemBase
{
    public static BaseMapScript? GetMapScript(string? name, BattleEngine engine)
    {
        MDebug.LogError("Cannot find MapMode with name:" + name);
        return null;
    }

    /// <summary>A hero at a growth level; nothing in modes without growth.</summary>
    public TableIOExp? GetExpTableItem(int characterId, int level) => null;

    public VInt3 GetCharacterSpawnPos(int camp, out VInt3 dir)
    {
        dir = VInt3.forward;
        return VInt3.zero;
    }

    public VInt3 GetCharacterRevivePos(Character character) => VInt3.zero;

    /// <summary>Seconds.</summary>
    public virtual VFixedPoint GetReviveWaitTime(Character character) => VFixedPoint.Create(10);

    public virtual bool IsCharacterCanRevive(Character character) => true;

    /// <summary>Asked once a frame, after everything else.</summary>
    public abstract bool CheckShouldBattleEnd();

    /// <summary>The first of the mode's rules that is a <typeparamref name="T"/>.</summary>
    public T? GetLogicComponent<T>() where T : class => null;
}
