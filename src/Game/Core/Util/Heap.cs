/*
 * Keeps a binary heap in an array that doubles when it is full; the children of node i sit at 2i +
 * 1 and 2i + 2. Push and pop move a hole along one path and write the moving element once, at the
 * end. The two comparators order ints for it.
 */
using System;
using System.Collections.Generic;

namespace DravGame.Framework;

/// <summary>Binary heap with the smallest element by its comparer on top; <see cref="HeapList{T}"/> has the greatest there.</summary>
public sealed class Heap<T, E>(E comparator) where E : IComparer<T>
{
    public const int DEFAULT_CAPACITY = 16;

    public T[] Data { get; private set; } = new T[DEFAULT_CAPACITY];
    public int HeapSize { get; private set; }

    public T this[int key] => Data[key];
    public int size() => HeapSize;
    public bool IsEmpty() => HeapSize == 0;
    public void Clear() => HeapSize = 0;
    public T peak() => Data[0];

    public static int left(int nodeIndex) => 2 * nodeIndex + 1;
    public static int parent(int nodeIndex) => (nodeIndex - 1) >> 1;

    public void Push(T value)
    {
        if (HeapSize == Data.Length)
        {
            T[] larger = new T[Data.Length * 2];
            Data.CopyTo(larger, 0);
            Data = larger;
        }
        int hole = HeapSize++;
        // Only a negative result moves the hole up, so a value equal to its parent stays below it.
        for (; hole > 0 && comparator.Compare(value, Data[parent(hole)]) < 0; hole = parent(hole))
            Data[hole] = Data[parent(hole)];
        Data[hole] = value;
    }

    public T pop()
    {
        ArgumentOutOfRangeException.ThrowIfZero(HeapSize);
        T top = Data[0], last = Data[--HeapSize];
        int node = 0;
        // Popping [1, 3, 2, 5] lifts 2 to the root, then 5 fills the hole at index 2: [2, 3, 5].
        while (left(node) < HeapSize)
        {
            int child = left(node);
            if (child + 1 < HeapSize && comparator.Compare(Data[child + 1], Data[child]) < 0) child++;
            if (comparator.Compare(last, Data[child]) < 0) break;
            Data[node] = Data[child];
            node = child;
        }
        Data[node] = last;
        return top;
    }
}

public sealed class MinHeapComparator : IComparer<int>
{
    public int Compare(int x, int y) => x < y ? -1 : 1;
}

/// <summary>
/// Reverses the order: 5 against 3 gives -1, so the greatest int comes to the top.
/// </summary>
public sealed class MaxHeapComparator : IComparer<int>
{
    public int Compare(int x, int y) => x < y ? 1 : -1;
}
