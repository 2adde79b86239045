using System;

namespace Engine.Basics;

public enum LogKind { Error, Assertion, Warning, Information, Exception }

/// <summary>Passes log entries to listeners. Its methods never throw and may be called from any thread.</summary>
public static class Log
{
    static readonly object gate = new();

    /// <summary>Raised for each log entry with its text, stack trace (empty for warnings and information) and kind.</summary>
    public static event Action<string, string, LogKind>? Written;

    public static void Error(string text, object? context = null) => Write(LogKind.Error, text, context);
    public static void Assertion(string text, object? context = null) => Write(LogKind.Assertion, text, context);
    public static void Warning(string text, object? context = null) => Write(LogKind.Warning, text, context);
    public static void Information(string text, object? context = null) => Write(LogKind.Information, text, context);

    public static void Exception(Exception failure, object? context = null) =>
        NotifyListeners($"{failure.GetType().Name}: {failure.Message}{In(context)}", failure.StackTrace ?? "", LogKind.Exception);

    static void Write(LogKind kind, string text, object? context)
    {
        string stack = kind is LogKind.Error or LogKind.Assertion && Written is not null ? Environment.StackTrace : "";
        NotifyListeners(text + In(context), stack, kind);
    }

    static void NotifyListeners(string text, string stack, LogKind kind)
    {
        var listeners = Written;
        if (listeners is null) return;
        lock (gate)
        {
            foreach (Action<string, string, LogKind> listener in listeners.GetInvocationList())
            {
                try { listener(text, stack, kind); }
                catch (Exception) { /* A broken listener must not break what it listens to. */ }
            }
        }
    }

    static string In(object? context) => context is Destroyable thing ? $" ({thing.Name})" : "";
}
