using System;
using System.Linq;
using DravGame;
using Engine.Basics;
using Engine.Content;
using Engine.Running;
using Engine.Scenes;
using Engine.Visuals;

namespace Benchmarks;

/// <summary>Measures what the fog of war costs in a rendered frame while three heroes walk through the arena.</summary>
static class FogSubject
{
    [Subject("fog")]
    static void Measure(Bench bench)
    {
        using var run = Headless.Start(TablesSubject.ContentFolder(AppContext.BaseDirectory));
        SceneChange.Request("Crossing");
        run.Frames();
        var fog = new SceneObject("Fog").Add<FOWSystem>();
        (fog.worldSize, fog.textureSize, fog.textureBlendTime, fog.blurIterations, fog.raycastNum) = (96, 128, 0.2f, 2, 96);
        fog.ExploredColor = new Colour(0, 0, 0, 0.4f);
        var effect = new FOWImageEffect();
        var camera = new SceneObject("Camera").Add<CameraView>();
        FOWRevealer[] heroes = [.. Enumerable.Range(0, 3).Select(_ => new SceneObject("Hero").Add<FOWRevealer>())];
        foreach (var hero in heroes) hero.range = new Vec2(0, 16);
        run.Frames();
        heroes[0].SetMainRevealer();

        void Frames(int count)
        {
            for (int i = 0; i < count; i++)
            {
                for (int hero = 0; hero < heroes.Length; hero++)
                    heroes[hero].Placement.Position = new Vec3(MathF.Sin(Clock.GameTime * 0.2f + hero) * 25, 0, hero * 3 - 3);
                Loop.Frame(1 / 60f);
                effect.OnBeforeDraw(camera);
            }
        }
        bench.Time("fog.frame", Frames, "µs");
        bench.Bytes("fog.frame.bytes", Frames);
    }
}
