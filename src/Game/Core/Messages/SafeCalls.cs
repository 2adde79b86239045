using System;

namespace DravGame;

/// <summary>
/// Calls from the logic tick to what the player sees and hears. Exceptions are logged and the tick goes on: they occur only on
/// this client, which must stay in step with the others. Calls to destroyed objects are skipped. Arguments are passed apart from
/// the callback, since a closure would be allocated in each tick.
/// <code>
/// Actor.CallSafely(static (actor, isCritical) => actor.DoDead(isCritical), damage is { IsCritical: true });
/// </code>
/// </summary>
public static class SafeCalls
{
    public static void CallSafely<T>(this T? receiver, Action<T> call) where T : class
    {
        if (receiver.Live() is not { } live) return;
        try { call(live); }
        catch (Exception failure) { MDebug.LogError(failure); }
    }

    public static void CallSafely<T, T1>(this T? receiver, Action<T, T1> call, T1 content) where T : class
    {
        if (receiver.Live() is not { } live) return;
        try { call(live, content); }
        catch (Exception failure) { MDebug.LogError(failure); }
    }

    public static void CallSafely<T, T1, T2>(this T? receiver, Action<T, T1, T2> call, T1 first, T2 second) where T : class
    {
        if (receiver.Live() is not { } live) return;
        try { call(live, first, second); }
        catch (Exception failure) { MDebug.LogError(failure); }
    }
}
