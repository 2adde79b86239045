using System.Linq;
using DravGame;
using Xunit;

namespace Game.Tests.Battle.Mode;

/// <summary>
/// Two control areas, one after the other. Each opens after two seconds and is taken at a progress of ten. A frame is a tenth of a second.
/// </summary>
public sealed class RepeatOccupyTests : System.IDisposable
{
    readonly Match match = Heroes.Match(LevelMode.Team, 1, 1, 1, 1, 1, 1, 2);

    public RepeatOccupyTests()
    {
        MapOf.Size(5, 5, static map => Plan(map.Object.Add<RepeatOccupyModeDataHolder>()));
        match.Setup.FrameInterval = 100;
        TableMapScriptable.Get()!.GetData(match.Setup.MapID)!.MapScript = "RepeatOccupy";
        match.Start();
    }

    RepeatOccupyMode Mode => (RepeatOccupyMode)match.Engine.MapScript;

    public void Dispose() => match.Dispose();

    /// <summary>The rows hold: the heroes in the area, and the frames in which they take it. More than five heroes count as five.</summary>
    [Theory]
    [InlineData(1, 51), InlineData(2, 34), InlineData(3, 28), InlineData(6, 23)]
    public void TheMoreTakeAnAreaTheFasterItGoes(int heroes, int frames)
    {
        match.Step(20);
        int taken = 0;
        for (; Mode.SeizeTimesPerCamp[1] == 0; taken++) Stand(heroes, 0);
        Assert.InRange(taken, frames - 1, frames + 1);
        Assert.Equal(1, Mode.CurrentPeriodIndex);
    }

    [Fact]
    public void AnAreaOfTheOtherCampIsWornAwayFirstAndTwoAreasWin()
    {
        match.Step(20);
        for (int i = 0; i < 25; i++) Stand(1, 0);
        for (int i = 0; i < 100; i++) Stand(1, 1);
        int frames = 0;
        for (; Mode.SeizeTimesPerCamp[2] == 0; frames++) Stand(0, 1);
        Assert.InRange(frames, 74, 77);
        for (frames = 0; match.Engine.State != BattleEngine.EState.End; frames++) Stand(0, 1);
        Assert.InRange(frames, 70, 73);
        Assert.Equal((2, "0", "2"), (Mode.WinnerCamp, Mode.ScoreOf(1), Mode.ScoreOf(2)));
    }

    /// <summary>Keeps the given number of heroes of each camp in the current area for a frame.</summary>
    void Stand(int first, int second)
    {
        foreach (int player in Enumerable.Range(0, first).Concat(Enumerable.Repeat(6, second))) Mode.OnHeroIsOccupying(Heroes.Of(match, player));
        match.Step();
    }

    static void Plan(RepeatOccupyModeDataHolder plan)
    {
        plan.WinCount = 2;
        plan.PeriodDataList = [.. Enumerable.Range(0, 2).Select(static _ => new PeriodData { WaitDuration = 2, MaxProgress = 10, SpeedOfOneCharacter = 2 })];
    }
}
