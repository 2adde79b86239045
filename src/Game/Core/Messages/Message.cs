namespace DravGame;

/// <summary>Handler of a message. Two handlers are equal when their target and method are equal.</summary>
public delegate void MessageFunc(Message msg);

public enum MessageType { Client, Num }

/// <summary>Id and arguments of one event. Messages are pooled: a handler must not keep one after its call.</summary>
public sealed class Message
{
    readonly object?[] arguments = new object?[5];

    public MessageType MsgType { get; private set; }

    /// <summary>Id of the event: a <see cref="MessageLocal"/> on the message bus of the client, a <see cref="BattleEvent"/> on that of a match.</summary>
    public int MsgId { get; private set; }

    public void SetData(MessageType msgType, int msgId,
        object? param1, object? param2, object? param3, object? param4, object? param5)
    {
        MsgType = msgType;
        MsgId = msgId;
        arguments[0] = param1;
        arguments[1] = param2;
        arguments[2] = param3;
        arguments[3] = param4;
        arguments[4] = param5;
    }

    public void ClearData() => System.Array.Clear(arguments);

    public object? GetParam(int index) => (uint)index < (uint)arguments.Length ? arguments[index] : null;

    /// <summary>
    /// Returns an argument of the event, or the default value if the event has fewer arguments. Throws when the argument has another type than
    /// <typeparamref name="T"/>, or is null although <typeparamref name="T"/> is a value type.
    /// </summary>
    public T GetParam<T>(int index) => (uint)index < (uint)arguments.Length ? (T)arguments[index]! : default!;
}
