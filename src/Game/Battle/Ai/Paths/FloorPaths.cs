using System;
using System.Collections.Generic;
using System.Numerics;
using DravGame.Framework;

namespace DravGame;

/// <summary>
/// Finds ways over the floor of the map, for whoever is played by the computer. All searches share one working memory.
/// </summary>
public static class FloorPaths
{
    /// <summary>A straight and a slanted step, as the proportion of 1 to the root of 2.</summary>
    const int Straight = 5, Slanted = 7, AnyStep = 8;

    /// <summary>More than the estimate for a whole way can grow in one step.</summary>
    const int Lists = 16;

    /// <summary>As far as a point beside the free floor still counts as on it.</summary>
    const int Slack = 1;

    /// <summary>The first place of each list of places to be opened. Lists are by estimate, and the newest place comes first.</summary>
    static readonly int[] lists = new int[Lists];

    static FloorGrid? grid;
    static Cell[] cells = [];
    static Entry[] entries = [];
    static int search, entryCount;

    /// <summary>The cells of the last way, from its end on.</summary>
    static readonly List<int> way = new(256);

    static FloorPaths() => StaticState.OnReset(static () => Read(null));

    /// <summary>What the last search in which it was met knows of a cell.</summary>
    struct Cell
    {
        public int Search, Cost;

        /// <summary>Direction of the step that led to the cell.</summary>
        public byte Step;

        public bool IsClosed;
    }

    struct Entry
    {
        public int Cell, Next;
    }

    /// <summary>Once a match, when the floor is complete.</summary>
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
    /// The corners of a way, the first one being its start. Where one cannot get there it leads as near as one can; without
    /// any floor there are no corners.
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

    /// <summary>Replaces the steps by straight lines, each as far as nothing is in the way.</summary>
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
    /// The cheapest way over neighbouring cells, always the same one where several are. Whoever comes from the other side takes
    /// them in the opposite order: on a map whose halves are alike both camps then find the same ways, and neither has the better one.
    /// </summary>
    static void Search(int start, int end)
    {
        search++;
        entryCount = 0;
        Array.Fill(lists, -1);
        int width = grid!.Width, endX = end % width, endZ = end / width, opened = -1;
        int estimate = Estimate(start % width - endX, start / width - endZ);
        // Steps that lead in opposite directions differ in this bit.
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

    // Those of the grid, as columns and rows.
    static ReadOnlySpan<sbyte> stepX => [1, 0, -1, 0, 1, -1, -1, 1];
    static ReadOnlySpan<sbyte> stepZ => [0, 1, 0, -1, 1, 1, -1, -1];

    static int Estimate(int x, int z)
    {
        (x, z) = (Math.Abs(x), Math.Abs(z));
        return Straight * Math.Max(x, z) + (Slanted - Straight) * Math.Min(x, z);
    }
}
