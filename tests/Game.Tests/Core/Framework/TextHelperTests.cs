using System;
using System.Text;
using DravGame;
using DravGame.Framework;
using Xunit;

namespace Game.Tests.Core.Framework;

public sealed class TextHelperTests : IDisposable
{
    public void Dispose() => StaticState.Reset();

    [Theory]
    [InlineData(1.5f, "1.5")]
    [InlineData(-2.25f, "-2.25")]
    [InlineData(3f, "3")]
    [InlineData(-0.5f, "-0.5")]
    [InlineData(0.01f, "0.01")]
    [InlineData(1.05f, "1.04999996")]
    [InlineData(0.0000001f, "0.0000001")]
    [InlineData(-0.000000001f, "0")]
    [InlineData(-3e9f, "-3E+09")]
    public void FloatsKeepEightFractionDigits(float value, string expected) =>
        Assert.Equal(expected, new StringBuilder().Concat(value).ToString());

    [Fact]
    public void LinesEndInOneLineFeed() =>
        Assert.Equal("-2147483648\n18446744073709551615\n",
            new StringBuilder().Concat(int.MinValue).ConcatLine().Concat(ulong.MaxValue).ConcatLine().ToString());

    [Fact]
    public void ServerTimeStartsAtEight() =>
        Assert.Equal(new DateTime(1970, 1, 2, 8, 0, 0), TimeUtils.CurrentDateTime(86400));

    [Fact]
    public void CustomArgumentsComeFromOneArgument()
    {
        CommandLineReader.Source = () => ["app", "\"-C:a=1,b,c=2\""];
        using var lines = new LogLines();
        Assert.Equal("1", CommandLineReader.GetCustomArgument("a", "x"));
        Assert.Equal("x", CommandLineReader.GetCustomArgument("b", "x"));
        Assert.Equal("2", CommandLineReader.GetCustomArgument("c", "x"));
        Assert.Contains("CommandLineReader - GetCustomArguments() - The custom argument [b] seem to be malformed.", lines);
    }

    [Fact]
    public void TwoCustomArgumentsGiveDefaults()
    {
        CommandLineReader.Source = () => ["-C:a=1", "-C:b=2"];
        using var lines = new LogLines();
        Assert.Equal("x", CommandLineReader.GetCustomArgument("a", "x"));
        Assert.StartsWith("CommandLineReader - GetCustomArguments() - Can't retrieve any custom arguments " +
            "in the command line [-C:a=1 -C:b=2]. Exception: ", lines[0]);
    }
}
