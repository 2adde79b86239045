using System.Collections.Generic;

namespace DravGame;

/// <summary>One square unit of the map's floor, and the items that lie on it.</summary>
public sealed partial class FloorBlock(SceneObject? owner, ArrayPt arrayPt, float yCoordinate) : BlockBase(owner, arrayPt, yCoordinate)
{
    List<Item>? currentItems;

    public FloorBlockState State;

    public List<Item> CurrentItems => currentItems ??= [];

    public bool HasItem() => currentItems is { Count: > 0 };
    public bool IsUsable() => State == FloorBlockState.USABLE;
    public bool IsExplosible() => State is FloorBlockState.USABLE or FloorBlockState.EXPLOSIBLE;

    /// <summary>Updates the list of items that lie on the floor cell.</summary>
    /// <param name="addOrRemove">True to add the item, false to remove it.</param>
    public void FlagItem(Item item, bool addOrRemove)
    {
        if (addOrRemove) CurrentItems.Add(item);
        else CurrentItems.Remove(item);
    }
}
