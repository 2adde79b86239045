using System;
using DravGame;
using DravGame.Framework;
using Engine.Content;
using Engine.Scripting;

namespace Kessbar;

/// <summary>The client's way into the scripts, and small operations for them.</summary>
public static partial class Util
{
    static Util() => StaticState.OnReset(static () => Host = null);

    /// <summary>Runs the scripts, once they have started.</summary>
    public static IScriptHost? Host { get; set; }

    public static object?[]? CallMethod(string module, string func, object?[] args) => CallMethod($"{module}.{func}", args);
    public static object?[]? CallMethod(string moduleFunc, object?[] args) => Host?.Call(moduleFunc, args);

    /// <summary>For functions that a module need not have.</summary>
    public static object?[]? CallMethodWithoutLogMiss(string module, string func, object?[] args) => Host?.Call($"{module}.{func}", args, reportMiss: false);

    public static void CallMethod0(string moduleFunc) => Host?.Call(moduleFunc, []);
    public static object?[]? LoadLueFile(string filename) => Host?.Run(filename);

    /// <summary>Called between scenes, when hardly anything is in use.</summary>
    public static void ClearMemory()
    {
        DravUIUtility.ClearSpriteFromSheet();
        Store.DropUnused();
        Host?.Collect();
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Optimized, blocking: false);
    }

    public static bool CheckEnvironment() => true;
}
