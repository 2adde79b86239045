using System.Collections.Generic;
using DravGame;

namespace DravNet;

/// <summary>Passes each message of a connection to the callbacks that are registered for its op code. Main thread only.</summary>
public sealed class MsgDispatcher
{
    public delegate void MsgCallback(MsgObject message);

    readonly Dictionary<OpCode, MsgCallback> msgDispatch = new();
    IConnection connection;

    public MsgDispatcher(IConnection connection) => this.connection = connection;

    public void ResetConnection(IConnection connection) => this.connection = connection;

    public void RegistMsg(OpCode id, MsgCallback func) =>
        msgDispatch[id] = msgDispatch.TryGetValue(id, out MsgCallback? callback) ? callback + func : func;

    /// <summary>Removes a callback; without one, all callbacks of the op code.</summary>
    public void UnregistMsg(OpCode id, MsgCallback? func = null)
    {
        if (!msgDispatch.TryGetValue(id, out MsgCallback? callback))
        {
            MDebug.LogWarning("Unregist unknow Message : " + id);
            return;
        }
        callback = func is null ? null : callback - func;
        if (callback is null) msgDispatch.Remove(id);
        else msgDispatch[id] = callback;
    }

    /// <summary>Passes on all received messages. An exception in a callback reaches the caller; the remaining messages wait for the next call.</summary>
    public void Update()
    {
        while (connection.GetMsg() is { } message)
        {
            using (message)
            {
                if (msgDispatch.TryGetValue(message.msgID, out MsgCallback? callback)) callback(message);
            }
        }
    }
}
