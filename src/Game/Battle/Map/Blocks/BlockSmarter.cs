using System.Collections.Generic;

namespace DravGame;

/// <summary>
/// The floor of the map cell by cell, and the items on each cell. Only for the simulation: methods that return a point use the match's random generator.
/// </summary>
public static partial class BlockSmarter
{
    public const int MaxDirection = 4;

    public static readonly VInt3 InvalidPt = new(1000, 1000, 1000);
    public static readonly VFixedPoint OffsetHeight = VFixedPoint.Create(0.1f);
    public static readonly VFixedPoint BlockSize = VFixedPoint.One;

    static readonly VFixedPoint half = VFixedPoint.Half;
    static readonly List<BlockList> noRows = [];

    /// <summary>Cells with items, by row. Cells of a row are in the order in which they got their first item.</summary>
    public static List<BlockList> BlockSparseArray { get; private set; } = [];

    static BlockSmarter() => Framework.StaticState.OnReset(static () =>
    {
        BlockSparseArray = [];
        CacheBlockList.Clear();
    });

    public static MapDataHolder? GetMapDataHolder() => MapDataHolder.Instance.Live();

    /// <summary>Prepares the lists of cells with items. Called when a match is set up.</summary>
    public static void InitBlockSparseArray()
    {
        BlockSparseArray = [];
        for (int row = 0; row < Rows.Count; row++) BlockSparseArray.Add(new BlockList(5));
    }

    /// <summary>Clears all lists of cells, which would keep the match in memory. Called when the scene of the match is unloaded.</summary>
    public static void ClearBlockSparseArray()
    {
        foreach (BlockList row in BlockSparseArray) row.Clear();
        BlockSparseArray.Clear();
        CacheBlockList.Clear();
    }

    /// <summary>True for a point on the map, its edges included.</summary>
    public static bool IsInMapRange(VInt3 pos) => ClampToRange(pos) == pos;

    /// <summary>Returns the row and column of the floor cell under a point. For a point outside the map, they may lie outside the floor grid.</summary>
    public static ArrayPt ConvertVec3ToArrayPt(VInt3 pos)
    {
        var (min, _) = Range();
        return new ArrayPt((int)((pos.z - min.z) / BlockSize).ToInt, (int)((pos.x - min.x) / BlockSize).ToInt);
    }

    /// <summary>Returns a random point on a floor cell.</summary>
    public static VInt3 ConvertArrayPtToVint3(FloorBlock block) => ConvertArrayPtToVint3(block, VFixedPoint.Zero);

    /// <param name="margin">Distance that the point keeps from the cell's edges.</param>
    public static VInt3 ConvertArrayPtToVint3(FloorBlock block, VFixedPoint margin)
    {
        margin = FMath.Clamp(margin, VFixedPoint.Zero, half);
        VInt3 corner = Corner(block);
        Random random = BattleEngine.Current!.RandomGenerator;
        VFixedPoint x = random.Range(corner.x + margin, corner.x + VFixedPoint.One - margin);
        VFixedPoint z = random.Range(corner.z + margin, corner.z + VFixedPoint.One - margin);
        return new VInt3(x, corner.y, z);
    }

    /// <summary>Returns the centre of a floor cell.</summary>
    public static VInt3 ConvertArrayPtToVint3Absolutely(FloorBlock block) => Corner(block) + new VInt3(half, VFixedPoint.Zero, half);

    /// <summary>Adds an item to its cell, or removes it. Items outside the map belong to the nearest cell at the edge.</summary>
    /// <param name="addOrRemove">True to add the item, false to remove it.</param>
    public static void FlagItemInBlockArray(Item item, bool addOrRemove)
    {
        // The match has no floor, or its scene was unloaded before its items.
        if (BlockSparseArray.Count == 0 || BlockSparseArray.Count != Rows.Count) return;
        ArrayPt place = ClampToGrid(ConvertVec3ToArrayPt(item.Pos));
        FloorBlock cell = Rows[place.Row][place.Column];
        cell.FlagItem(item, addOrRemove);
        if (addOrRemove && cell.CurrentItems.Count == 1) BlockSparseArray[place.Row].Add(cell);
        else if (!addOrRemove && !cell.HasItem()) BlockSparseArray[place.Row].Remove(cell);
    }

    static List<BlockList> Rows => GetMapDataHolder()?.FloorBlockArray ?? noRows;

    static (VInt3 Min, VInt3 Max) Range()
    {
        Rect range = GetMapDataHolder()?.MapRange ?? default;
        return (new VInt3(new Vec3(range.X, 0, range.Y)), new VInt3(new Vec3(range.MaxX, 0, range.MaxY)));
    }

    static VInt3 ClampToRange(VInt3 pos)
    {
        var (min, max) = Range();
        return new VInt3(FMath.Clamp(pos.x, min.x, max.x), pos.y, FMath.Clamp(pos.z, min.z, max.z));
    }

    static ArrayPt ClampToGrid(ArrayPt place) =>
        new(System.Math.Clamp(place.Row, 0, Rows.Count - 1), System.Math.Clamp(place.Column, 0, Columns - 1));

    /// <summary>Returns the corner of a cell with the lowest x and z, just above the ground.</summary>
    static VInt3 Corner(FloorBlock block)
    {
        VInt3 min = Range().Min;
        return new VInt3(min.x + BlockSize * block.ArrayPt.Column, VFixedPoint.Create(block.YCoordinate) + OffsetHeight,
            min.z + BlockSize * block.ArrayPt.Row);
    }
}
