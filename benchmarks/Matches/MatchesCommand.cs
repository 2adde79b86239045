using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.Globalization;
using System.IO;
using System.Linq;
using System.Text.Json;

namespace Benchmarks.Matches;

/// <summary>Plays matches between computer heroes, in several processes when there are many, and tells how they went; see "tools/matches".</summary>
static class MatchesCommand
{
    /// <summary>Smallest number of matches that is worth another process.</summary>
    const int LeastShare = 10;

    const string Usage =
        "usage: tools/matches [COUNT] [--map ID] [--heroes ID,ID,…] [--seed N] [--seconds N] [--scatter SECONDS] "
        + "[--talents] [--replay] [--picture FILE] [--processes N]";

    public static int Run(string[] arguments)
    {
        if (!IsUnderstood(arguments))
        {
            Console.Error.WriteLine(Usage);
            return 1;
        }
        int count = IsNumber(arguments.FirstOrDefault("")) ? int.Parse(arguments[0], CultureInfo.InvariantCulture) : 20;
        int map = Number("--map", 1), first = Number("--seed", 1), longest = Number("--seconds", 900), scattering = Number("--scatter", 0);
        string heroes = Option("--heroes") ?? "";
        int[] team = [.. heroes.Split(',', StringSplitOptions.RemoveEmptyEntries).Select(static id => int.Parse(id, CultureInfo.InvariantCulture))];
        if (MatchRun.FindLack(map, team) is { } lack)
        {
            Console.Error.WriteLine(lack);
            return 1;
        }
        string? picture = Option("--picture");
        try
        {
            // Finds out now, not after hours of matches, whether the file can be written.
            if (picture is not null) File.AppendAllText(picture, "");
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException or ArgumentException)
        {
            Console.Error.WriteLine($"The picture cannot be saved: {failure.Message}");
            return 1;
        }
        bool isPart = arguments.Contains("--raw"), withTalents = arguments.Contains("--talents"), isReplayed = arguments.Contains("--replay");
        int parts = isPart ? 1 : Math.Clamp(count / LeastShare, 1, Number("--processes", Environment.ProcessorCount));
        Series all = parts == 1 ? Play() : Together(Enumerable.Range(0, parts).Select(Share).ToList());
        if (isPart) Console.WriteLine(JsonSerializer.Serialize(all));
        else Print(all);
        if (picture is not null) all.Trails.Save(picture);
        return 0;

        Series Play()
        {
            var series = new Series();
            using var run = new MatchRun();
            for (int i = 0; i < count; i++)
            {
                int seed = SeedOf(i);
                Figures match = PlayOne(seed, false);
                series.Matches.Add(match);
                if (isReplayed && PlayOne(seed, true) is var again && again.Key != match.Key)
                    series.Complaints.Add($"Match {seed} turns out differently when it is replayed: {Figures.PartingOf(match, again)}");
                match.Frames.Clear();
                if (!match.HasEnded) series.Complaints.Add($"Match {seed} did not end");
            }
            series.Complaints.UnionWith(run.Errors);
            return series;

            Figures PlayOne(int seed, bool isReplay)
            {
                PlayedMatch played = run.Start(map, seed, team, withTalents, isReplay ? new Trails() : series.Trails, isReplay);
                played.Scattering = scattering;
                played.IsNoted = isReplayed;
                return played.Play(longest);
            }
        }

        Process Share(int part)
        {
            int from = count * part / parts, to = count * (part + 1) / parts;
            string[] words =
            [
                typeof(Program).Assembly.Location, "matches", Text(to - from), "--seed", Text(SeedOf(from)), "--map", Text(map),
                "--seconds", Text(longest), "--scatter", Text(scattering),
                "--heroes", heroes, "--raw", withTalents ? "--talents" : "", isReplayed ? "--replay" : "",
            ];
            return Process.Start(new ProcessStartInfo("dotnet", words) { RedirectStandardOutput = true })!;
        }

        // After the greatest seed comes 0.
        int SeedOf(int match) => first + match & int.MaxValue;
        int Number(string name, int otherwise) => Option(name) is { } text ? int.Parse(text, CultureInfo.InvariantCulture) : otherwise;
        string? Option(string name) => Array.IndexOf(arguments, name) is >= 0 and var at ? arguments[at + 1] : null;
        static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);
    }

    static bool IsUnderstood(string[] words)
    {
        for (int i = 0; i < words.Length; i++)
        {
            bool isKnown = words[i] switch
            {
                "--raw" or "--talents" or "--replay" or "" => true,
                "--picture" => ++i < words.Length,
                "--heroes" => ++i < words.Length && words[i].Split(',', StringSplitOptions.RemoveEmptyEntries).All(IsNumber),
                "--map" or "--seed" or "--scatter" => ++i < words.Length && IsNumber(words[i]),
                "--seconds" or "--processes" => ++i < words.Length && IsCount(words[i]),
                _ => i == 0 && IsCount(words[0]),
            };
            if (!isKnown) return false;
        }
        return true;
    }

    static bool IsCount(string word) => IsNumber(word) && word.Trim('0') != "";

    static bool IsNumber(string word) => int.TryParse(word, NumberStyles.None, CultureInfo.InvariantCulture, out _);

    static Series Together(List<Process> parts)
    {
        var all = new Series();
        foreach (Process part in parts)
        {
            Series one = JsonSerializer.Deserialize<Series>(part.StandardOutput.ReadToEnd())!;
            all.Matches.AddRange(one.Matches);
            all.Complaints.UnionWith(one.Complaints);
            all.Trails.Add(one.Trails);
        }
        return all;
    }

    static void Print(Series all)
    {
        List<Figures> matches = all.Matches;
        float[] lengths = [.. matches.Select(static one => one.Seconds).Order()];
        float living = matches.Sum(static one => (float)one.Living);
        Figures worst = matches.MaxBy(static one => one.LongestHalt)!;
        int camps = matches[0].Camps.Max();
        var wins = Enumerable.Range(1, camps).Append(0).Select(camp => matches.Count(one => one.Winner == camp));
        Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"""
            matches won by camps 1 to {camps}, and by nobody: {string.Join(", ", wins)}
            checksum of all frames, always the same for the same seeds: {matches.Aggregate(0, static (key, one) => key ^ one.Key):X8}
            experience of a player (highest, median, lowest): {Experience(1):0} {Experience(0.5f):0} {Experience(0):0}
            length in seconds (shortest, median, longest): {lengths[0]:0} {lengths[lengths.Length / 2]:0} {lengths[^1]:0}
            deaths per match: {matches.Average(static one => one.Deaths):0.0}
            time alive spent on the point: {matches.Sum(static one => one.OnPoint) / living:0.0%}
            time alive spent stuck while walking: {matches.Sum(static one => one.Halted) / living:0.00%}, longest {worst.LongestHalt / 15f:0.0} s in match {worst.Seed} at {worst.HaltPlace}
            """));
        PrintHeroes(matches);
        PrintTalents(matches);
        var falls = matches.SelectMany(static one => one.Falls).GroupBy(static fall => fall.Key, static fall => fall.Value).ToList();
        if (falls.Count > 0) Console.WriteLine("heroes killed by " + string.Join(", ", falls.Select(static fall => $"{fall.Key} {fall.Sum()}"))
            + $"; items picked up: {matches.Sum(static one => one.Taken)}, used: {matches.Sum(static one => one.Used)}");
        foreach (string line in all.Complaints.Take(10)) Console.WriteLine(line);

        double Experience(float place) => matches.Average(one => one.Experience.Order().ElementAt((int)(place * (one.Experience.Length - 1))));
    }

    /// <summary>Prints what each hero does in a match on average: how often it uses each skill, and the damage of the skill to heroes.</summary>
    static void PrintHeroes(List<Figures> matches)
    {
        Console.WriteLine("hero    won takedowns deaths damage healing  skill: uses damage");
        foreach (var hero in matches.SelectMany(static one => one.Deeds).GroupBy(static one => one.Hero).OrderBy(static hero => hero.Key))
        {
            int played = hero.Count();
            var skills = hero.SelectMany(static one => one.Skills).GroupBy(static skill => skill.Id).OrderBy(static skill => skill.Key)
                .Select(skill => string.Create(CultureInfo.InvariantCulture,
                    $"{skill.Key}: {skill.Sum(static use => (float)use.Times) / played:0} {skill.Sum(static use => (float)use.Damage) / played:0}"));
            Console.WriteLine(string.Create(CultureInfo.InvariantCulture,
                $"{hero.Key,4} {hero.Average(static one => one.HasWon ? 1 : 0),6:0.0%} {hero.Average(static one => one.Takedowns),9:0.0} "
                + $"{hero.Average(static one => one.Falls),6:0.0} {hero.Average(static one => one.Damage),6:0} "
                + $"{hero.Average(static one => one.Healing),7:0}  {string.Join(", ", skills)}"));
        }
    }

    /// <summary>Prints the talents with which heroes win more or less often than usual, in percentage points.</summary>
    static void PrintTalents(List<Figures> matches)
    {
        var wins = matches.SelectMany(static one => one.Heroes.SelectMany((hero, i) => one.Talents[i].Where(static id => id > 0)
            .Select(id => (Hero: hero, Talent: id, HasWon: one.Camps[i] == one.Winner)))).ToList();
        if (wins.Count == 0) return;
        var usual = wins.GroupBy(static one => one.Hero)
            .ToDictionary(static hero => hero.Key, static hero => hero.Average(static one => one.HasWon ? 100.0 : 0));
        var talents = wins.GroupBy(static one => one.Talent)
            .Select(talent => (Id: talent.Key, More: talent.Average(static one => one.HasWon ? 100.0 : 0) - usual[talent.First().Hero]))
            .OrderBy(static talent => talent.More).ToList();
        Console.WriteLine("effect of talents on wins, in percentage points: " + string.Join(", ", talents.Take(12).Concat(talents.TakeLast(12)).Distinct()
            .Select(static talent => string.Create(CultureInfo.InvariantCulture, $"{talent.Id} {talent.More:+0;-0}"))));
    }

    sealed class Series
    {
        public List<Figures> Matches { get; set; } = [];
        public HashSet<string> Complaints { get; set; } = [];
        public Trails Trails { get; set; } = new();
    }
}
