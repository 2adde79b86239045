using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.IO;
using System.Runtime.CompilerServices;
using DravGame.Framework;
using EngineLog = Engine.Basics.Log;

namespace DravGame;

/// <summary>
/// Log of all game code. Its methods never throw, except <see cref="Assert(bool)"/>, so callers can report an error and go on. Methods that take a page, a tag
/// in front of the message, write only errors.
/// </summary>
public static partial class MDebug
{
    static readonly Stack<WatchInfo> stopwatches = new();

    static MDebug() => StaticState.OnReset(static () =>
    {
        stopwatches.Clear();
        indexCount = 0;
        EngineLog.Written -= HandleLog;
    });

    public static void LogError(object? message) => EngineLog.Error(Text(message));
    public static void LogError(string page, string? message) => EngineLog.Error($"#{page}# {message}");
    public static void LogError(object? message, Destroyable? context) => EngineLog.Error(Text(message), context);
    public static void LogErrorWithTrack(object? message) => EngineLog.Error($"{message}\n{Environment.StackTrace}");

    public static void Log(object? message) => EngineLog.Information(Text(message));
    public static void Log(object? message, Destroyable? context) => EngineLog.Information(Text(message), context);
    public static void Log(string page, string? message) { }

    public static void LogWarning(object? message) => EngineLog.Warning(Text(message));
    public static void LogWarning(object? message, Destroyable? context) => EngineLog.Warning(Text(message), context);
    public static void LogWarning(string page, string? message) { }

    public static void Assert(bool condition)
    {
        if (!condition) throw new Exception();
    }

    public static void Assert(object? nullCheck) => Assert(nullCheck is not null);

    public static void Assert(bool condition, object? message)
    {
        if (!condition) LogError(message);
        Assert(condition);
    }

    /// <summary>Logs an error when a value is outside a range; both bounds are allowed.</summary>
    public static void CheckRange(int value, int rangeMin, int rangeMax)
    {
        if (value < rangeMin || value > rangeMax)
            LogError($"range check failed, v: {value}, range: {rangeMin} - {rangeMax}");
    }

    /// <summary>Starts a stopwatch, whose name is logged with its time. Stopwatches can be nested: <see cref="EndWatch"/> ends the latest.</summary>
    public static void BeginWatch(string name) => stopwatches.Push(new WatchInfo(name, Stopwatch.StartNew()));

    /// <summary>Ends the latest stopwatch and logs times above <paramref name="limit"/> milliseconds; with 0, all times.</summary>
    public static void EndWatch(int limit = 0,
        [CallerFilePath] string file = "", [CallerMemberName] string method = "", [CallerLineNumber] int line = 0)
    {
        if (!stopwatches.TryPop(out var watch))
        {
            LogError("kStopwatch == null");
            return;
        }
        long elapsed = watch.Stopwatch.ElapsedMilliseconds;
        if (limit != 0 && elapsed <= limit) return;
        Log($"#LogWatch# {watch.Name} file[{Path.GetFileName(file)}] method[{method}] line[{line}] TotalMilliseconds[{elapsed}]");
    }

    // Switches and methods for tracing tools. The client uses none of them, and the methods do nothing.
    public static bool ActivePoolLog, ActiveSphereLog;
    public static void PoolLog(string message) { }
    public static void SphereLog(string message) { }
    public static void BeginSample(string context) { }
    public static void EndSample() { }

    static string Text(object? message) => message?.ToString() ?? "";

    readonly record struct WatchInfo(string Name, Stopwatch Stopwatch);
}
