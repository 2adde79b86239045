namespace DravGame;

/// <summary>Equal when target and method are.</summary>
public delegate void MessageFunc(Message msg);

public enum MessageType { Client, Num }

/// <summary>
/// The envelope of one event. It belongs to a pool: a handler reads it during its call and never keeps it.
/// </summary>
public sealed class Message
{
    readonly object?[] arguments = new object?[5];

    public MessageType MsgType { get; private set; }

    /// <summary>A <see cref="MessageLocal"/> on the message bus, a battle event inside a match.</summary>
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

    /// <summary>An absent value type or a parameter of another type fails.</summary>
    public T GetParam<T>(int index) => (uint)index < (uint)arguments.Length ? (T)arguments[index]! : default!;
}
