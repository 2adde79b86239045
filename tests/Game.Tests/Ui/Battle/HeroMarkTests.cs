using System;
using System.Linq;
using DravGame;
using Engine.Basics;
using Engine.Scenes;
using Engine.Ui;
using Xunit;

namespace Game.Tests.Ui.Battle;

/// <summary>Checks what is shown on the ground around the player's hero, other than the marks of an aim.</summary>
public sealed class HeroMarkTests
{
    [Fact]
    public void AHeroInTheAirHasAShadowOnTheGround()
    {
        using var arena = new PlayedArena();
        Placement shadow = World.Find("Root-UI/Canvas_HorizontalGizmo/CharacterGizmo")!.Placement.Find("InAir")!;
        Assert.Equal(WeaponGizmo.DummyPos, shadow.Position);
        Vec3 ground = arena.Hero.Position.vec3;
        arena.Hero.SetPosition(new VInt3(ground + Vec3.Up * 3));
        arena.Run.Frames(4);
        Assert.True((shadow.Position - ground).Length < 0.2f, $"{shadow.Position} {ground}");
        arena.Run.Frames(40);
        Assert.Equal(WeaponGizmo.DummyPos, shadow.Position);
    }

    [Fact]
    public void TheMarksOfTheStickForWalkingGoWithTheMatch()
    {
        using var arena = new PlayedArena();
        Placement marks = World.All<WorldJoystickGizmo>().Single().Placement;
        arena.Pull(PlayedArena.Move, 60, 0);
        Assert.DoesNotContain(marks.Children, IsHidden);
        arena.Engine.State = BattleEngine.EState.End;
        arena.Run.Frames();
        Assert.All(marks.Children, static mark => Assert.True(IsHidden(mark)));

        static bool IsHidden(Placement mark) => mark.Position.X > 9999;
    }

    /// <summary>The actions of an enemy are marked only in survival matches, and only while the enemy is out of sight.</summary>
    [Fact]
    public void ActionsOfAnEnemyOutOfSightAreMarked()
    {
        using var arena = new PlayedArena(map: 1);
        Character enemy = Enumerable.Range(0, 6).Select(arena.Engine.GetPlayerCharacter).First(other => other!.Camp != arena.Hero.Camp)!;
        enemy.SetPosition(arena.Hero.Position + new VInt3(3, 0, 4));
        // The heroes fight, and one that falls after the change to survival mode below would need a team.
        foreach (Character hero in arena.Engine.GetCharacters(CharacterType.Player)) hero.TurnOnState(CharacterStateType.CannotDamage, VFixedPoint.Create(99));
        arena.Run.Frames(2);
        var ears = World.Find("Root-UI/Canvas-MainUI/BattleExpose")!.Get<BattleExposeCtrl>()!;
        Placement marks = World.Find("Root-UI/Canvas_HorizontalGizmo/BattleExposeRoot")!.Placement;
        string Heard(BattleExposeCtrl.EffectType deed)
        {
            ears.TrrigerExpostEffect(enemy, deed);
            return string.Join(' ', marks.Children.Where(mark => mark.Object.Active).Select(mark => mark.Name));
        }

        Assert.Equal("", Heard(BattleExposeCtrl.EffectType.UI_Skill));
        arena.Engine.Info.Mode = LevelMode.Survival;
        Assert.Equal("", Heard(BattleExposeCtrl.EffectType.UI_Skill));
        enemy.TurnOnState(CharacterStateType.Transparent, VFixedPoint.Create(9));
        arena.Run.Frames();
        Assert.Equal("Shot", Heard(BattleExposeCtrl.EffectType.UI_Skill));
        Placement mark = marks.Children.Single(child => child.Object.Active);
        Assert.Equal(5, (mark.Position - arena.Hero.Actor!.Placement.Position).Length, 0.1f);

        // Each enemy has only one mark: the next action replaces the last.
        Assert.Equal("Item", Heard(BattleExposeCtrl.EffectType.UI_Item));
        arena.Run.Frames(65);
        Assert.DoesNotContain(marks.Children, child => child.Object.Active && child.Name == "Item");
    }

    /// <summary>The text box is 200 by 100 units of the HUD large. Its position is measured from the middle of the screen.</summary>
    [Fact]
    public void ABoxOfTextStaysByItsTargetOrAtTheEdgeTowardIt()
    {
        using var arena = new PlayedArena(width: 1778);
        var place = new RectPlacement { SizeDelta = new Vec2(200, 100) };
        var box = new SceneObject("Box", place).Add<InGameDirectionDialogBoxMananger>();
        place.SetParent(arena.Hud!.Placement, false);
        (box.target, box.arraw) = (new SceneObject("Target"), new SceneObject("Arrow"));

        box.target.Placement.Position = arena.Hero.Position.vec3;
        arena.Run.Frames(60);
        Assert.True(box.arraw.Active);
        Assert.InRange(place.AnchoredPosition.Y, 30, 70);

        // The camera looks against the z axis, so a target at x - 100 is far to the right.
        box.target.Placement.Position = arena.Hero.Position.vec3 + new Vec3(-100, 0, 0);
        arena.Run.Frames(80);
        Assert.False(box.arraw.Active);
        Assert.Equal(739, place.AnchoredPosition.X);

        // The target is behind the player, at the lower edge, where the text box must not cover the text of a speaker.
        var speech = new RectPlacement { SizeDelta = new Vec2(600, 100), AnchoredPosition = new Vec2(0, -200) };
        _ = new SceneObject("Speech", speech);
        speech.SetParent(arena.Hud!.Placement, false);
        box.speech = speech;
        box.target.Placement.Position = arena.Hero.Position.vec3 + new Vec3(0, 0, 100);
        arena.Run.Frames(80);
        Assert.Equal((180, -88), (MathF.Abs(place.AnchoredPosition.X), place.AnchoredPosition.Y));
    }

    [Fact]
    public void TheTextOfALessonLeavesThePlaceInSightToWhichItLeads()
    {
        using var arena = new PlayedArena(width: 1778);
        var place = new RectPlacement { SizeDelta = new Vec2(120, 44) };
        var box = new SceneObject("Box", place).Add<InGameDirectionDialogBoxMananger>();
        Vec2 below = new(0.5f, 0);
        var speech = new RectPlacement
        { SizeDelta = new Vec2(620, 104), AnchorMin = below, AnchorMax = below, Pivot = below, AnchoredPosition = new Vec2(0, 144) };
        new SceneObject("Speech", speech).Add<LessonSpeech>();
        place.SetParent(arena.Hud!.Placement, false);
        speech.SetParent(arena.Hud!.Placement, false);
        (box.target, box.speech) = (new SceneObject("Target"), speech);

        // A few steps behind the hero, where the text lies.
        box.target.Placement.Position = arena.Hero.Position.vec3 + new Vec3(0, 0, 4);
        arena.Run.Frames(80);
        Assert.Equal((1, -72), (speech.AnchorMin.Y, speech.AnchoredPosition.Y));
        Assert.True(place.AnchoredPosition.Y < 0);

        box.Object.Active = false;
        arena.Run.Frames(2);
        Assert.Equal((0, 144), (speech.AnchorMin.Y, speech.AnchoredPosition.Y));
    }
}
