using System;

namespace Engine.Physics;

/// <summary>
/// The ground cut into stripes along one axis. Each keeps one bit for every slot that reaches into it, so that a ray finds its
/// few neighbours, in their order, without a look at all others.
/// </summary>
sealed class GroundStripes
{
    public const int SlotsAtOnce = 64;

    /// <summary>The outer stripes go on without end.</summary>
    const int Stripes = 32, Width = 4;

    /// <summary>Those that a stretch of the axis touches.</summary>
    public readonly struct Range(float from, float to)
    {
        public readonly int First = At(MathF.Min(from, to)), Last = At(MathF.Max(from, to));

        static int At(float place) => (int)Math.Clamp(place / Width + Stripes / 2, 0, Stripes - 1);
    }

    /// <summary>All stripes of the first slots, all stripes of the next, and so on.</summary>
    ulong[] bits = [];

    public void Mark(int slot, float min, float max, bool isThere)
    {
        int block = slot / SlotsAtOnce * Stripes;
        if (block >= bits.Length) Array.Resize(ref bits, block + Stripes);
        var range = new Range(min, max);
        for (int i = range.First; i <= range.Last; i++)
        {
            if (isThere) bits[block + i] |= 1UL << slot;
            else bits[block + i] &= ~(1UL << slot);
        }
    }

    /// <summary>Which of the slots from the first one on reach into the range.</summary>
    /// <param name="first">A multiple of <see cref="SlotsAtOnce"/>.</param>
    public ulong Near(int first, Range range)
    {
        ulong near = 0;
        int block = first / SlotsAtOnce * Stripes;
        for (int i = block + range.First; i <= block + range.Last; i++) near |= bits[i];
        return near;
    }

    public void Clear() => Array.Clear(bits);
}
