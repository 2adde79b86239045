using System;
using DravGame;
using DravGame.Framework;
using Engine.Content;
using Engine.Scripting;

namespace Kessbar;

/// <summary>The client's way into the scripts.</summary>
public static partial class Util
{
    static Util() => StaticState.OnReset(static () => Host = null);

    /// <summary>Runs the scripts, once they have started.</summary>
    public static IScriptHost? Host { get; set; }

    /// <summary>Between scenes, when hardly anything is in use.</summary>
    public static void ClearMemory()
    {
        DravUIUtility.ClearSpriteFromSheet();
        Store.DropUnused();
        Host?.Collect();
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Optimized, blocking: false);
    }

    public static object?[]? CallMethod(string module, string func, object?[] args) => CallMethod($"{module}.{func}", args);
    public static object?[]? CallMethod(string moduleFunc, object?[] args) => Host?.Call(moduleFunc, args);
}
