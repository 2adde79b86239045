using System.Collections.Generic;

namespace DravGame;

/// <summary>A list of floor cells: a row of the floor, or the result of a search.</summary>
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
