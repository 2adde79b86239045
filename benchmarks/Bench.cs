using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.Globalization;
using System.Linq;

namespace Benchmarks;

/// <summary>Takes the measurements of benchmarks and prints them; skips those that were not asked for.</summary>
public sealed class Bench(string prefix)
{
    const int Runs = 15;
    const double RunMilliseconds = 10;

    public bool Wants(string name) => name.StartsWith(prefix, StringComparison.Ordinal);

    /// <summary>Measures the time of one call in "ns" or "µs". <paramref name="repeat"/> makes the calls; its argument is their number.</summary>
    public void Time(string name, Action<int> repeat, string unit = "ns")
    {
        if (!Wants(name)) return;
        int calls = WarmUp(repeat);
        var runs = new double[Runs];
        for (int i = 0; i < Runs; i++) runs[i] = Milliseconds(repeat, calls) * 1e6 / calls;
        Print(name, Median(runs) / (unit == "µs" ? 1000 : 1), unit);
    }

    /// <summary>
    /// Measures the bytes that one call usually allocates on the heap. Rare events, such as an item that appears once in a thousand ticks of a match, do not
    /// count: they would show in one measurement and not in the next.
    /// </summary>
    public void Bytes(string name, Action<int> repeat)
    {
        if (!Wants(name)) return;
        int calls = WarmUp(repeat);
        var runs = new double[Runs];
        for (int i = 0; i < Runs; i++)
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            repeat(calls);
            runs[i] = (double)(GC.GetAllocatedBytesForCurrentThread() - before) / calls;
        }
        Print(name, Median(runs), "bytes");
    }

    /// <summary>Prints a figure that a benchmark has measured itself.</summary>
    public void Print(string name, double value, string unit)
    {
        if (Wants(name)) Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{name} {value:0.###} {unit}"));
    }

    /// <summary>Repeats a measurement until the compiler has optimised the code: until the median no longer falls.</summary>
    public static void WarmUp(Func<double> measure)
    {
        const int calmRounds = 3, longestSeconds = 30;
        double best = double.MaxValue;
        var clock = Stopwatch.StartNew();
        for (int calm = 0; calm < calmRounds && clock.Elapsed.TotalSeconds < longestSeconds; calm++)
        {
            double median = measure();
            if (median < best * 0.97) calm = -1;
            best = Math.Min(best, median);
        }
    }

    public static double Median(IEnumerable<double> values) => values.Order().ToList() is var sorted ? sorted[sorted.Count / 2] : 0;

    /// <summary>Lets the compiler optimise the code, and returns how many calls take about <see cref="RunMilliseconds"/>.</summary>
    static int WarmUp(Action<int> repeat)
    {
        const double roundMilliseconds = 500;
        int calls = 1;
        WarmUp(() =>
        {
            var runs = new List<double>();
            for (var clock = Stopwatch.StartNew(); clock.Elapsed.TotalMilliseconds < roundMilliseconds;)
            {
                double taken = Milliseconds(repeat, calls);
                runs.Add(taken / calls);
                if (taken < RunMilliseconds / 2 && calls < 1 << 30) calls *= 2;
                else if (taken > RunMilliseconds * 2 && calls > 1) calls /= 2;
            }
            return Median(runs);
        });
        return calls;
    }

    static double Milliseconds(Action<int> repeat, int calls)
    {
        long start = Stopwatch.GetTimestamp();
        repeat(calls);
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }
}
