using System;
using System.Collections;
using System.Collections.Generic;
using DravGame;
using DravNet;
using Engine.Platform;

namespace Kessbar;

// Services that only scripts ask for.

/// <summary>Scripts call its <see cref="SceneComponent.Later"/>, which also repeats.</summary>
public sealed class TimeManager : Manager;

/// <summary>A second line to a game server, for scripts alone. The first message is the one that logs in.</summary>
public sealed class NetworkManager : Manager
{
    const float HeartbeatInterval = 5, LongestIdle = 15;
    const int ConnectTimeout = 5000;

    readonly SocketConnection line = new(HeartbeatInterval, LongestIdle);

    /// <summary>Raised with each message, within a frame. Nobody keeps the message.</summary>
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

/// <summary>Downloads beside the game.</summary>
public sealed class ThreadManager : Manager
{
    /// <param name="func">Gets the bytes, or null if they could not be had.</param>
    public void Download(string address, Action<byte[]?> func) => Run(Load(new WebRequest(address), func));

    static IEnumerator Load(WebRequest request, Action<byte[]?> func)
    {
        yield return request;
        func(request.Error is null ? request.Bytes : null);
    }
}

/// <summary>Pools of scripts, by name.</summary>
public sealed class ObjectPoolManager : Manager
{
    readonly Dictionary<string, ObjectPool<object>> pools = [];

    /// <summary>A name that is known already keeps its pool.</summary>
    public ObjectPool<object> CreatePool(string name, Action<object>? actionOnGet = null, Action<object>? actionOnRelease = null)
    {
        pools.TryAdd(name, new ObjectPool<object>(actionOnGet, actionOnRelease));
        return pools[name];
    }

    public ObjectPool<object>? GetPool(string name) => pools.GetValueOrDefault(name);
}

/// <summary>Things that wait for their next use. It makes none itself.</summary>
public sealed class ObjectPool<T>(Action<T>? actionOnGet = null, Action<T>? actionOnRelease = null) where T : class
{
    readonly Stack<T> stack = [];

    public int countAll { get; set; }
    public int countActive => countAll - countInactive;
    public int countInactive => stack.Count;

    /// <summary>The pool must not be empty.</summary>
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
