using System;
using System.Collections;
using System.Collections.Generic;
using DravGame;
using DravNet;
using Engine.Platform;

namespace Kessbar;

// Services that only scripts use.

/// <summary>Timer service: scripts call its <see cref="SceneComponent.Later"/>, for single and repeated calls.</summary>
public sealed class TimeManager : Manager;

/// <summary>A second connection to a game server, only for scripts. The first message that is sent must be the log-in.</summary>
public sealed class NetworkManager : Manager
{
    const float HeartbeatInterval = 5, LongestIdle = 15;
    const int ConnectTimeout = 5000;

    readonly SocketConnection line = new(HeartbeatInterval, LongestIdle);

    /// <summary>Raised on the main thread for each message from the game server. The message is released afterwards, so handlers must not keep it.</summary>
    public event Action<MsgObject>? Received;

    /// <summary>Connects to the address in <see cref="AppConst"/>.</summary>
    public void Connect() => line.Connect(AppConst.SocketAddress, AppConst.SocketPort, ConnectTimeout);

    public void Send(OpCode id, ByteBuffer buffer) => line.SendMsg(id, buffer.ToBytes());
    public void Close() => line.Close();

    public override void OnFrame()
    {
        while (line.GetMsg() is { } message)
            using (message) Received?.Invoke(message);
    }

    public override void OnDestroyed() => Close();
}

/// <summary>Downloads files in the background.</summary>
public sealed class ThreadManager : Manager
{
    /// <param name="func">Gets the downloaded bytes; null after an error.</param>
    public void Download(string address, Action<byte[]?> func) => Run(Load(new WebRequest(address), func));

    static IEnumerator Load(WebRequest request, Action<byte[]?> func)
    {
        yield return request;
        func(request.Error is null ? request.Bytes : null);
    }
}

/// <summary>Object pools of scripts, by name.</summary>
public sealed class ObjectPoolManager : Manager
{
    readonly Dictionary<string, ObjectPool<object>> pools = [];

    /// <summary>Returns the object pool of that name, or creates it.</summary>
    public ObjectPool<object> CreatePool(string name, Action<object>? actionOnGet = null, Action<object>? actionOnRelease = null)
    {
        pools.TryAdd(name, new ObjectPool<object>(actionOnGet, actionOnRelease));
        return pools[name];
    }

    public ObjectPool<object>? GetPool(string name) => pools.GetValueOrDefault(name);
}

/// <summary>Pool of objects for reuse. The pool itself creates none.</summary>
public sealed class ObjectPool<T>(Action<T>? actionOnGet = null, Action<T>? actionOnRelease = null) where T : class
{
    readonly Stack<T> stack = [];

    public int countAll { get; set; }
    public int countActive => countAll - countInactive;
    public int countInactive => stack.Count;

    /// <summary>Takes the object that was released last. Throws when the pool is empty.</summary>
    public T Get()
    {
        T element = stack.Pop();
        actionOnGet?.Invoke(element);
        return element;
    }

    public void Release(T element)
    {
        if (stack.TryPeek(out T? last) && last == element)
            MDebug.LogError("Internal error. Trying to destroy object that is already released to pool.");
        actionOnRelease?.Invoke(element);
        stack.Push(element);
    }
}
