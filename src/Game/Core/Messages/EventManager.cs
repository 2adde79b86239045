using System.Collections.Generic;

namespace DravGame;

/// <summary>The events of one match. Handlers run at once, in the order in which they were registered.</summary>
public sealed class EventManager
{
    readonly Dictionary<int, MessageFunc> eventJournal = new();
    readonly CommonPool<Message> pool = CommonPool.CreatePool<Message>(50);

    public void RegisterEvent(int eventId, MessageFunc? eventHandler)
    {
        if (eventHandler is null)
        {
            MDebug.LogError($"register event {eventId} failed, func is null");
            return;
        }
        eventJournal.TryGetValue(eventId, out var handlers);
        eventJournal[eventId] = handlers + eventHandler;
    }

    public void UnregsiterEvent(int eventId, MessageFunc? eventHandler)
    {
        if (eventHandler is null)
        {
            MDebug.LogError($"unregister event {eventId} failed, func is null");
            return;
        }
        if (!eventJournal.TryGetValue(eventId, out var handlers)) return;
        handlers -= eventHandler;
        if (handlers is null) eventJournal.Remove(eventId);
        else eventJournal[eventId] = handlers;
    }

    public void UnregisterAll() => eventJournal.Clear();

    public void Trigger(int eventId, object? param1, object? param2, object? param3, object? param4, object? param5)
    {
        Message msg = pool.Spawn();
        msg.SetData(MessageType.Client, eventId, param1, param2, param3, param4, param5);
        if (eventJournal.TryGetValue(eventId, out var handlers)) handlers(msg);
        msg.ClearData();
        pool.Recycle(msg);
    }
}
