using System;
using System.Globalization;
using DravGame;
using Engine.Basics;
using Xunit;

namespace Game.Tests.Battle;

public sealed class WalkingTests : IDisposable
{
    readonly Yard yard = new();

    public void Dispose() => yard.Dispose();

    static VInt3 Heading(float degrees) =>
        new(new Vec3(MathF.Sin(degrees * MathF.PI / 180), 0, MathF.Cos(degrees * MathF.PI / 180)));

    static string Text(VInt3 place) =>
        string.Create(CultureInfo.InvariantCulture, $"{place.x.ToFloat:0.00} {place.y.ToFloat:0.00} {place.z.ToFloat:0.00}");

    /// <summary>From the middle, for two seconds at 5 units a second.</summary>
    [Theory]
    [InlineData("nothing", 0, "")]
    [InlineData("wall", 0, "")]
    [InlineData("wall", 30, "")]
    [InlineData("wall", 60, "")]
    [InlineData("corner", 20, "")]
    [InlineData("corner", 45, "")]
    [InlineData("wedge", 340, "")]
    [InlineData("low crate", 0, "")]
    [InlineData("high crate", 0, "")]
    [InlineData("ramp", 0, "")]
    [InlineData("steep ramp", 0, "")]
    [InlineData("step down", 0, "")]
    [InlineData("edge", 0, "")]
    public void TheSceneBendsTheWay(string scene, float degrees, string end)
    {
        switch (scene)
        {
            case "wall" or "corner":
                yard.Put(new Vec3(0, 1, 5.5f), new Vec3(30, 2, 1));
                if (scene == "corner") yard.Put(new Vec3(3.5f, 1, 0), new Vec3(1, 2, 30));
                break;
            case "wedge":
                yard.Put(new Vec3(-1.4f, 1, 3), new Vec3(1, 2, 8), new Vec3(0, 15, 0));
                yard.Put(new Vec3(1.4f, 1, 3), new Vec3(1, 2, 8), new Vec3(0, -15, 0));
                break;
            case "low crate": yard.Put(new Vec3(0, 0.2f, 5), new Vec3(20, 0.4f, 4)); break;
            case "high crate": yard.Put(new Vec3(0, 0.3f, 5), new Vec3(20, 0.6f, 4)); break;
            case "ramp": yard.PutRamp(new Vec3(0, 0, 2), 30, 8); break;
            case "steep ramp": yard.PutRamp(new Vec3(0, 0, 2), 50, 8); break;
            case "step down" or "edge":
                float height = scene == "edge" ? 3 : 0.4f;
                yard.Put(new Vec3(0, height / 2, 0), new Vec3(4, height, 4));
                yard.Hero.SetPosition(new VInt3(new Vec3(0, height, 0)));
                break;
        }
        yard.Match.Walk(0, Heading(degrees));
        yard.Match.Step(31);
        Assert.Equal(end, Text(yard.Hero.Position) + (yard.Hero.IsFalling ? " falling" : ""));
    }
}
