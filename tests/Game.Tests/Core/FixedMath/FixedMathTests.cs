using System;
using System.Runtime.CompilerServices;
using DravGame;
using Engine.Basics;
using Xunit;
using static DravGame.FMath;
using static DravGame.FMath.Trig;
using Random = DravGame.Random;

namespace Game.Tests.Core.FixedMath;

public class FixedMathTests
{
    static VFixedPoint N(int number) => VFixedPoint.Create(number);
    static VFixedPoint F(float number) => VFixedPoint.Create(number);
    static VFixedPoint Raw(long raw) => new(raw);

    static void Is(long raw, VFixedPoint result, [CallerArgumentExpression(nameof(result))] string what = "") =>
        Assert.True(raw == result.ValueBar, $"{what} is {result.ValueBar}, not {raw}");

    static void Is((long X, long Y, long Z) raw, VInt3 result, [CallerArgumentExpression(nameof(result))] string what = "")
    {
        var (x, y, z) = (result.x.ValueBar, result.y.ValueBar, result.z.ValueBar);
        Assert.True(raw == (x, y, z), $"{what} is {(x, y, z)}, not {raw}");
    }

    static void Fails(FMathException.REASON reason, Func<VFixedPoint> act) =>
        Assert.Equal(reason, Assert.Throws<FMathException>(() => { act(); }).reason);

    [Fact]
    public void NumbersWrapFloorAndTruncate()
    {
        Is(-65536, N(-1));
        Is(98304, F(1.5f));
        Is(655, F(0.01f));
        Is(-1, Raw(-1) * VFixedPoint.One);
        Is(-1, Raw(-1) * Raw(1));
        Is(-(1L << 47), N(1 << 16) * N(1 << 15));
        Is(21845, VFixedPoint.One / N(3));
        Is(-21845, N(-1) / N(3));
        Is(-21845, N(-1) / 3);
        Is(-65536, N(3) - N(4));
        Is(long.MinValue, Raw(long.MinValue) / -1);
        Is(0, F(0.5f).Round());
        Is(65536, F(1.5f).Round());
        Is(3 << 16, F(2.6f).Round());
        Is(-65536, F(-0.5f).Round());
        Is(-2 << 16, F(-1.5f).Round());
        Is(3 << 16, F(2.4f).Ceil());
        Is(-65536, F(-1.5f).Ceil());
        Is(-65536, F(-0.5f).Floor());
        Is(163840, F(-2.5f).Abs());
        Assert.Equal((-1, 1), (F(-1.7f).ToInt, F(1.7f).ToInt));
        Assert.Equal((-1, 0, 1), (Raw(-1).Sign(), Raw(0).Sign(), Raw(1).Sign()));
        Assert.False(N(3).Equals((object)196608L));
        Assert.Equal("-2.5", F(-2.5f).ToString());
        Fails(FMathException.REASON.DIVIDE_ZERO, () => N(1) / N(0));
        Fails(FMathException.REASON.DIVIDE_ZERO, () => N(1) / 0);
    }

    [Theory]
    [InlineData("12", 786432)]
    [InlineData("1.05", 68812)]
    [InlineData("0.1", 6553)]
    [InlineData("-1.5", -98304)]
    [InlineData("-0.5", -32768)]
    [InlineData(" +2.25", 147456)]
    public void TextIsReadWithoutFloats(string text, long raw)
    {
        Assert.True(VFixedPoint.TryParse(text, out VFixedPoint number));
        Is(raw, number);
    }

    [Theory]
    [InlineData("1.")]
    [InlineData(".5")]
    [InlineData("1.2.3")]
    [InlineData("1.x")]
    [InlineData("ten")]
    [InlineData("")]
    [InlineData(null)]
    [InlineData("0.000000000000000000000000000000000000000000000000")]
    public void BadTextGivesZero(string? text)
    {
        Assert.False(VFixedPoint.TryParse(text, out VFixedPoint number));
        Is(0, number);
    }

    [Fact]
    public void FunctionsGiveExactRawValues()
    {
        Is(205887, Pi);
        Is(205887, N(355) / N(113));
        Is(3754943, Rag2Deg);
        Is(1143, Deg2Rad);
        Is(92672, Sqrt(N(2)));
        Is(131072, Sqrt(N(4)));
        Is(32768, Sqrt(F(0.25f)));
        Is(655360, Sqrt(N(100)));
        Is(512, Sqrt(Raw(6)));
        Is(0, Sqrt(N(0)));
        Is(3037000499L << 8, Sqrt(VFixedPoint.MaxValue));
        Is(0, Sin(Raw(-6)));
        Is(98, Sin(Pi));
        Is(55096, Sin(N(1)));
        Is(-55096, Sin(N(-1)));
        Is(65536, Cos(N(0)));
        Is(-65536, Cos(Pi));
        Is(35402, Cos(N(1)));
        Is(101993, Tan(N(1)));
        Is(102943, acos(N(0)));
        Is(205887, acos(N(-1)));
        Is(68629, acos(F(0.5f)));
        Is(0, acos(N(2)));
        Is(34314, asin(F(0.5f)));
        Is(51471, atan2(N(1), N(1)));
        Is(154415, atan2(N(1), N(-1)));
        Is(205887, atan2(N(0), N(-1)));
        Is(-102943, atan2(N(-1), N(0)));
        Is(-154415, atan2(N(-1), N(-1)));
        Is(-51471, atan2(N(-1), N(1)));
        Is(30179, atan2(N(1), N(2)));
        Is(0, atan2(N(0), N(0)));
        Is(91790, SinSelfDefine(F(2.5f)));
        Is(163904, AsinSelfDefine(Raw(91790)));
        Is(0, SinSelfDefine(N(-1)));
        Is(131072, SinSelfDefine(N(4)));
        Is(1024 << 16, Pow(N(2), 10));
        Is(32768, Pow(N(2), -1));
        Is(178145, Exp(N(1)));
        Is(24109, Exp(N(-1)));
        Is(798295, Exp(F(2.5f)));
        Is(45426, Ln(N(2)));
        Is(150898, Ln(N(10)));
        Is(65534, Ln(e));
        Is(-90852, Ln(F(0.25f)));
        Is(163840, Lerp(N(0), N(10), F(0.25f)));
        Is(655360, Lerp(N(0), N(10), F(1.5f)));
        Is(65536, Clamp(N(0), N(1), N(-1)));
        Fails(FMathException.REASON.SQRT_MINUS, () => Sqrt(Raw(-1)));
        Fails(FMathException.REASON.LN_NON_POSITIVE, () => Ln(N(0)));
        Fails(FMathException.REASON.DIVIDE_ZERO, () => Pow(N(0), -1));
    }

    [Fact]
    public void SquareRootsAreRightBesideEverySquare()
    {
        for (long root = 1; root < 3037000499; root += 1 + root / 512)
        {
            Is((root - 1) << 8, Sqrt(Raw(root * root - 1)));
            Is(root << 8, Sqrt(Raw(root * root)));
        }
    }

    [Fact]
    public void VectorsGiveExactRawValues()
    {
        var slanted = new VInt3(3, 0, 4);
        Is(5 << 16, slanted.magnitude);
        Is((39321, 0, 52428), slanted.Normalize());
        Is(0, new VInt3(50000, 0, 0).magnitude);
        Is((0, 0, 0), VInt3.zero.Normalize());
        Is((0, 0, 65536), VInt3.Cross(VInt3.right, VInt3.up));
        Is((131072, 131072, 131072), VInt3.Lerp(VInt3.zero, VInt3.one, N(2)));
        Is((196608, 0, 262144), VInt3.Slerp(slanted, VInt3.up, N(0)));
        Is((196608, 0, 262144), VInt3.Slerp(VInt3.right, slanted, N(1)));
        Is((131072, 0, 0), VInt3.Slerp(VInt3.right, VInt3.right * 2, F(0.5f)));
        Is((0, 0, -65536), VInt3.Slerp(VInt3.right * 5, -VInt3.right, F(0.5f)));
        Assert.Equal("( 1, 2.5, -3)", new VInt3(N(1), F(2.5f), N(-3)));
        Assert.True(new VInt3(1, 5, 2).IsEqualXZ(new VInt3(1, -7, 2)));
        Is((65536, 7864, -7864), new VInt3(new Vec3(1.005f, 0.125f, -0.125f), 2));
        Is((131072, 4 << 16, -131072), new VInt3(new Vec3(2.5f, 3.5f, -2.5f), 0));
        Assert.Throws<ArgumentOutOfRangeException>(() => new VInt3(Vec3.One, 16));
    }

    [Fact]
    public void RotationsAndTransformsGiveExactRawValues()
    {
        VIntQuaternion quarter = VIntQuaternion.AngleAxis(Raw(102943), VInt3.up);
        Assert.Equal((46268, 46340), (quarter.y.ValueBar, quarter.w.ValueBar));
        Is((65945, 0, 102), quarter * VInt3.forward);
        Is((12345, -987654, 3), VIntQuaternion.identity * new VInt3(Raw(12345), Raw(-987654), Raw(3)));
        Assert.Equal(VIntQuaternion.identity, default(VIntQuaternion).normalized);
        Fails(FMathException.REASON.DIVIDE_ZERO,
            () => VIntQuaternion.Slerp(VIntQuaternion.identity, VIntQuaternion.identity, F(0.5f)).x);

        var place = new VIntTransform { position = new VInt3(5, 6, 7), rotation = VIntQuaternion.identity, scale = new VInt3(1, 2, 4) };
        Is((6 << 16, 8 << 16, 11 << 16), place.TransformPoint(VInt3.one));
        Is((65536, 65536, 65536), place.InverseTransformPoint(new VInt3(6, 8, 11)));
        Is((65536, 65536, 65536), place.TransformDirection(VInt3.one));
        place.forward = VInt3.right;
        Is((65945, 0, 102), place.forward);
    }

    [Fact]
    public void GroundAnglesGiveExactRawValues()
    {
        Is((131072, 0, 0), CalcAnotherVector(new VInt3(2, 0, 0), N(0)));
        Is((0, 0, -65536), CalcAnotherVector(new VInt3(2, 0, 0), N(90)));
        Is(0, CalcXzPlaneAngle(new VInt3(0, 5, 0)));
        Is(102943, CalcXzPlaneAngle(VInt3.forward));
        Is(308831, CalcXzPlaneAngle(-VInt3.forward));
        Assert.True(IsPointInCircle(new VInt3(3, 9, 0), VInt3.zero, N(3)));
        Assert.False(IsPointInCircle(new VInt3(Raw(3 * 65536 + 1), N(0), Raw(256)), VInt3.zero, N(3)));
    }

    [Theory]
    [InlineData(1, 13321598196, new[] { 38797, 61210, 18219, 51511 })]
    [InlineData(-1, 2687392256, new[] { 27262, 53608, 13172, 1114 })]
    [InlineData(0, 1, new[] { 0, 0, 58195, 36503 })]
    public void RandomNumbersFollowTheirSeed(int seed, ulong state, int[] draws)
    {
        var random = new Random(seed);
        Assert.Equal(state, random.Seed);
        foreach (int draw in draws) Is(draw, random.GetNextRandom());
    }

    [Fact]
    public void EachRandomRangeTakesOneDraw()
    {
        var random = new Random(12345);
        Assert.Equal([92, 31, 0, 31, 16], [Draw(), Draw(), Draw(), Draw(), Draw()]);
        int Draw() => random.Range(0, 100);

        random.SetRandomSeed(12345);
        Assert.Equal(5, random.Range(5, 5));
        Is(65536 + 20774, random.Range(N(1), N(2)));
    }

    [Fact]
    public void RandomPointsTakeTheirDrawsWhateverTheirRadius()
    {
        var engine = new BattleEngine { RandomGenerator = new Random(1) };
        var centre = new VInt3(5, 6, 7);
        Is((5 << 16, 6 << 16, 7 << 16), GetRandomPoint(engine, centre, N(1), N(2)));
        // GetRandomPointInCircle draws the angle before the distance, GetRandomPointInRect x before z.
        VFixedPoint angle = TwoPi * Raw(18219), distance = N(10) * Raw(51511);
        VInt3 expected = centre + new VInt3(distance * Sin(angle), N(0), distance * Cos(angle));
        Assert.Equal(expected, GetRandomPointInCircle(engine, centre, N(10)));

        engine.RandomGenerator.SetRandomSeed(1);
        Is((65536 + 2 * 38797, 0, 3 * 65536 + 4 * 61210), GetRandomPointInRect(engine, new Rect(1, 3, 2, 4)));
    }

    [Fact]
    public void EveryMachineComputesAlike()
    {
        string results = Sweep();
        Assert.Equal("4966272837142527112", results);
        Assert.Equal(results, ChildProcess.Run(Sweep, "DOTNET_EnableHWIntrinsic=0"));
    }

    /// <summary>Folds the results of all functions for many inputs, and all lookup tables, into one number.</summary>
    static string Sweep()
    {
        ulong sum = 0, state = 1;
        for (int i = 0; i < 20000; i++)
        {
            VFixedPoint a = Next(20), b = Next(24), c = Next(34);
            var v = new VInt3(a, b, c);
            Fold(a * b, c / (b + Raw(1 << 30)), Sqrt(c.Abs()), Sin(c), Cos(b), acos(Raw(a.ValueBar / 8)), atan2(a, b));
            Fold(Exp(a), Ln(c.Abs() + Raw(1)), Pow(a, 3), v.magnitude, v.Normalize().x, Raw((long)(65536f * c.ToFloat)));
            VInt3 turned = VIntQuaternion.AngleAxis(b, v) * new VInt3(c, a, b);
            Fold(turned.x, turned.y, turned.z, CalcAnotherVector(v, b).z, CalcXzPlaneAngle(v));
        }
        foreach (int entry in (int[])[.. SinCosLookupTable.sin_table, .. AcosLookupTable.table, .. Atan2LookupTable.table]) Fold(Raw(entry));
        return sum.ToString();

        VFixedPoint Next(int bits)
        {
            state = state * 6364136223846793005 + 1442695040888963407;
            return Raw((long)state >> (64 - bits));
        }

        void Fold(params ReadOnlySpan<VFixedPoint> results)
        {
            foreach (VFixedPoint result in results) sum = (sum ^ (ulong)result.ValueBar) * 1099511628211;
        }
    }
}
