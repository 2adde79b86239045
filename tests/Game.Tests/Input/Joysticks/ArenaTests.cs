using System.Linq;
using DravGame;
using DravGame.Skill;
using Engine.Basics;
using Engine.Input;
using Engine.Scenes;
using Xunit;

namespace Game.Tests.Input.Joysticks;

/// <summary>Plays the shooting range with fingers and keys, through the HUD into the match.</summary>
public class ArenaTests
{
    /// <summary>The camera looks against the z axis: up on the screen is -z in the world.</summary>
    [Fact]
    public void AFingerOrKeysWalkTheHeroAsTheCameraLooks()
    {
        using var arena = new PlayedArena();
        Vec3 start = arena.Hero.Position.vec3;
        Assert.True(arena.Hero.FaceDirection.vec3.Z < -0.99f, "The hero looks into the arena.");
        arena.Pull(PlayedArena.Move, 0, 60);
        arena.Run.Frames(10);
        arena.Run.Release();
        arena.Run.Frames(6);
        Vec3 walked = arena.Hero.Position.vec3 - start;
        Assert.True(walked.Z < -1.5f && System.MathF.Abs(walked.X) < 0.1f, walked.ToString());
        Assert.Equal([InputType.Down, InputType.Drag, InputType.Up], arena.Told.Select(o => (InputType)o.MovementOper!.InputType).Distinct());
        Assert.False(arena.Told[^1].MovementOper!.IsValidDrag);

        arena.Run.Frames(10);
        Assert.Equal(start + walked, arena.Hero.Position.vec3);

        arena.Told.Clear();
        arena.Run.Hold(10, Key.S, Key.D);
        arena.Run.Hold(10, Key.A, Key.D);
        Vec3 back = arena.Hero.Position.vec3 - start - walked;
        Assert.True(back.X < -0.5f && back.Z > 0.5f, back.ToString());
        Assert.Equal([InputType.Drag, InputType.Up], arena.Told.Select(o => (InputType)o.MovementOper!.InputType));
    }

    [Fact]
    public void TheWeaponFiresWhereItsStickPointsUntilItIsLetGo()
    {
        using var arena = new PlayedArena();
        // The stick begins in the direction in which the weapon aims by itself, and the pull is added to it.
        arena.Pull(PlayedArena.Weapon, -100, 0);
        arena.Run.Frames(20);
        Ammo rifle = arena.Hero.GetSkillBySlot(1)!.Ammo!;
        long left = rifle.CurAmmo.ToInt;
        Assert.InRange(left, 10, 22);
        Assert.True(arena.Hero.FaceDirection.vec3.X > 0.9f, arena.Hero.FaceDirection.ToString());
        Assert.Equal(1, arena.Hud!.ActiveWeaponJoystickSlot);

        arena.Run.Release();
        arena.Run.Frames(2);
        left = rifle.CurAmmo.ToInt;
        arena.Run.Frames(5);
        Assert.True(rifle.CurAmmo.ToInt >= left);
        Assert.Equal(-1, arena.Hud.ActiveWeaponJoystickSlot);
    }

    /// <summary>Weapons that choose their target themselves, such as fists, are pressed and not aimed.</summary>
    [Fact]
    public void APressedWeaponShowsItsReachAndStrikesAtTheRelease()
    {
        using var arena = new PlayedArena(hero: 10);
        arena.Press(PlayedArena.Weapon);
        arena.Run.Frames(20);
        Assert.True(WeaponGizmo.Instance!.Placement.Find("AOESector")!.Object.Get<LaunchAOEGizmo>()!.Enable);
        arena.Run.Release();
        arena.Run.Frames(5);
        Assert.Equal("Two", arena.Hero.GetSkillBySlot(1)!.Define.Name);
    }

    /// <summary>A bow at rest has hardly any range, also when a hero takes it in hand again, as after a revival with a talent that changes bows.</summary>
    [Fact]
    public void ABowThatHasShotCanBeAimedAsFarWhenItIsTakenInHandAgain()
    {
        using var arena = new PlayedArena(hero: 6);
        arena.Pull(PlayedArena.Weapon, 0, 60);
        arena.Run.Frames(20);
        arena.Run.Release();
        arena.Run.Frames(5);
        arena.Hero.ExchangeSkill(1, 2);
        arena.Hero.ExchangeSkill(1, 2);
        Assert.Equal(15, arena.Hud!.Joysticks!.WeaponJoysticks[0].DragMaxLimit);
    }

    [Fact]
    public void ASkillIsThrownOnReleaseButNotOverTheZoneThatCancels()
    {
        using var arena = new PlayedArena();
        Ammo grenade = arena.Hero.GetSkillByID(102)!.Ammo!;
        arena.Pull(PlayedArena.Skill1, 0, 90);
        Vec2 zone = arena.Run.PlaceOf(PlayedArena.Cancel);
        arena.Run.Drag(zone.X, zone.Y, frames: 3);
        arena.Run.Release();
        arena.Run.Frames(10);
        Assert.Equal(1, grenade.CurAmmo.ToInt);
        Assert.False(arena.Told[^1].WeaponOper!.IsValidDrag);

        arena.Pull(PlayedArena.Skill1, 0, 90);
        arena.Run.Release();
        arena.Run.Frames(10);
        Assert.Equal(0, grenade.CurAmmo.ToInt);
        Assert.Equal("9", arena.Run.Picture.ToText().Split('\n').Single(line => line.Contains("Skill 1/MainUI/Seconds"))[^2..].Trim('"'));

        // A skill that is not aimed is cast by a tap.
        arena.Run.Tap(PlayedArena.Skill2);
        arena.Run.Frames(5);
        Assert.Equal(0, arena.Hero.GetSkillByID(103)!.Ammo!.CurAmmo.ToInt);

        // Pressing a skill that is not ready sends no operation.
        arena.Told.Clear();
        arena.Run.Tap(PlayedArena.Skill1);
        arena.Run.Tap(PlayedArena.Ultimate);
        Assert.Empty(arena.Told);
    }

    /// <summary>The aim of a hero who falls while the player cancels a skill must not look cancelled after the revival.</summary>
    [Fact]
    public void TheZoneThatCancelsForgetsTheFingerWhenTheHeroFalls()
    {
        using var arena = new PlayedArena();
        arena.Pull(PlayedArena.Skill1, 0, 90);
        Vec2 zone = arena.Run.PlaceOf(PlayedArena.Cancel);
        arena.Run.Drag(zone.X, zone.Y, frames: 3);
        CancelOperPanel cancel = arena.Hud!.Joysticks!.CancelAttckOper!;
        Assert.True(cancel.OnCancelArea);
        arena.Hero.Die(null, null, Character.DieType.normal);
        arena.Run.Release();
        Assert.False(cancel.OnCancelArea);
    }

    /// <summary>The finger stays on the skill's stick while the hero is down. After the revival it must be dragged to aim again.</summary>
    [Theory]
    [InlineData(false, 1), InlineData(true, 0)]
    public void AnAimEndsWhenTheHeroFalls(bool isDraggedAgain, int left)
    {
        using var arena = new PlayedArena();
        arena.Pull(PlayedArena.Skill1, 0, 60);
        arena.Hero.Die(null, null, Character.DieType.normal);
        arena.Run.Frames(5);
        arena.Engine.CharacterMgr.ReviveCharacter(arena.Hero);
        arena.Run.Frames(5);
        Vec2 stick = arena.Run.PlaceOf(PlayedArena.Skill1);
        if (isDraggedAgain) arena.Run.Drag(stick.X, stick.Y + 90, frames: 3);
        arena.Run.Release();
        arena.Run.Frames(10);
        Assert.Equal(left, arena.Hero.GetSkillByID(102)!.Ammo!.CurAmmo.ToInt);
    }

    /// <summary>A player who only taps a weapon that can be aimed sees a hint, until the first drag.</summary>
    [Fact]
    public void APlayerWhoKeepsTappingIsShownHowToAim()
    {
        using var arena = new PlayedArena();
        arena.Hero.GetSkillBySlot(1)!.TargetSelection!.WarningType = 1;
        SceneObject hint = arena.Hud!.Placement.Find("RHandTeaching")!.Object;
        for (int i = 0; i < 4; i++)
        {
            Assert.False(hint.Active);
            arena.Press(PlayedArena.Weapon);
            arena.Run.Release();
        }
        Assert.True(hint.Active);
        Assert.Equal(1, arena.Hud.Joysticks!.Helper!.ShowHintCount);
        arena.Pull(PlayedArena.Weapon, -90, 0);
        Assert.False(hint.Active);
    }
}
