using System;
using System.Runtime.CompilerServices;

namespace DravGame;

/// <summary>Base class of the events in <see cref="BattleEvents"/>.</summary>
public abstract class EventLine(BattleEvent id)
{
    public BattleEvent Id { get; } = id;

    /// <summary>Calls a handler with the parameters of a message, for senders that know only the event's id.</summary>
    internal abstract void Call(Delegate handler, Message message);

    internal void Register(Delegate handler, SceneComponent? owner)
    {
        if (BattleEngine.Current is { } engine) engine.Events.Register(this, handler, owner);
        else MDebug.LogError($"register event: {Id} failed, invalid battle instance");
    }

    internal void Unregister(Delegate handler) => BattleEngine.Current?.Events.Remove((int)Id, handler);
}

/// <summary>Base class of the battle events whose handlers are of type <typeparamref name="THandler"/>.</summary>
public abstract class EventLine<THandler, TContent>(BattleEvent id) : EventLine(id)
    where THandler : Delegate where TContent : struct, ITuple
{
    /// <summary>Registers a handler of the event. A component's handler is dropped when the component is destroyed, but not while it is switched off.</summary>
    public void Register(THandler handler) => Register(handler, handler.Target as SceneComponent);

    public void Unregister(THandler handler) => base.Unregister(handler);

    internal abstract void Call(THandler handler, in TContent content);

    internal sealed override void Call(Delegate handler, Message message) => Call((THandler)handler, Read(message));

    protected abstract TContent Read(Message message);

    protected void Send(in TContent content)
    {
        if (BattleEngine.Current is { } engine) engine.Events.Trigger(this, content);
        else MDebug.LogError($"trigger event: {Id} failed, invalid battle instance");
    }
}
