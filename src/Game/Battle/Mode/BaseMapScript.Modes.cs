using System;
using System.Collections.Generic;

namespace DravGame;

public abstract partial class BaseMapScript
{
    /// <summary>The modes by the names that the rows of maps give them.</summary>
    static readonly Dictionary<string, Func<BaseMapScript>> modes = new()
    {
        ["OldTraningTest"] = static () => new OldTraningTest(),
    };

    /// <summary>Nothing, and a line in the log, for an unknown name.</summary>
    public static BaseMapScript? GetMapScript(string? name, BattleEngine engine)
    {
        if (CreateScriptByType(name) is not { } script) return null;
        script.SpawnLogic = new GameLogicCharacterSpawner(engine);
        return script;
    }

    public static BaseMapScript? CreateScriptByType(string? name)
    {
        if (modes.TryGetValue(name ?? "", out var make)) return make();
        MDebug.LogError("Cannot find MapMode with name:" + name);
        return null;
    }
}
