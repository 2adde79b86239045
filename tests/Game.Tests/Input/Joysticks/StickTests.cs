using System;
using DravGame;
using Engine.Basics;
using Engine.Scenes;
using Engine.Ui;
using Xunit;

namespace Game.Tests.Input.Joysticks;

/// <summary>Checks how sticks turn pixels into displacements on the ground. The camera looks against the z axis.</summary>
public sealed class StickTests : IDisposable
{
    readonly PlayedArena arena = new();

    public void Dispose() => arena.Dispose();

    [Fact]
    public void ADragBecomesADisplacementThatFollowsTheCamera()
    {
        FreeMoveJoystick stick = arena.Hud!.Joysticks!.JoystickFreeMove;
        (stick.WorldAimingRatio, stick.DragMinLimit, stick.DragMaxLimit) = (40, 1, 100);
        foreach (var (drag, way, counts) in new (Vec2, Vec3, bool)[]
        {
            (new(0, 750), new(0, 0, -40), true),
            (new(750, 0), new(-40, 0, 0), true),
            (new(0, -2000), new(0, 0, 100), true),
            (new(0, 18.75f), new(0, 0, -1), false),
            (new(0, 0), default, false),
        })
        {
            stick.OnInputDrag(drag);
            Assert.True((stick.WorldActualDisplacement - way).Length < 0.001f, $"{drag}: {stick.WorldActualDisplacement}");
            Assert.Equal(counts, stick.IsValidDrag);
            Assert.Equal(counts ? WorldJoystick.StateEnum.PerfectDragging : WorldJoystick.StateEnum.InvalidDragging, stick.State);
        }

        // A weapon that has been aimed stays aimed when the finger returns to the middle, until the next press.
        WeaponJoystick weapon = arena.Hud.Joysticks.WeaponJoysticks[0];
        (weapon.WorldAimingRatio, weapon.DragMinLimit) = (40, 1);
        weapon.OnInputDown(new Vec2(0, 750));
        weapon.OnInputDrag(Vec2.Zero);
        Assert.True(weapon.IsValidDrag);
        weapon.OnInputDown(Vec2.Zero);
        Assert.False(weapon.IsValidDrag);
    }

    /// <summary>
    /// The circle of the walking stick is 210 canvas units wide and moves within an area of 560 by 460. It keeps 40 units from the left edge of the area
    /// and 20 from the lower one.
    /// </summary>
    [Fact]
    public void TheCircleComesToTheFingerAndStaysOnTheScreen()
    {
        var circle = (RectPlacement)World.Find(PlayedArena.Move)!.Placement.Find("Circle")!;
        var knob = (RectPlacement)circle.Find("Knob")!;
        Vec2 rest = circle.AnchoredPosition;
        foreach (var (finger, middle) in new (Vec2, Vec2)[]
        {
            (new(300, 200), new(300, 200)),
            (new(10, 10), new(145, 125)),
            (new(30, 440), new(145, 355)),
            (new(550, 200), new(455, 200)),
        })
        {
            arena.Run.Press(finger.X, finger.Y);
            Assert.True(Vec2.Distance(middle, circle.AnchoredPosition) < 0.01f, $"{finger}: {circle.AnchoredPosition}");
            Assert.Equal(MathF.Min(Vec2.Distance(finger, middle), 59), knob.AnchoredPosition.Length, 0.01f);
            arena.Run.Release();
            Assert.Equal((rest, Vec2.Zero), (circle.AnchoredPosition, knob.AnchoredPosition));
        }
    }

    /// <summary>A tutorial lesson can take the sticks away in the middle of a press.</summary>
    [Fact]
    public void APauseLetsGoOfEveryStick()
    {
        arena.Pull(PlayedArena.Weapon, -80, 0);
        arena.Run.Press(300, 200, finger: 1);
        arena.Run.Drag(300, 260, finger: 1);
        arena.Told.Clear();
        BattleEvents.JoystickFreeMovePause.Trigger();
        arena.Run.Frames(2);
        PlayerOper last = Assert.Single(arena.Told);
        Assert.Equal(((int)InputType.Up, false), (last.WeaponOper!.InputType, last.WeaponOper.IsValidDrag));
        Assert.Equal(((int)InputType.Up, false), (last.MovementOper!.InputType, last.MovementOper.IsValidDrag));

        arena.Run.Drag(300, 100, finger: 1);
        arena.Run.Release(1);
        arena.Run.Release();
        Assert.Single(arena.Told);
        BattleEvents.JoystickFreeMoveRecover.Trigger();
        arena.Press(PlayedArena.Weapon);
        Assert.Equal(2, arena.Told.Count);
    }

    [Fact]
    public void ADragThatStandsStillIsSentAgainAfterFourSeconds()
    {
        arena.Pull(PlayedArena.Move, 0, 60);
        arena.Told.Clear();
        arena.Run.Frames(79);
        Assert.Empty(arena.Told);
        arena.Run.Frames(4);
        Assert.Equal((int)InputType.Drag, Assert.Single(arena.Told).MovementOper!.InputType);
    }

    /// <summary>
    /// A skill's button is pressed 40 canvas units too far right for the ring under the finger to fit into the button's range. The ring appears there
    /// all the same, but the knob in the ring stays 40 units further left.
    /// </summary>
    [Fact]
    public void ASkillButtonCastsWhereItIsPressed()
    {
        Placement panel = World.Find("Root-UI/Canvas-MainUI/Joysticks/Canvas-Joysticks")!.Placement;
        RectPlacement range = Rect("Range", panel, new Vec2(400, 300)), circle = Rect("Circle", panel, new Vec2(200, 200));
        RectPlacement knob = Rect("Knob", circle, new Vec2(80, 80));
        range.Pivot = new Vec2(1, 0);
        range.Object.Active = false;
        range.Object.Add<Image>();
        var actor = range.Object.Add<SkillJoystickActorRangeKnob>();
        (actor.CircleTrans, actor.KnobTrans, actor.KnobImage, actor.KnobSprites) = (circle, knob, knob.Object.Add<Image>(), new Engine.Visuals.Sprite[2]);
        var button = range.Object.Add<SkillJoystick>();
        (button.SkillSlot, button.IsUnlock) = (1, true);
        range.Object.Active = true;
        actor.Init(arena.Hero, 1, range);
        arena.Run.Frames();

        arena.Run.Press(1334 - 60, 150);
        Assert.Equal((new Vec2(-60, 150), new Vec2(-40, 0)), (circle.AnchoredPosition, knob.AnchoredPosition));
        WeaponOper oper = Assert.Single(arena.Told).WeaponOper!;
        Assert.Equal((1, (int)InputType.Down), (oper.WeaponSlot, oper.InputType));
        // The skill aims by itself only at players. The arena has only targets, so the hero aims 5 units ahead.
        Assert.Equal((arena.Hero.FaceDirection * 5).vec3, oper.AimWorldDisplacement.vec3);
        arena.Run.Release();
    }

    static RectPlacement Rect(string name, Placement parent, Vec2 size)
    {
        var rect = new RectPlacement { AnchorMin = new Vec2(1, 0), AnchorMax = new Vec2(1, 0), SizeDelta = size };
        new SceneObject(name, rect).Placement.SetParent(parent, false);
        return rect;
    }
}
