using System;

namespace Engine.Basics;

/// <summary>
/// Trigonometric functions as plain arithmetic in <c>double</c>, in a fixed order: they give the same bits on
/// every machine, whatever its mathematics library or processor offers. Rays and placements feed the
/// simulation, so they use nothing else.
/// </summary>
public static class ExactMath
{
    public const double Pi = 3.14159265358979323846;
    const double HalfPi = Pi / 2;

    // Pi / 2 in two pieces, so that the reduction of a large angle keeps its last digits.
    const double HalfPiHigh = 1.57079632673412561417;
    const double HalfPiLow = 6.07710050650619224932e-11;

    public static double Sin(double angle)
    {
        double rest = Reduce(angle, out int quarter);
        return quarter switch
        {
            0 => SinNear(rest),
            1 => CosNear(rest),
            2 => -SinNear(rest),
            _ => -CosNear(rest),
        };
    }

    public static double Cos(double angle)
    {
        double rest = Reduce(angle, out int quarter);
        return quarter switch
        {
            0 => CosNear(rest),
            1 => -SinNear(rest),
            2 => -CosNear(rest),
            _ => SinNear(rest),
        };
    }

    public static double Asin(double value)
    {
        if (value >= 1) return HalfPi;
        if (value <= -1) return -HalfPi;
        return Atan(value / Math.Sqrt((1 - value) * (1 + value)));
    }

    public static double Acos(double value)
    {
        if (value >= 1) return 0;
        if (value <= -1) return Pi;
        return HalfPi - Asin(value);
    }

    public static double Atan2(double y, double x)
    {
        if (x > 0) return Atan(y / x);
        if (x < 0) return y >= 0 ? Atan(y / x) + Pi : Atan(y / x) - Pi;
        return y > 0 ? HalfPi : y < 0 ? -HalfPi : 0;
    }

    public static double Atan(double value)
    {
        double size = Math.Abs(value);
        // Three steps bring the argument below tan(pi / 16), where a few terms of the arc tangent's series are exact enough.
        double start = 0;
        if (size > 1)
        {
            start = HalfPi;
            size = -1 / size;
        }
        double turn = 0;
        if (Math.Abs(size) > 0.41421356237309503)
        {
            double sign = size < 0 ? -1 : 1;
            turn += sign * (Pi / 4);
            size = (size - sign) / (1 + size * sign);
        }
        if (Math.Abs(size) > 0.198912367379658)
        {
            double sign = size < 0 ? -1 : 1;
            turn += sign * (Pi / 8);
            size = (size - sign * 0.41421356237309503) / (1 + size * sign * 0.41421356237309503);
        }
        double square = size * size;
        double sum = 0;
        for (int power = 23; power >= 1; power -= 2)
            sum = 1.0 / power - square * sum;
        double result = start + turn + size * sum;
        return value < 0 ? -result : result;
    }

    static double Reduce(double angle, out int quarter)
    {
        double turns = Math.Floor(angle / HalfPi + 0.5);
        quarter = (int)(turns - 4 * Math.Floor(turns / 4));
        return angle - turns * HalfPiHigh - turns * HalfPiLow;
    }

    static double SinNear(double x)
    {
        double s = x * x;
        return x * (1 + s * (-1.0 / 6 + s * (1.0 / 120 + s * (-1.0 / 5040 + s * (1.0 / 362880
            + s * (-1.0 / 39916800 + s * (1.0 / 6227020800.0 + s * (-1.0 / 1307674368000.0))))))));
    }

    static double CosNear(double x)
    {
        double s = x * x;
        return 1 + s * (-1.0 / 2 + s * (1.0 / 24 + s * (-1.0 / 720 + s * (1.0 / 40320
            + s * (-1.0 / 3628800 + s * (1.0 / 479001600.0 + s * (-1.0 / 87178291200.0
            + s * (1.0 / 20922789888000.0))))))));
    }
}
