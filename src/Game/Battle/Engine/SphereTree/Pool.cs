using System.Linq;

namespace DravGame.SphereTree;

public class PoolObj
{
    PoolObj? next, previous;

    public PoolObj? GetNext() => next;
    public PoolObj? GetPrevious() => previous;
    public void SetNext(PoolObj? next) => this.next = next;
    public void SetPrevious(PoolObj? previous) => this.previous = previous;
}

/// <summary>A pool with a fixed number of objects, all created at once. The objects in use form a list with a single cursor.</summary>
public sealed class Pool<T> where T : PoolObj, new()
{
    T[] all = [];
    T? current, head, free;

    public bool IsEmpty => head is null;
    public int GetUsedCount { get; private set; }
    public int GetFreeCount { get; private set; }

    public void Set(int count)
    {
        Release();
        all = [.. Enumerable.Range(0, count).Select(static _ => new T())];
        for (int i = 1; i < count; i++) Join(all[i - 1], all[i]);
        free = all.FirstOrDefault();
        GetFreeCount = count;
    }

    public T? GetFreeLink()
    {
        if (GetFreeNoLink() is not { } item)
        {
            MDebug.LogError("GetFreeLink null");
            return null;
        }
        Join(item, head);
        head = item;
        return item;
    }

    /// <summary>Takes a free object without adding it to the list of objects in use. Null when none is free.</summary>
    public T? GetFreeNoLink()
    {
        if (free is not { } item) return null;
        free = (T?)item.GetNext();
        free?.SetPrevious(null);
        item.SetNext(null);
        item.SetPrevious(null);
        GetUsedCount++;
        GetFreeCount--;
        return item;
    }

    /// <summary>Returns an object to the pool. The object must be in the list of objects in use.</summary>
    public void Release(T item)
    {
        if (item == current) current = (T?)item.GetNext();
        if (item.GetPrevious() is null) head = (T?)item.GetNext();
        Join(item.GetPrevious(), item.GetNext());
        item.SetPrevious(null);
        item.SetNext(null);
        Join(item, free);
        free = item;
        GetUsedCount--;
        GetFreeCount++;
    }

    /// <summary>Drops all objects of the pool.</summary>
    public void Release()
    {
        all = [];
        current = head = free = null;
        GetUsedCount = GetFreeCount = 0;
    }

    public int Begin()
    {
        current = head;
        return GetUsedCount;
    }

    public T? GetNext() => GetNext(out _);

    /// <param name="looped">True when the cursor was past the last object in use and has started again with the first.</param>
    public T? GetNext(out bool looped)
    {
        looped = current is null && head is not null;
        T? item = current ?? head;
        current = (T?)item?.GetNext();
        return item;
    }

    public void AddAfter(T? e, T item)
    {
        if (e is null)
        {
            head = item;
            item.SetNext(null);
            item.SetPrevious(null);
            return;
        }
        Join(item, e.GetNext());
        Join(e, item);
    }

    public void AddBefore(T e, T item)
    {
        item.SetPrevious(null);
        if (e.GetPrevious() is null) head = item;
        Join(e.GetPrevious(), item);
        Join(item, e);
    }

    static void Join(PoolObj? first, PoolObj? second)
    {
        first?.SetNext(second);
        second?.SetPrevious(first);
    }
}
