using System.Linq;

namespace DravGame.SphereTree;

public class PoolObj
{
    PoolObj? m_kNext, m_kPrevious;

    public PoolObj? GetNext() => m_kNext;
    public PoolObj? GetPrevious() => m_kPrevious;
    public void SetNext(PoolObj? next) => m_kNext = next;
    public void SetPrevious(PoolObj? previous) => m_kPrevious = previous;
}

/// <summary>A fixed number of items, all made at once. Those in use are a list that one cursor walks.</summary>
public sealed class Pool<T> where T : PoolObj, new()
{
    T[] m_tDatas = [];
    T? m_tCurrent, m_tHead, m_tFree;

    public bool IsEmpty => m_tHead is null;
    public int GetUsedCount { get; private set; }
    public int GetFreeCount { get; private set; }

    public void Set(int count)
    {
        Release();
        m_tDatas = [.. Enumerable.Range(0, count).Select(static _ => new T())];
        for (int i = 1; i < count; i++) Join(m_tDatas[i - 1], m_tDatas[i]);
        m_tFree = m_tDatas.FirstOrDefault();
        GetFreeCount = count;
    }

    public T? GetFreeLink()
    {
        if (GetFreeNoLink() is not { } item)
        {
            MDebug.LogError("GetFreeLink null");
            return null;
        }
        Join(item, m_tHead);
        m_tHead = item;
        return item;
    }

    /// <summary>Stays outside the list.</summary>
    public T? GetFreeNoLink()
    {
        if (m_tFree is not { } item) return null;
        m_tFree = (T?)item.GetNext();
        m_tFree?.SetPrevious(null);
        item.SetNext(null);
        item.SetPrevious(null);
        GetUsedCount++;
        GetFreeCount--;
        return item;
    }

    /// <summary>Only what is in the list.</summary>
    public void Release(T item)
    {
        if (item == m_tCurrent) m_tCurrent = (T?)item.GetNext();
        if (item.GetPrevious() is null) m_tHead = (T?)item.GetNext();
        Join(item.GetPrevious(), item.GetNext());
        item.SetPrevious(null);
        item.SetNext(null);
        Join(item, m_tFree);
        m_tFree = item;
        GetUsedCount--;
        GetFreeCount++;
    }

    /// <summary>Forgets everything.</summary>
    public void Release()
    {
        m_tDatas = [];
        m_tCurrent = m_tHead = m_tFree = null;
        GetUsedCount = GetFreeCount = 0;
    }

    public int Begin()
    {
        m_tCurrent = m_tHead;
        return GetUsedCount;
    }

    public T? GetNext() => GetNext(out _);

    /// <param name="looped">The walk has begun anew.</param>
    public T? GetNext(out bool looped)
    {
        looped = m_tCurrent is null && m_tHead is not null;
        T? item = m_tCurrent ?? m_tHead;
        m_tCurrent = (T?)item?.GetNext();
        return item;
    }

    public void AddAfter(T? e, T item)
    {
        if (e is null)
        {
            m_tHead = item;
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
        if (e.GetPrevious() is null) m_tHead = item;
        Join(e.GetPrevious(), item);
        Join(item, e);
    }

    static void Join(PoolObj? first, PoolObj? second)
    {
        first?.SetNext(second);
        second?.SetPrevious(first);
    }
}
