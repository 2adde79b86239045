using System;
using System.Collections.Generic;
using System.Runtime.CompilerServices;

namespace DravGame;

/// <summary>
/// Event bus of one match. Handlers run at once, in the order of their registration; handlers added or removed by a handler
/// count only from the next event. An exception in a handler is logged and affects neither the sender nor the other handlers,
/// since rules, panels and scripts listen to the same events. Handlers of destroyed components are removed.
/// </summary>
public sealed class EventManager
{
    /// <param name="Event">Null for a handler that takes a <see cref="Message"/>.</param>
    /// <param name="Owner">The component that the handler belongs to; null for handlers of the simulation.</param>
    readonly record struct Receiver(Delegate Handler, EventLine? Event, SceneComponent? Owner);

    readonly Dictionary<int, Receiver[]> eventJournal = new();
    readonly CommonPool<Message> pool = CommonPool.CreatePool<Message>(50);

    public void RegisterEvent(int eventId, MessageFunc? eventHandler)
    {
        if (eventHandler is null) MDebug.LogError($"register event {eventId} failed, func is null");
        else Add(eventId, new Receiver(eventHandler, null, eventHandler.Target as SceneComponent));
    }

    public void UnregsiterEvent(int eventId, MessageFunc? eventHandler)
    {
        if (eventHandler is null) MDebug.LogError($"unregister event {eventId} failed, func is null");
        else Remove(eventId, eventHandler);
    }

    public void UnregisterAll() => eventJournal.Clear();

    public void Trigger(int eventId, object? param1, object? param2, object? param3, object? param4, object? param5)
    {
        if (!eventJournal.TryGetValue(eventId, out var receivers)) return;
        Message msg = pool.Spawn();
        msg.SetData(MessageType.Client, eventId, param1, param2, param3, param4, param5);
        for (int i = 0; i < receivers.Length; i++)
        {
            var (handler, line, owner) = receivers[i];
            if (owner is { IsDestroyed: true })
            {
                Remove(eventId, handler);
                continue;
            }
            try
            {
                if (line is null) ((MessageFunc)handler)(msg);
                else line.Call(handler, msg);
            }
            catch (Exception failure)
            {
                MDebug.LogError(failure);
            }
        }
        msg.ClearData();
        pool.Recycle(msg);
    }

    internal void Register(EventLine line, Delegate handler, SceneComponent? owner) => Add((int)line.Id, new Receiver(handler, line, owner));

    /// <summary>Removes a handler of an event; if it was registered several times, only its last registration.</summary>
    internal void Remove(int eventId, Delegate handler)
    {
        if (!eventJournal.TryGetValue(eventId, out var receivers)) return;
        int last = Array.FindLastIndex(receivers, receiver => receiver.Handler.Equals(handler));
        if (last < 0) return;
        if (receivers.Length == 1) eventJournal.Remove(eventId);
        else eventJournal[eventId] = [.. receivers[..last], .. receivers[(last + 1)..]];
    }

    /// <summary>Runs the handlers of an event. A <see cref="Message"/> is created only for handlers that take one.</summary>
    internal void Trigger<THandler, TContent>(EventLine<THandler, TContent> line, in TContent content)
        where THandler : Delegate where TContent : struct, ITuple
    {
        if (!eventJournal.TryGetValue((int)line.Id, out var receivers)) return;
        for (int i = 0; i < receivers.Length; i++)
        {
            var (handler, _, owner) = receivers[i];
            if (owner is { IsDestroyed: true })
            {
                Remove((int)line.Id, handler);
                continue;
            }
            try
            {
                if (handler is MessageFunc reader) Pass(reader, (int)line.Id, content);
                else line.Call((THandler)handler, content);
            }
            catch (Exception failure)
            {
                MDebug.LogError(failure);
            }
        }
    }

    void Add(int eventId, Receiver receiver) =>
        eventJournal[eventId] = eventJournal.TryGetValue(eventId, out var receivers) ? [.. receivers, receiver] : [receiver];

    void Pass<TContent>(MessageFunc reader, int eventId, TContent content) where TContent : struct, ITuple
    {
        Message msg = pool.Spawn();
        msg.SetData(MessageType.Client, eventId, At(0), At(1), At(2), At(3), At(4));
        reader(msg);
        msg.ClearData();
        pool.Recycle(msg);

        object? At(int index) => index < content.Length ? content[index] : null;
    }
}
