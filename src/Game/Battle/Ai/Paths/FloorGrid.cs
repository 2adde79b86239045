using System;
using System.Collections.Generic;
using System.Numerics;

namespace DravGame;

/// <summary>
/// The floor of the map, prepared for path search: flat arrays with a closed border around the map, and cells as indices. Only integers and fixed point are
/// used, so every client finds the same paths.
/// </summary>
sealed class FloorGrid
{
    /// <summary>Half the width of a character's body, as raw fixed-point value. Straight paths keep this distance from walls.</summary>
    static readonly long bodyHalf = Character.E0.ValueBar;

    /// <summary>Greatest difference in height, in units of the world, that a character can step up.</summary>
    static readonly VFixedPoint climb = VFixedPoint.Half;

    /// <summary>Added to a cell's squared distance in the search for the nearest free cell, when the cell is too high to step up to.</summary>
    static readonly VFixedPoint detour = VFixedPoint.Create(9);

    readonly List<BlockList> rows;
    readonly VInt3 min, max;
    readonly bool[] isFree;

    /// <summary>
    /// For each cell, a bit for every neighbour to which a character can walk, in the order of <see cref="Steps"/>. Paths do not cut corners.
    /// </summary>
    readonly byte[] ways;

    /// <summary>
    /// For each cell nine sets of neighbours that a path search tries next: one for each step that can lead to the cell, and one for the start of a path.
    /// </summary>
    readonly byte[] waysOn;

    /// <summary>Number of the connected region to which each cell belongs; 0 for cells where nobody can stand.</summary>
    readonly int[] regions;

    public FloorGrid(MapDataHolder map)
    {
        rows = map.FloorBlockArray;
        min = new VInt3(new Vec3(map.MapRange.X, 0, map.MapRange.Y));
        max = min + new VInt3(rows.Count > 0 ? rows[0].Count : 0, 0, rows.Count);
        Width = (rows.Count > 0 ? rows[0].Count : 0) + 2;
        Size = Width * (rows.Count + 2);
        Steps = [1, Width, -1, -Width, Width + 1, Width - 1, -Width - 1, -Width + 1];
        isFree = new bool[Size];
        ways = new byte[Size];
        regions = new int[Size];
        for (int row = 0; row < rows.Count; row++)
        {
            for (int column = 0; column < rows[row].Count; column++) isFree[(row + 1) * Width + column + 1] = rows[row][column].IsUsable();
        }
        for (int cell = 0; cell < Size; cell++) ways[cell] = WaysFrom(cell);
        waysOn = new byte[Size * 9];
        for (int i = 0; i < waysOn.Length; i++) waysOn[i] = (byte)(ways[i / 9] & WaysOnFrom(i / 9, i % 9));
        FindRegions();
    }

    /// <summary>Number of cells in a row of the floor, including the closed border around the map.</summary>
    public int Width { get; }

    public int Size { get; }

    /// <summary>Index offsets from a cell to its neighbours: the four straight steps, then the four diagonal ones.</summary>
    public int[] Steps { get; }

    /// <summary>
    /// Returns the steps that a path search tries next from a cell, as bits. A neighbour is left out when a path around the cell reaches it at no greater cost.
    /// </summary>
    /// <param name="step">Index of the step that led to the cell; 8 for the start of a path.</param>
    public int WaysOn(int cell, int step) => waysOn[cell * 9 + step];

    /// <summary>Returns the free cell nearest to a point, or -1. A region other than 0 restricts the search to that region.</summary>
    public int NearestFree(VInt3 point, int region, out int distance)
    {
        int column = Math.Clamp((int)((point.x - min.x).ValueBar >> 16), 0, Width - 3) + 1;
        int row = Math.Clamp((int)((point.z - min.z).ValueBar >> 16), 0, rows.Count - 1) + 1;
        for (distance = 0; distance < Math.Max(Width, rows.Count); distance++)
        {
            if (NearestOnRing(point, column, row, distance, region) is > 0 and var cell) return cell;
        }
        return -1;
    }

    public int RegionOf(int cell) => regions[cell];

    /// <summary>Returns the point of the map that is nearest to a given point.</summary>
    public VInt3 Within(VInt3 point) => new(FMath.Clamp(point.x, min.x, max.x), point.y, FMath.Clamp(point.z, min.z, max.z));

    /// <summary>Returns the centre of a floor cell, at ground height.</summary>
    public VInt3 Middle(int cell) =>
        min + new VInt3(VFixedPoint.Create(cell % Width - 1) + VFixedPoint.Half, Height(cell), VFixedPoint.Create(cell / Width - 1) + VFixedPoint.Half);

    public VFixedPoint Height(int cell) => VFixedPoint.Create(rows[cell / Width - 1][cell % Width - 1].YCoordinate);

    /// <summary>True when a character can walk straight between two points. False for points off the map, where some attacks throw heroes.</summary>
    public bool IsStraightWayFree(VInt3 from, VInt3 to)
    {
        if (Within(from) != from || Within(to) != to) return false;
        long fromX = (from.x - min.x).ValueBar, fromZ = (from.z - min.z).ValueBar, toX = (to.x - min.x).ValueBar, toZ = (to.z - min.z).ValueBar;
        return Math.Abs(toX - fromX) >= Math.Abs(toZ - fromZ)
            ? IsFreeAlong(fromX, fromZ, toX, toZ, 1, Width)
            : IsFreeAlong(fromZ, fromX, toZ, toX, Width, 1);
    }

    /// <summary>True when a character can walk along a straight line. Checks all cells that its body touches, row by row or column by column.</summary>
    bool IsFreeAlong(long along0, long across0, long along1, long across1, int alongStep, int acrossStep)
    {
        if (along0 > along1) (along0, across0, along1, across1) = (along1, across1, along0, across0);
        if (along0 == along1) return true;
        long slope = (across1 - across0 << 16) / (along1 - along0);
        // On a slanted line the character's body covers more of each row or column of cells, by up to the square root of two.
        long half = bodyHalf + (bodyHalf * Math.Abs(slope) * 27146 >> 32);
        for (long slice = along0 >> 16; slice <= along1 >> 16; slice++)
        {
            long enter = across0 + (Math.Max(0, (slice << 16) - along0) * slope >> 16);
            long leave = across0 + ((Math.Min(along1, slice + 1 << 16) - along0) * slope >> 16);
            long low = Math.Min(enter, leave) - half >> 16, high = Math.Max(enter, leave) + half >> 16;
            int cell = (int)((slice + 1) * alongStep + (low + 1) * acrossStep);
            for (; low <= high; low++, cell += acrossStep)
            {
                if (!isFree[cell]) return false;
            }
        }
        return true;
    }

    byte WaysFrom(int cell)
    {
        if (!isFree[cell]) return 0;
        int found = 0;
        for (int i = 0; i < 8; i++)
        {
            bool isOpen = isFree[cell + Steps[i]] && (i < 4 || isFree[cell + Steps[i - 4]] && isFree[cell + Steps[i - 3 & 3]]);
            if (isOpen) found |= 1 << i;
        }
        return (byte)found;
    }

    int WaysOnFrom(int cell, int step)
    {
        if (step == 8 || !isFree[cell]) return 255;
        if (step >= 4) return 1 << step | 1 << step - 4 | 1 << (step - 3 & 3);
        int on = 1 << step, right = step + 1 & 3, left = step - 1 & 3;
        // A blocked cell diagonally behind means that an obstacle ends here, so the shortest path may turn around it.
        if (!isFree[cell - Steps[step] + Steps[right]]) on |= 1 << right | 1 << step + 4;
        if (!isFree[cell - Steps[step] + Steps[left]]) on |= 1 << left | 1 << left + 4;
        return on;
    }

    void FindRegions()
    {
        var waiting = new Stack<int>();
        int region = 0;
        for (int cell = 0; cell < Size; cell++)
        {
            if (!isFree[cell] || regions[cell] > 0) continue;
            regions[cell] = ++region;
            waiting.Push(cell);
            while (waiting.TryPop(out int at))
            {
                for (int left = ways[at]; left != 0; left &= left - 1)
                {
                    int next = at + Steps[BitOperations.TrailingZeroCount(left)];
                    if (regions[next] > 0) continue;
                    regions[next] = region;
                    waiting.Push(next);
                }
            }
        }
    }

    int NearestOnRing(VInt3 point, int column, int row, int ring, int region)
    {
        (int found, VFixedPoint best) = (-1, VFixedPoint.MaxValue);
        for (int z = Math.Max(row - ring, 1); z <= Math.Min(row + ring, rows.Count); z++)
        {
            bool isEnd = Math.Abs(z - row) == ring;
            for (int x = column - ring; x <= column + ring; x += isEnd || ring == 0 ? 1 : 2 * ring)
            {
                if (x < 1 || x > Width - 2) continue;
                int cell = z * Width + x;
                if (!isFree[cell] || region > 0 && regions[cell] != region) continue;
                VFixedPoint distance = Middle(cell).XZSqrDistance(point);
                if (Height(cell) - point.y > climb) distance += detour;
                if (distance < best) (found, best) = (cell, distance);
            }
        }
        return found;
    }
}
