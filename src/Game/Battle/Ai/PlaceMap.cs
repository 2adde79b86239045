using System;
using System.Collections.Generic;

namespace DravGame;

/// <summary>
/// Values by key, kept in numbered places. A new value takes the place that was freed last, else a new one at the end. Iteration
/// follows the places: this order decides who draws from the match's random generator first, so it must be the same on every client.
/// <code>for (int i = 0; i &lt; map.Places; i++) if (map.IsTaken(i)) map[i].Update();</code>
/// </summary>
public sealed class PlaceMap<T>
{
    readonly Stack<int> free = new();
    (bool IsTaken, int Key)[] keys = new (bool, int)[4];
    T[] values = new T[4];

    public int Places { get; private set; }
    public int Count => Places - free.Count;

    public bool IsTaken(int place) => keys[place].IsTaken;

    public ref T this[int place] => ref values[place];

    /// <summary>Returns the place of a key's value; -1 when the map does not contain the key.</summary>
    public int Find(int key)
    {
        for (int i = 0; i < Places; i++)
        {
            if (keys[i].IsTaken && keys[i].Key == key) return i;
        }
        return -1;
    }

    public bool Contains(int key) => Find(key) >= 0;

    /// <summary>Adds a value to the map, which must not contain the key.</summary>
    public void Add(int key, T value)
    {
        if (!free.TryPop(out int place)) place = Places++;
        if (place == values.Length)
        {
            Array.Resize(ref keys, place * 2);
            Array.Resize(ref values, place * 2);
        }
        keys[place] = (true, key);
        values[place] = value;
    }

    public void Remove(int key)
    {
        if (Find(key) is >= 0 and var place) RemoveAt(place);
    }

    public void RemoveAt(int place)
    {
        keys[place].IsTaken = false;
        values[place] = default!;
        free.Push(place);
    }

    public void Clear()
    {
        Array.Clear(keys);
        Array.Clear(values);
        free.Clear();
        Places = 0;
    }
}
