/*
 * Runs the scene "Show" with a fixed step of 1/60 s, once headless to time Loop.Frame alone and
 * once in a window, where window.Show counts too. Both subjects request the scene, run frames that
 * are not measured, and only then read the clock and the thread's allocation counter. The figures
 * are averages for one frame, or frames per second.
 */
using System;
using System.Diagnostics;
using Desktop;
using Engine.Content;
using Engine.Running;

namespace Benchmarks;

/// <summary>
/// Measures the scene "Show", which has one of everything that can be seen: what a frame costs without drawing, and how many are drawn
/// each second.
/// </summary>
static class ShowSubject
{
    [Subject("scene.prepare")]
    static void Prepare(Bench bench)
    {
        using var run = Headless.Start(Desktop.Program.ContentFolder, 1280, 720);
        SceneChange.Request("Show");
        run.Frames(600, 1 / 60f);
        long start = Stopwatch.GetTimestamp(), bytes = GC.GetAllocatedBytesForCurrentThread();
        const int frames = 2000;
        for (int i = 0; i < frames; i++) Loop.Frame(1 / 60f);
        // Total time over 2000 frames: 500 ms in all would print 250 µs.
        bench.Print("scene.prepare", Stopwatch.GetElapsedTime(start).TotalMicroseconds / frames, "µs");
        bench.Print("scene.prepare.bytes", (double)(GC.GetAllocatedBytesForCurrentThread() - bytes) / frames, "bytes");
    }

    [Subject("scene.draw")]
    static void Draw(Bench bench)
    {
        using var window = new Window(1280, 720);
        window.Open(hasSmoothEdges: false, () => Loop.Begin(window, Desktop.Program.ContentFolder));
        SceneChange.Request("Show");
        double Seconds(int frames)
        {
            long start = Stopwatch.GetTimestamp();
            for (int i = 0; i < frames; i++)
            {
                Loop.Frame(1 / 60f);
                window.Show(keepsPace: false);
            }
            return Stopwatch.GetElapsedTime(start).TotalSeconds;
        }
        // The returned time is dropped: these 300 frames only keep the start of the scene out of
        // the figures below.
        Seconds(300);
        long bytes = GC.GetAllocatedBytesForCurrentThread();
        bench.Print("scene.draw", 600 / Seconds(600), "fps");
        bench.Print("scene.draw.bytes", (GC.GetAllocatedBytesForCurrentThread() - bytes) / 600.0, "bytes");
    }
}
