using System;

namespace DravGame;

/// <summary>Sines of a full turn in 4096 steps, in ten-thousandths.</summary>
public static class SinCosLookupTable
{
    public const int BITS = 12;
    public const int COUNT = 1 << BITS;
    public const int MASK = COUNT - 1;
    public const int FACTOR = 10000;
    public const int NOM_MUL = COUNT * FACTOR;

    // A full turn, in ten-thousandths of a radian.
    const int Turn = 62832;

    public static readonly int[] sin_table =
        LookupTable.Fill(COUNT, i => ExactMath.Sin(2 * ExactMath.Pi * i / COUNT));

    /// <summary>Returns the index in the sine table for an angle of <paramref name="nom"/> / <paramref name="den"/> radians.</summary>
    public static int getIndex(long nom, long den) => (int)(NOM_MUL * nom / (Turn * den)) & MASK;
}

/// <summary>Arc cosines of the values from -1 to 1 in 1024 steps, in ten-thousandths of a radian.</summary>
public static class AcosLookupTable
{
    public const int COUNT = 1024;
    public const int HALF_COUNT = COUNT >> 1;

    public static readonly int[] table =
        LookupTable.Fill(COUNT + 1, i => ExactMath.Acos((double)(i - HALF_COUNT) / HALF_COUNT));
}

/// <summary>
/// Table of <c>atan2</c> for whole coordinates from 0 to 127: the angle of the point (x, y), in ten-thousandths of a radian, has the index x + 128 * y.
/// </summary>
public static class Atan2LookupTable
{
    public const int BITS = 7;
    public const int BITS2 = BITS * 2;
    public const int MASK = (1 << BITS2) - 1;
    public const int COUNT = MASK + 1;
    public const int DIM = 1 << BITS;

    public static readonly int[] table = LookupTable.Fill(COUNT, i => ExactMath.Atan2(i / DIM, i % DIM));
}

static class LookupTable
{
    public static int[] Fill(int count, Func<int, double> entry)
    {
        var table = new int[count];
        for (int i = 0; i < count; i++) table[i] = (int)Math.Round(entry(i) * SinCosLookupTable.FACTOR);
        return table;
    }
}
