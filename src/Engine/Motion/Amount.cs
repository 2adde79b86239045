using System;
using Engine.Content;

namespace Engine.Motion;

/// <summary>What a motion writes: up to four numbers. In data one number stands for all, and a colour may be given as such.</summary>
public readonly record struct Amount(float X, float Y, float Z, float W)
{
    /// <summary>Exactly the one or the other at both ends.</summary>
    public static Amount Between(in Amount from, in Amount to, float share)
    {
        float rest = 1 - share;
        return new Amount(from.X * rest + to.X * share, from.Y * rest + to.Y * share, from.Z * rest + to.Z * share, from.W * rest + to.W * share);
    }

    public static Amount Parse(string text)
    {
        if (Palette.TryParse(text, out Colour c)) return new Amount(c.R, c.G, c.B, c.A);
        int count = text.Split(' ', StringSplitOptions.RemoveEmptyEntries).Length;
        float[] n = Values.Numbers(text, Math.Clamp(count, 1, 4));
        return count == 1 ? new Amount(n[0], n[0], n[0], n[0]) : new Amount(n[0], n[1], count > 2 ? n[2] : 0, count > 3 ? n[3] : 0);
    }
}
