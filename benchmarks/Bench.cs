using System;
using System.Diagnostics;
using System.Globalization;

namespace Benchmarks;

/// <summary>Measures and prints figures; skips those that were not asked for.</summary>
public sealed class Bench(string prefix)
{
    const int Runs = 15;
    const double RunMilliseconds = 10, WarmUpMilliseconds = 2000;

    public bool Wants(string name) => name.StartsWith(prefix, StringComparison.Ordinal);

    /// <summary>What one call takes, in "ns" or "µs"; <paramref name="repeat"/> makes as many calls as it is told.</summary>
    public void Time(string name, Action<int> repeat, string unit = "ns")
    {
        if (!Wants(name)) return;
        int calls = WarmUp(repeat);
        var runs = new double[Runs];
        for (int i = 0; i < Runs; i++) runs[i] = Milliseconds(repeat, calls) * 1e6 / calls;
        Array.Sort(runs);
        Print(name, runs[Runs / 2] / (unit == "µs" ? 1000 : 1), unit);
    }

    /// <summary>Bytes that one call takes from the heap.</summary>
    public void Bytes(string name, Action<int> repeat)
    {
        if (!Wants(name)) return;
        int calls = WarmUp(repeat);
        long before = GC.GetAllocatedBytesForCurrentThread();
        repeat(calls);
        Print(name, (double)(GC.GetAllocatedBytesForCurrentThread() - before) / calls, "bytes");
    }

    /// <summary>A figure that the subject measured itself.</summary>
    public void Print(string name, double value, string unit)
    {
        if (Wants(name)) Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{name} {value:0.###} {unit}"));
    }

    /// <summary>Runs until the compiler has done its best, and tells how many calls fill one run.</summary>
    static int WarmUp(Action<int> repeat)
    {
        int calls = 1;
        var clock = Stopwatch.StartNew();
        for (int i = 0; i < 50 || clock.Elapsed.TotalMilliseconds < WarmUpMilliseconds; i++)
        {
            double taken = Milliseconds(repeat, calls);
            if (taken < RunMilliseconds / 2 && calls < 1 << 30) calls *= 2;
            else if (taken > RunMilliseconds * 2 && calls > 1) calls /= 2;
            if (clock.Elapsed.TotalSeconds > 5) break;
        }
        return calls;
    }

    static double Milliseconds(Action<int> repeat, int calls)
    {
        long start = Stopwatch.GetTimestamp();
        repeat(calls);
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }
}
