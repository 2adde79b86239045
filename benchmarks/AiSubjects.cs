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

    /// <summary>Measures the search for a path across the largest map, around walls with gaps at alternate ends.</summary>
    [Subject("path")]
    static void MeasurePaths(Bench bench)
    {
        var map = new SceneObject("Map") { Active = false };
        var holder = map.Add<MapDataHolder>();
        holder.MapRange = new Rect(0, 0, Side, Side);
        map.Active = true;
        for (int wall = 12; wall < Side; wall += 12)
        {
            for (int cell = 0; cell < Side - 20; cell++)
                holder.FloorBlockArray[wall][wall / 12 % 2 == 0 ? cell : Side - 1 - cell].State = FloorBlockState.UNUSABLE;
        }
        FloorPaths.Read(holder);
        VInt3 from = new(1, 0, 1), to = new(Side - 2, 0, Side - 2);
        var corners = new List<VInt3>();
        Action<int> find = n => { for (int i = 0; i < n; i++) FloorPaths.Find(from, to, corners); };
        bench.Time("path.query", find, "µs");
        bench.Bytes("path.query.bytes", find);
    }

    /// <summary>Measures a behaviour tree with thirty nodes, of which the last decides after all others have been asked.</summary>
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

    /// <summary>Measures a tick in the middle of a match between six computer heroes.</summary>
    [Subject("match.computers")]
    static void MeasureMatches(Bench bench)
    {
        const int crossing = 1;
        List<(double Time, long Bytes)> ticks = MiddleOf(crossing, [1, 4, 19]);
        bench.Print("match.computers", ticks.Average(static tick => tick.Time), "µs");
        bench.Print("match.computers.bytes", ticks.Average(static tick => tick.Bytes), "bytes");
    }

    /// <summary>
    /// Measures the median tick of ten computer heroes, 25 monsters and 120 experience balls. Rare work, such as for a monster that dies and is
    /// replaced once a second, shows only in the average.
    /// </summary>
    [Subject("match.growth")]
    static void MeasureGrowth(Bench bench)
    {
        const int millrace = 3;
        PrintUsual(bench, "match.growth", MiddleOf(millrace, []));
    }

    /// <summary>Measures the median tick of twelve computer heroes, 60 monsters and 100 items in the town of the survival mode.</summary>
    [Subject("match.survival")]
    static void MeasureSurvival(Bench bench)
    {
        const int fourQuarters = 7;
        PrintUsual(bench, "match.survival", MiddleOf(fourQuarters, [], Crowd));
    }

    static void PrintUsual(Bench bench, string name, List<(double Time, long Bytes)> ticks)
    {
        bench.Print(name, Bench.Median(ticks.Select(static tick => tick.Time)), "µs");
        bench.Print(name + ".bytes", Bench.Median(ticks.Select(static tick => (double)tick.Bytes)), "bytes");
        bench.Print(name + ".average", ticks.Average(static tick => tick.Time), "µs");
        bench.Print(name + ".average.bytes", ticks.Average(static tick => tick.Bytes), "bytes");
    }

    /// <summary>Heals all heroes, and replaces the monsters and items that are gone.</summary>
    static void Crowd(BattleEngine engine)
    {
        const int monsters = 60, items = 100, burr = 10201, bandage = 30006;
        foreach (Character hero in engine.GetCharacters(CharacterType.Player)) hero.AddHP(hero.MaxHP);
        int living = 0;
        foreach (Character monster in engine.GetCharacters(CharacterType.Monster)) living += monster.Alive ? 1 : 0;
        for (int i = living; i < monsters; i++)
            engine.CharacterMgr.Spawn(burr, 0, CharacterType.Monster, BlockSmarter.RandomWalkablePt(engine), VInt3.forward, true);
        for (int i = engine.ItemMgr.GetItemList().Count; i < items; i++)
            engine.ItemMgr.CreateItem((eItemID)bandage, BlockSmarter.RandomWalkablePt(engine));
    }

    /// <summary>
    /// Returns time and allocations of each tick in the middle of some matches, which are repeated until the compiler has optimised the code.
    /// </summary>
    static List<(double Time, long Bytes)> MiddleOf(int map, int[] heroes, Action<BattleEngine>? prepare = null)
    {
        const int matches = 5;
        List<(double Time, long Bytes)> ticks = [];
        Bench.WarmUp(() =>
        {
            ticks = [.. Enumerable.Range(1, matches).SelectMany(seed => MiddleOf(map, seed, heroes, prepare))];
            return Bench.Median(ticks.Select(static tick => tick.Time));
        });
        return ticks;
    }

    /// <summary>Returns time and allocations of each tick during forty seconds of a match that has run for as long already.</summary>
    /// <param name="prepare">Called before each tick, and not measured.</param>
    static List<(double Time, long Bytes)> MiddleOf(int map, int seed, int[] heroes, Action<BattleEngine>? prepare = null)
    {
        const int ticks = 40 * 15;
        using var run = new MatchRun();
        PlayedMatch match = run.Start(map, seed, heroes, withTalents: false, new Trails());
        for (int i = 0; i < ticks; i++)
        {
            prepare?.Invoke(match.Engine);
            match.Step(1);
        }
        var taken = new List<(double, long)>(ticks);
        for (int i = 0; i < ticks; i++)
        {
            prepare?.Invoke(match.Engine);
            long allocated = GC.GetAllocatedBytesForCurrentThread(), start = Stopwatch.GetTimestamp();
            match.Step(1);
            taken.Add((Stopwatch.GetElapsedTime(start).TotalMicroseconds, GC.GetAllocatedBytesForCurrentThread() - allocated));
        }
        return taken;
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
