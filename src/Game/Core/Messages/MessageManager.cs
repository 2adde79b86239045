using System.Collections.Generic;
using DravGame.Framework;

namespace DravGame;

/// <summary>
/// Message bus of the whole client. Handlers run at once, in the order of their registration; handlers added or removed by a
/// handler count only from the next message.
/// </summary>
public sealed class MessageManager : Singleton<MessageManager>
{
    const int DefaultPoolSize = 50;

    static readonly Dictionary<int, MessageFunc> messageFuncMap = new();
    static CommonPool<Message> messagePool = CommonPool.CreatePool<Message>(DefaultPoolSize);

    static MessageManager() => StaticState.OnReset(static () =>
    {
        messageFuncMap.Clear();
        messagePool = CommonPool.CreatePool<Message>(DefaultPoolSize);
    });

    /// <summary>Removes all handlers from the client's message bus.</summary>
    public void Init()
    {
        messageFuncMap.Clear();
        messagePool.Clear();
    }

    public static void RegistMessage(MessageLocal msgClient, MessageFunc? msgFunc)
    {
        if (msgFunc is null) return;
        messageFuncMap.TryGetValue((int)msgClient, out var handlers);
        messageFuncMap[(int)msgClient] = handlers + msgFunc;
    }

    public static void UnRegistMessage(MessageLocal msgClient, MessageFunc? msgFunc)
    {
        if (!messageFuncMap.TryGetValue((int)msgClient, out var handlers)) return;
        handlers -= msgFunc;
        if (handlers is null) messageFuncMap.Remove((int)msgClient);
        else messageFuncMap[(int)msgClient] = handlers;
    }

    public static void DispatchMessage(MessageLocal msgClient, object? msgParam1 = null, object? msgParam2 = null,
        object? msgParam3 = null, object? msgParam4 = null, object? msgParam5 = null) =>
        ExecuteMessage(msgClient, msgParam1, msgParam2, msgParam3, msgParam4, msgParam5);

    public static void ExecuteMessage(MessageLocal msgClient, object? msgParam1 = null, object? msgParam2 = null,
        object? msgParam3 = null, object? msgParam4 = null, object? msgParam5 = null)
    {
        Message msg = messagePool.Spawn();
        msg.SetData(MessageType.Client, (int)msgClient, msgParam1, msgParam2, msgParam3, msgParam4, msgParam5);
        // After an exception in a handler the message is not recycled: the handler may still hold it.
        if (messageFuncMap.TryGetValue((int)msgClient, out var handlers)) handlers(msg);
        msg.ClearData();
        messagePool.Recycle(msg);
    }

    public static void ExecuteMessageLua(MessageLocal msgClient) => ExecuteMessage(msgClient);
    public static void DispathcMessageLuaOnePagram(MessageLocal msgClient) => ExecuteMessage(msgClient);
    public static void DispatchMessageLuaTwoPagram(MessageLocal msgClient, object? msgParam) =>
        ExecuteMessage(msgClient, msgParam);
}
