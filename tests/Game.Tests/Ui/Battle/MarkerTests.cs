using System.Linq;
using DravGame;
using DravGame.Skill;
using DravGame.UI;
using Engine.Basics;
using Engine.Scenes;
using Engine.Ui;
using Xunit;

namespace Game.Tests.Ui.Battle;

/// <summary>Checks the marks above things on the map, and the icons of the hero's buffs.</summary>
public sealed class MarkerTests
{
    [Fact]
    public void AMarkFollowsItsThingAndIsForgottenWithItsRelease()
    {
        using var arena = new PlayedArena();
        var thing = new SceneObject("Thing").Placement;
        thing.Position = arena.Hero.Position.vec3;
        HUDManager hud = MapDataPresentation.Instance.HudMgr!;
        HUDSceneObject mark = hud.CreateHudSceneObject("Prefabs/UI/AreaOccupyProgressHUD", thing, null)!;
        arena.Run.Frames();
        Vec3 seen = CameraController.MainCamera!.ToPixels(thing.Position + Vec3.Up * mark.OffsetY);
        Assert.Equal(0, Vec2.Distance((Vec2)seen, (Vec2)mark.Placement.Position), 0.1f);
        Image frame = mark.Object.Get<Image>()!;
        Assert.True(frame.Draws);

        thing.Position += new Vec3(0, 0, 60);
        arena.Run.Frames();
        Assert.False(frame.Draws);
        mark.Release();
        thing.Position = arena.Hero.Position.vec3;
        arena.Run.Frames();
        Assert.False(frame.Draws);

        arena.Run.Expect("Nothing");
        Assert.Null(hud.CreateHudSceneObject("Nothing", thing, null));
    }

    [Fact]
    public void NamesOfItemsMakeRoomForTheHeroAndForNamesOnTheScreen()
    {
        using var arena = new PlayedArena();
        Placement[] items = [new SceneObject("First").Placement, new SceneObject("Second").Placement];
        RectPlacement[] names = [.. items.Select(item =>
        {
            item.Position = arena.Hero.Position.vec3;
            return (RectPlacement)MapDataPresentation.Instance.HudMgr!.CreateHudSceneObject("Prefabs/UI/Canvas-Item-Hud.prefab", item, null)!.Placement;
        })];
        arena.Run.Frames();
        Vec2 place = names[0].AnchoredPosition;
        Assert.True(names[1].AnchoredPosition.Y >= place.Y + names[0].Size.Y);
        Rect hero = MapDataPresentation.Instance.HudMgr!.OwnFigure();
        Assert.All(names, name => Assert.True(name.AnchoredPosition.X - name.Size.X / 2 >= hero.MaxX));
        items[0].Position += new Vec3(0, 0, 60);
        arena.Run.Frames();
        Assert.Equal(place, names[1].AnchoredPosition);
    }

    [Fact]
    public void NamesOfItemsCoverNoEnemy()
    {
        using var arena = new PlayedArena();
        Placement item = new SceneObject("Item").Placement;
        item.Position = arena.Hero.Position.vec3;
        Image plate = MapDataPresentation.Instance.HudMgr!.CreateHudSceneObject("Prefabs/UI/Canvas-Item-Hud.prefab", item, null)!.Object.Get<Image>()!;
        Character enemy = arena.Engine.GetPlayerCharacter(1)!;
        Assert.Equal([true, false, true], new[] { 4, -1, -4 }.Select(away =>
        {
            enemy.SetPosition(arena.Hero.Position + new VInt3(away, 0, 0));
            arena.Run.Frames(5);
            return plate.Draws;
        }));
    }

    [Fact]
    public void MarksOfAreasShowTheirCoolDownAndTheirProgress()
    {
        using var arena = new PlayedArena();
        HUDManager hud = MapDataPresentation.Instance.HudMgr!;
        var rest = (HUDAreaCoolDown)hud.CreateHudSceneObject("Prefabs/UI/AreaCoolDownHUD", arena.Hud!.Placement, null)!;
        Assert.False(rest.Object.Active);
        rest.SetCdProgress(0.25f);
        rest.SetColor(new Colour(1, 0, 0));
        Image cover = rest.Placement.Find("Cover")!.Object.Get<Image>()!;
        Assert.Equal((0.75f, 1f), (cover.FillAmount, cover.Colour.R));
        Assert.InRange(cover.Colour.A, 0.5f, 0.9f);

        var work = (HUDAreaTriggerCD)hud.CreateHudSceneObject("Prefabs/UI/AreaTriggerCDHUD", arena.Hud.Placement, null)!;
        Image sign = work.Placement.Find("Sign")!.Object.Get<Image>()!;
        Assert.Equal(["Hand 0", "Stop 0.3", "Stop 1", "Hand 0"], new[] { 0, 0.3f, 2, 0 }.Select(progress =>
        {
            work.SetCdProgress(progress);
            return $"{sign.Sprite!.Name} {work.Placement.Find("Done")!.Object.Get<Image>()!.FillAmount}";
        }));
    }

    /// <summary>The mark that leads to the goal of map 1 disappears. That of map 6 stays, since the cargo lies elsewhere each time.</summary>
    [Theory]
    [InlineData(1, 0), InlineData(6, 1)]
    public void AMarkLeadsToTheGoalUntilTheHeroHasBeenThere(int map, int left)
    {
        using var arena = new PlayedArena(map: map);
        int Marks() => World.All<PreDropItemActor>().Count(static mark => mark.IsOn);
        Assert.Equal(1, Marks());
        arena.Hero.SetPosition(arena.Engine.MapScript.Goal!.Value);
        arena.Run.Frames(2);
        Assert.Equal(left, Marks());
    }

    /// <summary>In growth, revenge brings experience. In other modes the mark would only betray an enemy who hides.</summary>
    [Theory]
    [InlineData(3, true), InlineData(1, false)]
    public void AMarkLeadsToThePlayerOnWhomRevengeIsDue(int map, bool isMarked)
    {
        using var arena = new PlayedArena(map: map);
        int me = arena.Engine.MyPlayerIndex, enemy = arena.Engine.MaxPlayerCount - 1;
        var kills = arena.Engine.MapScript.GetLogicComponent<GameLogicKill>()!;
        arena.Engine.GetPlayerCharacter(enemy)!.SetPosition(arena.Hero.Position + new VInt3(30, 0, 0));
        kills.SetRevengeTarget(me, enemy);
        Assert.Equal(isMarked, IsShown());
        kills.SetRevengeTarget(me, GameConst.InvalidPlayerIndex);
        Assert.False(IsShown());

        bool IsShown()
        {
            arena.Run.Frames(2);
            return World.Find("Root-UI/UI-Root-HUD/Revenge/OutView") is not null;
        }
    }

    /// <summary>A mark leads to where a monster will come, then to the monster, until it falls.</summary>
    [Fact]
    public void MonstersAreAnnouncedAndMarked()
    {
        using var arena = new PlayedArena();
        var panel = arena.Hud!.LoadPrefabPanel<MonsterGeneratePanel>("Prefabs/UI/Canvas-MonsterGenerate.prefab", arena.Hud.Object, true)!;
        MonsterGenerator from = MapDataHolder.Instance!.MonsterGenerators[0];
        Character monster = arena.Engine.GetBegin(CharacterType.Monster)!;
        int Marks() => World.All<PreDropItemActor>().Count(static mark => mark.IsOn);
        int Traces() => World.All<MonsterTrace>().Count(static trace => trace.IsOn);

        BattleEvents.CountDownMonsterGenerate.Trigger(12.2f, 0, from, monster.CharacterID, monster.Position);
        arena.Run.Frames();
        Assert.Equal((" 12 ", 1), (panel.Tips.Content, Marks()));
        BattleEvents.MonsterGenerateFinishMsg.Trigger(0.9f, 0);
        arena.Run.Frames();
        Assert.Equal("0.9", panel.Tips.Content);
        BattleEvents.MonsterGenerateShowIcon.Trigger(monster, from);
        arena.Run.Frames(60);
        Assert.Equal((false, 1, 1), (panel.TipsObj.Active, Marks(), Traces()));
        monster.CurrHP = VFixedPoint.Zero;
        arena.Run.Frames(2);
        Assert.Equal((0, 0), (Marks(), Traces()));
    }

    [Fact]
    public void ABuffHasAnIconWithAClockUntilItEnds()
    {
        using var arena = new PlayedArena();
        SkillBuffMonitor monitor = World.All<SkillBuffMonitor>().Single();
        ShowBuff(19003, 4, arena.Hero);
        ShowBuff(4001, -1, arena.Hero);
        ShowBuff(4002, 4, arena.Engine.GetBegin(CharacterType.Monster)!);
        arena.Run.Frames(40);
        Assert.Equal("Sticky 0.5, Stunned 0", Shown());
        // The icon of a buff that is renewed starts its clock again and keeps its place.
        ShowBuff(19003, 4, arena.Hero);
        arena.Run.Frames(20);
        Assert.Equal("Sticky 0.25, Stunned 0", Shown());
        ShowBuff(4001, 0, arena.Hero, stacks: 0);
        Assert.Equal("Sticky 0.25", Shown());
        arena.Run.Frames(61);
        Assert.Equal("", Shown());

        ShowBuff(4002, 4, arena.Hero);
        BattleEvents.MainPlayerBuffUIClear.Trigger(arena.Hero);
        Assert.Equal("", Shown());

        string Shown() => Icons(monitor);
    }

    static string Icons(SkillBuffMonitor monitor) =>
        string.Join(", ", monitor.Object.AllBelow<SkillBuffInformation>().Where(place => place.Object.Active).Select(place =>
        $"{place.Placement.Find("Image")!.Object.Get<Image>()!.Sprite!.Name} {place.Placement.Find("Image_mask")!.Object.Get<Image>()!.FillAmount:0.##}"));

    /// <summary>One buff of the first hero reddens the rim of the screen, and one of the second hero shows the bar of a charge.</summary>
    [Fact]
    public void TheHudShowsTheBuffsOfTheWatchedHero()
    {
        using var arena = new PlayedArena(map: 1);
        Character first = arena.Hero;
        // The other heroes are chosen at random, and those who fight hand to hand have no ammunition bar.
        Character second = Enumerable.Range(1, 2).SelectMany(camp => arena.Engine.GetCharactersByCamp(camp)!).First(hero => hero != first
            && TableSkillScriptable.Get()!.GetData(hero.GetSkillBySlot(1)!.SkillID)!.WeaponHudType is not (null or "" or "HUD_Bullet_None"));
        Add(first, 4002, 50);
        Add(first, 25, -1);
        Add(second, 19003, 100);
        Add(second, 199410, -1);
        arena.Run.Frames(40);
        AssertShown("IronSkin 0.04, rim", not: "Sticky 0.02");
        Watch(second);
        AssertShown("Sticky 0.02, charge", not: "IronSkin 0.04");
        Watch(first);
        AssertShown("IronSkin 0.04, rim", not: "Sticky 0.02");

        void Add(Character hero, int buff, int seconds) => arena.Engine.BuffMgr.AddBuff(hero, hero, buff, VFixedPoint.Create(seconds), 0, true);

        void Watch(Character hero)
        {
            BattleEvents.InBattleMainPlayerSwitch.Trigger(hero.PlayerIndex);
            arena.Run.Frames();
            Assert.Equal([hero], new[] { first, second }.Where(static one =>
                one.HudComp.HeadUi!.HPRectTrans.Object.AllBelow<HUDBulletBase>().Any(static bar => bar.Object.Active)));
        }

        // Some heroes give their team buffs, whose icons stand before the expected ones.
        void AssertShown(string last, string not)
        {
            string shown = Shown();
            Assert.EndsWith(last, shown);
            Assert.DoesNotContain(not, shown);
        }

        string Shown() => Icons(World.All<SkillBuffMonitor>().Single())
            + (World.All<ScreenEffectManager>().Single().Placement.Find("Outside")!.Object.Active ? ", rim" : "")
            + (World.All<SkillBuffBarFollower>().Single().Placement.LocalScale.X > 0 ? ", charge" : "");
    }

    [Theory]
    [InlineData(1280, 720)]
    [InlineData(1024, 768)]
    public void TheEnergyOfABuffRunsDownBesideTheName(int width, int height)
    {
        using var arena = new PlayedArena();
        arena.Run.ResizeWindow(width, height);
        BattleEvents.MainPlayerBuffEnergy.Trigger(
            new UIEventBuffEnergy { EnergyCurrent = 50, EnergyMax = 100, DecayPerSecend = -10, Target = arena.Hero });
        arena.Run.Frames(20);
        SkillBuffBarFollower bar = World.All<SkillBuffBarFollower>().Single();
        Assert.Equal(0.4f, bar.Placement.Find("Slider")!.Object.Get<Image>()!.FillAmount, 0.007f);
        Vec3 way = arena.Hero.HudComp.HeadUi!.NameRect.ToLocal(bar.Placement.Position);
        Assert.Equal(0, (way - bar.OffsetVector).Length, 0.1f);
    }

    static void ShowBuff(int buff, float seconds, Character target, int stacks = 1) => BattleEvents.MainPlayerBuffHUD.Trigger(
        new UIEventBuffHUD { ID = buff, CurrentStackCount = stacks, TimeLeft = seconds, Target = target });

    [Theory]
    [InlineData(0, -1, 40, -70)]
    [InlineData(1, 0, 40, 20)]
    [InlineData(0, 0, 20, 100)]
    public void AnArcStandsTowardTheAttackerOfTheHero(float x, float y, float width, float turn)
    {
        using var arena = new PlayedArena();
        var arc = PoolManager.Instance.Create<UIHitIndicator>(GameConst.UIHitIndicator, null, Vec3.Zero, Quat.Identity, arena.Hud!.RootHitIndicate, 10)!;
        arc.SetDirAndAngle(new Vec3(x, y, 0), width, 0.5f, 0.2f);
        Assert.Equal(0, (arc.Placement.LocalRotation * Vec3.Right - Quat.FromAngles(0, 0, turn) * Vec3.Right).Length, 0.001f);
        Assert.Equal(width / 360, arc.Object.Get<Image>()!.FillAmount);
        arena.Run.Frames(8, 0.05f);
        Assert.False(arc.IsInitialized());
    }
}
