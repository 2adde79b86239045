using System.Linq;

namespace DravGame.SphereTree;

public class PoolObj
{
    PoolObj? kNext, kPrevious;

    public PoolObj? GetNext() => kNext;
    public PoolObj? GetPrevious() => kPrevious;
    public void SetNext(PoolObj? next) => kNext = next;
    public void SetPrevious(PoolObj? previous) => kPrevious = previous;
}

/// <summary>A fixed number of items, all made at once. Those in use are a list that one cursor walks.</summary>
public sealed class Pool<T> where T : PoolObj, new()
{
    T[] tDatas = [];
    T? tCurrent, tHead, tFree;

    public bool IsEmpty => tHead is null;
    public int GetUsedCount { get; private set; }
    public int GetFreeCount { get; private set; }

    public void Set(int count)
    {
        Release();
        tDatas = [.. Enumerable.Range(0, count).Select(static _ => new T())];
        for (int i = 1; i < count; i++) Join(tDatas[i - 1], tDatas[i]);
        tFree = tDatas.FirstOrDefault();
        GetFreeCount = count;
    }

    public T? GetFreeLink()
    {
        if (GetFreeNoLink() is not { } item)
        {
            MDebug.LogError("GetFreeLink null");
            return null;
        }
        Join(item, tHead);
        tHead = item;
        return item;
    }

    /// <summary>Stays outside the list.</summary>
    public T? GetFreeNoLink()
    {
        if (tFree is not { } item) return null;
        tFree = (T?)item.GetNext();
        tFree?.SetPrevious(null);
        item.SetNext(null);
        item.SetPrevious(null);
        GetUsedCount++;
        GetFreeCount--;
        return item;
    }

    /// <summary>Only what is in the list.</summary>
    public void Release(T item)
    {
        if (item == tCurrent) tCurrent = (T?)item.GetNext();
        if (item.GetPrevious() is null) tHead = (T?)item.GetNext();
        Join(item.GetPrevious(), item.GetNext());
        item.SetPrevious(null);
        item.SetNext(null);
        Join(item, tFree);
        tFree = item;
        GetUsedCount--;
        GetFreeCount++;
    }

    /// <summary>Forgets everything.</summary>
    public void Release()
    {
        tDatas = [];
        tCurrent = tHead = tFree = null;
        GetUsedCount = GetFreeCount = 0;
    }

    public int Begin()
    {
        tCurrent = tHead;
        return GetUsedCount;
    }

    public T? GetNext() => GetNext(out _);

    /// <param name="looped">The walk has begun anew.</param>
    public T? GetNext(out bool looped)
    {
        looped = tCurrent is null && tHead is not null;
        T? item = tCurrent ?? tHead;
        tCurrent = (T?)item?.GetNext();
        return item;
    }

    public void AddAfter(T? e, T item)
    {
        if (e is null)
        {
            tHead = item;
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
        if (e.GetPrevious() is null) tHead = item;
        Join(e.GetPrevious(), item);
        Join(item, e);
    }

    static void Join(PoolObj? first, PoolObj? second)
    {
        first?.SetNext(second);
        second?.SetPrevious(first);
    }
}
