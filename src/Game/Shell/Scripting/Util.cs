using System;
using DravGame;
using DravGame.Framework;
using Engine.Content;
using Engine.Scripting;

namespace Kessbar;

/// <summary>Calls script functions from the client, and offers helpers to scripts.</summary>
public static partial class Util
{
    static Util() => StaticState.OnReset(static () => Host = null);

    /// <summary>Runs the scripts; null until they have started.</summary>
    public static IScriptHost? Host { get; set; }

    public static object?[]? CallMethod(string module, string func, object?[] args) => CallMethod($"{module}.{func}", args);
    public static object?[]? CallMethod(string moduleFunc, object?[] args) => Host?.Call(moduleFunc, args);

    /// <summary>Calls a script function that need not exist: a missing one is not logged.</summary>
    public static object?[]? CallMethodWithoutLogMiss(string module, string func, object?[] args) => Host?.Call($"{module}.{func}", args, reportMiss: false);

    public static void CallMethod0(string moduleFunc) => Host?.Call(moduleFunc, []);
    public static object?[]? LoadLueFile(string filename) => Host?.Run(filename);

    /// <summary>Frees unused memory. Called between scenes, when little is in use.</summary>
    public static void ClearMemory()
    {
        DravUIUtility.ClearSpriteFromSheet();
        Store.DropUnused();
        Host?.Collect();
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Optimized, blocking: false);
    }

    public static bool CheckEnvironment() => true;
}
