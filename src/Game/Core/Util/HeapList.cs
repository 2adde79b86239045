/*
 * Keeps a binary heap in a list and restores its order by exchanging neighbours on a path, upward
 * with SiftUp and downward with SiftDown. Push, Pop and RemoveAt do this themselves; after
 * changing elements in place, callers must run Heapify before they rely on the order again.
 */
using System;
using System.Collections.Generic;

namespace DravGame.Framework;

/// <summary>Binary heap with the greatest element by its comparer on top.</summary>
public sealed class HeapList<T>(IComparer<T> predicate, int capacity)
{
    readonly List<T> items = new(capacity);

    public int Count => items.Count;
    public T this[int key] => items[key];
    public T Top() => items[0];
    public void Clear() => items.Clear();

    /// <summary>Adds an item and returns its index in the heap.</summary>
    public int Push(T item)
    {
        items.Add(item);
        return SiftUp(0, Count - 1);
    }

    public T Pop()
    {
        T top = items[0];
        RemoveAtSwap(0);
        SiftDown(0, Count);
        return top;
    }

    public void RemoveAt(int index)
    {
        RemoveAtSwap(index);
        SiftDown(index, Count);
        // The item moved in from the end may come from another branch and exceed its new parent.
        // Removing index 3 from [10, 4, 9, 3, 2, 8, 7] puts 7 below 4, so it must rise. Min covers
        // removal of the last item.
        SiftUp(0, Math.Min(index, Count - 1));
    }

    /// <summary>Restores the order of the heap after elements have been changed in place.</summary>
    public void Heapify()
    {
        // Starts at the last parent and goes backward, so both subtrees are already in order when
        // their root sinks. An empty list gives -1 and skips the loop.
        for (int i = GetParentIndex(Count - 1); i >= 0; i--) SiftDown(i, Count);
    }

    int SiftUp(int rootIndex, int nodeIndex)
    {
        while (rootIndex < nodeIndex)
        {
            int parent = GetParentIndex(nodeIndex);
            if (!Predicate(items[nodeIndex], items[parent])) break;
            Exchange(nodeIndex, parent);
            nodeIndex = parent;
        }
        return nodeIndex;
    }

    void SiftDown(int index, int count)
    {
        while (!HeapIsLeaf(index, count))
        {
            int child = GetLeftChildIndex(index);
            if (child + 1 < count && !Predicate(items[child], items[child + 1])) child++;
            if (!Predicate(items[child], items[index])) break;
            Exchange(index, child);
            index = child;
        }
    }

    void RemoveAtSwap(int index)
    {
        // Filling the gap with the last item avoids shifting the rest, but leaves the order to the
        // caller.
        items[index] = items[^1];
        items.RemoveAt(Count - 1);
    }

    void Exchange(int indexA, int indexB) => (items[indexA], items[indexB]) = (items[indexB], items[indexA]);

    bool Predicate(T left, T right) => predicate.Compare(left, right) > 0;

    static int GetParentIndex(int index) => (index - 1) / 2;
    static int GetLeftChildIndex(int index) => 2 * index + 1;
    static bool HeapIsLeaf(int index, int count) => GetLeftChildIndex(index) >= count;
}
