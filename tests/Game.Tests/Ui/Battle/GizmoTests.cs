using System;
using System.Linq;
using DravGame;
using Engine.Basics;
using Engine.Input;
using Engine.Running;
using Engine.Scenes;
using Engine.Ui;
using Engine.Visuals;
using Xunit;

namespace Game.Tests.Ui.Battle;

/// <summary>Checks the marks on the ground while a weapon or skill is aimed.</summary>
public sealed class GizmoTests
{
    /// <summary>The skill's row in SkillUI names the marks of its aim. A rifle that has locked on shows its fan, or its beam while it is steady.</summary>
    [Theory]
    [InlineData(1, PlayedArena.Weapon, "JoystickMaxLimit, AimAssistFan, SelectCircle")]
    [InlineData(4, PlayedArena.Weapon, "AOESector")]
    [InlineData(4, PlayedArena.Skill2, "StraightLine")]
    [InlineData(19, PlayedArena.Weapon, "JoystickMaxLimit, AOERound, Parabola")]
    public void EachSkillHasItsMarks(int hero, string stick, string marks)
    {
        using var arena = new PlayedArena(hero);
        Assert.Equal("", Shown());
        arena.Pull(stick, -30, 60);
        arena.Run.Frames(2);
        Assert.Equal(marks, Shown());
        arena.Run.Release();
        arena.Run.Frames(2);
        Assert.Equal("", Shown());
    }

    [Fact]
    public void AThrowIsDrawnToWhereItLandsAndTurnsRedWhenItIsGivenUp()
    {
        using var arena = new PlayedArena(hero: 19);
        arena.Pull(PlayedArena.Skill2, -40, 60);
        arena.Run.Frames(2);
        Image circle = Gizmo("AOERound").Find("Circle")!.Object.Get<Image>()!;
        var way = Gizmo("Parabola").Find("Way")!.Object.Get<LineView>()!;
        AssertLiesAt(way.Placement.ToWorld(way.Points[way.Count - 1]));
        Assert.Equal(5.6f, circle.Rect.Width, 0.01f);
        Assert.Equal(AWeaponResult.NormalColour, circle.Colour);

        // The circle that marks the end of a throw lies on the ground also where a wall stops the throw.
        Vec3 middle = (circle.Placement.Position + arena.Hero.Position.vec3) * 0.5f;
        SolidBox.Put(middle, new Vec3(1, 6, 1));
        arena.Run.Frames(2);
        AssertLiesAt(middle, 1);

        Vec2 zone = arena.Run.PlaceOf(PlayedArena.Cancel);
        arena.Run.Drag(zone.X, zone.Y, frames: 3);
        arena.Run.Frames(2);
        Assert.Equal(AWeaponResult.CancelColour, circle.Colour);
        Assert.Equal(AWeaponResult.CancelColour, way.EndColour);

        void AssertLiesAt(Vec3 place, float tolerance = 0.01f)
        {
            Vec3 miss = circle.Placement.Position - place;
            Assert.Equal(0, (miss with { Y = 0 }).Length, tolerance);
            Assert.Equal(arena.Hero.Position.y.ToFloat, circle.Placement.Position.Y, 0.15f);
        }
    }

    /// <summary>The Marksman's rifle is 2.4 units long. Aimed at a wall nearer than that, it ends within the wall.</summary>
    [Fact]
    public void ABeamToAWallCloseByPointsAhead()
    {
        using var arena = new PlayedArena(hero: 2);
        arena.Pull(PlayedArena.Weapon, 0, 70);
        arena.Run.Frames(2);
        Vec3 aim = WeaponGizmo.Instance!.GizmoResult.MainVector.vec3.Normalized;
        SolidBox.Put(arena.Hero.Position.vec3 + aim * 2, new Vec3(2, 6, 2));
        arena.Run.Frames(20);
        Assert.InRange(Vec3.Dot(Gizmo("AimAssistFan").Find("Fan/Red")!.Forward, aim), 0.5f, 1);
    }

    /// <summary>The model turns to the aim only after the match has heard of it.</summary>
    [Theory]
    [InlineData(1, Key.D, 5)]
    [InlineData(16, Key.W, 3)]
    public void TheBeamOfAHeroWhoWalksElsewherePointsAtTheTargetAtOnce(int hero, Key way, int distance)
    {
        using var arena = new PlayedArena(hero);
        Character enemy = arena.Engine.GetPlayerCharacter(1)!;
        arena.Hero.SetPosition(new VInt3(-2, 0, -12));
        arena.Run.Keep(way);
        arena.Run.Frames(10);
        enemy.SetPosition(arena.Hero.Position + VInt3.right * distance);
        arena.Run.Frames(2);
        Vec3 pixel = CameraController.MainCamera!.ToPixels(enemy.Position.vec3);
        arena.Run.Point(pixel.X, pixel.Y);
        arena.Run.Press(MouseButton.Left);
        Assert.InRange(Gizmo("AimAssistFan").Find("Critical")!.Forward.X, 0.7f, 1);
    }

    /// <summary>Half of the sector that marks a weapon's reach lies to each side of the aim, and its two lines are its edges.</summary>
    [Fact]
    public void ASectorOpensAlongTheAim()
    {
        using var arena = new PlayedArena(hero: 4);
        arena.Pull(PlayedArena.Weapon, 50, 50);
        arena.Run.Frames(2);
        Placement fan = Gizmo("AOESector").Find("Fan")!;
        Vec3 aim = (WeaponGizmo.Instance!.GizmoResult.MainVector.vec3 with { Y = 0 }).Normalized, begin = fan.Find("Begin")!.Up, side = fan.Find("Side")!.Up;
        Assert.Equal(Cos(20), Vec3.Dot(aim, begin), 0.001f);
        Assert.Equal(Cos(20), Vec3.Dot(aim, side), 0.001f);
        Assert.Equal(Cos(40), Vec3.Dot(begin, side), 0.001f);
        Assert.Equal(40 / 360f, fan.Object.Get<Image>()!.FillAmount, 0.001f);
        Assert.Equal(14, ((RectPlacement)fan).Size.X, 0.01f);

        static float Cos(float degrees) => MathF.Cos(degrees * MathF.PI / 180);
    }

    /// <summary>Unused marks of an aim wait far away, so that they can return fast. After five seconds they are switched off.</summary>
    [Fact]
    public void MarksOutOfUseAreSwitchedOffAfterAWhile()
    {
        using var arena = new PlayedArena(hero: 4);
        SceneObject fan = Gizmo("AOESector").Find("Fan")!.Object;
        Assert.False(fan.Active);
        arena.Pull(PlayedArena.Weapon, 50, 50);
        arena.Run.Release();
        arena.Run.Frames(90);
        Assert.Equal((true, WeaponGizmo.DummyPos), (fan.Active, fan.Placement.Position));
        arena.Run.Frames(15);
        Assert.False(fan.Active);
    }

    [Fact]
    public void TheLockStaysOnATargetThatCanStillBeHit()
    {
        using var arena = new PlayedArena();
        Placement mark = World.Find("Root-UI/UI-Root-HUD/LockTarget")!.Placement;
        Assert.False(IsOnScreen());
        // The nearer target stands to the upper left of the hero.
        arena.Pull(PlayedArena.Weapon, -40, 70);
        arena.Run.Release();
        arena.Run.Frames(10);
        Assert.True(IsOnScreen());
        arena.Hero.SetPosition(new VInt3(new Vec3(20, 0, 0)));
        arena.Run.Frames(3);
        Assert.False(IsOnScreen());

        bool IsOnScreen() => new Rect(0, 0, 1334, 750).Contains((Vec2)mark.Position);
    }

    [Fact]
    public void ASpindleIsWidestAtItsFocusAndClosesAtItsEnd()
    {
        using var run = Headless.Start();
        var spindle = new SceneObject("Spindle").Add<AimAssistSpindle>();
        run.Frames();
        spindle.SetSpindleSize(maxRange: 8, focusRange: 3);
        run.Frames();
        Vec3[] points = spindle.Object.Get<MeshView>()!.Mesh!.Points;
        Assert.Equal([new(0.5f, 0, 3), new(-0.5f, 0, 3), new(0, 0, 8)], [points[1], points[5], points[7]]);
    }

    static Placement Gizmo(string name) => WeaponGizmo.Instance!.Placement.Find(name)!;

    static string Shown() =>
        string.Join(", ", WeaponGizmo.Instance!.Placement.Children.Where(mark => mark.Object.Get<AWeaponResult>()!.Enable).Select(mark => mark.Name));
}
