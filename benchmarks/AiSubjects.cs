using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.Linq;
using System.Xml.Linq;
using Benchmarks.Matches;
using DravGame;
using Engine.Basics;
using Engine.Scenes;

namespace Benchmarks;

static class AiSubjects
{
    const int Side = 96;

    /// <summary>Across the largest map, around walls with a gap at their ends by turns.</summary>
    [Subject("path")]
    static void MeasurePaths(Bench bench)
    {
        var map = new SceneObject("Map") { Active = false };
        var holder = map.Add<MapDataHolder>();
        holder.MapRange = new Rect(0, 0, Side, Side);
        map.Active = true;
        for (int wall = 12; wall < Side; wall += 12)
        {
            for (int cell = 0; cell < Side - 20; cell++) holder.FloorBlockArray[wall][wall / 12 % 2 == 0 ? cell : Side - 1 - cell].State = FloorBlockState.UNUSABLE;
        }
        FloorPaths.Read(holder);
        VInt3 from = new(1, 0, 1), to = new(Side - 2, 0, Side - 2);
        var corners = new List<VInt3>();
        Action<int> find = n => { for (int i = 0; i < n; i++) FloorPaths.Find(from, to, corners); };
        bench.Time("path.query", find, "µs");
        bench.Bytes("path.query.bytes", find);
    }

    /// <summary>Thirty nodes, of which the last decides after all others have been asked.</summary>
    [Subject("tree")]
    static void MeasureTrees(Bench bench)
    {
        var rows = Enumerable.Range(0, 9).Select(i => $"""
            <all if="not IsHurt({i}) or Health above {i}" when="Health below {i} and IsHurt(2)"><do call="Walk(Place, 1.5)"/><do call="Rest"/></all>
            """);
        XElement file = XElement.Parse($"""<first>{string.Concat(rows)}<do if="Health above 9" call="Rest"/><do call="Walk(Place, 0.5)"/></first>""");
        var run = new TreeRun(TreeReader.Read(file, typeof(Walker)), new Walker());
        int frame = 0;
        Action<int> step = n => { for (int i = 0; i < n; i++) run.Step(frame++); };
        bench.Time("tree.tick", step, "µs");
        bench.Bytes("tree.tick.bytes", step);
    }

    /// <summary>Six computer heroes on Crossing.</summary>
    [Subject("match.computers")]
    static void MeasureMatches(Bench bench) => MeasureMiddle(bench, "match.computers", map: 1, [1, 4, 19], matches: 9);

    /// <summary>Ten computer heroes on Millrace, with 25 monsters and 120 balls.</summary>
    [Subject("match.growth")]
    static void MeasureGrowth(Bench bench) => MeasureMiddle(bench, "match.growth", map: 3, [], matches: 5);

    /// <summary>A tick in the middle of a match: the median of some matches.</summary>
    static void MeasureMiddle(Bench bench, string name, int map, int[] heroes, int matches)
    {
        const int second = 15;
        var times = new double[matches];
        long bytes = 0;
        for (int i = 0; i < matches; i++)
        {
            using var run = new MatchRun();
            PlayedMatch match = run.Start(map, i + 1, heroes, withTalents: false, new Trails());
            match.Step(40 * second);
            long allocated = GC.GetAllocatedBytesForCurrentThread(), start = Stopwatch.GetTimestamp();
            match.Step(40 * second);
            times[i] = Stopwatch.GetElapsedTime(start).TotalMicroseconds / (40 * second);
            bytes += GC.GetAllocatedBytesForCurrentThread() - allocated;
        }
        Array.Sort(times);
        bench.Print(name, times[matches / 2], "µs");
        bench.Print(name + ".bytes", (double)bytes / matches / (40 * second), "bytes");
    }

    public sealed class Walker : TreeAgent
    {
        public int Health = 9;
        public VInt3 Place;

        public bool IsHurt(int level) => Health < level;
        public TreeStatus Walk(VInt3 to, VFixedPoint speed) => to.x > speed ? TreeStatus.Success : TreeStatus.Running;
        public TreeStatus Rest() => TreeStatus.Running;
    }
}
