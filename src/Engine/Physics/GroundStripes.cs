using System;

namespace Engine.Physics;

/// <summary>
/// Divides the ground into stripes along one axis. Each stripe keeps one bit for every collider, set if the collider reaches into the
/// stripe: so a ray finds the few colliders near it without testing all others. A collider's slot is its index in <see cref="Rays"/>.
/// </summary>
sealed class GroundStripes
{
    public const int SlotsAtOnce = 64;

    /// <summary>Number of stripes into which the ground is divided. The first and the last one extend without end.</summary>
    const int Stripes = 32;

    /// <summary>Width of a stripe of the ground in world units.</summary>
    const int Width = 4;

    /// <summary>The stripes of the ground between two coordinates, as the numbers of the first and the last stripe.</summary>
    public readonly struct Range(float from, float to)
    {
        public readonly int First = At(MathF.Min(from, to)), Last = At(MathF.Max(from, to));

        static int At(float place) => (int)Math.Clamp(place / Width + Stripes / 2, 0, Stripes - 1);
    }

    /// <summary>
    /// Tells which colliders reach into which stripes. Each block of <see cref="Stripes"/> numbers, one for each stripe, has the bits of 64 colliders.
    /// </summary>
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

    /// <summary>
    /// Returns one bit for each of the 64 colliders from slot <paramref name="first"/> on, which is set if the collider reaches into any stripe of the range.
    /// </summary>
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
