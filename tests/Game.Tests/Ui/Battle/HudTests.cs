using System;
using System.Linq;
using DravGame;
using Engine.Basics;
using Engine.Scenes;
using Engine.Ui;
using Xunit;

namespace Game.Tests.Ui.Battle;

public class HudTests
{
    /// <summary>The rows hold the sizes, in pixels, of two usual windows, a long phone and an old, nearly square screen.</summary>
    [Theory]
    [InlineData(1280, 720)]
    [InlineData(1920, 1080)]
    [InlineData(2436, 1125)]
    [InlineData(1024, 768)]
    public void ControlsStandApartAndOnTheScreen(int width, int height)
    {
        using var arena = new PlayedArena(width: width, height: height);
        string[] paths =
        [
            PlayedArena.Move, PlayedArena.Weapon, PlayedArena.Skill1, PlayedArena.Skill2, PlayedArena.Ultimate,
            "Root-UI/Canvas-MainUI/Time",
        ];
        var places = paths.Select(path => (RectPlacement)World.Find(path)!.Placement).ToArray();
        for (int i = 0; i < places.Length; i++)
        {
            Vec3 low = places[i].WorldCorner(0), high = places[i].WorldCorner(2);
            Assert.True(low.X >= 0 && low.Y >= 0 && high.X <= width && high.Y <= height, $"{paths[i]} from {low} to {high}");
            for (int k = 0; k < i; k++) Assert.True(AreApart(places[i], places[k]), $"{paths[i]} and {paths[k]}");
        }
    }

    /// <summary>Whether two controls do not overlap. Most are round, so a distance of their size is enough.</summary>
    static bool AreApart(RectPlacement one, RectPlacement other)
    {
        Vec3 between = one.ToWorld(one.Rect.Centre) - other.ToWorld(other.Rect.Centre);
        Vec3 sizes = one.WorldCorner(2) - one.WorldCorner(0) + other.WorldCorner(2) - other.WorldCorner(0);
        return between.Length > MathF.Max(sizes.X, sizes.Y) / 2 || MathF.Abs(between.X) > sizes.X / 2 || MathF.Abs(between.Y) > sizes.Y / 2;
    }

    [Fact]
    public void TipsRiseAndTheirLinesAreUsedAgain()
    {
        using var arena = new PlayedArena();
        string Shown() =>
            string.Join("|", arena.Run.Picture.ToText().Split('\n').Where(line => line.Contains("Shown/Line/Text")).Select(line => line[line.IndexOf('"')..]));
        BattleEvents.InBattleTriggerPopupTip.Trigger("Not ready yet");
        arena.Run.Frames(2);
        Assert.Equal("\"Not ready yet\"", Shown());
        arena.Run.Frames(35);
        Assert.Equal("", Shown());
        SceneObject line = World.Find("Root-UI/Canvas-MainUI/Tips/PopupTipPanel/Waiting")!.Placement.Children.Single().Object;
        BattleEvents.InBattleTriggerPopupTip.Trigger("You are in the air");
        arena.Run.Frames();
        Assert.Equal(("Shown", "\"You are in the air\""), (line.Placement.Parent!.Name, Shown()));
        // The text of a talent breaks into lines between the small map and the key that revives a hero at once.
        BattleEvents.InBattleTriggerPopupTip.Trigger("Long song: Each headshot in a row hurts 1% more, up to twelve times.");
        arena.Run.Frames();
        var map = (RectPlacement)World.Find("Root-UI/Canvas-MainUI/SmallMap")!.Placement;
        var tip = (RectPlacement)World.Find("Root-UI/Canvas-MainUI/Tips/PopupTipPanel/Shown")!.Placement.Children[^1];
        arena.Hero.Die(null, null, Character.DieType.normal);
        var key = (RectPlacement)World.Find("Root-UI/Canvas-MainUI/Revive/RevivePanel")!.Placement.Find("Now")!;
        Assert.True(tip.WorldCorner(0).X > map.WorldCorner(2).X && tip.WorldCorner(2).X < key.WorldCorner(0).X);
    }

    [Fact]
    public void TipsRiseAboveTheTextOfALesson()
    {
        using var arena = new PlayedArena(map: 12);
        BattleEvents.InBattleTriggerPopupTip.Trigger("Not ready yet");
        arena.Run.Frames();
        var tip = (RectPlacement)World.Find("Root-UI/Canvas-MainUI/Tips/PopupTipPanel/Shown/Line")!.Placement;
        Assert.True(tip.WorldCorner(0).Y > ((RectPlacement)World.Find("Sign/Speech")!.Placement).WorldCorner(1).Y);
    }

    [Fact]
    public void TheClockShowsTheTimeAndWarns()
    {
        using var arena = new PlayedArena();
        BattleTime clock = arena.Hud!.TimeUi!;
        Colour calm = clock.Text_Time.Colour;
        Assert.Equal("00:00", clock.Text_Time.Content);
        clock.TimerOn(9);
        Assert.Equal(("00:09", calm), (clock.Text_Time.Content, clock.Text_Time.Colour));
        arena.Engine.Info.Mode = LevelMode.IO;
        foreach (var (time, shown, colour, warning) in new[]
            { (119, "01:59", calm, "01:59 to go"), (30, "00:30", new Colour(1, 0, 0), "Only 00:30 left!"), (90, "01:30", Colour.White, "") })
        {
            clock.TimerOn(time);
            Assert.Equal((shown, colour), (clock.Text_Time.Content, clock.Text_Time.Colour));
            Assert.Equal(warning, clock.WarningTimePanel!.Active ? clock.Text_WarningTime!.Content + clock.Text_WarningTime02!.Content : "");
        }
        // The warning about the time that is left fades after a while, and only the clock remains.
        clock.TimerOn(30);
        clock.IsEnabled = false;
        arena.Run.Frames(80);
        Assert.Equal(0, clock.WarningTimePanel!.Get<AlphaGroup>()!.Alpha);
    }

    /// <summary>In a wide window the HUD and a lesson's text above it are 750 units high, in a narrow one 1334 wide.</summary>
    [Fact]
    public void TheHudFollowsTheWindow()
    {
        using var arena = new PlayedArena(map: 12, width: 1334, height: 750);
        var (hud, sign) = ((RectPlacement)arena.Hud!.Placement, (RectPlacement)World.All<LessonSpeech>().Single().Placement.Parent!);
        foreach (var (width, height, seenWidth, seenHeight) in new[] { (1000, 750, 1334, 1000.5f), (2668, 750, 2668, 750), (2668, 1500, 1334, 750) })
        {
            arena.Run.ResizeWindow(width, height);
            arena.Run.Frames(3);
            Assert.Equal((seenWidth, seenHeight), (hud.Size.X, hud.Size.Y));
            Assert.Equal(hud.Size, sign.Size);
        }
    }

    [Fact]
    public void APanelIsShownAloneAndActs()
    {
        using var arena = new PlayedArena();
        LonePanel stage = LonePanel.Show("popuptippanel");
        arena.Run.Frames();
        string[] Shown() =>
            [.. arena.Run.Picture.ToText().Split('\n').Where(line => line.Contains("Canvas-MainUI")).Select(line => line.Split(' ')[1].Split('/', 3)[2])];
        arena.Run.Frames();
        Assert.All(Shown(), path => Assert.StartsWith("Tips/PopupTipPanel/Shown/Line", path));
        Assert.Equal(2, Shown().Length);
        stage.Play();
        arena.Run.Frames();
        Assert.Equal(4, Shown().Length);
    }
}
