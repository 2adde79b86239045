namespace DravGame;

/// <summary>Equal when target and method are.</summary>
public delegate void MessageFunc(Message msg);

public enum MessageType { Client, Num }

/// <summary>
/// The envelope of one event. It belongs to a pool: a handler reads it during its call and never keeps it.
/// </summary>
public sealed class Message
{
    readonly object?[] _params = new object?[5];

    public MessageType MsgType { get; private set; }

    /// <summary>A <see cref="MessageLocal"/> on the message bus, a battle event inside a match.</summary>
    public int MsgId { get; private set; }

    public void SetData(MessageType msgType, int msgId,
        object? param1, object? param2, object? param3, object? param4, object? param5)
    {
        MsgType = msgType;
        MsgId = msgId;
        _params[0] = param1;
        _params[1] = param2;
        _params[2] = param3;
        _params[3] = param4;
        _params[4] = param5;
    }

    public void ClearData() => System.Array.Clear(_params);

    public object? GetParam(int index) => (uint)index < (uint)_params.Length ? _params[index] : null;

    /// <summary>An absent value type or a parameter of another type fails.</summary>
    public T GetParam<T>(int index) => (uint)index < (uint)_params.Length ? (T)_params[index]! : default!;
}
