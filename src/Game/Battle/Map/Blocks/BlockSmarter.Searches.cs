using System;

namespace DravGame;

// Searches for places on the floor. All searches return the same cached list: read it before the next search.
public static partial class BlockSmarter
{
    /// <summary>Largest difference in height, in units of the world, between floor cells that count as equally high.</summary>
    static readonly VFixedPoint sameHeight = VFixedPoint.Create(2.5f);

    public static BlockList CacheBlockList { get; } = new(50);

    static int Columns => Rows is [var first, ..] ? first.Count : 0;

    /// <summary>
    /// Returns a random point on the floor cell that contains a point. A point outside the map is moved to the map's edge first. The cell may be blocked.
    /// </summary>
    public static VInt3 GetArrayPtInMapRange(VInt3 pos)
    {
        ArrayPt place = ConvertVec3ToArrayPt(ClampToRange(pos));
        return IsOnGrid(place) ? ConvertArrayPtToVint3(Rows[place.Row][place.Column]) : VInt3.zero;
    }

    /// <summary>
    /// Returns a random free point in one of the equal regions into which the map is divided, <paramref name="logicBlockCount"/> along each side.
    /// </summary>
    public static VInt3 GetHeroGeneratePos(BattleEngine engine, int index, int logicBlockCount)
    {
        var (startRow, rows) = Region(Rows.Count, index / logicBlockCount, logicBlockCount);
        var (startColumn, columns) = Region(Columns, index % logicBlockCount, logicBlockCount);
        CacheBlockList.Clear();
        for (int row = startRow; row < startRow + rows; row++)
        {
            for (int column = startColumn; column < startColumn + columns; column++) CacheIf(Rows[row][column].IsUsable(), Rows[row][column]);
        }
        return PickCached(engine);
    }

    /// <summary>
    /// Returns the free cells without items around a point. Each is <paramref name="rMin"/> to <paramref name="rMax"/> rows and also <paramref name="rMin"/> to
    /// <paramref name="rMax"/> columns away from the point's cell.
    /// </summary>
    public static BlockList GetNeighborBlockWithoutItem(VInt3 originPos, int rMin, int rMax, bool keepSameHeight, bool includeOrigin)
    {
        CacheBlockList.Clear();
        if (Columns == 0) return CacheBlockList;
        ArrayPt middle = ConvertVec3ToArrayPt(originPos);
        FloorBlock? origin = IsOnGrid(middle) ? Rows[middle.Row][middle.Column] : null;
        ArrayPt from = ClampToGrid(new ArrayPt(middle.Row - rMax, middle.Column - rMax));
        ArrayPt to = ClampToGrid(new ArrayPt(middle.Row + rMax, middle.Column + rMax));
        for (int row = from.Row; row <= to.Row; row++)
        {
            for (int column = from.Column; column <= to.Column; column++)
            {
                FloorBlock cell = Rows[row][column];
                if (Math.Abs(row - middle.Row) < rMin || Math.Abs(column - middle.Column) < rMin) continue;
                if (!cell.IsUsable() || cell.HasItem() || cell == origin && !includeOrigin) continue;
                if (keepSameHeight && origin is not null && (originPos.y - VFixedPoint.Create(cell.YCoordinate)).Abs() > sameHeight) continue;
                CacheBlockList.Add(cell);
            }
        }
        return CacheBlockList;
    }

    /// <summary>
    /// Returns the floor cells with items that are at most <paramref name="r"/> rows and columns away from a point's cell. Cells of a row are in the order in
    /// which they got their first item.
    /// </summary>
    public static BlockList GetNeighborBlockWithItem(VInt3 originPos, int r)
    {
        CacheBlockList.Clear();
        ArrayPt middle = ConvertVec3ToArrayPt(originPos);
        for (int row = Math.Max(middle.Row - r, 0); row <= Math.Min(middle.Row + r, BlockSparseArray.Count - 1); row++)
        {
            BlockList cells = BlockSparseArray[row];
            for (int i = 0; i < cells.Count; i++) CacheIf(Math.Abs(cells[i].ArrayPt.Column - middle.Column) <= r, cells[i]);
        }
        return CacheBlockList;
    }

    /// <summary>Returns a random point on the free floor cell that is nearest to a place.</summary>
    public static VInt3 GetWalkablePosNearby(VInt3 originPos) => NearestUsable(originPos) is { } cell ? ConvertArrayPtToVint3(cell) : InvalidPt;

    /// <summary>Returns the floor below a point; above a blocked cell, the centre of the nearest free one. Without a floor returns the point itself.</summary>
    public static VInt3 GetFloorBelow(VInt3 pos)
    {
        if (NearestUsable(pos) is not { } cell) return pos;
        VInt3 centre = ConvertArrayPtToVint3Absolutely(cell);
        return cell.ArrayPt == ConvertVec3ToArrayPt(pos) ? pos.SetV3Y(centre.y) : centre;
    }

    /// <summary>
    /// Returns the height of the highest free floor cell whose centre is within a horizontal distance of a point; without any, that of the floor below the point.
    /// </summary>
    public static VFixedPoint GetHighestFloor(VInt3 pos, VFixedPoint distance)
    {
        ArrayPt middle = ConvertVec3ToArrayPt(pos);
        int reach = (int)distance.ToInt + 1;
        VFixedPoint? highest = null;
        for (int row = middle.Row - reach; row <= middle.Row + reach; row++)
        {
            for (int column = middle.Column - reach; column <= middle.Column + reach; column++)
            {
                if (Usable(row, column) is not { } cell) continue;
                VInt3 floor = ConvertArrayPtToVint3Absolutely(cell);
                if (floor.XZSqrDistance(pos) <= distance * distance && !(floor.y <= highest)) highest = floor.y;
            }
        }
        return highest ?? GetFloorBelow(pos).y;
    }

    /// <summary>Returns a random point on any free cell of the map.</summary>
    public static VInt3 RandomWalkablePt(BattleEngine engine)
    {
        if (!HasUsable()) return InvalidPt;
        while (true)
        {
            int row = engine.RandomGenerator.Range(0, Rows.Count), column = engine.RandomGenerator.Range(0, Columns);
            if (Usable(row, column) is { } cell) return ConvertArrayPtToVint3(cell);
        }
    }

    /// <summary>
    /// Returns a random landing place for scattered items: a point on one side, chosen at random, of the square around <paramref name="origin"/> whose sides
    /// are <paramref name="radius"/> away from it.
    /// </summary>
    public static VInt3 NewRandomWalkablePtWithRadius(BattleEngine engine, VInt3 origin, VFixedPoint radius)
    {
        if (Columns == 0 || !IsInMapRange(origin)) return InvalidPt;
        ArrayPt middle = ConvertVec3ToArrayPt(origin);
        int first = engine.RandomGenerator.Range(0, MaxDirection);
        for (int i = 0; i < MaxDirection; i++)
        {
            if (CalcSingleDirectionBlocks(middle, (int)radius.ToInt, (first + i) % MaxDirection)) break;
        }
        return PickCached(engine);
    }

    /// <param name="direction">Side of the square around <paramref name="originPt"/>: 0 and 1 for low and high z, 2 and 3 for low and high x.</param>
    public static bool CalcSingleDirectionBlocks(ArrayPt originPt, int radius, int direction)
    {
        CacheBlockList.Clear();
        ArrayPt min = ClampToGrid(new ArrayPt(originPt.Row - radius, originPt.Column - radius));
        ArrayPt max = ClampToGrid(new ArrayPt(originPt.Row + radius, originPt.Column + radius));
        switch (direction)
        {
            case 0: max.Row = min.Row; break;
            case 1: min.Row = max.Row; break;
            case 2: max.Column = min.Column; break;
            case 3: min.Column = max.Column; break;
        }
        for (int row = min.Row; row <= max.Row; row++)
        {
            for (int column = min.Column; column <= max.Column; column++) CacheIf(Rows[row][column].IsExplosible(), Rows[row][column]);
        }
        return CacheBlockList.Count > 0;
    }

    /// <summary>Returns one of several equal parts of a range of cells. Cells left over become gaps between the parts.</summary>
    static (int Start, int Length) Region(int cells, int index, int regions)
    {
        int length = cells / regions, left = cells % regions, start = index * length;
        if (left > 0) start += index / ((regions + left - 1) / left);
        return (start, length);
    }

    /// <summary>Returns the free floor cell that is nearest to a place; null for none. Searches ring by ring.</summary>
    static FloorBlock? NearestUsable(VInt3 pos)
    {
        if (Columns == 0) return null;
        ArrayPt middle = ClampToGrid(ConvertVec3ToArrayPt(ClampToRange(pos)));
        FloorBlock? found = Usable(middle.Row, middle.Column);
        for (int ring = 1; found is null && ring < Math.Max(Rows.Count, Columns); ring++) found = UsableOnRing(middle, ring);
        return found;
    }

    /// <summary>
    /// Returns a free floor cell on a square ring around a middle cell; null for none. Searches the ring's first and last row without the corners, then its
    /// first and last column with them.
    /// </summary>
    static FloorBlock? UsableOnRing(ArrayPt middle, int ring)
    {
        for (int column = middle.Column - ring + 1; column < middle.Column + ring; column++)
        {
            if ((Usable(middle.Row - ring, column) ?? Usable(middle.Row + ring, column)) is { } found) return found;
        }
        for (int row = middle.Row - ring; row <= middle.Row + ring; row++)
        {
            if ((Usable(row, middle.Column - ring) ?? Usable(row, middle.Column + ring)) is { } found) return found;
        }
        return null;
    }

    static FloorBlock? Usable(int row, int column) =>
        IsOnGrid(new ArrayPt(row, column)) && Rows[row][column] is var cell && cell.IsUsable() ? cell : null;

    static bool HasUsable()
    {
        for (int row = 0; row < Rows.Count; row++)
        {
            for (int column = 0; column < Columns; column++)
            {
                if (Usable(row, column) is not null) return true;
            }
        }
        return false;
    }

    static bool IsOnGrid(ArrayPt place) => (uint)place.Row < (uint)Rows.Count && (uint)place.Column < (uint)Columns;

    static void CacheIf(bool fits, FloorBlock cell)
    {
        if (fits) CacheBlockList.Add(cell);
    }

    static VInt3 PickCached(BattleEngine engine) => CacheBlockList.Count == 0
        ? InvalidPt
        : ConvertArrayPtToVint3(CacheBlockList[engine.RandomGenerator.Range(0, CacheBlockList.Count)]);
}
