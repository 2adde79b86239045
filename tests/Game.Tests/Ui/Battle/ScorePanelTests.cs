using System.Linq;
using DravGame;
using Engine.Basics;
using Engine.Content;
using Engine.Running;
using Engine.Scenes;
using Engine.Ui;
using Game.Tests.Battle;
using Xunit;

namespace Game.Tests.Ui.Battle;

/// <summary>Checks how the top of the screen shows the scores of the camps.</summary>
public sealed class ScorePanelTests
{
    [Theory]
    [InlineData(1, "1/4", "0/4", "The cargo is ours!"), InlineData(2, "0/4", "1/4", "They took the cargo")]
    public void TheScoreShowsWhichCampTookTheCargo(int taker, string ours, string theirs, string message)
    {
        using var match = new Match().OnMap(6).Add(hero: 1, camp: 1).Add(hero: 1, camp: 2);
        match.Start(withScene: true).Run.Frames(3);
        var mode = (HourGlassOccupyMode)match.Engine.MapScript;
        if (taker == 1) mode.Camp1Score = 1;
        else mode.Camp2Score = 1;
        BattleEvents.TeamBattleOccupyScoreChange.Trigger([], 0, (CampType)taker);
        match.Run.Frames(3);
        TreasurePanel panel = DravUIManager.Instance.m_BattleMainUI!.CanvasTreasure!;
        Assert.Equal((ours, theirs, message), ($"{panel.TeamOneNumText.Content}/{panel.TeamOneNumMaxText.Content}",
            $"{panel.TeamTwoNumText.Content}/{panel.TeamTwoNumMaxText.Content}", panel.HintContentText.Content));
        BattleEvents.InBattleMainPlayerSwitch.Trigger(1);
        Assert.Equal(taker == 1 ? "They took the cargo" : "The cargo is ours!", panel.HintContentText.Content);
    }

    /// <summary>Scripts can show messages about cargo: there is room for two, and each stays for two seconds.</summary>
    [Fact]
    public void MessagesAboutCargoMakeRoomForNewOnes()
    {
        using var match = new Match().OnMap(6).Add(hero: 1, camp: 1).Add(hero: 1, camp: 2);
        match.Start(withScene: true).Run.Frames(3);
        TreasurePanel panel = DravUIManager.Instance.m_BattleMainUI!.CanvasTreasure!;
        string Shown() => string.Join(", ", panel.KillTips.Where(static tip => tip.Active).Select(static tip => tip.Below<Text>()!.Content));
        foreach (string message in new[] { "one", "two", "three" }) panel.TreasureMessageShow(message);
        Assert.Equal("two, three", Shown());
        match.Run.Frames(60);
        Assert.Equal("", Shown());
    }

    /// <summary>The last row shows the player's own rank, also when the player leads. A name too long for its row is cut.</summary>
    [Fact]
    public void TheLastRankIsThePlayersOwn()
    {
        using var match = new Match().OnMap(3).Add(hero: 1, camp: 1).Add(hero: 1, camp: 2);
        match.Setup.Mode = LevelMode.IO;
        match.Start(withScene: true).Run.Frames(3);
        match.Engine.GetPlayerInfo(0)!.PlayerName = "The very first of all players";
        match.Run.Frames();
        ScuffleModeRankPanel ranks = DravUIManager.Instance.m_BattleMainUI!.CanvasRank!;
        Assert.All([ranks.RankPlayerList[0], ranks.RankPlayerList[^1]], static row => Assert.Equal((true, "1", "The very firs…"),
            (row.ActiveInScene, row.Placement.Find("Text_Num")!.Object.Get<Text>()!.Content, row.Placement.Find("Text_Name")!.Object.Get<Text>()!.Content)));
    }

    [Fact]
    public void TheRankingHidesWithTheWatchedHeroAndReturnsWithTheNext()
    {
        using var match = new Match().OnMap(3).Add(hero: 1, camp: 1).Add(hero: 1, camp: 2);
        match.Setup.Mode = LevelMode.IO;
        match.Start(withScene: true).Run.Frames(3);
        ScuffleModeRankPanel ranks = DravUIManager.Instance.m_BattleMainUI!.CanvasRank!;
        bool IsSeen() => ((RectPlacement)ranks.Placement).AnchoredPosition == Vec2.Zero;
        match.Engine.GetPlayerCharacter(0)!.Die(null, null, Character.DieType.normal);
        Assert.False(IsSeen());
        BattleEvents.InBattleMainPlayerSwitch.Trigger(1);
        Assert.True(IsSeen());
        BattleEvents.InBattleMainPlayerSwitch.Trigger(0);
        Assert.False(IsSeen());
    }

    /// <summary>
    /// A cargo's progress above 0 is the blue camp's, below 0 the red camp's. Only that camp's bar grows, and the cursor moves with it.
    /// </summary>
    [Theory]
    [InlineData(0.5f, 82, 32, "50%", "", -50), InlineData(-0.25f, 32, 57, "", "25%", 25), InlineData(0, 32, 32, "", "", 0)]
    public void TheProgressOfTheCargoMovesToTheCampThatTakesIt(float progress, float blue, float red, string blueShare, string redShare, float cursor)
    {
        using var match = new Match().OnMap(6).Add(hero: 1, camp: 1).Add(hero: 1, camp: 2);
        match.Start(withScene: true).Run.Frames(3);
        var panel = DravUIManager.Instance.m_BattleMainUI!.Object.Below<HourGlassOccupyPanel>()!;
        panel.SetOccupyProgress(VFixedPoint.One);
        panel.SetOccupyProgress(VFixedPoint.Create(progress));
        Assert.Equal((blue, red, blueShare, redShare, cursor), (Width(panel.BlueProgress), Width(panel.RedProgress),
            panel.BlueProgressText.Content, panel.RedProgressText.Content, panel.Cursor.Placement.LocalPosition.X));
    }

    /// <summary>
    /// The leading camp stands first. The viewer's camp is always the one called Self. A notice shows the faces of the others in the colours of their camps.
    /// </summary>
    [Fact]
    public void ThreeCampsChangePlaces()
    {
        const int FiveMore = 21;
        using var match = new Match().OnMap(4);
        match.Setup.Mode = LevelMode.OverThrowBattle;
        match.Setup.MyPlayerIndex = 1;
        for (int camp = 1; camp <= 3; camp++) match.Add(hero: 1, camp: camp);
        match.Start(withScene: true).Run.Frames(3);
        var panel = DravUIManager.Instance.m_BattleMainUI!.Object.Below<OverBattlePanel>()!;
        string Seen() =>
            string.Join(' ', panel.Teams.OrderBy(team => ((RectPlacement)team.Placement).AnchoredPosition.X)
                .Select(team => $"{team.Camp}{team.Team}{team.KillCount.Content}"));
        Assert.Equal(("1Orange0 2Self0 3Purple0", "10"), (Seen(), panel.TargetKillCount.Content));
        match.Engine.GetPlayerCharacter(0)!.Die(match.Engine.GetPlayerCharacter(2), null, Character.DieType.normal);
        match.Step();
        match.Run.Frames(60);
        Assert.Equal("3Purple1 1Orange0 2Self0", Seen());
        BattleEvents.InBattleMainPlayerSwitch.Trigger(2);
        Assert.Contains("3Self1", Seen());
        BattleEvents.InBattleMainPlayerSwitch.Trigger(1);
        NoticeManager.Instance!.AddNotice(FiveMore, 2, NoticeType.Common);
        match.Run.Frames(30);
        Assert.Equal(Palette.Get("purple"), World.All<UIBattleNotice>()[0].Killer_Frame!.Colour);
    }

    /// <summary>
    /// The rows hold the camp that takes the gun's switch, the icon that a player of camp 1 sees, and the one after the view has moved to camp 2.
    /// </summary>
    [Theory]
    [InlineData(1, "GunOurs", "GunTheirs"), InlineData(2, "GunTheirs", "GunOurs")]
    public void TheGunShowsWhichCampItHelps(int taker, string icon, string iconForOthers)
    {
        using var match = new Match().OnMap(5).Add(hero: 1, camp: 1).Add(hero: 1, camp: 2);
        match.Start(withScene: true).Run.Frames(3);
        Placement panel = DravUIManager.Instance.m_BattleMainUI!.Placement.Find("TurretStateUI")!;
        string Seen() => $"{panel.Find("Text_Tip")!.Object.Get<Text>()!.Content} {panel.Find("Text_LeftTime")!.Object.Get<Text>()!.Content} "
            + panel.Find("Img_Turret_Icon")!.Object.Get<Image>()!.Sprite!.Name.Split('/')[^1];
        BattleEvents.TurretEnterCharge.Trigger(20);
        Assert.Equal((true, "Charging 20 Gun"), (panel.Object.Active, Seen()));
        BattleEvents.TurretChargeLeftTime.Trigger(0);
        BattleEvents.TurretEnterNeutral.Trigger();
        Assert.Equal("Take it!  Gun", Seen());
        BattleEvents.TurretEnterOccuped.Trigger(taker);
        Assert.Equal("Firing  " + icon, Seen());
        BattleEvents.InBattleMainPlayerSwitch.Trigger(1);
        Assert.Equal("Firing  " + iconForOthers, Seen());
        BattleEvents.TurretExitOccuped.Trigger();
        Assert.Equal("Firing  Gun", Seen());
    }

    [Fact]
    public void StripsAreScoresOnlyWhereAPointIsFoughtFor()
    {
        using var run = Headless.Start();
        var place = new SceneObject("Scores") { Active = false };
        T Part<T>() where T : Widget, new()
        {
            var part = new SceneObject(typeof(T).Name, new RectPlacement { SizeDelta = new Vec2(200, 10) });
            part.Placement.SetParent(place.Placement);
            return part.Add<T>();
        }
        var panel = place.Add<ScorePanel>();
        (panel.BlueScoreStrip, panel.RedScoreStrip) = (Part<Image>(), Part<Image>());
        (panel.BlueTeamKill, panel.RedTeamKill, panel.BlueDistance, panel.RedDistance) = (Part<Text>(), Part<Text>(), Part<Text>(), Part<Text>());
        place.Active = true;
        panel.SetOccupyScore(0.5f, isBlueCamp: true);
        panel.SetDistance(12.46f, isBlueCamp: false);
        panel.SetTeamKill(7, isBlueCamp: true);
        Assert.Equal((200, "12.5m", "7"), (Width(panel.BlueScoreStrip), panel.RedDistance.Content, panel.BlueTeamKill.Content));
        panel.SetOccupyMode(true);
        panel.SetOccupyScore(0.5f, isBlueCamp: true);
        Assert.Equal((100, ""), (Width(panel.BlueScoreStrip), panel.RedDistance.Content));
        panel.SetOccupyMode(false);
        Assert.DoesNotContain(place.Placement.Children, part => part.Object.Active);
    }

    /// <summary>The gauge of a control area glides to the area's progress, and a long frame does not take it any farther.</summary>
    [Theory]
    [InlineData(0.05f, 0.25f), InlineData(0.4f, 0.5f)]
    public void TheGaugeStopsAtTheProgressOfItsArea(float seconds, float shown)
    {
        using var run = Headless.Start();
        var gauge = new SceneObject("Gauge").Add<OccupyGizmo>();
        (gauge.ImgNeutral, gauge.ImgOur, gauge.ImgTheir, gauge.EngineDt) = (Part(), Part(), Part(), 0.1f);
        gauge.Show();
        gauge.SetProgressPctSmoothly(ours: false, 0.5f);
        run.Frames(1, seconds);
        Assert.Equal((0, shown, 1 - shown), (gauge.ImgOur.FillAmount, gauge.ImgTheir.FillAmount, gauge.ImgNeutral.FillAmount));

        static Image Part() => new SceneObject("Part", new RectPlacement()).Add<Image>();
    }

    static float Width(Image bar) => ((RectPlacement)bar.Placement).Size.X;
}
