using System;
using System.Globalization;
using System.Runtime.CompilerServices;

namespace DravGame;

/// <summary>
/// The number type of the simulation: 64 bits, 16 of them after the point. Every client must get the same raw value, so overflow
/// wraps, products round down and quotients round toward zero.
/// </summary>
public readonly struct VFixedPoint : IEquatable<VFixedPoint>
{
    public const int SHIFT_AMOUNT = 16;

    public readonly long ValueBar;

    /// <summary>Creates a number from its raw value; for whole numbers use <see cref="Create(long)"/>.</summary>
    public VFixedPoint(long value) => ValueBar = value;

    public static VFixedPoint Zero => default;
    public static VFixedPoint One => new(0x10000);
    public static VFixedPoint Two => new(0x20000);
    public static VFixedPoint Half => new(0x8000);
    public static VFixedPoint MaxValue => new(long.MaxValue);

    public static VFixedPoint FromBinary(long binary) => new(binary);
    public long ToBinary() => ValueBar;

    public static VFixedPoint Create(long value) => new(value << SHIFT_AMOUNT);

    /// <summary>Converts a float. The only way by which floats may enter the simulation.</summary>
    public static VFixedPoint Create(float value) => new((long)(65536f * value));

    public float Value => ValueBar / 65536f;
    public float ToFloat => Value;

    /// <summary>The whole part of the number, rounded toward zero.</summary>
    public long ToInt => ValueBar >= 0 ? ValueBar >> SHIFT_AMOUNT : -(-ValueBar >> SHIFT_AMOUNT);

    public static VFixedPoint operator +(VFixedPoint a, VFixedPoint b) => new(a.ValueBar + b.ValueBar);
    public static VFixedPoint operator -(VFixedPoint a, VFixedPoint b) => new(a.ValueBar - b.ValueBar);
    public static VFixedPoint operator -(VFixedPoint a) => new(-a.ValueBar);
    public static VFixedPoint operator *(VFixedPoint a, VFixedPoint b) => new((a.ValueBar * b.ValueBar) >> SHIFT_AMOUNT);
    public static VFixedPoint operator *(VFixedPoint a, long n) => new(a.ValueBar * n);

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static VFixedPoint operator /(VFixedPoint a, VFixedPoint b) => new(Divide(a.ValueBar << SHIFT_AMOUNT, b.ValueBar));

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static VFixedPoint operator /(VFixedPoint a, long n) => new(Divide(a.ValueBar, n));

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    static long Divide(long dividend, long divisor)
    {
        // The processor raises an error for the smallest number divided by -1, so -1 is handled apart.
        if ((ulong)(divisor + 1) <= 1) return DivideByZeroOrMinusOne(dividend, divisor);
        return dividend / divisor;
    }

    static long DivideByZeroOrMinusOne(long dividend, long divisor)
    {
        if (divisor == 0) FMathException.Throw(FMathException.REASON.DIVIDE_ZERO);
        return -dividend;
    }

    public static bool operator <(VFixedPoint a, VFixedPoint b) => a.ValueBar < b.ValueBar;
    public static bool operator >(VFixedPoint a, VFixedPoint b) => a.ValueBar > b.ValueBar;
    public static bool operator <=(VFixedPoint a, VFixedPoint b) => a.ValueBar <= b.ValueBar;
    public static bool operator >=(VFixedPoint a, VFixedPoint b) => a.ValueBar >= b.ValueBar;
    public static bool operator ==(VFixedPoint a, VFixedPoint b) => a.ValueBar == b.ValueBar;
    public static bool operator !=(VFixedPoint a, VFixedPoint b) => a.ValueBar != b.ValueBar;

    public bool Equals(VFixedPoint other) => ValueBar == other.ValueBar;
    public override bool Equals(object? obj) => obj is VFixedPoint other && Equals(other);
    public override int GetHashCode() => ValueBar.GetHashCode();

    public VFixedPoint Abs() => new(ValueBar >= 0 ? ValueBar : -ValueBar);
    public int Sign() => Math.Sign(ValueBar);
    public VFixedPoint Floor() => new(ValueBar >> SHIFT_AMOUNT << SHIFT_AMOUNT);
    public VFixedPoint Ceil() => new((ValueBar + 0xFFFF) >> SHIFT_AMOUNT << SHIFT_AMOUNT);

    /// <summary>Rounds to the nearest whole number; an exact half goes down, also below zero.</summary>
    public VFixedPoint Round() => new((ValueBar + 0x7FFF) >> SHIFT_AMOUNT << SHIFT_AMOUNT);

    public override string ToString() => ToFloat.ToString(CultureInfo.InvariantCulture);

    /// <summary>
    /// Reads a text like "12" or "-0.5" without going through a float. Exact for up to nine fraction digits; longer fractions
    /// overflow.
    /// </summary>
    public static bool TryParse(string? s, out VFixedPoint result)
    {
        result = Zero;
        int point = s?.IndexOf('.') ?? -1;
        if (point < 0)
        {
            if (!TryParseWhole(s, out long number)) return false;
            result = Create(number);
            return true;
        }

        ReadOnlySpan<char> digits = s.AsSpan(point + 1);
        if (!TryParseWhole(s.AsSpan(0, point), out long whole) || !TryParseWhole(digits, out long fraction)) return false;
        long scale = 1;
        for (int i = 0; i < digits.Length; i++) scale *= 10;
        VFixedPoint divisor = Create(scale);
        // The fraction has so many digits that its scale has overflowed to 0.
        if (divisor == Zero) return false;

        result = Create(whole < 0 ? -whole : whole) + Create(fraction) / divisor;
        // The sign comes from the text: the whole part of "-0.5" has none.
        if (s![0] == '-') result = -result;
        return true;
    }

    static bool TryParseWhole(ReadOnlySpan<char> text, out long number) =>
        long.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out number);
}
