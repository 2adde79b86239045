using System;
using Engine.Basics;
using Engine.Physics;
using Engine.Scenes;

namespace Benchmarks;

/// <summary>
/// Measures rays over an arena of 200 still and 30 moving colliders. All moving ones move after every 64 rays, as they do in a tick.
/// </summary>
static class RaySubject
{
    const int RaysPerTick = 64;

    [Subject("ray")]
    static void Measure(Bench bench)
    {
        var random = new Random(3);
        Vec3 Any(float x, float y, float z) => new((random.NextSingle() - 0.5f) * x, random.NextSingle() * y, (random.NextSingle() - 0.5f) * z);
        var moving = new Placement[30];
        for (int i = 0; i < 230; i++)
        {
            var thing = new SceneObject("Piece");
            thing.Placement.Position = Any(60, 2, 40);
            if (i < moving.Length) thing.Add<CapsuleCollider>();
            else thing.Add<BoxCollider>().Size = new Vec3(1, 1, 1) + Any(0, 2, 0) + new Vec3(random.NextSingle() * 4, 0, random.NextSingle() * 4);
            if (i < moving.Length) moving[i] = thing.Placement;
        }
        var from = new Vec3[512];
        var along = new Vec3[512];
        for (int i = 0; i < 512; i++)
        {
            from[i] = Any(60, 0, 40) + new Vec3(0, 1.5f, 0);
            along[i] = Any(1, 0.1f, 1);
        }

        void Cast(int count)
        {
            for (int i = 0; i < count; i++)
            {
                if (i % RaysPerTick == 0)
                    foreach (var placement in moving) placement.LocalPosition += new Vec3(0, 0, (i & 64) == 0 ? 0.1f : -0.1f);
                Rays.Nearest(from[i & 511], along[i & 511], 15, 1, out _);
            }
        }
        bench.Time("ray.nearest", Cast);
        bench.Bytes("ray.nearest.bytes", Cast);
    }
}
