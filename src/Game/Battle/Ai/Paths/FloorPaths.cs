using System;
using System.Collections.Generic;
using System.Numerics;
using DravGame.Framework;

namespace DravGame;

/// <summary>Finds paths over the floor of the map for characters controlled by the computer. All searches share the same buffers.</summary>
public static class FloorPaths
{
    /// <summary>Cost of a path's step to a neighbouring cell in the same row or column.</summary>
    const int Straight = 5;

    /// <summary>Cost of a path's diagonal step to a neighbouring cell: about the square root of 2 times that of a straight step.</summary>
    const int Slanted = 7;

    /// <summary>Stands in for the previous step at the start of a path, where there is none: the search goes on in all directions.</summary>
    const int AnyStep = 8;

    /// <summary>Number of buckets for the open cells of a path search. It must exceed the growth of a path's estimated cost in one step.</summary>
    const int Lists = 16;

    /// <summary>Number of cells by which a point may lie beside the free floor and still count as reachable.</summary>
    const int Slack = 1;

    /// <summary>
    /// Index of the first entry in each bucket of open cells; -1 for an empty one. Buckets are by estimated cost, the newest entry comes first.
    /// </summary>
    static readonly int[] lists = new int[Lists];

    static FloorGrid? grid;
    static Cell[] cells = [];
    static Entry[] entries = [];
    static int search, entryCount;

    /// <summary>Cells of the last path found, from its end to its start.</summary>
    static readonly List<int> way = new(256);

    static FloorPaths() => StaticState.OnReset(static () => Read(null));

    /// <summary>What a path search knows about a cell. Left over from an earlier search, and ignored, when its search number is not the current one.</summary>
    struct Cell
    {
        public int Search, Cost;

        /// <summary>
        /// Direction in which the path search entered the cell, as an index in <see cref="FloorGrid.Steps"/>; <see cref="AnyStep"/> for the start.
        /// </summary>
        public byte Step;

        public bool IsClosed;
    }

    struct Entry
    {
        public int Cell, Next;
    }

    /// <summary>Reads the floor of a map. Called once a match, when the floor is complete; null removes the floor.</summary>
    public static void Read(MapDataHolder? map)
    {
        grid = map is { FloorBlockArray.Count: > 0 } ? new FloorGrid(map) : null;
        cells = new Cell[grid?.Size ?? 0];
        entries = new Entry[cells.Length * 2];
        search = 0;
    }

    public static bool IsReachable(VInt3 from, VInt3 to) =>
        grid is not null && grid.NearestFree(from, 0, out _) is >= 0 and var start
        && grid.NearestFree(to, grid.RegionOf(start), out int distance) >= 0 && distance <= Slack;

    /// <summary>
    /// Fills a list with the corners of a path, from its start on. When the destination cannot be reached the path ends as near to it as possible; without a
    /// floor the list stays empty.
    /// </summary>
    public static void Find(VInt3 from, VInt3 to, List<VInt3> corners)
    {
        corners.Clear();
        if (grid is null || grid.NearestFree(from, 0, out int offStart) is not (>= 0 and var start)) return;
        to = grid.Within(to);
        int end = grid.NearestFree(to, grid.RegionOf(start), out int offEnd);
        VInt3 last = offEnd > 0 ? grid.Middle(end) : to.SetV3Y(grid.Height(end));
        corners.Add(from);
        if (offStart > 0) corners.Add(grid.Middle(start));
        if (!grid.IsStraightWayFree(corners[^1], last))
        {
            Search(start, end);
            Straighten(last, corners);
        }
        corners.Add(last);
    }

    /// <summary>Joins the steps of the last path into straight lines, each as long as nothing is in the way.</summary>
    static void Straighten(VInt3 last, List<VInt3> corners)
    {
        VInt3 ahead = grid!.Middle(way[^1]);
        for (int i = way.Count - 2; i >= 0; i--)
        {
            VInt3 next = i == 0 ? last : grid.Middle(way[i]);
            if (!grid.IsStraightWayFree(corners[^1], next)) corners.Add(ahead);
            ahead = next;
        }
    }

    /// <summary>
    /// Finds the cheapest path over neighbouring cells, always the same one among equals. Paths in opposite directions try the steps in opposite order: on a
    /// symmetric map both camps then find symmetric paths, and neither has an advantage.
    /// </summary>
    static void Search(int start, int end)
    {
        search++;
        entryCount = 0;
        Array.Fill(lists, -1);
        int width = grid!.Width, endX = end % width, endZ = end / width, opened = -1;
        int estimate = Estimate(start % width - endX, start / width - endZ);
        // Indices of opposite steps to neighbouring cells differ only in the bit with the value 2.
        int opposite = start % width > endX || start % width == endX && start > end ? 2 : 0;
        Open(start, 0, AnyStep, estimate);
        while (opened != end)
        {
            opened = TakeNext(ref estimate);
            ref Cell known = ref cells[opened];
            if (known.IsClosed) continue;
            known.IsClosed = true;
            int x = opened % width - endX, z = opened / width - endZ;
            int left = grid.WaysOn(opened, known.Step);
            if (opposite != 0) left = (left & 0x33) << 2 | (left & 0xCC) >> 2;
            for (; left != 0; left &= left - 1)
            {
                int step = BitOperations.TrailingZeroCount(left) ^ opposite;
                int next = opened + grid.Steps[step], cost = known.Cost + (step < 4 ? Straight : Slanted);
                if (cells[next].Search == search && cells[next].Cost <= cost) continue;
                Open(next, cost, step, cost + Estimate(x + stepX[step], z + stepZ[step]));
            }
        }
        way.Clear();
        for (; opened != start; opened -= grid.Steps[cells[opened].Step]) way.Add(opened);
        way.Add(start);
    }

    static void Open(int cell, int cost, int step, int estimate)
    {
        cells[cell] = new Cell { Search = search, Cost = cost, Step = (byte)step };
        if (entryCount == entries.Length) Array.Resize(ref entries, entryCount * 2);
        entries[entryCount] = new Entry { Cell = cell, Next = lists[estimate % Lists] };
        lists[estimate % Lists] = entryCount++;
    }

    static int TakeNext(ref int estimate)
    {
        while (lists[estimate % Lists] < 0) estimate++;
        ref int first = ref lists[estimate % Lists];
        Entry entry = entries[first];
        first = entry.Next;
        return entry.Cell;
    }

    /// <summary>Column offset of each step to a neighbouring cell, in the order of <see cref="FloorGrid.Steps"/>.</summary>
    static ReadOnlySpan<sbyte> stepX => [1, 0, -1, 0, 1, -1, -1, 1];

    /// <summary>Row offset of each step to a neighbouring cell, in the order of <see cref="FloorGrid.Steps"/>.</summary>
    static ReadOnlySpan<sbyte> stepZ => [0, 1, 0, -1, 1, 1, -1, -1];

    static int Estimate(int x, int z)
    {
        (x, z) = (Math.Abs(x), Math.Abs(z));
        return Straight * Math.Max(x, z) + (Slanted - Straight) * Math.Min(x, z);
    }
}
