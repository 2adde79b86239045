using System;

namespace DravGame;

/// <summary>Rounds floats before they enter the simulation. The runtime's own rounding gives other results.</summary>
public static class DecimalPlaces
{
    static readonly double[] powers =
        [1, 1e1, 1e2, 1e3, 1e4, 1e5, 1e6, 1e7, 1e8, 1e9, 1e10, 1e11, 1e12, 1e13, 1e14, 1e15];

    /// <summary>
    /// Rounds a number to <paramref name="digits"/> decimal places. An exact half goes toward zero; with 0 digits it goes to the even neighbour.
    /// </summary>
    public static double Round(double value, int digits)
    {
        if (digits is < 0 or > 15) throw new ArgumentOutOfRangeException(nameof(digits));
        if (double.IsInfinity(value)) return value;
        if (digits == 0) return Math.Round(value);
        double power = powers[digits], scaled = value * power;
        return (value >= 0 ? Math.Ceiling(scaled - 0.5) : Math.Floor(scaled + 0.5)) / power;
    }

    public static float Round(float value, int digits) => (float)Round((double)value, digits);
}
