using System;
using System.Numerics;

namespace DravGame;

/// <summary>
/// Functions on fixed-point numbers. Never simplify a formula here: the order of operations decides the last bits, which must be
/// equal on every client.
/// </summary>
public static partial class FMath
{
    public static VFixedPoint Pi => new(205887);
    public static VFixedPoint TwoPi => new(411774);
    public static VFixedPoint e => new(178145);
    public static VFixedPoint ln2 => new(45426);
    public static VFixedPoint RadiusToAngle => VFixedPoint.Create(180);

    static VFixedPoint HalfPi => new(102943);

    /// <summary>Square root, rounded down to 1/256.</summary>
    public static VFixedPoint Sqrt(VFixedPoint f1)
    {
        if (f1.ValueBar < 0) FMathException.Throw(FMathException.REASON.SQRT_MINUS);
        return new VFixedPoint((long)WholeRoot((ulong)f1.ValueBar) << (VFixedPoint.SHIFT_AMOUNT / 2));
    }

    /// <summary>
    /// Estimates with which <see cref="WholeRoot"/> starts: approximate square roots of 32-bit numbers, by their highest byte, from 64 to 255.
    /// </summary>
    static readonly ushort[] firstRoots = FirstRoots();

    static ushort[] FirstRoots()
    {
        var roots = new ushort[256 - 64];
        for (int i = 0; i < roots.Length; i++) roots[i] = (ushort)(Math.Sqrt((i + 64.5) * 256) * 256);
        return roots;
    }

    /// <summary>
    /// Returns the square root of a whole number of at most 63 bits, rounded down. Two Newton steps turn an estimate from a table into the root or one more,
    /// which is then corrected.
    /// </summary>
    static ulong WholeRoot(ulong square)
    {
        if (square == 0) return 0;
        int shift = BitOperations.LeadingZeroCount(square) & ~1;
        ulong scaled = square << shift;
        uint guess = firstRoots[(int)(scaled >> 56) - 64];
        guess = (guess + (uint)(scaled >> 32) / guess) >> 1;
        ulong root = (((ulong)guess << 15) + (scaled >> 17) / guess) >> (shift >> 1);
        return root * root > square ? root - 1 : root;
    }

    public static VFixedPoint Pow(VFixedPoint f1, int n)
    {
        VFixedPoint result = VFixedPoint.One;
        for (uint rest = n < 0 ? (uint)-n : (uint)n; rest != 0; rest >>= 1)
        {
            if ((rest & 1) != 0) result *= f1;
            f1 *= f1;
        }
        return n < 0 ? VFixedPoint.One / result : result;
    }

    public static VFixedPoint Pow(VFixedPoint a, VFixedPoint b) => Exp(b * Ln(a));

    public static VFixedPoint Exp(VFixedPoint a)
    {
        VFixedPoint size = a.Abs();
        int whole = (int)size.ToInt;
        VFixedPoint result = Pow(e, whole) * eee(size - VFixedPoint.Create(whole));
        return a < VFixedPoint.Zero ? VFixedPoint.One / result : result;
    }

    static VFixedPoint eee(VFixedPoint a)
    {
        if (a > new VFixedPoint(655))
        {
            VFixedPoint half = eee(a / VFixedPoint.Two);
            return half * half;
        }
        return VFixedPoint.One + a + a * a / VFixedPoint.Two + Pow(a, 3) / VFixedPoint.Create(6);
    }

    public static VFixedPoint Ln(VFixedPoint a)
    {
        if (a <= VFixedPoint.Zero) FMathException.Throw(FMathException.REASON.LN_NON_POSITIVE);
        VFixedPoint sum = VFixedPoint.Zero;
        for (; a <= VFixedPoint.Half; a = new VFixedPoint(a.ValueBar << 1)) sum -= ln2;
        for (; a >= VFixedPoint.Two; a = new VFixedPoint(a.ValueBar >> 1)) sum += ln2;

        VFixedPoint u = (a - VFixedPoint.One) / (a + VFixedPoint.One);
        return sum + (u + Pow(u, 3) / 3 + Pow(u, 5) / 5) * 2;
    }

    public static VFixedPoint Lerp(VFixedPoint from, VFixedPoint to, VFixedPoint t)
    {
        if (t >= VFixedPoint.One) return to;
        if (t <= VFixedPoint.Zero) return from;
        return from * (VFixedPoint.One - t) + to * t;
    }

    public static VFixedPoint Min(VFixedPoint f1, VFixedPoint f2) => f2 < f1 ? f2 : f1;
    public static VFixedPoint Max(VFixedPoint f1, VFixedPoint f2) => f1 < f2 ? f2 : f1;

    /// <summary>
    /// Limits a number to a range. When the bounds are crossed, a number below the lower bound becomes that bound, any other the upper bound.
    /// </summary>
    public static VFixedPoint Clamp(VFixedPoint f1, VFixedPoint min, VFixedPoint max) =>
        f1 < min ? min : f1 > max ? max : f1;
}
