using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.IO;
using System.Runtime.CompilerServices;
using DravGame.Framework;
using EngineLog = Engine.Basics.Log;

namespace DravGame;

/// <summary>
/// Where all game code reports. It never throws, save <see cref="Assert(bool)"/>: whoever reports a
/// failure carries on. Tagged lines are written for errors only.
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

    public static void LogError(object? _oMessage) => EngineLog.Error(Text(_oMessage));
    public static void LogError(string _sPage, string? _oMessage) => EngineLog.Error($"#{_sPage}# {_oMessage}");
    public static void LogError(object? _oMessage, Destroyable? _oContext) => EngineLog.Error(Text(_oMessage), _oContext);
    public static void LogErrorWithTrack(object? _oMessage) => EngineLog.Error($"{_oMessage}\n{Environment.StackTrace}");

    public static void Log(object? _oMessage) => EngineLog.Information(Text(_oMessage));
    public static void Log(object? _oMessage, Destroyable? _oContext) => EngineLog.Information(Text(_oMessage), _oContext);
    public static void Log(string _sPage, string? _oMessage) { }

    public static void LogWarning(object? _oMessage) => EngineLog.Warning(Text(_oMessage));
    public static void LogWarning(object? _oMessage, Destroyable? _oContext) => EngineLog.Warning(Text(_oMessage), _oContext);
    public static void LogWarning(string _sPage, string? _oMessage) { }

    public static void Assert(bool _bCondition)
    {
        if (!_bCondition) throw new Exception();
    }

    public static void Assert(object? nullCheck) => Assert(nullCheck is not null);

    public static void Assert(bool _bCondition, object? _oMessage)
    {
        if (!_bCondition) LogError(_oMessage);
        Assert(_bCondition);
    }

    /// <summary>Both bounds are inside.</summary>
    public static void CheckRange(int value, int rangeMin, int rangeMax)
    {
        if (value < rangeMin || value > rangeMax)
            LogError($"range check failed, v: {value}, range: {rangeMin} - {rangeMax}");
    }

    /// <summary>Watches nest: <see cref="EndWatch"/> closes the latest.</summary>
    public static void BeginWatch(string _sName) => stopwatches.Push(new WatchInfo(_sName, Stopwatch.StartNew()));

    /// <summary>Reports times above <paramref name="iLimit"/> milliseconds; 0 reports them all.</summary>
    public static void EndWatch(int iLimit = 0,
        [CallerFilePath] string file = "", [CallerMemberName] string method = "", [CallerLineNumber] int line = 0)
    {
        if (!stopwatches.TryPop(out var watch))
        {
            LogError("kStopwatch == null");
            return;
        }
        long elapsed = watch.Stopwatch.ElapsedMilliseconds;
        if (iLimit != 0 && elapsed <= iLimit) return;
        Log($"#LogWatch# {watch.Name} file[{Path.GetFileName(file)}] method[{method}] line[{line}] TotalMilliseconds[{elapsed}]");
    }

    // Switches and marks for tracing tools; the client itself writes nothing for them.
    public static bool ActivePoolLog, ActiveSphereLog;
    public static void PoolLog(string _oMessage) { }
    public static void SphereLog(string _oMessage) { }
    public static void BeginSample(string _sContext) { }
    public static void EndSample() { }

    static string Text(object? message) => message?.ToString() ?? "";

    readonly record struct WatchInfo(string Name, Stopwatch Stopwatch);
}
