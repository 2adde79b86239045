using System;
using System.Linq;
using DravGame;
using Xunit;

namespace Game.Tests.Battle.Mode;

public sealed class OccupyModeTests : IDisposable
{
    readonly ThreeOnThree teams = new(1, MapOf.At(0, 12));
    readonly Match match;
    readonly OccupyMode mode;

    public OccupyModeTests()
    {
        match = teams.Match;
        mode = (OccupyMode)match.Engine.MapScript;
    }

    public void Dispose() => teams.Dispose();

    /// <summary>The rows hold: the number of heroes at the control point, and the seconds in which they take it.</summary>
    [Theory]
    [InlineData(1, 10.0), InlineData(2, 6.7), InlineData(3, 5.8)]
    public void ThePointOpensAfterTwentySecondsAndIsTaken(int heroes, double seconds)
    {
        Put(heroes, 0);
        Assert.Equal(20, Until(() => mode.Stage == OccupyMode.OccupyModeStageType.Occupy), 0.2);
        Assert.Equal(seconds, Until(() => mode.Stage == OccupyMode.OccupyModeStageType.Control), 0.2);
        Assert.Equal(seconds, match.Engine.Stats.GetPlayerStats(0)!.OnlyOccupy.ToFloat, 0.3);
        double almost = Until(() => mode.ControlProcess1.ToFloat > 0.995f);
        Assert.Equal("99%", mode.ScoreOf(1));
        Assert.Equal(56, almost + Until(() => match.Engine.State == BattleEngine.EState.End), 1.0);
        Assert.Equal((1, "100%"), (mode.WinnerCamp, mode.ScoreOf(1)));
    }

    [Fact]
    public void ACampWearsAwayTheProgressOfTheOtherBeforeItTakesThePoint()
    {
        match.Run.Frames(3);
        Put(1, 0);
        Until(() => mode.OccupyProcess1 >= VFixedPoint.Half);
        // Without anybody there, the progress is lost bit by bit.
        Put(0, 0);
        match.Step(15);
        Assert.Equal(0.28, mode.OccupyProcess1.ToFloat, 0.03);
        Put(1, 0);
        Until(() => mode.OccupyProcess1 >= VFixedPoint.Half);
        Put(1, 1);
        match.Step(20);
        Assert.Equal((CampType.Both, 0.5f), (mode.CurrentCampInArea, MathF.Round(mode.OccupyProcess1.ToFloat, 1)));
        Assert.True(IsCalledContested());
        Put(0, 1);
        Assert.Equal(3.4, Until(() => mode.OccupyProcess1 == VFixedPoint.Zero), 0.2);
        Assert.Equal(0, mode.OccupyProcess2.ToFloat, 0.02f);
        Until(() => mode.Stage == OccupyMode.OccupyModeStageType.Control);

        // The camp that holds the control point wins back by itself what it has lost of the point. Its progress to victory goes on only after that.
        Put(1, 0);
        match.Step(30);
        VFixedPoint held = mode.ControlProcess2;
        Put(0, 0);
        match.Step(20);
        Assert.Equal((CampType.Camp2, held, false), (mode.ControlCampType, mode.ControlProcess2, IsCalledContested()));
        match.Step(20);
        Assert.True(mode.ControlProcess2 > held);
        Assert.Equal(1, (mode.OccupyProcess1 + mode.OccupyProcess2).ToFloat);

        // A camp that stays long enough takes over the point that the other one holds.
        Put(1, 0);
        Until(() => mode.ControlCampType == CampType.Camp1 && mode.ControlProcess1 > VFixedPoint.Zero);

        bool IsCalledContested()
        {
            match.Run.Frames();
            return mode.uiProgressBar!.campTipText1.Content + mode.uiProgressBar.campTipText2.Content != "";
        }
    }

    /// <summary>
    /// The rows hold: kills as "killer>victim", and the winning camp. No camp holds the point, so the number of kills decides, and in a draw the camp that had
    /// it first, or camp 1.
    /// </summary>
    [Theory]
    [InlineData("0>3 1>4 3>0", 1), InlineData("3>0 0>3", 2), InlineData("", 1)]
    public void ExtraTimeAlwaysFollowsAndThenTheLeaderWins(string kills, int winner)
    {
        foreach (string kill in kills.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            Character dead = Heroes.Of(match, kill[2] - '0');
            dead.Die(Heroes.Of(match, kill[0] - '0'), null, Character.DieType.normal);
            dead.Alive = true;
        }
        Assert.Equal(240, Until(() => mode.mMatchStage == MatchStage.Overtime), 0.5);
        Assert.InRange(mode.GetLeftTime(), 119, 120);
        Assert.Equal(120, Until(() => match.Engine.State == BattleEngine.EState.End), 0.5);
        Assert.Equal(winner, mode.WinnerCamp);
    }

    [Fact]
    public void ControlCountsMoreThanKillsWhenTheTimeIsUp()
    {
        Heroes.Of(match, 3).Die(Heroes.Of(match, 0), null, Character.DieType.normal);
        Until(() => mode.mMatchStage == MatchStage.Overtime);
        Until(() => mode.GetLeftTime() < 30);
        Put(0, 1);
        Until(() => match.Engine.State == BattleEngine.EState.End);
        Assert.Equal((2, ResultReason.MoreControl), (mode.WinnerCamp, mode.Reason));
    }

    [Fact]
    public void APackHealsWhoeverIsHurtAndComesBack()
    {
        Character hero = Heroes.Of(match, 0);
        hero.SetPosition(MapOf.At(0, -17));
        match.Step(270);
        Item pack = match.Engine.ItemMgr.GetItemList().Single(item => item.Pos.z < VFixedPoint.Zero);
        hero.CurrHP = hero.MaxHP * VFixedPoint.Half;
        match.Step(8);
        Assert.Equal((false, 0.85f), (pack.Alive, MathF.Round(hero.HpPercent.ToFloat, 2)));
        match.Step(240);
        Assert.Single(match.Engine.ItemMgr.GetItemList());
        match.Step(15);
        Assert.Equal(2, match.Engine.ItemMgr.GetItemList().Count);
    }

    void Put(int first, int second) => teams.Put(first, second, VInt3.zero);

    double Until(Func<bool> isDone) => teams.Until(isDone);
}
