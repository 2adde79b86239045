using System.Collections.Generic;

namespace DravGame;

/// <summary>The events of one match. Handlers run at once, in the order in which they were registered.</summary>
public sealed class EventManager
{
    readonly Dictionary<int, MessageFunc> _eventJournal = new();
    readonly CommonPool<Message> _pool = CommonPool.CreatePool<Message>(50);

    public void RegisterEvent(int eventId, MessageFunc? eventHandler)
    {
        if (eventHandler is null)
        {
            MDebug.LogError($"register event {eventId} failed, func is null");
            return;
        }
        _eventJournal.TryGetValue(eventId, out var handlers);
        _eventJournal[eventId] = handlers + eventHandler;
    }

    public void UnregsiterEvent(int eventId, MessageFunc? eventHandler)
    {
        if (eventHandler is null)
        {
            MDebug.LogError($"unregister event {eventId} failed, func is null");
            return;
        }
        if (!_eventJournal.TryGetValue(eventId, out var handlers)) return;
        handlers -= eventHandler;
        if (handlers is null) _eventJournal.Remove(eventId);
        else _eventJournal[eventId] = handlers;
    }

    public void UnregisterAll() => _eventJournal.Clear();

    public void Trigger(int eventId, object? param1, object? param2, object? param3, object? param4, object? param5)
    {
        Message msg = _pool.Spawn();
        msg.SetData(MessageType.Client, eventId, param1, param2, param3, param4, param5);
        if (_eventJournal.TryGetValue(eventId, out var handlers)) handlers(msg);
        msg.ClearData();
        _pool.Recycle(msg);
    }
}
