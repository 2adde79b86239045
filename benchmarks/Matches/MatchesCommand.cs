using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;

namespace Benchmarks.Matches;

/// <summary>Plays matches between computer heroes and tells how they went; see "tools/matches".</summary>
static class MatchesCommand
{
    public static int Run(string[] arguments)
    {
        int count = int.Parse(arguments.FirstOrDefault("20"), CultureInfo.InvariantCulture);
        int map = Number("--map", 1), first = Number("--seed", 1), longest = Number("--seconds", 400);
        var complaints = new HashSet<string>();
        var trails = new Trails();
        var all = new List<Figures>();
        for (int seed = first; seed < first + count; seed++)
        {
            using var run = new MatchRun();
            all.Add(run.Start(map, seed, trails).Play(longest));
            complaints.UnionWith(run.Run.Log.Where(static line => line.StartsWith("Error") || line.StartsWith("Exception")));
        }
        Print(all);
        foreach (string line in complaints.Take(10)) Console.WriteLine(line);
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
