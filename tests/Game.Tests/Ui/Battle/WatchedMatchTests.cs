using System.Collections.Generic;
using System.Linq;
using DravGame;
using DravGame.CharacterScript;
using DravGame.UI;
using Engine.Basics;
using Engine.Content;
using Engine.Scenes;
using Engine.Ui;
using Engine.Visuals;
using Pellmar;
using SmallMap;
using Xunit;

namespace Game.Tests.Ui.Battle;

public class WatchedMatchTests
{
    /// <summary>Each team keeps its side of the screen. The team of the watched hero is blue, the other one red.</summary>
    [Fact]
    public void EachOfTwoTeamsHasAListOfHeroes()
    {
        using var arena = new PlayedArena(map: 1);
        UILive live = Watch(arena);
        string Sides() => string.Join(' ', Shown(live.TeamAItems).Concat(Shown(live.TeamBItems)).Select(static item =>
            new[] { "blue", "red" }.First(name => Palette.Get(name) == item.Side.Colour)));
        Assert.Equal("blue blue blue red red red", Sides());
        UILivePlayerBrief chosen = Shown(live.TeamBItems)[^1];
        Tap(arena, chosen.Object);
        Assert.Same(chosen.Hero, arena.Hero);
        Assert.Equal([chosen], World.All<UILivePlayerBrief>().Where(static item => item.Object.Get<Toggle>()!.Value));
        Assert.Equal("red red red blue blue blue", Sides());
    }

    [Theory]
    [InlineData(1, 6), InlineData(4, 6), InlineData(7, 12)]
    public void TheOverviewOffersAllHeroesInEveryMode(int map, int heroes)
    {
        using var arena = new PlayedArena(map: map);
        arena.Engine.Info.Type = LevelType.Watching;
        UILive live = Watch(arena);
        Assert.Equal(map == 1, live.TeamA.Object.Active && live.TeamB.Object.Active);
        Tap(arena, live.buttonOverview.Object);
        var faces = World.Find("GuiCamera/HeroPopupPanel/Canvas/Panel/Heroes/Faces")!.Placement.Children;
        Assert.Equal(heroes, faces.Count);
        Tap(arena, faces[^1].Object);
        Assert.Equal(heroes - 1, arena.Engine.MyPlayerIndex);
        Assert.Equal([faces[^1]], faces.Where(static face => face.Object.Get<KeyButton>()!.IsChosen));
    }

    [Fact]
    public void TheCardShowsASkillThatReplacesAnother()
    {
        using var arena = new PlayedArena(map: 1);
        UILive live = Watch(arena);
        Character hero = arena.Hero;
        Sprite? before = live.skillItems[0].imageIcon.Sprite;
        hero.SkillComp.AttachSkill(2, hero.SkillComp.LoadSkill(402, 2, false)!);
        arena.Run.Frames(2);
        Assert.NotNull(live.skillItems[0].imageIcon.Sprite);
        Assert.NotSame(before, live.skillItems[0].imageIcon.Sprite);
    }

    /// <summary>
    /// The lamp of a robot is white for its side and red for others. Only over the followed hero a ring shows the way through a gate. The gate itself is hidden
    /// once the followed hero has gone through, but others may still be in the hall.
    /// </summary>
    [Fact]
    public void RobotsAndGatesFollowTheViewer()
    {
        using var arena = new PlayedArena(map: 8);
        (Character own, Character enemy) = (arena.Hero, arena.Engine.GetCharactersByCamp(2)![0]);
        var robot = own.CreateSummon<EngineerRobot>(10010, CharacterType.Summon, false)!;
        robot.SetOwner(own);
        var gate = World.All<SurvivalTransferGateArea>()[0];
        void Wait(bool isInside) => gate.SetCharacterCoolDownHint(own, isInside, 0.5f);
        (Colour, bool, bool) Seen()
        {
            arena.Run.Frames(2);
            return (robot.Actor!.Placement.Find("Model/Body/Axes/Turn/Top/Lamp")!.Object.Get<SpriteView>()!.Colour, own.HudComp.HeadUi!.HPRectTrans.Find("Cooling")!.Object.Active, gate.Actor!.Active);
        }
        Wait(true);
        Assert.Equal((Colour.White, true, true), Seen());
        gate.TransferCharacter(own);
        Assert.Equal((Colour.White, true, false), Seen());
        BattleEvents.InBattleMainPlayerSwitch.Trigger(enemy.PlayerIndex);
        Wait(false);
        Assert.Equal((new Colour(1, 0, 0), false, true), Seen());
    }

    /// <summary>The sign tells beginners the way out of the hall in which survival begins.</summary>
    [Fact]
    public void TheWayOutOfTheHallIsNotShownForAHeroWhoHasLeftIt()
    {
        const int leaveHall = 72;
        using var arena = new PlayedArena(map: 8);
        Character enemy = arena.Engine.GetCharactersByCamp(2)![0];
        arena.Engine.Process.PlayCeremony(leaveHall);
        arena.Run.Frames(10);
        World.All<SurvivalTransferGateArea>()[0].TransferCharacter(enemy);
        Assert.True(World.All<HallHint>().Single().Object.ActiveInScene);
        BattleEvents.InBattleMainPlayerSwitch.Trigger(enemy.PlayerIndex);
        Assert.DoesNotContain(World.All<HallHint>(), static sign => sign.Object.ActiveInScene);
    }

    [Fact]
    public void SpotsOnTheMapAreThoseOfTheFollowedHero()
    {
        using var arena = new PlayedArena(map: 1);
        Character[] heroes = [arena.Hero, arena.Engine.GetCharactersByCamp(2)![0]];
        foreach (Character hero in heroes) MainUI.SendOutboundFrame(FrameCommands.SetMapMark(new Vec3(30 - hero.Camp, 0, 0)), hero.PlayerIndex);
        arena.Run.Frames(30);
        foreach (Character hero in (Character[])[heroes[0], heroes[1], heroes[0]])
        {
            BattleEvents.InBattleMainPlayerSwitch.Trigger(hero.PlayerIndex);
            arena.Run.Frames(30);
            Assert.Equal([hero], World.All<MapMarkIndicator>().Where(static pin => pin.Object.ActiveInScene).Select(static pin => pin.Char));
            Assert.Equal([hero], heroes.Where(static one => one.Info.MapMark!.ArrowID != AirDropItemPanel.InvalidDropItemIndex));
        }
    }

    /// <summary>While both teams stand at the switch of the gun, its progress rests, but the viewer can change sides.</summary>
    [Fact]
    public void TheProgressAtTheGunTurnsWithTheViewer()
    {
        using var arena = new PlayedArena(map: 5);
        BattleEvents.TurretEnterNeutral.Trigger();
        float Blue() => World.Find("Root-UI/UI-Root-HUD/TurretOccupyHUD/Blue")!.Get<Image>()!.FillAmount;
        BattleEvents.TurretOccupyProgress.Trigger(CampType.Camp1, VFixedPoint.One, VFixedPoint.Zero);
        Assert.True(Blue() > 0);
        BattleEvents.TurretOccupyProgress.Trigger(CampType.Both, VFixedPoint.Zero, VFixedPoint.One);
        Assert.Equal(0, Blue());
    }

    /// <summary>Viewers see in the ranking that the followed hero leads.</summary>
    [Theory]
    [InlineData(LevelType.Normal, "You lead!"), InlineData(LevelType.Watching, "")]
    public void OnlyTheLeaderIsToldSo(LevelType type, string told)
    {
        using var arena = new PlayedArena(map: 3);
        arena.Engine.Info.Type = type;
        BattleEvents.InBattleAchievementSet.Trigger(InBattleAchieveType.RankInIO, 1, arena.Hero.PlayerIndex, null);
        arena.Run.Frames(2);
        Assert.Equal(told, string.Concat(World.All<UIBattleNotice>().Select(static notice => notice.texts[0].Content)));
    }

    /// <summary>Once a whole team has fallen, its viewer goes on with the player's team. The overview of heroes locks the fallen.</summary>
    [Fact]
    public void WhoWatchesAHeroThatIsOutGoesOnWithAnother()
    {
        using var arena = new PlayedArena(map: 8);
        int played = arena.Hero.Camp;
        int[] team = [.. arena.Engine.GetCharactersByCamp(2)!.Where(static hero => hero.Type == CharacterType.Player).Select(static hero => hero.PlayerIndex)];
        arena.Engine.Info.Type = LevelType.Watching;
        Tap(arena, Watch(arena).buttonOverview.Object);
        BattleEvents.InBattleMainPlayerSwitch.Trigger(team[0]);
        foreach (int next in new[] { 2, 2, played })
        {
            arena.Hero.Die(null, null, Character.DieType.fall);
            arena.Run.Frames(12);
            Assert.Equal((true, next), (arena.Hero.Alive, arena.Hero.Camp));
        }
        KeyButton[] faces = [.. World.Find("GuiCamera/HeroPopupPanel/Canvas/Panel/Heroes/Faces")!.Placement.Children.Select(static face => face.Object.Get<KeyButton>()!)];
        Assert.Equal(team.Select(player => faces[player]), faces.Where(static face => face.IsLocked));
        Assert.Equal([faces[arena.Hero.PlayerIndex]], faces.Where(static face => face.IsChosen));
    }

    static UILive Watch(PlayedArena arena)
    {
        UILive live = TemplateHelper.InstantiateAndReset(GameConst.UILive, MapDataPresentation.Instance.RootUI!.Placement)!.Get<UILive>()!;
        arena.Run.Frames(3);
        return live;
    }

    static void Tap(PlayedArena arena, SceneObject key)
    {
        Vec2 at = Canvas.PixelsOf(key);
        arena.Run.Press(at.X, at.Y);
        arena.Run.Release();
        arena.Run.Frames(3);
    }

    static UILivePlayerBrief[] Shown(List<UILivePlayerBrief> items) => [.. items.Where(static item => item.Object.ActiveInScene)];

    [Fact]
    public void BothMapsTurnWithTheViewer()
    {
        using var arena = new PlayedArena(map: 1);
        var small = World.All<SmallMapMgr>().Single();
        small.OpenBigMap();
        string Bases(bool isBig) => string.Join(' ', World.All<CampBaseIndicator>().Where(mark => mark.IsInBigMap == isBig).Select(static mark => mark.icon.Colour));
        string before = Bases(false);
        BattleEvents.InBattleMainPlayerSwitch.Trigger(arena.Engine.GetCharactersByCamp(2)![0].PlayerIndex);
        arena.Run.Frames(30);
        Assert.NotEqual(before, Bases(false));
        Assert.Equal(Bases(false), Bases(true));
    }
}
