/*
 * Finds the table names by reflection, then loads them all in two rounds, each through a new
 * TableContent, and prints the time with the row count.
 */
using System;
using System.Diagnostics;
using System.IO;
using System.Linq;
using ClientDataBase;

namespace Benchmarks;

/// <summary>Measures how all shipped tables are read: once as at the start of the program, when nothing is compiled, and once again.</summary>
static class TablesSubject
{
    [Subject("tables")]
    static void Measure(Bench bench)
    {
        // Cuts the fixed start and end off each class name: TableMapScriptable gives Map.
        string[] names =
        [
            .. from type in typeof(TableClassBase).Assembly.GetTypes()
               where type.IsSubclassOf(typeof(ScriptableObjectBase)) && !type.IsAbstract
               select type.Name["Table".Length..^"Scriptable".Length],
        ];
        foreach (string figure in new[] { "tables.load", "tables.load.again" })
        {
            long start = Stopwatch.GetTimestamp();
            var content = new TableContent(ContentFolder(AppContext.BaseDirectory));
            int rows = names.Sum(name => content.Load(name)!.Count);
            bench.Print(figure, Stopwatch.GetElapsedTime(start).TotalMilliseconds, $"ms for {rows} rows");
        }
    }

    /// <summary>
    /// Climbs from the given folder to the nearest one that holds "content"; if even the root has
    /// none, the null parent makes Path.Combine throw.
    /// </summary>
    internal static string ContentFolder(string from) =>
        Directory.Exists(Path.Combine(from, "content")) ? Path.Combine(from, "content") : ContentFolder(Path.GetDirectoryName(from)!);
}
