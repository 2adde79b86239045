using System;

namespace Engine.Basics;

internal static class SafeCalls
{
    /// <summary>Calls every listener of an event. An exception in one is logged and does not stop the others.</summary>
    public static void CallSafely<T>(this Action<T>? listeners, T value)
    {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
        {
            try { listener(value); }
            catch (Exception failure) { Log.Exception(failure); }
        }
    }

    /// <inheritdoc cref="CallSafely{T}"/>
    public static void CallSafely(this Action? listeners)
    {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
        {
            try { listener(); }
            catch (Exception failure) { Log.Exception(failure); }
        }
    }
}
