using System;
using System.Collections.Generic;
using System.Linq;
using System.Runtime.InteropServices;
using Engine.Physics;

namespace DravGame.MapData;

/// <summary>
/// Finds out from the colliders of a map on which cells of its floor characters can be placed: cells that are level, do not
/// end at a drop, and can be reached from where heroes begin. This takes too long for every start of a match, so the map's record has the result.
/// </summary>
static class FloorSurvey
{
    /// <summary>Height measurements along each side of a cell: close enough to meet a lamp post.</summary>
    const int Density = 5;

    /// <summary>Highest step, in units, that a character can climb.</summary>
    const float Step = 0.5f;

    /// <summary>
    /// Returns a hash of all that the survey of a map depends on. It is the same on every machine, and looks of things or line ends of files do not change it.
    /// </summary>
    public static string Fingerprint(MapDataHolder map)
    {
        List<Vec3> places = [.. Starts(map)];
        foreach (Collider shape in World.All<Collider>())
        {
            if (shape.IsOn && MapDataHolder.IsGround(shape)) places.AddRange([shape.Bounds.Min, shape.Bounds.Max, shape.Placement.Forward]);
        }
        ulong hash = 14695981039346656037;
        foreach (uint part in MemoryMarshal.Cast<Vec3, uint>(CollectionsMarshal.AsSpan(places))) hash = (hash ^ part) * 1099511628211;
        return hash.ToString("X16");
    }

    /// <summary>
    /// True when the map's record has another floor than its scene. Only reports it: all clients of a match must use the same floor. Surveys the map only
    /// if the fingerprint has changed.
    /// </summary>
    public static bool IsOutdated(MapDataHolder map)
    {
        if (map.FloorFingerprint is not { } known || known == Fingerprint(map)) return false;
        HashSet<FloorBlock> usable = FindUsable(map);
        return map.FloorBlockArray.Exists(row => row.Array.Exists(cell => cell.IsUsable() != usable.Contains(cell)));
    }

    /// <summary>Returns all cells on which characters can be placed.</summary>
    public static HashSet<FloorBlock> FindUsable(MapDataHolder map)
    {
        var drops = new HashSet<FloorBlock>();
        float[,] heights = Measure(map);
        for (int z = 0; z < heights.GetLength(0); z++)
        {
            for (int x = 0; x < heights.GetLength(1); x++)
            {
                if (x > 0) MarkDrop((z, x - 1), (z, x));
                if (z > 0) MarkDrop((z - 1, x), (z, x));
            }
        }
        return Reach(map, drops);

        // Marks the cell of the upper of two neighbouring points as unusable when there is a drop between them.
        void MarkDrop((int Z, int X) a, (int Z, int X) b)
        {
            float drop = heights[a.Z, a.X] - heights[b.Z, b.X];
            if (MathF.Abs(drop) <= Step) return;
            var top = drop > 0 ? a : b;
            drops.Add(map.FloorBlockArray[top.Z / Density][top.X / Density]);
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

    /// <summary>Returns the cells without drops that can be reached from any of the starts: a map can have closed rooms.</summary>
    static HashSet<FloorBlock> Reach(MapDataHolder map, HashSet<FloorBlock> drops)
    {
        var reached = new HashSet<FloorBlock>();
        var next = new Stack<ArrayPt>(Starts(map).Select(static start => BlockSmarter.ConvertVec3ToArrayPt(new VInt3(start))));
        while (next.TryPop(out ArrayPt at))
        {
            if ((uint)at.Row >= (uint)map.FloorBlockArray.Count || (uint)at.Column >= (uint)map.FloorBlockArray[0].Count) continue;
            FloorBlock cell = map.FloorBlockArray[at.Row][at.Column];
            if (drops.Contains(cell) || !reached.Add(cell)) continue;
            next.Push(new ArrayPt(at.Row - 1, at.Column));
            next.Push(new ArrayPt(at.Row + 1, at.Column));
            next.Push(new ArrayPt(at.Row, at.Column - 1));
            next.Push(new ArrayPt(at.Row, at.Column + 1));
        }
        return reached;
    }

    /// <summary>Returns all places where heroes appear.</summary>
    static IEnumerable<Vec3> Starts(MapDataHolder map) =>
        map.CampConfigHolders.SelectMany(static camp => camp.SpawnPositions)
            .Concat(map.Areas.OfType<SurvivalTransferGateArea>().SelectMany(static gate => gate.TransferPoses))
            .OfType<Placement>().Select(static point => point.Position)
            .Concat(map.HeroSpwanVIntPoints.Select(static point => point.vec3));
}
