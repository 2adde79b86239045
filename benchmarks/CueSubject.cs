/*
 * Plays cinematics through a CmtMgr in a headless run and times whole frames of the loop, first
 * with forty grenades in flight, then with a steady stream of explosions. Fly and Burst share one
 * frame counter, which runs on through warm-up and measurement, so that motion and rhythm continue
 * from one call to the next. The grenades are removed before the explosions are timed, to keep
 * them out of those figures.
 */
using System;
using ClientDataBase;
using DravGame;
using Engine.Basics;
using Engine.Running;
using Engine.Scenes;
using Engine.Visuals;

namespace Benchmarks;

/// <summary>Measures the effects of flying grenades and of explosions without drawing them; one call is a rendered frame.</summary>
static class CueSubject
{
    const int Flying = 40, Grenade = 10202, Blast = 10203;
    /// <summary>
    /// Four frames at 60 per second last about 67 ms, close to the FrameInterval of 66 in the
    /// battle benchmarks.
    /// </summary>
    const int FramesToTick = 4;

    [Subject("cues")]
    static void Measure(Bench bench)
    {
        string content = TablesSubject.ContentFolder(AppContext.BaseDirectory);
        using var run = Headless.Start(content);
        TableContent.Current = new TableContent(content);
        var camera = new SceneObject("Camera") { Tag = CameraView.MainTag };
        camera.Placement.Position = new Vec3(0, 15, -13);
        camera.Placement.Angles = new Vec3(50, 0, 0);
        camera.Add<CameraView>();

        var player = new CmtMgr();
        var cues = new Cinematic[Flying];
        for (int i = 0; i < Flying; i++) cues[i] = player.PlayCMT(Grenade, new CinematicInfo { StartPos = Place(i, 0) }, 0)!;
        int frame = 0;
        void Fly(int count)
        {
            for (int n = 0; n < count; n++, frame++)
            {
                // The test of the frame is part of the loop condition, so three frames of four add
                // no path points, and the points of the fourth cover 4 / 60 s.
                for (int i = 0; i < Flying && frame % FramesToTick == 0; i++)
                    cues[i].AddPathInfo(Place(i, frame / 60f), Vec3.Forward, FramesToTick / 60f, 1, true);
                Loop.Frame(1 / 60f);
            }
        }
        bench.Time("cues.flying", Fly, "µs");
        bench.Bytes("cues.flying.heap", Fly);
        player.RemoveAll();

        // Starts an explosion in every second frame, so that about 45 are seen at a time.
        void Burst(int count)
        {
            for (int n = 0; n < count; n++, frame++)
            {
                // Only even numbers reach Place here, so the explosions use four of its eight
                // columns.
                if (frame % 2 == 0) player.PlayCMT(Blast, new CinematicInfo { TargetPos = Place(frame, 0) }, 0);
                Loop.Frame(1 / 60f);
            }
        }
        bench.Time("cues.blasts", Burst, "µs");
        bench.Bytes("cues.blasts.heap", Burst);
    }

    /// <summary>
    /// Spreads numbers over a grid of 8 by 5 cells, 2 apart: 0 gives x = -7 and a row at z = -4, 39
    /// gives 7 and 4, and 40 returns to the first cell. Time adds a circle of radius 1 in height
    /// and depth, with the number as its phase.
    /// </summary>
    static Vec3 Place(int number, float seconds) =>
        new(number % 8 * 2 - 7, 1 + MathF.Sin(seconds * 5 + number), number / 8 % 5 * 2 - 4 + MathF.Cos(seconds * 5 + number));
}
