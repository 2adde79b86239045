/*
 * Carries the parameters of a battle event from the sender to its handlers as one value tuple.
 * Trigger packs the arguments and passes them to Send, which hands them to the current battle
 * engine, or only logs an error when no battle exists. Call unpacks the tuple again for one
 * handler. When a sender knows only the event's id, the base class casts the handler, lets Read
 * build the same tuple from the message, and then goes through Call as well.
 */
using System;

namespace DravGame;

/// <summary>
/// An event without parameters. The generic classes of the same name have one to five parameters, whose types the compiler checks for sender and listener.
/// </summary>
public sealed class Event(BattleEvent id) : EventLine<Action, ValueTuple>(id)
{
    public void Trigger() => Send(default);
    internal override void Call(Action handler, in ValueTuple content) => handler();
    /// <summary>
    /// There is nothing to read, but the base class needs a struct tuple as content, so the empty
    /// ValueTuple fills that place.
    /// </summary>
    protected override ValueTuple Read(Message message) => default;
}

public sealed class Event<T1>(BattleEvent id) : EventLine<Action<T1>, ValueTuple<T1>>(id)
{
    /// <summary>
    /// C# has no literal for a tuple of one element; (first) would be just the value, hence the
    /// constructor.
    /// </summary>
    public void Trigger(T1 first) => Send(new(first));
    internal override void Call(Action<T1> handler, in ValueTuple<T1> content) => handler(content.Item1);
    protected override ValueTuple<T1> Read(Message message) => new(message.GetParam<T1>(0));
}

public sealed class Event<T1, T2>(BattleEvent id) : EventLine<Action<T1, T2>, (T1, T2)>(id)
{
    public void Trigger(T1 first, T2 second) => Send((first, second));
    internal override void Call(Action<T1, T2> handler, in (T1, T2) content) => handler(content.Item1, content.Item2);
    /// <summary>
    /// Message positions count from 0 and tuple items from 1. Two parameters of the same type could
    /// be swapped here without a compiler error.
    /// </summary>
    protected override (T1, T2) Read(Message message) => (message.GetParam<T1>(0), message.GetParam<T2>(1));
}

public sealed class Event<T1, T2, T3>(BattleEvent id) : EventLine<Action<T1, T2, T3>, (T1, T2, T3)>(id)
{
    public void Trigger(T1 first, T2 second, T3 third) => Send((first, second, third));
    internal override void Call(Action<T1, T2, T3> handler, in (T1, T2, T3) content) => handler(content.Item1, content.Item2, content.Item3);
    protected override (T1, T2, T3) Read(Message message) =>
        (message.GetParam<T1>(0), message.GetParam<T2>(1), message.GetParam<T3>(2));
}

public sealed class Event<T1, T2, T3, T4>(BattleEvent id) : EventLine<Action<T1, T2, T3, T4>, (T1, T2, T3, T4)>(id)
{
    public void Trigger(T1 first, T2 second, T3 third, T4 fourth) => Send((first, second, third, fourth));
    internal override void Call(Action<T1, T2, T3, T4> handler, in (T1, T2, T3, T4) content) =>
        handler(content.Item1, content.Item2, content.Item3, content.Item4);
    protected override (T1, T2, T3, T4) Read(Message message) =>
        (message.GetParam<T1>(0), message.GetParam<T2>(1), message.GetParam<T3>(2), message.GetParam<T4>(3));
}

public sealed class Event<T1, T2, T3, T4, T5>(BattleEvent id) : EventLine<Action<T1, T2, T3, T4, T5>, (T1, T2, T3, T4, T5)>(id)
{
    public void Trigger(T1 first, T2 second, T3 third, T4 fourth, T5 fifth) => Send((first, second, third, fourth, fifth));
    internal override void Call(Action<T1, T2, T3, T4, T5> handler, in (T1, T2, T3, T4, T5) content) =>
        handler(content.Item1, content.Item2, content.Item3, content.Item4, content.Item5);
    /// <summary>
    /// The order must match Trigger and Call: position 4 becomes Item5, the handler's fifth
    /// argument.
    /// </summary>
    protected override (T1, T2, T3, T4, T5) Read(Message message) =>
        (message.GetParam<T1>(0), message.GetParam<T2>(1), message.GetParam<T3>(2), message.GetParam<T4>(3), message.GetParam<T5>(4));
}
