using System;
using DravGame;
using Engine.Scenes;
using Xunit;

namespace Game.Tests.Battle;

public sealed class MovingComponentTests : IDisposable
{
    /// <summary>Units that a hero walks in one frame, at 5 units a second.</summary>
    const float Pace = 0.33f;

    readonly Yard yard = new();

    Match Match => yard.Match;
    Character Hero => yard.Hero;

    public void Dispose() => yard.Dispose();

    [Fact]
    public void WalkingStartsAFrameLaterAndEndsWhenNothingIsHeardForFiveSeconds()
    {
        Match.Walk(0, new VInt3(1, 7, 0));
        Match.Walk(0, new VInt3(0, 9, 3));
        Match.Step();
        Assert.Equal((0, VInt3.forward, true), (Moved(), Hero.MoveComp.MoveDir, Hero.MoveComp.IsWalking));
        // Two walking operations in one frame still move the hero by one step.
        Match.Walk(0, VInt3.forward);
        Match.Walk(0, VInt3.forward);
        Match.Step();
        Assert.Equal(Pace, Moved(), 0.001f);

        Match.Step(75);
        Assert.True(Hero.MoveComp.IsWalking);
        Match.Step(10);
        Assert.False(Hero.MoveComp.IsWalking);
        Assert.Equal(77 * Pace, Moved(), 0.01f);
    }

    [Fact]
    public void AHeldHeroFallsButDoesNotWalk()
    {
        Hero.SetPosition(new VInt3(0, 1, 0));
        Hero.TurnOnState(CharacterStateType.Crippled, VFixedPoint.Create(-1));
        Match.Walk(0, VInt3.forward);
        Match.Step(20);
        Assert.Equal((0, true), (Moved(), Hero.IsOnGround));
        Hero.TurnOffState(CharacterStateType.Crippled);
        Match.Step();
        Assert.Equal(Pace, Moved(), 0.001f);
    }

    [Fact]
    public void AThrowEndsWhereItLands()
    {
        BattleUtilities.Push(Hero, new VInt3(0, 8, 6), VFixedPoint.Create(9), false, true);
        Match.Step(5);
        Assert.True(Hero.IsFalling && Hero.IsStatsActive(CharacterStateType.Push));
        Match.Step(10);
        Assert.Equal((false, false, VInt3.zero), (Hero.IsFalling, Hero.IsStatsActive(CharacterStateType.Push), Hero.Velocity));
        Assert.InRange(Moved(), 4, 6);
    }

    [Fact]
    public void APushThatEndsInTheAirKeepsItsDirection()
    {
        BattleUtilities.Push(Hero, new VInt3(0, 8, -6), VFixedPoint.Create(0.2f), false, true);
        Match.Step(5);
        Assert.Equal((true, false), (Hero.IsFalling, Hero.IsStatsActive(CharacterStateType.Push)));
        Assert.Equal((0, -5), (Hero.Velocity.x.ToFloat, Hero.Velocity.z.ToFloat));
    }

    /// <summary>A push of three units a second, as by roller shoes, hurries a hero who runs. Its speed must not grow with each step.</summary>
    [Fact]
    public void StepsDuringAPushDoNotAddUp()
    {
        Match.Walk(0, VInt3.forward);
        Match.Step(2);
        Hero.JetPush(VInt3.forward * 3, VFixedPoint.Create(0.6f));
        float start = Moved();
        Match.Step(9);
        Assert.Equal(9 * (Pace + 0.2f), Moved() - start, 0.4f);
    }

    /// <summary>The Weaver's ball of wool pulled its victims across the map when they stood on a belt.</summary>
    [Fact]
    public void ABeltDoesNotHurryAPush()
    {
        var belt = new SceneObject("Belt").Add<ConveyorArea>();
        belt.ConveyorSpeed = 3;
        Match.Run.Frames();
        Hero.Push(VInt3.forward * 3, VFixedPoint.One);
        for (int i = 0; i < 10; i++)
        {
            belt.Affect(Hero, Match.Engine.Dt);
            Match.Step();
        }
        Assert.Equal(2, Moved(), 0.1f);
    }

    /// <summary>Whoever dashed out of the Weaver's ball of wool, which pulls for longer than a dash takes, flew across the map.</summary>
    [Theory]
    [InlineData(0), InlineData(1)]
    public void AShortPushDuringALongOneEndsInTime(int height)
    {
        Hero.SetPosition(new VInt3(0, height, 0));
        Hero.Push(VInt3.forward, VFixedPoint.Two);
        Hero.PushSelf(VInt3.forward * 10, VFixedPoint.Create(0.3f), VFixedPoint.Zero);
        Match.Step(20);
        // Whoever falls off a ledge meanwhile drifts on until the landing.
        Assert.InRange(Moved(), 2.5f, 3.5f + height);
        Assert.True(Hero.IsStatsActive(CharacterStateType.Push));
    }

    float Moved() => Hero.Position.z.ToFloat;
}
