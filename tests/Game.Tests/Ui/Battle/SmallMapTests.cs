using System;
using System.Linq;
using DravGame;
using Engine.Basics;
using Engine.Scenes;
using Engine.Ui;
using Game.Tests.Battle;
using SmallMap;
using Xunit;
using static SmallMap.CharacterIndicator.TintType;

namespace Game.Tests.Ui.Battle;

/// <summary>
/// The arena is 62 units wide, its small map 200 units of the HUD. The player's camera looks east. Marks follow the match after 0.3 seconds.
/// </summary>
public sealed class SmallMapTests : IDisposable
{
    const float Scale = 200f / 62;

    readonly Match match = new Match().Add(1, camp: 1).Add(4, camp: 2).OnMap(1);

    SmallMapMgr Map => DravUIManager.Instance.m_BattleMainUI!.SmallMapManager!;

    public void Dispose() => match.Dispose();

    [Fact]
    public void HeroesAreShownWhereTheyAreIfTheyAreSeen()
    {
        match.Start(withScene: true);
        (Character own, Character enemy) = (Heroes.Of(match, 0), Heroes.Of(match, 1));
        Place(own, 3, 0);
        Place(enemy, 3, 18);
        // The picture of the map is as wide as 42 of the arena's 62 units, and keeps 16 units of the HUD from two edges of the screen.
        Assert.Equal(0, Vec2.Distance(new Vec2(16 + 21 * Scale, 116), ((RectPlacement)Map.Placement).AnchoredPosition), 0.01f);
        CharacterIndicator ownMark = MarkOf(own), enemyMark = MarkOf(enemy);
        Assert.Equal(3 * Scale, ownMark.Placement.LocalPosition.X, 0.01f);
        Assert.Equal((true, false), (ownMark.Object.Active, enemyMark.Object.Active));

        // The arrow in the sprite points to the left, and east is up on the map.
        own.SetFaceDirection(VInt3.right);
        Place(enemy, 5, 0);
        Assert.True(enemyMark.Object.Active);
        Assert.Equal(270, ownMark.ImageArrow.Placement.Angles.Z, 0.1f);
        Assert.Equal((Map.ClrMe, Map.ClrEnemy), (ownMark.ImageCircle.Colour, enemyMark.ImageCircle.Colour));

        Place(enemy, 500, 0);
        enemyMark.Expose(Rank1st);
        match.Run.Frames(8);
        Assert.Equal(100, enemyMark.Placement.LocalPosition.X);
        enemy.Die(null, null, Character.DieType.normal);
        match.Run.Frames(8);
        Assert.False(enemyMark.Object.Active);
    }

    [Fact]
    public void TheLeaderIsNotMarkedForRevenge()
    {
        match.Start(withScene: true);
        CharacterIndicator mark = MarkOf(Heroes.Of(match, 1));
        mark.Expose(Revenge);
        mark.Expose(Rank1st);
        mark.Expose(Revenge);
        Assert.Equal((Rank1st, Colour.White, true), (mark.Tint, mark.ImageCircle.Colour, mark.ImageBorder.IsEnabled));
        mark.CancelExpose();
        Assert.Equal((Normal, Map.ClrEnemy, false), (mark.Tint, mark.ImageCircle.Colour, mark.ImageBorder.IsEnabled));
    }

    [Fact]
    public void OnlyTheCurrentTargetOfRevengeIsMarked()
    {
        match.Setup.Mode = LevelMode.IO;
        match.Add(1, camp: 3).OnMap(3).Start(withScene: true);
        foreach (var (target, looks) in new[] { (1, (Revenge, None)), (2, (Normal, Revenge)), (-1, (Normal, Normal)) })
        {
            BattleEvents.MainPlayerRevengeTargetUpdate.Trigger(target);
            Assert.Equal(looks, (MarkOf(Heroes.Of(match, 1)).Tint, MarkOf(Heroes.Of(match, 2)).Tint));
        }
    }

    /// <summary>For a player who comes back into a match, its loading ends long after somebody has taken the lead.</summary>
    [Fact]
    public void TheLeaderIsStillMarkedAfterLoading()
    {
        match.Setup.Mode = LevelMode.IO;
        match.OnMap(3).Start(withScene: true);
        CharacterIndicator mark = MarkOf(Heroes.Of(match, 1));
        mark.Expose(Rank1st);
        MessageManager.ExecuteMessage(MessageLocal.LoadingStatusChange, false);
        Assert.Equal((Colour.White, true), (mark.ImageCircle.Colour, mark.ImageBorder.IsEnabled));
    }

    [Fact]
    public void OnlyThePlayersOwnMapMarkIsShown()
    {
        match.Start(withScene: true);
        OutboundCommand spot = FrameCommands.SetMapMark(new Vec3(-31, 0, 21));
        match.Command(0, spot);
        match.Command(1, spot);
        match.Step();
        match.Run.Frames(8);
        MapMarkIndicator mark = Assert.Single(World.All<MapMarkIndicator>(), shown => shown.Char is not null);
        Assert.Equal(-100, mark.Placement.LocalPosition.X);
        Assert.Equal(21 * Scale, mark.Placement.LocalPosition.Y, 0.001f);
        match.Command(0, FrameCommands.ClearMapMark());
        match.Step();
        match.Run.Frames(8);
        Assert.False(mark.Object.Active);

        // When a match is left, the pools of all marks are emptied before the map goes.
        SceneLoader.ResetPool();
        Map.OpenBigMap();
    }

    [Fact]
    public void ThePointIsAsLargeAsItsGround()
    {
        match.Start(withScene: true);
        var point = Assert.Single(World.All<OccupyAreaIndicator>());
        Assert.Equal(10 * Scale, ((RectPlacement)point.Placement).Size.X, 0.01f);
    }

    [Fact]
    public void APartOfTheMapMovesUnderThePlayer()
    {
        TableMapUIScriptable.Get()!.GetData(1)!.IsSmallMap_Scale = true;
        DravNetworkManager.Instance.LevelID = 1;
        match.Start(withScene: true);
        Placement mask = Map.Placement.Find("Image_Mask")!;
        foreach (var (followed, x) in new[] { (0, -10), (0, 12), (1, 11) })
        {
            if (followed != 0) BattleEvents.InBattleMainPlayerSwitch.Trigger(followed);
            Place(Heroes.Of(match, followed), x, 5);
            Assert.Equal(0, mask.ToLocal(MarkOf(Heroes.Of(match, followed)).Placement.Position).Length, 0.01f);
        }
    }

    /// <summary>The painter's talent "Snapshot" shows enemies to the own team for a moment.</summary>
    [Fact]
    public void TheMapFlashesWhereAnEnemyIsExposed()
    {
        const int Snapshot = 1599421;
        match.Start(withScene: true);
        (Character own, Character enemy) = (Heroes.Of(match, 0), Heroes.Of(match, 1));
        PlayerExposeIndicator[] Flashes() => [.. World.All<PlayerExposeIndicator>().Where(static flash => flash.Object.ActiveInScene)];
        for (int i = 1; i <= 2; i++)
        {
            Place(enemy, 6 * i, 18);
            match.Engine.BuffMgr.AddBuff(own, enemy, Snapshot, 0, false);
            match.Run.Frames(2);
            Assert.Equal(6 * i * Scale, Assert.Single(Flashes()).Placement.LocalPosition.X, 0.1f);
            match.Step(80);
            match.Run.Frames(30);
            Assert.Empty(Flashes());
        }
        match.Engine.BuffMgr.AddBuff(enemy, own, Snapshot, 0, false);
        match.Run.Frames(2);
        Assert.Empty(Flashes());
    }

    /// <summary>The progress at a control point keeps the colour of the side that began to take the point, until that side has lost all of it.</summary>
    [Fact]
    public void ThePointTellsWhenItOpensAndWhoTakesIt()
    {
        match.Start(withScene: true);
        match.Run.Frames(2);
        var point = World.All<SmallMapHourGlass>().Single();
        string Shown() => (point.textTime.Object.Active ? point.textTime.Content : "") + (point.imgAppear.Object.Active ? "open" : "")
            + (point.imgMask.Object.Active ? $" {(point.imgMask.Colour == point.myTeamColor ? "ours" : "theirs")} {point.imgMask.FillAmount:0.0}" : "");
        point.IsEnabled = false;
        foreach (var (time, progress, shown) in new (float, float, string)[] { (3.7f, 0, "3"), (0.5f, 0, "open"), (0, 0.5f, "open ours 0.5"),
            (0, -0.2f, "open ours 0.2"), (2, 0, "2"), (0, -0.2f, "open theirs 0.2") })
        {
            point.UpdateCountDownTime(VFixedPoint.Create(time));
            point.UpdateOccupyProgree(VFixedPoint.Create(progress));
            Assert.Equal(shown, Shown());
        }
    }

    /// <summary>Two enemies take more in a frame than the player has until then, so the landing never belongs to nobody.</summary>
    [Fact]
    public void ALandingHasTheColourOfWhoTakesItAndOfTheViewersSide()
    {
        match.OnMap(17).Start(withScene: true);
        var landings = (RepeatOccupyMode)match.Engine.MapScript;
        var point = World.All<SmallMapHourGlass>().Single();
        void TakenBy(int player, int heroes)
        {
            int camp = Heroes.Of(match, player).Camp;
            for (int i = 0; i < 900 && landings.ProgressFor(camp) <= VFixedPoint.Zero; i++)
            {
                for (int hero = 0; hero < heroes; hero++) landings.OnHeroIsOccupying(Heroes.Of(match, player));
                match.Step();
                match.Run.Frames();
            }
        }
        TakenBy(0, heroes: 1);
        Assert.Equal(point.myTeamColor, point.imgMask.Colour);
        TakenBy(1, heroes: 2);
        Assert.Equal(point.enemyColor, point.imgMask.Colour);
        point.UpdateOccupyProgree(-VFixedPoint.One);
        Assert.True(point.enemyOccupyEffect!.Active);
        BattleEvents.InBattleMainPlayerSwitch.Trigger(1);
        match.Run.Frames();
        Assert.Equal((point.myTeamColor, false), (point.imgMask.Colour, point.enemyOccupyEffect.Active));
    }

    [Theory]
    [InlineData(3, true)]
    [InlineData(4, false)]
    public void ASpotIsSeenFromNearby(float distance, bool isSeen)
    {
        match.Start(withScene: true);
        Heroes.Of(match, 0).SetPosition(VInt3.zero);
        Assert.Equal(isSeen, IndicatorUtility.IsIndicatorInPlayerVision(new VInt3(new Vec3(distance, 9, 0)), 12));
    }

    void Place(Character hero, float x, float z)
    {
        hero.SetPosition(new VInt3(new Vec3(x, 0, z)));
        match.Step(2);
        hero.SetPosition(new VInt3(new Vec3(x, 0, z)));
        match.Run.Frames(8);
    }

    CharacterIndicator MarkOf(Character hero) => Map.GetCharacterIndicator(hero.CharacterIndex)!;
}
