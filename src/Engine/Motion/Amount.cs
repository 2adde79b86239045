using System;
using Engine.Content;

namespace Engine.Motion;

/// <summary>The value of an animated member: up to four numbers. In data a single number stands for all four, and a colour may be given.</summary>
public readonly record struct Amount(float X, float Y, float Z, float W)
{
    /// <summary>Interpolates between two amounts; the result is exactly one of the two amounts at both ends.</summary>
    public static Amount Between(in Amount from, in Amount to, float share)
    {
        float rest = 1 - share;
        return new Amount(from.X * rest + to.X * share, from.Y * rest + to.Y * share, from.Z * rest + to.Z * share, from.W * rest + to.W * share);
    }

    public static Amount Parse(string text)
    {
        if (Palette.TryParse(text, out Colour c)) return new Amount(c.R, c.G, c.B, c.A);
        return Values.Numbers(text) switch
        {
            [var all] => new Amount(all, all, all, all),
            [var x, var y] => new Amount(x, y, 0, 0),
            [var x, var y, var z] => new Amount(x, y, z, 0),
            [var x, var y, var z, var w] => new Amount(x, y, z, w),
            var numbers => throw new FormatException($"has {numbers.Length} numbers instead of 1 to 4"),
        };
    }
}
