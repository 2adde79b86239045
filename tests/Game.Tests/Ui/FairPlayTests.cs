using System.Linq;
using DravGame;
using Engine.Basics;
using Engine.Input;
using Engine.Scenes;
using Engine.Ui;
using Xunit;

namespace Game.Tests.Ui;

/// <summary>Plays the fair, map 16, with keys and mouse.</summary>
public sealed class FairPlayTests
{
    const string Joysticks = "Root-UI/Canvas-MainUI/Joysticks/Canvas-Joysticks/";

    /// <summary>F takes the switch and G fires its gun. A hero who shoots while taking the switch lets go of it.</summary>
    [Fact]
    public void TheSwitchIsWorkedByKeys()
    {
        using var arena = new PlayedArena(map: 16);
        var area = World.Find("Map/Switch")!.Get<PlayerControllableArea>()!;
        arena.Run.Frames(320);
        arena.Hero.SetPosition(new VInt3(area.Position - Vec3.Forward));
        arena.Run.Frames(10);
        arena.Run.Hold(2, Key.F);
        arena.Run.Frames(20);
        Assert.Equal(arena.Hero, area.HoldingPlayer);
        arena.Press(PlayedArena.Weapon);
        arena.Run.Frames(5);
        arena.Run.Release();
        Assert.Null(area.HoldingPlayer);
        arena.Run.Frames(20);
        arena.Run.Hold(2, Key.F);
        arena.Run.Frames(60);
        Assert.Equal((arena.Hero, area), (area.Owner, arena.Hero.ControllingTrigger));
        Assert.NotNull(World.Find(Joysticks + "Trigger"));
        arena.Run.Hold(2, Key.G);
        arena.Run.Frames(10);
        Assert.True(area.IsInCooldown());
        Assert.Null(World.Find(Joysticks + "Trigger"));
    }

    /// <summary>Puts the hero on the switch, and the pointer on the mark over it.</summary>
    static PlayerControllableArea PointAtSwitch(PlayedArena arena)
    {
        var area = World.Find("Map/Switch")!.Get<PlayerControllableArea>()!;
        arena.Hero.SetPosition(new VInt3(area.Position));
        arena.Run.Frames(30);
        Vec2 mark = Canvas.PixelsOf(World.All<HUDAreaTriggerCD>().Single().Object);
        arena.Run.Point(mark.X, mark.Y);
        return area;
    }

    /// <summary>A click on the mark over the switch is no shot.</summary>
    [Fact]
    public void TheSwitchIsTakenByAClickOnItsMark()
    {
        using var arena = new PlayedArena(map: 16);
        PlayerControllableArea area = PointAtSwitch(arena);
        arena.Run.Press(MouseButton.Left);
        arena.Run.Release(MouseButton.Left);
        arena.Run.Frames(10);
        Assert.Equal(arena.Hero, area.HoldingPlayer);
    }

    /// <summary>Each press on the mark begins or ends the work on the switch. The second of two fast presses was not meant to end it.</summary>
    [Theory]
    [InlineData(false), InlineData(true)]
    public void ADoublePressDoesNotStopWhatItHasBegun(bool isClick)
    {
        using var arena = new PlayedArena(map: 16);
        PointAtSwitch(arena);
        foreach (bool holds in new[] { true, false })
        {
            // Later, a press counts again.
            for (int i = 0; i < (holds ? 2 : 1); i++) Press();
            arena.Run.Frames(10);
            Assert.Equal(holds, arena.Hero.IsOccupyingTrigger);
        }

        void Press()
        {
            if (!isClick) arena.Run.Hold(2, Key.F);
            else
            {
                arena.Run.Press(MouseButton.Left);
                arena.Run.Release(MouseButton.Left);
            }
            arena.Run.Frames(2);
        }
    }

    /// <summary>In the hall, where fighting is forbidden, the buttons of skills are hidden.</summary>
    [Fact]
    public void ASkillButtonThatWasHiddenWhileItWasHeldLooksAsBefore()
    {
        using var arena = new PlayedArena(map: 16);
        arena.Run.Frames(60);
        Placement icon = World.Find(PlayedArena.Skill1 + "/MainUI/Icon")!.Placement;
        arena.Run.Keep(Key.Q);
        arena.Run.Frames(5);
        Assert.NotEqual(Vec3.One, icon.LocalScale);
        arena.Hero.HudComp.SetArmed(false);
        arena.Run.Keep();
        arena.Hero.HudComp.SetArmed(true);
        arena.Run.Frames(10);
        Assert.Equal(Vec3.One, icon.LocalScale);
    }

    /// <summary>The hero goes from one stall to the next at random, uses whatever is at hand, and dies now and then.</summary>
    [Theory]
    [InlineData(1, 1), InlineData(2, 25), InlineData(3, 19)]
    public void RandomInputCausesNoErrors(int seed, int hero)
    {
        using var arena = new PlayedArena(hero, map: 16);
        var chance = new System.Random(seed);
        Key[] keys = [Key.W, Key.A, Key.S, Key.D, Key.Q, Key.E, Key.R, Key.F, Key.G, Key.Z, Key.X, Key.C, Key.B];
        var areas = MapDataHolder.Instance!.Areas;
        for (int i = 0; i < 150; i++)
        {
            Vec3 place = areas[chance.Next(areas.Count)].Position;
            if (i % 3 == 0 && arena.Hero.Alive)
                arena.Hero.SetPosition(new VInt3(place + new Vec3(chance.NextSingle() * 2 - 1, 0, chance.NextSingle() * 2 - 1)));
            if (i % 40 == 39) arena.Hero.Die(null, null, Character.DieType.fall);
            // In some places the hero has no weapon.
            bool fires = i % 7 == 3 && World.Find(PlayedArena.Weapon) is not null;
            if (fires) arena.Press(PlayedArena.Weapon);
            arena.Run.Hold(chance.Next(1, 40), keys[chance.Next(keys.Length)], keys[chance.Next(keys.Length)]);
            if (fires) arena.Run.Release();
            arena.Run.Frames(chance.Next(30));
        }
        Assert.True(arena.Engine.Ticks > 1000);
    }
}
