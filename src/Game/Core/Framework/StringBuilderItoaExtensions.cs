using System;
using System.Text;

namespace DravGame.Framework;

/// <summary>Appends numbers to a <see cref="StringBuilder"/> without allocating a string for each.</summary>
public static class StringBuilderItoaExtensions
{
    const int defauleDecimalPlaces = 8;

    public static StringBuilder Concat(this StringBuilder builder, uint value) => builder.Append(value);
    public static StringBuilder Concat(this StringBuilder builder, int value) => builder.Append(value);
    public static StringBuilder Concat(this StringBuilder builder, ulong value) => builder.Append(value);
    public static StringBuilder Concat(this StringBuilder builder, long value) => builder.Append(value);

    /// <summary>Appends a number with at most eight fraction digits; whole numbers get no decimal point.</summary>
    public static StringBuilder Concat(this StringBuilder builder, float value)
    {
        if (!(MathF.Abs(value) < int.MaxValue)) return builder.Append(value);

        int whole = (int)value;
        float rest = MathF.Abs(value - whole);
        for (int i = 0; i < defauleDecimalPlaces; i++) rest *= 10;
        uint fraction = (uint)(rest + 0.5f);

        if (value < 0 && (whole != 0 || fraction != 0)) builder.Append('-');
        builder.Append(Math.Abs(whole));
        return fraction == 0 ? builder : builder.AppendFraction(fraction);
    }

    public static StringBuilder ConcatLine(this StringBuilder builder) => builder.Append('\n');

    /// <summary>Returns the number of decimal digits of a whole number.</summary>
    public static uint ilog10(uint i) => lllog10(i);

    public static uint lllog10(ulong i)
    {
        uint digits = 1;
        for (; i >= 10; i /= 10) digits++;
        return digits;
    }

    static StringBuilder AppendFraction(this StringBuilder builder, uint fraction)
    {
        int places = defauleDecimalPlaces;
        for (; fraction % 10 == 0; fraction /= 10) places--;
        return builder.Append('.').Append('0', places - (int)ilog10(fraction)).Append(fraction);
    }
}
