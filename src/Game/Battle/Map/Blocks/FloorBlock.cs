using System.Collections.Generic;
using Engine.Visuals;

namespace DravGame;

/// <summary>One square unit of the map's floor, and the items that lie on it.</summary>
public sealed class FloorBlock(SceneObject? owner, ArrayPt arrayPt, float yCoordinate) : BlockBase(owner, arrayPt, yCoordinate)
{
    /// <summary>Green, yellow and red, by state.</summary>
    public static readonly Colour[] FloorColors = [new(0, 1, 0, 80 / 255f), new(1, 1, 0, 80 / 255f), new(1, 0, 0, 80 / 255f)];

    List<Item>? currentItems;

    public FloorBlockState State;

    public List<Item> CurrentItems => currentItems ??= [];

    public bool HasItem() => currentItems is { Count: > 0 };
    public bool IsUsable() => State == FloorBlockState.USABLE;
    public bool IsExplosible() => State is FloorBlockState.USABLE or FloorBlockState.EXPLOSIBLE;

    /// <param name="addOrRemove">True when the item comes.</param>
    public void FlagItem(Item item, bool addOrRemove)
    {
        if (addOrRemove) CurrentItems.Add(item);
        else CurrentItems.Remove(item);
    }

    public override void SetState(FloorBlockState state)
    {
        if (state == FloorBlockState.COUNT) return;
        State = state;
        if (Owner.Live()?.Get<MeshView>()?.Material.Live() is { } shared) shared.Colour = FloorColors[(int)state];
    }

    public override void SetStateRecursively() => SetState(State switch
    {
        FloorBlockState.USABLE => FloorBlockState.EXPLOSIBLE,
        FloorBlockState.EXPLOSIBLE => FloorBlockState.UNUSABLE,
        _ => FloorBlockState.USABLE,
    });
}
