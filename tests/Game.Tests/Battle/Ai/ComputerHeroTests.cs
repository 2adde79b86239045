using System;
using System.Linq;
using DravGame;
using Xunit;

namespace Game.Tests.Battle.Ai;

/// <summary>Heroes whom the computer plays, on the map that ships.</summary>
public sealed class ComputerHeroTests
{
    const int Crossing = 1, Second = 15, Level = 2;

    [Fact]
    public void TheyMeetInTheMiddleAndFight()
    {
        using Match match = Start(1, 4, 19);
        for (int i = 0; i < 6; i++) Hand(match, i, isComputer: true);
        match.Step(40 * Second);
        Assert.True(Enumerable.Range(0, 6).Count(i => Hero(match, i).TakeDamageLog.Any(damage => damage > VFixedPoint.Zero)) > 0);
    }

    [Fact]
    public void WhoeverComesBackFindsTheHeroStanding()
    {
        using Match match = Start(1);
        Hand(match, 0, isComputer: true);
        match.Step(5 * Second);
        Assert.NotEqual(VFixedPoint.Zero, WayOf(match, 2 * Second));

        Hand(match, 0, isComputer: false);
        match.Step(Second);
        Assert.Equal(VFixedPoint.Zero, WayOf(match, 2 * Second));
    }

    static VFixedPoint WayOf(Match match, int frames)
    {
        VInt3 before = Hero(match, 0).Position;
        match.Step(frames);
        return VInt3.Distance(before, Hero(match, 0).Position);
    }

    static Match Start(params int[] heroes)
    {
        var match = new Match().OnMap(Crossing);
        for (int camp = 1; camp <= 2; camp++) Array.ForEach(heroes, hero => match.Add(hero, camp));
        match.Start().Step();
        return match;
    }

    static void Hand(Match match, int player, bool isComputer)
    {
        match.Command(player, FrameOpCode.LoginOrLogout, Level, isComputer ? (byte)0 : (byte)1);
        match.Step();
    }

    static Character Hero(Match match, int player) => match.Engine.GetPlayerCharacter(player)!;
}
