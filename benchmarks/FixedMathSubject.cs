/*
 * Fills tables with 1024 pairs of random operands, once in fixed point and once as double, and
 * times each function on both. The tables are filled before the first measurement, and the
 * measured loops only read them. Each result is stored in a static array, so that the calculation
 * has an effect and is not optimised away. Both loops of a pair have the same indexing and
 * storing, so the functions account for the difference.
 */
using System;
using DravGame;

namespace Benchmarks;

/// <summary>Measures fixed-point functions, each beside the same function on <c>double</c>.</summary>
static class FixedMathSubject
{
    /// <summary>
    /// Serves as a bit mask as well as the last index: i &amp; 1023 turns 1024 into 0 and 1025 into
    /// 1. The table length must stay a power of two, or the mask would skip entries.
    /// </summary>
    const int Last = 1023;

    static readonly VFixedPoint[] a = new VFixedPoint[Last + 1], b = new VFixedPoint[Last + 1], result = new VFixedPoint[Last + 1];
    static readonly double[] x = new double[Last + 1], y = new double[Last + 1], z = new double[Last + 1];

    [Subject("fixed")]
    static void Measure(Bench bench)
    {
        var random = new DravGame.Random(1);
        for (int i = 0; i <= Last; i++)
        {
            a[i] = random.Range(VFixedPoint.One, VFixedPoint.Create(500));
            // Starts at one, so the divisions below never meet zero.
            b[i] = random.Range(VFixedPoint.One, VFixedPoint.Create(500));
            (x[i], y[i]) = (a[i].ToFloat, b[i].ToFloat);
        }

        bench.Time("fixed.multiply", n => { for (int i = 0; i < n; i++) result[i & Last] = a[i & Last] * b[i & Last]; });
        bench.Time("fixed.multiply.double", n => { for (int i = 0; i < n; i++) z[i & Last] = x[i & Last] * y[i & Last]; });
        bench.Time("fixed.divide", n => { for (int i = 0; i < n; i++) result[i & Last] = a[i & Last] / b[i & Last]; });
        bench.Time("fixed.divide.double", n => { for (int i = 0; i < n; i++) z[i & Last] = x[i & Last] / y[i & Last]; });
        bench.Time("fixed.sqrt", n => { for (int i = 0; i < n; i++) result[i & Last] = FMath.Sqrt(a[i & Last]); });
        bench.Time("fixed.sqrt.double", n => { for (int i = 0; i < n; i++) z[i & Last] = Math.Sqrt(x[i & Last]); });
        // Operands up to 500 radians are nearly 80 turns, so the cost of reducing large angles is
        // included.
        bench.Time("fixed.sin", n => { for (int i = 0; i < n; i++) result[i & Last] = FMath.Trig.Sin(a[i & Last]); });
        bench.Time("fixed.sin.double", n => { for (int i = 0; i < n; i++) z[i & Last] = Math.Sin(x[i & Last]); });
        // Both operands are positive, so the angles lie between zero and a quarter turn.
        bench.Time("fixed.atan2", n => { for (int i = 0; i < n; i++) result[i & Last] = FMath.Trig.atan2(a[i & Last], b[i & Last]); });
        bench.Time("fixed.atan2.double", n => { for (int i = 0; i < n; i++) z[i & Last] = Math.Atan2(x[i & Last], y[i & Last]); });
    }
}
