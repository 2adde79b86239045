using System;
using System.Collections.Generic;

namespace DravGame;

/// <summary>
/// Pool of idle objects, reused oldest first; safe for several threads. Recycle each spawned object once, into the same pool.
/// Objects are not reset.
/// </summary>
public class CommonPool<T> where T : class
{
    const int Growth = 4;

    readonly Queue<T> idleQueue;
    readonly Func<T> generator;

    public CommonPool(Func<T>? generator = null, int initialSize = CommonPool.DefaultInitialSize)
    {
        this.generator = generator ?? Activator.CreateInstance<T>;
        idleQueue = new Queue<T>(Math.Max(initialSize, 0) + 1);
        for (int i = 0; i < initialSize; i++) CreatePooledObject();
    }

    public int IdleCount => idleQueue.Count;

    /// <summary>Number of the pool's objects that have been spawned and not recycled yet.</summary>
    public int LentCount { get; private set; }

    public virtual T Spawn()
    {
        lock (idleQueue)
        {
            if (idleQueue.Count == 0)
            {
                for (int i = 0; i < Growth; i++) CreatePooledObject();
            }
            LentCount++;
            return idleQueue.Dequeue();
        }
    }

    public virtual void Recycle(T? t)
    {
        if (t is null) return;
        lock (idleQueue)
        {
            LentCount--;
            idleQueue.Enqueue(t);
        }
    }

    /// <summary>Drops the pool's idle objects. Not safe while other threads use the pool.</summary>
    public void Clear() => idleQueue.Clear();

    void CreatePooledObject() => idleQueue.Enqueue(generator());
}

public interface IRecyclable
{
    void OnRecycle();
    void OnSpawn();
}

/// <summary>Pool that notifies its objects when they are spawned and recycled. Only for one thread.</summary>
public class Pool<T> : CommonPool<T> where T : class, IRecyclable
{
    public Pool(Func<T>? generator, int initialSize) : base(generator, initialSize) { }

    public override T Spawn()
    {
        T t = base.Spawn();
        t.OnSpawn();
        return t;
    }

    public override void Recycle(T? t)
    {
        base.Recycle(t);
        t?.OnRecycle();
    }
}

public static class CommonPool
{
    public const int DefaultInitialSize = 10;

    public static CommonPool<T> CreatePool<T>(Func<T> generator, int initialSize = DefaultInitialSize)
        where T : class => new(generator, initialSize);

    public static CommonPool<T> CreatePool<T>(int initialSize = DefaultInitialSize)
        where T : class, new() => new(static () => new T(), initialSize);

    public static CommonPool<T> Create<T>(Func<T> generator, int initialSize = DefaultInitialSize)
        where T : class, IRecyclable => new Pool<T>(generator, initialSize);
}
