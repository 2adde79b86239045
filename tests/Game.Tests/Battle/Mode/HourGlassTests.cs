using System;
using System.Linq;
using DravGame;
using DravGame.Framework;
using Engine.Basics;
using Engine.Scenes;
using Engine.Sounds;
using SmallMap;
using Xunit;

namespace Game.Tests.Battle.Mode;

public sealed class HourGlassTests : IDisposable
{
    readonly ThreeOnThree teams = new(6, MapOf.At(-28, 18));
    readonly Match match;
    readonly HourGlassOccupyMode mode;
    readonly OccupyDot dot;

    public HourGlassTests()
    {
        match = teams.Match;
        mode = (HourGlassOccupyMode)match.Engine.MapScript;
        dot = mode.CurrentDot!;
    }

    public void Dispose() => teams.Dispose();

    /// <summary>
    /// The rows hold: the heroes who take a cargo, the seconds that they need, and the score that each of them gets. The next cargo falls sooner, at another
    /// place.
    /// </summary>
    [Theory]
    [InlineData(1, 5.0, 100), InlineData(3, 2.5, 80)]
    public void CargoFallsAndIsTaken(int heroes, double seconds, int score)
    {
        Put(0, 0);
        double wait = Until(() => dot.FallState == DotState.Falling);
        Assert.True(dot.Pos.y > dot.DesPos.y);
        Assert.Equal(22.5, wait + Until(() => dot.FallState == DotState.Falled), 0.3);
        Assert.Equal(dot.DesPos, dot.Pos);
        Put(heroes, 0);
        Assert.Equal(seconds, Until(() => mode.Camp1Score == 1), 0.2);
        Assert.Equal((14.5f, 17), (MathF.Round(dot.DesPos.vec3.Z, 1), (int)mode.GetRemainTime().ToInt));
        Assert.Equal(heroes * score, Enumerable.Range(0, 6).Sum(i => match.Engine.Stats.GetPlayerStats(i)!.MapScore));
        Assert.Equal([true, false, false, false], World.Find("Map/Blue camp/Barrels")!.Placement.Children.Select(barrel => barrel.Object.Active));
    }

    /// <summary>The ring on the ground and the mark on the small map move to the next cargo as soon as the last one is taken.</summary>
    [Fact]
    public void PlayersSeeWhereTheNextCargoLands()
    {
        Put(0, 0);
        Until(() => dot.FallState == DotState.Falled);
        Put(3, 0);
        Until(() => mode.Camp1Score == 1);
        match.Run.Frames(2);
        Assert.Equal(dot.DesPos.vec3, World.Find("Cargo flag/Ring")!.Placement.Position);
        var mark = World.All<SmallMapHourGlass>().Single();
        SmallMapMgr map = mark.Object.Above<SmallMapMgr>()!;
        foreach (Placement shown in new[] { mark.Placement, mark.textTime.Placement })
            Assert.Equal(0, Vec3.Distance(map.MapRotation.ToWorld(map.WorldPosToSmallMapPos(dot.DesPos.vec3)), shown.Position), 0.01f);
    }

    [Fact]
    public void TheSoundOfACaptureTellsTheSideOfTheViewer()
    {
        new SceneObject("Music").Add<MusicManager>();
        World.All<DotActor>().Single().OnFirstFrame();
        Put(0, 0);
        Until(() => dot.FallState == DotState.Falled);
        Put(1, 0);
        match.Step(2);
        Assert.EndsWith("Occuping_Self01", Heard());
        BattleEvents.InBattleMainPlayerSwitch.Trigger(mode.Engine.GetCharactersByCamp(2)![0].PlayerIndex);
        Assert.EndsWith("Occuping_Enemy01", Heard());

        static string Heard() => World.All<SoundEmitter>().Single(static sound => sound.IsPlaying && sound.Path.Contains("Occuping")).Path;
    }

    /// <summary>Four cargoes win. First camp 1 takes three, then camp 2 does, whom the viewer follows from its third cargo on.</summary>
    [Fact]
    public void AViewerWhoChangesSidesIsToldOfBothThatOneCargoIsMissing()
    {
        Put(0, 0);
        string[] told = [.. new[] { 1, 1, 1, 2, 2, 2 }.Select((camp, taken) =>
        {
            Until(() => dot.FallState == DotState.Falled);
            Put(camp == 1 ? 3 : 0, camp == 2 ? 3 : 0);
            Until(() => mode.Camp1Score + mode.Camp2Score > taken);
            Put(0, 0);
            match.Run.Frames(2);
            string shown = string.Concat(World.All<UIBattleNotice>().Where(static notice => notice.Object.Active).Select(static notice => notice.texts[0].Content));
            if (taken == 4) BattleEvents.InBattleMainPlayerSwitch.Trigger(mode.Engine.GetCharactersByCamp(2)![0].PlayerIndex);
            match.Run.Frames(200);
            return shown;
        })];
        Assert.Equal(["", "", "One more and we win!", "", "", "One more and we win!"], told);
    }

    [Fact]
    public void ACampWearsAwayTheProgressOfTheOther()
    {
        Put(0, 0);
        Until(() => dot.FallState == DotState.Falled);
        Put(1, 0);
        match.Step(25);
        Put(1, 1);
        match.Step(20);
        Assert.Equal((CampType.Both, 0.5f), (dot.CampStatusInAreaPoint, Progress()));
        Put(0, 1);
        match.Step(20);
        Assert.Equal((CampType.Camp1, 0.3f), (dot.ProgressInfo.Camp, Progress()));
        match.Step(40);
        Assert.Equal((CampType.Camp2, 0.2f), (dot.ProgressInfo.Camp, Progress()));
        Put(0, 0);
        match.Step(30);
        Assert.Equal((CampType.None, 0f), (dot.ProgressInfo.Camp, Progress()));

        float Progress() => MathF.Round(dot.ProgressInfo.Progress.ToFloat, 1);
    }

    [Fact]
    public void KillsDecideAtTheEndOfExtraTimeWithoutCargo()
    {
        Put(0, 0);
        Heroes.Of(match, 0).Die(Heroes.Of(match, 3), null, Character.DieType.normal);
        Until(() => mode.mMatchStage == MatchStage.Overtime);
        Until(() => match.Engine.State == BattleEngine.EState.End);
        Assert.Equal((2, ResultReason.MoreKills), (mode.WinnerCamp, mode.Reason));
    }

    /// <summary>
    /// The rows hold: a case, the winning camp, and the seconds until the match ends. Case 0: camp 1 has a point when the time is up. Case 1: camp 2 takes the
    /// next cargo in extra time. Case 4: camp 1 has the four points that end a match.
    /// </summary>
    [Theory]
    [InlineData(0, 1, 0.2), InlineData(1, 2, 3.5), InlineData(4, 1, 0.2)]
    public void TheCampWithTheHigherScoreWins(int lead, int winner, double seconds)
    {
        Put(0, 0);
        if (lead == 4) mode.Camp1Score = 4;
        else
        {
            Until(() => match.Engine.Ticks >= 2395);
            if (lead == 0) mode.Camp1Score = 1;
            else
            {
                Until(() => mode.mMatchStage == MatchStage.Overtime);
                Put(0, 1);
            }
        }
        Assert.Equal(seconds, Until(() => match.Engine.State == BattleEngine.EState.End), 0.6);
        Assert.Equal(winner, mode.WinnerCamp);
        // The clock of the match shows the extra time only when that has begun.
        if (lead == 0) Assert.Equal(0, mode.GetLeftTime());
    }

    void Put(int first, int second) => teams.Put(first, second, dot.DesPos);

    double Until(Func<bool> isDone) => teams.Until(isDone);
}
