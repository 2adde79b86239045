using System;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;

namespace DravGame;

/// <summary>Gives a mode's class the name by which rows of the map table refer to it.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class ModeNameAttribute(string name) : Attribute
{
    public string Name => name;
}

public abstract partial class BaseMapScript
{
    static readonly Dictionary<string, Type> modes = NamedClasses<BaseMapScript>.All
        .Where(static mode => mode.IsDefined(typeof(ModeNameAttribute), false))
        .ToDictionary(static mode => mode.GetCustomAttribute<ModeNameAttribute>()!.Name);

    public static bool IsKnown(string? name) => modes.ContainsKey(name ?? "");

    /// <summary>Creates the rules of a mode. Null, with a line in the log, for an unknown name.</summary>
    public static BaseMapScript? GetMapScript(string? name, BattleEngine engine)
    {
        if (CreateScriptByType(name) is not { } script) return null;
        script.SpawnLogic = new GameLogicCharacterSpawner(engine);
        return script;
    }

    public static BaseMapScript? CreateScriptByType(string? name)
    {
        if (modes.TryGetValue(name ?? "", out var mode)) return (BaseMapScript)Activator.CreateInstance(mode)!;
        MDebug.LogError("Cannot find MapMode with name:" + name);
        return null;
    }
}
