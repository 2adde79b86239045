using System.Collections.Generic;

namespace DravGame;

/// <summary>A row of the floor, or what a search has found.</summary>
public sealed class BlockList
{
    public List<FloorBlock> Array;

    public BlockList() => Array = [];
    public BlockList(int capacity) => Array = new List<FloorBlock>(capacity);

    public int Count => Array.Count;
    public FloorBlock this[int index] => Array[index];

    public void Add(FloorBlock block) => Array.Add(block);
    public void Remove(FloorBlock block) => Array.Remove(block);
    public void Clear() => Array.Clear();
}
