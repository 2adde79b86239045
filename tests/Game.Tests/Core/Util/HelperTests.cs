using DravGame.Framework;
using Engine.Basics;
using Pellmar;
using Xunit;

namespace Game.Tests.Core.Util;

public class HelperTests
{
    [Fact]
    public void TuplesAreEqualByTheirItems()
    {
        var pair = Tuple.Create("a", 1);
        var other = Tuple.Create("a", 2);
        Assert.True(pair != other && pair != null);
        other.Item2 = 1;
        Assert.True(pair == other);
        Assert.Equal(pair.GetHashCode(), other.GetHashCode());
        Assert.Equal(8993, Tuple.Create<string?, string?>(null, null).GetHashCode());
        Assert.Equal("Tuple(a, )", Tuple.Create<string, string?>("a", null).ToString());
    }

    [Fact]
    public void AnglesAreMeasuredInDegreesWithTheirSign()
    {
        Assert.Equal(-90, MathUtils.DeltaAngle(Vec3.Right, Vec3.Forward, Vec3.Up), 4);
        Assert.Equal(90, MathUtils.DeltaAngle(Vec3.Forward, Vec3.Right, Vec3.Up), 4);
        Assert.Equal(-180, MathUtils.DeltaAngle(Vec3.Right, -Vec3.Right, Vec3.Up), 3);
        Assert.Equal(-90, MathUtils.DeltaAngle(Vec3.Zero, Vec3.Right, Vec3.Up), 4);
        Assert.Equal(45, MathUtils.CalculateAngleWithPlaneXz(new Vec3(1, 1, 0)), 4);
        Assert.Equal(-90, MathUtils.CalculateAngleWithPlaneXz(new Vec3(0, -2, 0)));
        Assert.Equal(new Vec2(0, 90), MathUtils.CalMoveAngle(Vec3.Up, Vec3.Forward));
        Assert.False(MathUtils.CheckDirValidYZero(new Vec3(0.002f, 5, 0.002f)));
        Assert.True(MathUtils.CheckDirValidYZero(new Vec3(0.004f, 0, 0)));
    }
}
