using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using ClientDataBase;
using DravGame;
using DravGame.Framework;
using Engine.Basics;
using Engine.Running;

namespace Benchmarks.Matches;

/// <summary>Plays matches between computer heroes and tells how they went; see "tools/matches".</summary>
static class MatchesCommand
{
    public static int Run(string[] arguments)
    {
        int count = int.Parse(arguments.FirstOrDefault("20"), CultureInfo.InvariantCulture);
        int map = Number("--map", 1), first = Number("--seed", 1), longest = Number("--seconds", 400);
        string content = TablesSubject.ContentFolder(AppContext.BaseDirectory);
        var trails = new Trails();
        var all = new List<Figures>();
        for (int seed = first; seed < first + count; seed++)
        {
            StaticState.Reset();
            using Headless run = Headless.Start(content);
            run.Expect("");
            TableContent.Current = new TableContent(content);
            new LockstepManager().InitTables();
            all.Add(new PlayedMatch(run, map, seed, trails).Play(longest));
            if (count <= 5) Console.WriteLine(string.Join('\n', run.Log.Where(line => line.StartsWith("E")).GroupBy(line => line).Select(same => $"{same.Count()} × {same.Key}").Take(10)));
        }
        Print(all);
        if (Option("--picture") is { } file) trails.Save(file);
        return 0;

        int Number(string name, int otherwise) => Option(name) is { } text ? int.Parse(text, CultureInfo.InvariantCulture) : otherwise;
        string? Option(string name) => Array.IndexOf(arguments, name) is >= 0 and var at ? arguments[at + 1] : null;
    }

    static void Print(List<Figures> all)
    {
        float[] lengths = [.. all.Select(one => one.Seconds).Order()];
        float living = all.Sum(one => (float)one.Living);
        Figures worst = all.MaxBy(one => one.LongestHalt)!;
        Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"""
            won by camp 1, 2, nobody: {all.Count(one => one.Winner == 1)}, {all.Count(one => one.Winner == 2)}, {all.Count(one => one.Winner == 0)}
            seconds, shortest, median, longest: {lengths[0]:0} {lengths[lengths.Length / 2]:0} {lengths[^1]:0}
            deaths a match: {all.Average(one => one.Deaths):0.0}
            living time on the point: {all.Sum(one => one.OnPoint) / living:0.0%}
            walking without getting on: {all.Sum(one => one.Halted) / living:0.00%}, longest {worst.LongestHalt / 15f:0.0} s in match {worst.Seed} at {worst.HaltPlace}
            """));
    }
}
