using System;
using System.Globalization;
using DravGame;
using Engine.Basics;
using Engine.Scenes;
using Xunit;

namespace Game.Tests.Battle;

public sealed class WalkingTests : IDisposable
{
    readonly Yard yard = new();

    Character Hero => yard.Hero;

    public void Dispose() => yard.Dispose();

    /// <summary>
    /// The rows hold: the scene, the direction in degrees, and where a hero ends who walks from the origin for two seconds, at 5 units a second.
    /// </summary>
    [Theory]
    [InlineData("nothing", 0, "0.00 -0.01 9.90")]
    [InlineData("wall", 0, "0.00 -0.01 4.70")]
    [InlineData("wall", 30, "7.17 -0.01 4.74")]
    [InlineData("wall", 60, "8.63 -0.01 4.70")]
    [InlineData("corner", 20, "2.70 -0.01 4.72")]
    [InlineData("wedge", 0, "0.00 -0.01 5.94")]
    [InlineData("low crate", 0, "0.00 0.39 9.90")]
    [InlineData("high crate", 0, "0.00 -0.01 2.70")]
    [InlineData("ramp", 0, "0.00 4.55 9.90")]
    [InlineData("steep ramp", 0, "0.00 -0.01 2.12")]
    [InlineData("step down", 0, "0.00 -0.01 9.90")]
    [InlineData("edge", 0, "0.00 -0.01 9.37")]
    [InlineData("gate for others", 0, "0.00 -0.01 9.90")]
    [InlineData("gate", 0, "0.00 -0.01 4.70")]
    public void ObstaclesStopOrDeflectAWalkingHero(string scene, float degrees, string end)
    {
        switch (scene)
        {
            case "wall" or "corner":
                SolidBox.Put(new Vec3(0, 1, 5.5f), new Vec3(30, 2, 1));
                if (scene == "corner") SolidBox.Put(new Vec3(3.5f, 1, 0), new Vec3(1, 2, 30));
                break;
            case "wedge":
                SolidBox.Put(new Vec3(-1.4f, 1, 3), new Vec3(1, 2, 8), angles: new Vec3(0, 15, 0));
                SolidBox.Put(new Vec3(1.4f, 1, 3), new Vec3(1, 2, 8), angles: new Vec3(0, -15, 0));
                break;
            case "low crate": SolidBox.Put(new Vec3(0, 0.2f, 8), new Vec3(20, 0.4f, 10)); break;
            case "high crate": SolidBox.Put(new Vec3(0, 0.3f, 8), new Vec3(20, 0.6f, 10)); break;
            case "ramp": yard.PutRamp(new Vec3(0, 0, 2), 30, 12); break;
            case "steep ramp": yard.PutRamp(new Vec3(0, 0, 2), 50, 12); break;
            case "step down" or "edge":
                float height = scene == "edge" ? 3 : 0.4f;
                SolidBox.Put(new Vec3(0, height / 2, 0), new Vec3(4, height, 4));
                Hero.SetPosition(new VInt3(new Vec3(0, height, 0)));
                break;
            case "gate" or "gate for others":
                SceneObject gate = SolidBox.Put(new Vec3(0, 1, 5.5f), new Vec3(30, 2, 1)).Object;
                gate.Tag = "ColliderFilter";
                gate.Add<ColliderCampFilter>().AffectedCamp = 1 << (scene == "gate" ? Hero.Camp : Hero.Camp + 1);
                break;
        }
        yard.Match.Walk(0, Heading(degrees));
        yard.Match.Step(31);
        Assert.Equal((end, false), (Text(Hero.Position), Hero.IsFalling));
    }

    /// <summary>Only a modified client sends such a direction: those of the sticks are longer.</summary>
    [Fact]
    public void AHeroWalksNoFasterInAVeryShortDirection()
    {
        yard.Match.Walk(0, new VInt3(new Vec3(1 / 256f, 0, 1 / 256f)));
        yard.Match.Step(31);
        Assert.Equal("6.99 -0.01 6.99", Text(Hero.Position));
    }

    [Fact]
    public void ARaftCarriesWhoStandsOnIt()
    {
        yard.PutRaft(VInt3.right);
        yard.Match.Step(10);
        Assert.Equal("0.66 0.19 0.00", Text(Hero.Position));
    }

    [Fact]
    public void AHeroBetweenAWallAndASteepSlopeWalksOut()
    {
        yard.PutRamp(new Vec3(0, 0, 2), 60, 12);
        SolidBox.Put(new Vec3(0, 5, 1.5f), new Vec3(20, 10, 1));
        Hero.SetPosition(new VInt3(new Vec3(0, 4, 2.3f)));
        yard.Match.Step(60);
        yard.Match.Walk(0, VInt3.right);
        yard.Match.Step(30);
        Assert.True(Hero.Position.x.ToFloat > 3, Text(Hero.Position));
    }

    /// <summary>For some minutes a hero walks at random among blocks at all angles, and is thrown through the air now and then.</summary>
    [Theory]
    [InlineData(1), InlineData(2), InlineData(3)]
    public void HeroesNeitherPassWallsNorGetStuck(int seed)
    {
        var chance = new System.Random(seed);
        float Any(float from, float to) => from + chance.NextSingle() * (to - from);
        for (int side = 0; side < 4; side++) SolidBox.Put(Heading(side * 90).vec3 * 8.5f + Vec3.Up * 20, new Vec3(20, 40, 1), angles: new Vec3(0, side * 90, 0));
        for (int i = 0; i < 8; i++) SolidBox.Put(new Vec3(Any(-7, 7), 0, Any(-7, 7)), new Vec3(Any(1, 3), Any(0.2f, 5), Any(1, 3)), angles: new Vec3(0, Any(0, 90), 0));
        yard.PutRamp(new Vec3(Any(-5, 5), 0, Any(-5, 5)), Any(10, 60), 5);
        Hero.SetPosition(new VInt3(0, 6, 0));

        for (int second = 0; second < 300; second++)
        {
            VInt3 before = Hero.Position;
            if (second % 10 == 0) Hero.Velocity = new VInt3(new Vec3(Any(-30, 30), 8, Any(-30, 30)));
            for (int turn = 0; turn < 5; turn++)
            {
                yard.Match.Walk(0, Heading(Any(0, 360)));
                yard.Match.Step(15);
                Vec3 place = Hero.Position.vec3;
                Assert.True(MathF.Abs(place.X) <= 8 && MathF.Abs(place.Z) <= 8 && place.Y > -0.5f, $"second {second}: {place}");
            }
            Assert.NotEqual(before, Hero.Position);
        }
    }

    static VInt3 Heading(float degrees) =>
        new(new Vec3(MathF.Sin(degrees * MathF.PI / 180), 0, MathF.Cos(degrees * MathF.PI / 180)));

    static string Text(VInt3 place) =>
        string.Create(CultureInfo.InvariantCulture, $"{place.x.ToFloat:0.00} {place.y.ToFloat:0.00} {place.z.ToFloat:0.00}");
}
