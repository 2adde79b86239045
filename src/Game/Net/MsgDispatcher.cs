using System.Collections.Generic;
using DravGame;

namespace DravNet;

/// <summary>Hands each message of one connection to those who registered for its op code. Main thread only.</summary>
public sealed class MsgDispatcher
{
    public delegate void MsgCallback(MsgObject message);

    readonly Dictionary<OpCode, MsgCallback> msgDispatch = new();
    IConnection connection;

    public MsgDispatcher(IConnection connection) => this.connection = connection;

    public void ResetConnection(IConnection connection) => this.connection = connection;

    public void RegistMsg(OpCode id, MsgCallback func) =>
        msgDispatch[id] = msgDispatch.TryGetValue(id, out MsgCallback? callback) ? callback + func : func;

    /// <summary>Without a callback, all of the op code go.</summary>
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

    /// <summary>
    /// Empties the in-box. What a callback throws goes on to the caller, and the messages behind it wait
    /// for the next call.
    /// </summary>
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
