using System;
using System.Collections.Generic;
using System.Runtime.CompilerServices;

namespace DravGame;

/// <summary>
/// The events of one match. Handlers run at once, in the order in which they were registered; one that registers or
/// removes handlers changes only later events. What one of them does wrong is logged and harms neither the sender nor the
/// others: rules and panels, scripts among them, hear the same events. A destroyed receiver is dropped.
/// </summary>
public sealed class EventManager
{
    /// <param name="Event">Null for a <see cref="MessageFunc"/>.</param>
    /// <param name="Owner">The visible receiver.</param>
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

    /// <summary>Takes away the last equal handler.</summary>
    internal void Remove(int eventId, Delegate handler)
    {
        if (!eventJournal.TryGetValue(eventId, out var receivers)) return;
        int last = Array.FindLastIndex(receivers, receiver => receiver.Handler.Equals(handler));
        if (last < 0) return;
        if (receivers.Length == 1) eventJournal.Remove(eventId);
        else eventJournal[eventId] = [.. receivers[..last], .. receivers[(last + 1)..]];
    }

    /// <summary>Makes a message object only for handlers that read one.</summary>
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
