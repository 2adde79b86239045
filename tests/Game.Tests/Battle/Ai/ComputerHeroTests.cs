using System;
using System.Collections.Generic;
using System.Linq;
using System.Text;
using DravGame;
using Xunit;

namespace Game.Tests.Battle.Ai;

/// <summary>Heroes whom the computer plays, on the map that ships.</summary>
public sealed class ComputerHeroTests
{
    const int Crossing = 1, Second = 15, Level = 2;

    [Fact]
    public void TheyFightForThePointUntilOneCampHasWon()
    {
        using Match match = StartTeams(withScene: true);
        for (int i = 0; i < 6; i++) Hand(match, i, isComputer: true);
        while (match.Engine.State == BattleEngine.EState.Running) match.Step();
        Assert.InRange(match.Engine.Ticks, 90 * Second, 310 * Second);
        Assert.InRange(match.Engine.MapScript.WinnerCamp, 1, 2);
        Assert.All(Enumerable.Range(0, 6), i => Assert.InRange(match.Engine.Stats.GetPlayerStats(i)!.Damage, 500, 50000));
    }

    /// <summary>Nothing that they do is sent, so every client must think the same.</summary>
    [Theory]
    [InlineData("DOTNET_EnableHWIntrinsic=0")]
    [InlineData("DOTNET_TieredCompilation=0")]
    public void EveryMachineThinksTheSame(string setting) => Assert.Equal(Keys(), ChildProcess.Run(Keys, setting));

    static string Keys()
    {
        using Match match = StartTeams(withScene: false);
        for (int i = 0; i < 6; i++) Hand(match, i, isComputer: true);
        var keys = new StringBuilder();
        for (int frame = 0; frame < 60 * Second; frame++)
        {
            match.Step();
            keys.Append(match.Engine.GetVerifyKey()).Append('\n');
        }
        return keys.ToString();
    }

    /// <summary>Whoever plays, watches or replays it: ten heroes grow by balls and monsters that come by chance.</summary>
    [Fact]
    public void AMatchOfGrowthIsTheSameSeenOrNot()
    {
        Assert.Equal(Keys(false), Keys(true));

        static List<int> Keys(bool withScene)
        {
            using var match = new Match().OnMap(3);
            match.Setup.Mode = LevelMode.IO;
            for (int i = 0; i < 10; i++) match.Add(hero: new[] { 1, 4, 19 }[i % 3], camp: i + 1);
            match.Start(withScene: withScene);
            for (int i = 1; i < 10; i++) Hand(match, i, isComputer: true);
            var keys = new List<int>();
            for (int frame = 0; frame < 40 * Second; frame++)
            {
                match.Step();
                keys.Add(match.Engine.GetVerifyKey());
            }
            return keys;
        }
    }

    /// <summary>Only where the constants say so: the rows that ship leave the heroes as they are.</summary>
    [Theory]
    [InlineData(0, false)]
    [InlineData(1, true)]
    public void TheTablesHelpWhoeverIsBehind(int isOn, bool getsBuff)
    {
        const int switchRow = 12, help = 189;
        using Match match = new Match().OnMap(Crossing).Add(hero: 1, camp: 1).Add(hero: 1, camp: 2);
        TableAIConstantScriptable.Get()!.GetData(switchRow)!.Value = VFixedPoint.Create(isOn);
        TableAIVariableDiff_CaptureScriptable.Use(new TableAIVariableDiff_Capture { DeltaScore = 0, BuffID1 = help });
        match.Start().Step();
        Hand(match, 0, isComputer: true);
        match.Step(6 * Second);
        Assert.Equal(getsBuff, Hero(match, 0).FindBuff(help) is not null);
        Assert.Null(Hero(match, 1).FindBuff(help));
    }

    [Fact]
    public void WhoeverComesBackFindsTheHeroStanding()
    {
        using Match match = Start(withScene: false, 1);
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

    static Match StartTeams(bool withScene) => Start(withScene, 1, 4, 19);

    static Match Start(bool withScene, params int[] heroes)
    {
        var match = new Match().OnMap(Crossing);
        for (int camp = 1; camp <= 2; camp++) Array.ForEach(heroes, hero => match.Add(hero, camp));
        match.Start(withScene: withScene).Step();
        return match;
    }

    static void Hand(Match match, int player, bool isComputer)
    {
        match.Command(player, FrameOpCode.LoginOrLogout, Level, isComputer ? (byte)0 : (byte)1);
        match.Step();
    }

    static Character Hero(Match match, int player) => match.Engine.GetPlayerCharacter(player)!;
}
