using System;
using System.Runtime.CompilerServices;

namespace DravGame;

/// <summary>One event of the catalogue.</summary>
public abstract class EventLine(BattleEvent id)
{
    public BattleEvent Id { get; } = id;

    /// <summary>For senders that know only the id.</summary>
    internal abstract void Call(Delegate handler, Message message);

    internal void Register(Delegate handler, SceneComponent? owner)
    {
        if (BattleEngine.Current is { } engine) engine.Events.Register(this, handler, owner);
        else MDebug.LogError($"register event: {Id} failed, invalid battle instance");
    }

    internal void Unregister(Delegate handler) => BattleEngine.Current?.Events.Remove((int)Id, handler);
}

/// <summary>What an event with a certain content has in common with the others.</summary>
public abstract class EventLine<THandler, TContent>(BattleEvent id) : EventLine(id)
    where THandler : Delegate where TContent : struct, ITuple
{
    /// <summary>A component that is destroyed hears no more; one that is switched off does.</summary>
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
