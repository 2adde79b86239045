using System;
using System.Diagnostics;
using System.IO;
using ClientDataBase;
using DravGame;
using Engine.Input;
using Engine.Running;

namespace Benchmarks;

/// <summary>Measures the arena as "./play" opens it.</summary>
static class ArenaSubject
{
    const string Hero = "Root-Actor/Ranger/Model", Entrance = "Entrance/Entrance_Canvas", Loading = "/LoadingPanel";

    /// <summary>Measures a frame without drawing it, while a key is held that walks the hero against a wall.</summary>
    [Subject("arena")]
    static void Prepare(Bench bench)
    {
        using var run = Headless.Start(Desktop.Program.ContentFolder, 1280, 720);
        TableContent.Current = new TableContent(Desktop.Program.ContentFolder);
        run.Expect("");
        StartEntrance.OpenWithoutSignIn(() => run.Frames(1, 0));
        ProcessDebugLevel.Play(15, 1);
        do run.Frames(60, 1 / 60f);
        while (DravUIManager.Instance.IsLoading);
        run.Keep(Key.W);
        run.Frames(600, 1 / 60f);
        long start = Stopwatch.GetTimestamp(), bytes = GC.GetAllocatedBytesForCurrentThread();
        const int frames = 2000;
        for (int i = 0; i < frames; i++) Loop.Frame(1 / 60f);
        bench.Print("arena.prepare", Stopwatch.GetElapsedTime(start).TotalMicroseconds / frames, "µs");
        bench.Print("arena.prepare.bytes", (double)(GC.GetAllocatedBytesForCurrentThread() - bytes) / frames, "bytes");
    }

    /// <summary>Measures the time from the start of the built program to its entrance screen.</summary>
    [Subject("start")]
    static void Start(Bench bench) => MeasureStart(bench, "start", Entrance);

    /// <summary>Measures the time from the start of the built program to the first frame with the hero under control.</summary>
    [Subject("start.match")]
    static void StartMatch(Bench bench) => MeasureStart(bench, "start.match", Hero, "--map", "15");

    static void MeasureStart(Bench bench, string name, string awaited, params string[] options)
    {
        if (!bench.Wants(name)) return;
        long start = Stopwatch.GetTimestamp();
        var how = new ProcessStartInfo("dotnet", [Path.Combine(AppContext.BaseDirectory, "Drav.dll"), "--listen", .. options])
        {
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        };
        using var program = Process.Start(how)!;
        program.BeginErrorReadLine();
        for (string shown = ""; !shown.Contains(awaited) || shown.Contains(Loading);) shown = Shown(program);
        bench.Print(name, Stopwatch.GetElapsedTime(start).TotalMilliseconds, "ms");
        program.StandardInput.Close();
        program.WaitForExit();
    }

    static string Shown(Process program)
    {
        program.StandardInput.WriteLine("text");
        string shown = "";
        while (program.StandardOutput.ReadLine() is { } line and not ".") shown += line;
        return program.HasExited ? throw new InvalidOperationException("The program has ended unexpectedly") : shown;
    }
}
