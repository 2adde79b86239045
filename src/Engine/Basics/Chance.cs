using System;

namespace Engine.Basics;

/// <summary>Random numbers for everything but the simulation, which has a generator of its own.</summary>
public static class Chance
{
    static readonly Random source = new();

    /// <summary>Returns a random integer from <paramref name="from"/> up to, but not including, <paramref name="below"/>.</summary>
    public static int Range(int from, int below) => from >= below ? from : source.Next(from, below);

    public static float Range(float from, float to) => from + (to - from) * source.NextSingle();

    public static float Value => source.NextSingle();

    public static Vec3 OnSphere
    {
        get
        {
            float y = Range(-1f, 1f), turn = Range(0f, (float)(2 * ExactMath.Pi));
            float around = MathF.Sqrt(1 - y * y);
            return new Vec3(around * MathF.Cos(turn), y, around * MathF.Sin(turn));
        }
    }

    public static Vec3 InSphere => OnSphere * MathF.Cbrt(Value);
}
