namespace DravGame;

// Event bus of the current match, for scripts and other callers that know an event only by its id. Other code uses BattleEvents.
public partial class BattleEngine
{
    public static void RegisterEvent(BattleEvent eventId, MessageFunc eventHandler)
    {
        if (Current is { } engine) engine.Events.RegisterEvent((int)eventId, eventHandler);
        else MDebug.LogError($"register event: {eventId} failed, invalid battle instance");
    }

    public static void UnregisterEvent(BattleEvent eventId, MessageFunc eventHandler) =>
        Current?.Events.UnregsiterEvent((int)eventId, eventHandler);

    public static void TriggerEvent(BattleEvent eventId, object? param1 = null, object? param2 = null, object? param3 = null,
        object? param4 = null, object? param5 = null)
    {
        if (Current is { } engine) engine.Events.Trigger((int)eventId, param1, param2, param3, param4, param5);
        else MDebug.LogError($"trigger event: {eventId} failed, invalid battle instance");
    }
}
