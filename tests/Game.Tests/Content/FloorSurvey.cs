using System;
using System.Collections.Generic;
using System.Linq;
using DravGame;
using Engine.Basics;

namespace Game.Tests.Content;

/// <summary>
/// Finds out from the colliders of a map on which cells of its floor characters can be placed: cells that are level, do not
/// end at a drop, and can be reached from where heroes begin.
/// </summary>
static class FloorSurvey
{
    /// <summary>Height measurements along each side of a cell: close enough to meet a lamp post.</summary>
    const int Density = 5;

    /// <summary>Highest step, in units, that a character can climb.</summary>
    const float Step = 0.5f;

    /// <summary>Writes the states of all floor cells of the map.</summary>
    public static void Run(MapDataHolder map)
    {
        List<BlockList> rows = map.FloorBlockArray;
        foreach (BlockList row in rows) row.Array.ForEach(static cell => cell.State = FloorBlockState.USABLE);
        float[,] heights = Measure(map);
        for (int z = 0; z < heights.GetLength(0); z++)
        {
            for (int x = 0; x < heights.GetLength(1); x++)
            {
                if (x > 0) MarkDrop((z, x - 1), (z, x));
                if (z > 0) MarkDrop((z - 1, x), (z, x));
            }
        }
        var reached = Reach(map);
        foreach (BlockList row in rows)
        {
            row.Array.ForEach(cell =>
            {
                if (!reached.Contains(cell)) cell.State = FloorBlockState.UNUSABLE;
            });
        }

        // Marks the cell of the upper of two neighbouring points as unusable when there is a drop between them.
        void MarkDrop((int Z, int X) a, (int Z, int X) b)
        {
            float drop = heights[a.Z, a.X] - heights[b.Z, b.X];
            if (MathF.Abs(drop) <= Step) return;
            var top = drop > 0 ? a : b;
            rows[top.Z / Density][top.X / Density].State = FloorBlockState.UNUSABLE;
        }
    }

    static float[,] Measure(MapDataHolder map)
    {
        var heights = new float[map.FloorBlockArray.Count * Density, map.FloorBlockArray[0].Count * Density];
        for (int z = 0; z < heights.GetLength(0); z++)
        {
            for (int x = 0; x < heights.GetLength(1); x++)
                heights[z, x] = map.GroundHeight(map.MapRange.X + (x + 0.5f) / Density, map.MapRange.Y + (z + 0.5f) / Density);
        }
        return heights;
    }

    /// <summary>Returns the cells that can be reached from any place where heroes or runes appear: a map can have closed rooms.</summary>
    static HashSet<FloorBlock> Reach(MapDataHolder map)
    {
        var reached = new HashSet<FloorBlock>();
        IEnumerable<Vec3> starts = map.CampConfigHolders.SelectMany(static camp => camp.SpawnPositions).Select(static point => point.Position)
            .Concat(map.HeroSpwanVIntPoints.Select(static point => point.vec3))
            .Concat(map.Areas.OfType<SurvivalTransferGateArea>().SelectMany(static gate => gate.TransferPoses).Select(static target => target!.Position))
            .Concat(map.RunesGenerators.Select(static point => point.Placement.Position));
        var next = new Stack<ArrayPt>(starts.Select(static start => BlockSmarter.ConvertVec3ToArrayPt(new VInt3(start))));
        while (next.TryPop(out ArrayPt at))
        {
            if ((uint)at.Row >= (uint)map.FloorBlockArray.Count || (uint)at.Column >= (uint)map.FloorBlockArray[0].Count) continue;
            FloorBlock cell = map.FloorBlockArray[at.Row][at.Column];
            if (!cell.IsUsable() || !reached.Add(cell)) continue;
            next.Push(new ArrayPt(at.Row - 1, at.Column));
            next.Push(new ArrayPt(at.Row + 1, at.Column));
            next.Push(new ArrayPt(at.Row, at.Column - 1));
            next.Push(new ArrayPt(at.Row, at.Column + 1));
        }
        return reached;
    }
}
