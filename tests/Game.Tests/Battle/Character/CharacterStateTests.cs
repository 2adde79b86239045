using System.Collections.Generic;
using DravGame;
using Xunit;

namespace Game.Tests.Battle;

public sealed class CharacterStateTests
{
    // The rows hold: the seconds for which a state is turned on (-1: for good), the frame after which it is turned on again (0: never) and for how long,
    // and the frames that it lasts, of which the test counts 20 at most. A frame is a second.
    [Theory]
    [InlineData(2, 0, 0, 2)]
    [InlineData(0, 0, 0, 1)]
    [InlineData(3, 1, 1, 3)]
    [InlineData(3, 1, 4, 5)]
    [InlineData(-1, 1, 1, 20)]
    [InlineData(3, 1, -1, 20)]
    public void AStateIsNeverShortened(int time, int after, int again, int frames)
    {
        using var match = Heroes.Start(1);
        Character hero = Heroes.Of(match, 0);
        CharacterState state = hero.BuffStates[(int)CharacterStateType.AbsorbBall];
        state.TurnOnState(VFixedPoint.Create(time));
        int lasted = 0;
        while (state.IsActive && lasted < 20)
        {
            if (after > 0 && lasted == after) state.TurnOnState(VFixedPoint.Create(again));
            state.Update(VFixedPoint.One);
            lasted++;
        }
        Assert.Equal(frames, lasted);
    }

    [Fact]
    public void ATransparentHeroIsNotExposed()
    {
        using var match = Heroes.Start(1);
        Character hero = Heroes.Of(match, 0);
        hero.TurnOnState(CharacterStateType.Expose, VFixedPoint.One);
        hero.GetBuffState<ExposeState>(CharacterStateType.Expose)!.SetExposeDist(VFixedPoint.One);
        var told = new List<(bool, CharacterStateType)>();
        BattleEvents.CharacterBuffStateOn.Register((_, state) => told.Add((true, state)));
        BattleEvents.CharacterBuffStateOff.Register((_, state) => told.Add((false, state)));
        hero.TurnOnState(CharacterStateType.Transparent, VFixedPoint.One);
        hero.TurnOffState(CharacterStateType.Expose);
        Assert.Equal([(false, CharacterStateType.Expose), (true, CharacterStateType.Transparent)], told);
        Assert.Equal(VFixedPoint.Zero, hero.GetBuffState<ExposeState>(CharacterStateType.Expose)!.ExposeDist);
    }

    [Fact]
    public void ATumblerIsNeitherDisarmedNorKnockedDown()
    {
        using var match = Heroes.Start(1);
        Character hero = Heroes.Of(match, 0);
        hero.TurnOnState(CharacterStateType.ReduceHeight, VFixedPoint.One);
        Assert.Equal(0.75f, hero.EyePos.y.ToFloat);
        hero.TurnOffState(CharacterStateType.ReduceHeight);
        hero.TurnOnState(CharacterStateType.Tumbler, VFixedPoint.One);
        hero.TurnOnState(CharacterStateType.ReduceHeight, VFixedPoint.One);
        hero.TurnOnState(CharacterStateType.Disarm, VFixedPoint.One);
        Assert.False(hero.IsStatsActive(CharacterStateType.ReduceHeight) || hero.IsStatsActive(CharacterStateType.Disarm));
        Assert.Equal(1.5f, hero.EyePos.y.ToFloat);
    }

    [Fact]
    public void TheBlindSeeTheirNewRangeAfterwards()
    {
        using var match = Heroes.Start(1);
        Character hero = Heroes.Of(match, 0);
        Assert.Equal(10, hero.VRange.ToInt);
        hero.TurnOnState(CharacterStateType.Blind, VFixedPoint.One);
        hero.Info.Buff[CharacterPropertyType.VRange] = VFixedPoint.Create(5);
        Assert.Equal(VFixedPoint.Half, hero.VRange);
        hero.TurnOffState(CharacterStateType.Blind);
        Assert.Equal(15, hero.VRange.ToInt);
    }

    [Fact]
    public void OverlappingGrassHidesUntilTheLastIsLeft()
    {
        var grass = new GrassBuffState();
        grass.EnterGrass(1);
        grass.EnterGrass(2);
        grass.ExitGrass(1);
        Assert.Equal((true, 2), (grass.IsInGrass, grass.grassID));
        grass.ExitGrass(2);
        Assert.Equal((false, -1), (grass.IsInGrass, grass.grassID));
    }
}
