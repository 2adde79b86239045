using System;

namespace DravGame;

/// <summary>The event bus of the current match. Handlers run at once, in the order in which they were registered.</summary>
public partial class BattleEngine
{
    public static void RegisterEvent(BattleEvent eventId, MessageFunc eventHandler)
    {
        if (Current is { } engine) engine.Events.RegisterEvent((int)eventId, eventHandler);
        else MDebug.LogError($"register event: {eventId} failed, invalid battle instance");
    }

    public static void UnregisterEvent(BattleEvent eventId, MessageFunc eventHandler) =>
        Current?.Events.UnregsiterEvent((int)eventId, eventHandler);

    /// <summary>For those who hear of much while they are there.</summary>
    public static void RegisterEvents(params ReadOnlySpan<(BattleEvent Id, MessageFunc Handler)> heard)
    {
        foreach (var (id, handler) in heard) RegisterEvent(id, handler);
    }

    public static void UnregisterEvents(params ReadOnlySpan<(BattleEvent Id, MessageFunc Handler)> heard)
    {
        foreach (var (id, handler) in heard) UnregisterEvent(id, handler);
    }

    public static void TriggerEvent(BattleEvent eventId, object? param1 = null, object? param2 = null, object? param3 = null,
        object? param4 = null, object? param5 = null)
    {
        if (Current is { } engine) engine.Events.Trigger((int)eventId, param1, param2, param3, param4, param5);
        else MDebug.LogError($"trigger event: {eventId} failed, invalid battle instance");
    }
}
