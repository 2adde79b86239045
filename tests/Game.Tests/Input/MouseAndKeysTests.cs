using System;
using System.Collections.Generic;
using DravGame;
using DravGame.Skill;
using Engine.Basics;
using Engine.Input;
using Engine.Scenes;
using Engine.Ui;
using Xunit;

namespace Game.Tests.Input;

/// <summary>Plays the shooting range with mouse and keyboard.</summary>
public sealed class MouseAndKeysTests : IDisposable
{
    readonly PlayedArena arena = new();

    public void Dispose() => arena.Dispose();

    Character Hero => arena.Hero;
    Ammo Rifle => Hero.GetSkillBySlot(1)!.Ammo!;
    Ammo Grenade => Hero.GetSkillByID(102)!.Ammo!;

    [Fact]
    public void TheLeftButtonFiresAtWhatLiesUnderThePointer()
    {
        foreach (Vec3 way in new[] { new Vec3(0, 0, 6), new Vec3(3, 0, -4), new Vec3(5, 0, 0) })
        {
            PointAt(way);
            arena.Run.Press(MouseButton.Left);
            arena.Run.Frames(8);
            Vec3 aim = arena.Told[^1].WeaponOper!.AimWorldDisplacement.vec3;
            Assert.True((aim - way).Length < 0.3f, $"{way}: {aim}");
            Assert.True(Vec3.Dot(Hero.FaceDirection.vec3, way.Normalized) > 0.9f, $"{way}: {Hero.FaceDirection.vec3}");
            arena.Run.Release(MouseButton.Left);
        }
        Assert.Equal(-1, arena.Hud!.ActiveWeaponJoystickSlot);
    }

    [Fact]
    public void AHeldWeaponFollowsThePointerBeyondTheLeftEdgeOfTheWindow()
    {
        arena.Run.Point(100, 375);
        arena.Run.Press(MouseButton.Left);
        Assert.True(Vec3.Dot(AimAt(-200, 700), AimAt(-200, 50)) < 0.9f);

        Vec3 AimAt(float x, float y)
        {
            arena.Run.Point(x, y);
            arena.Run.Frames(8);
            return arena.Told[^1].WeaponOper!.AimWorldDisplacement.vec3.Normalized;
        }
    }

    /// <summary>An enemy stands farther in the same direction: a throw by finger would lock on to it, a throw by mouse does not.</summary>
    [Fact]
    public void AThrowGoesToTheSpotUnderThePointer()
    {
        Character? target = arena.Engine.GetBegin(CharacterType.Monster);
        while ((target!.Position - Hero.Position).magnitude.ToFloat is < 9.5f or > 10.5f) target = arena.Engine.GetNext(target, CharacterType.Monster);
        Vec3 way = (target.Position - Hero.Position).vec3 * 0.5f;
        PointAt(way);
        arena.Run.Hold(4, Key.Q);
        Vec3 landing = default;
        for (int i = 0; i < 10; i++)
        {
            foreach (Projectile grenade in arena.Engine.SkillMgr.Projectiles) landing = grenade.Position.vec3;
            arena.Run.Frames();
        }
        Assert.True((landing - Hero.Position.vec3 - way).Length < 1.5f, $"{way}: {landing - Hero.Position.vec3}");
        Assert.Equal(target.MaxHP, target.CurrHP);
    }

    /// <summary>
    /// The rows hold the distance to the pointer and the height of the ground there above the hero's feet: above 0 the throw goes
    /// up to a roof, below 0 down from a roof.
    /// </summary>
    [Theory]
    [InlineData(3, 0)]
    [InlineData(5.5f, 0)]
    [InlineData(9, 0)]
    [InlineData(6, 1.2f)]
    [InlineData(6, -1.2f)]
    public void AThrowComesDownUnderThePointer(float far, float height)
    {
        Vec3 from = Hero.Position.vec3, way = new(0, height, -far);
        if (height > 0) SolidBox.Put(from + way with { Y = height / 2 }, new Vec3(3, height, 3));
        else if (height < 0)
        {
            SolidBox.Put(from + Vec3.Up * -height / 2, new Vec3(3, -height, 3));
            Hero.SetPosition(new VInt3(from + Vec3.Up * -height));
            arena.Run.Frames(30);
        }
        from = Hero.Position.vec3;
        PointAt(way);
        arena.Run.Keep(Key.Q);
        arena.Run.Frames(2);
        TrajectoryCalculator.Result seen = WeaponGizmo.Instance!.GizmoResult;
        Vec3 end = seen.TrajectoryPoints[seen.TrajectoryPointCount - 1].vec3 - from;
        Assert.True((end - way).Length < 0.2f, $"{way}: {end}");

        arena.Run.Keep();
        var (last, step) = LastStep();
        float share = (from.Y + height - last.Y) / step.Y;
        Vec3 landing = last + step * share - from;
        Assert.True(share is > 0 and <= 1 && (landing - way).Length < 0.2f, $"{way}: {landing} {share}");
    }

    /// <summary>The pointer lies on the hero's feet, or so close to them that the throw would go too far even without any aim.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(0.3f)]
    public void AThrowCanBeAimedAtOnesOwnFeet(float far)
    {
        PointAt(new Vec3(-far, 0, 0));
        arena.Run.Hold(4, Key.Q);
        arena.Run.Frames(10);
        Assert.Equal(0, Grenade.CurAmmo.ToInt);
    }

    /// <summary>Fists strike only when the weapon is let go. Whoever holds the button gets all three punches all the same.</summary>
    [Fact]
    public void FistsStrikeOnWhileTheButtonIsHeld()
    {
        using var ring = new PlayedArena(hero: 10);
        var punches = new HashSet<int>();
        ring.Run.Point(700, 500);
        ring.Run.Press(MouseButton.Left);
        // In the frame of a strike, and while the next one waits for its end, the stick is not held.
        for (int i = 0; i < 2; i++)
        {
            ring.Run.Frames();
            Assert.Equal((int)InputType.Up, ring.Told[^1].WeaponOper!.InputType);
            Assert.True(WeaponGizmo.Instance!.Placement.Find("AOESector")!.Object.Get<LaunchAOEGizmo>()!.Enable, "The reach flickers");
        }
        for (int i = 0; i < 150; i++)
        {
            ring.Run.Frames();
            if (ring.Hero.CurrentSkill is { } punch) punches.Add(punch.SkillID);
        }
        Assert.Equal([1021, 1031, 1041], punches);

        // A skill that is held, too, comes before the next punch.
        ring.Run.Keep(Key.Q);
        ring.Run.Frames(15);
        Assert.Equal(1001, ring.Hero.CurrentSkill?.SkillID);
    }

    /// <summary>The skill is held before the weapon is, and released while the next punch waits for the end of the last one.</summary>
    [Fact]
    public void ASkillIsCastBetweenTwoPunches()
    {
        using var ring = new PlayedArena(hero: 10);
        ring.Run.Keep(Key.E);
        ring.Run.Press(MouseButton.Left);
        do ring.Run.Frames();
        while (ring.Hero is not { SkillComp.CachedWeaponSlot: 1, CurrentSkill.SkillID: 1021 or 1031 or 1041 });
        ring.Run.Keep();
        ring.Run.Frames(10);
        Assert.Equal(0, ring.Hero.GetSkillByID(1003)!.Ammo!.CurAmmo.ToInt);
    }

    /// <summary>The mouse is neither moved nor released during the test.</summary>
    [Fact]
    public void AHeldWeaponFiresOnAfterASkillAStunAndARevival()
    {
        PointAt(new Vec3(5, 0, 3));
        arena.Run.Press(MouseButton.Left);
        arena.Run.Hold(4, Key.Q);
        arena.Run.Frames(4);
        Assert.Equal(0, Grenade.CurAmmo.ToInt);
        AssertFires();

        Hero.TurnOnState(CharacterStateType.Disarm, VFixedPoint.One);
        arena.Run.Frames(21);
        AssertFires();

        Hero.Die(null, null, Character.DieType.normal);
        arena.Run.Frames(5);
        arena.Engine.CharacterMgr.ReviveCharacter(Hero);
        AssertFires();

        void AssertFires()
        {
            arena.Run.Frames(12);
            int shots = 0;
            Hero.GetSkillBySlot(1)!.OnResourceConsumed += () => shots++;
            arena.Run.Frames(10);
            Assert.InRange(shots, 2, 3);
        }
    }

    /// <summary>The pointer moves all the time, and both the weapon and the grenade are aimed at it. What the player has pressed last acts.</summary>
    [Fact]
    public void AClickFiresWhileASkillIsAimed()
    {
        int shots = 0;
        Hero.GetSkillBySlot(1)!.OnResourceConsumed += () => shots++;
        arena.Run.Keep(Key.Q);
        Assert.Equal(0, ShotsAsThePointerMoves());
        arena.Run.Press(MouseButton.Left);
        Assert.InRange(ShotsAsThePointerMoves(), 3, 5);
        arena.Run.Release(MouseButton.Left);
        arena.Run.Frames(2);
        Assert.Equal(0, ShotsAsThePointerMoves());
        Assert.Equal((1, 2), (Grenade.CurAmmo.ToInt, arena.Hud!.ActiveWeaponJoystickSlot));

        // The aim is shown again also while the pointer rests.
        arena.Run.Press(MouseButton.Left);
        arena.Run.Frames(5);
        arena.Run.Release(MouseButton.Left);
        arena.Run.Frames(2);
        Assert.Equal(2, arena.Hud!.ActiveWeaponJoystickSlot);
        arena.Run.Keep();
        arena.Run.Frames(10);
        Assert.Equal(0, Grenade.CurAmmo.ToInt);

        int ShotsAsThePointerMoves()
        {
            int before = shots;
            for (int i = 0; i < 15; i++) PointAt(new Vec3(5, 0, i * 0.3f));
            return shots - before;
        }
    }

    /// <summary>The ultimate interrupts lesser skills, so it must not be aimed again before they are cast.</summary>
    [Theory]
    [InlineData(Key.R, Key.Q, 2)]
    [InlineData(Key.R, Key.E, 3)]
    [InlineData(Key.Q, Key.Q, 2)]
    public void ASkillIsCastWhileTheUltimateIsAimed(Key first, Key key, int slot)
    {
        Hero.Info.Energy = VFixedPoint.Create(100);
        PointAt(new Vec3(5, 0, 0));
        arena.Run.Keep(first);
        arena.Run.Keep(Key.R, key);
        arena.Run.Keep(Key.R);
        arena.Run.Frames(15);
        Assert.Equal((0, 4), (Hero.GetSkillBySlot(slot)!.Ammo!.CurAmmo.ToInt, arena.Hud!.ActiveWeaponJoystickSlot));
    }

    /// <summary>The weapon's button was pressed after the ultimate's key, so the ultimate goes on waiting for it.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AHeldWeaponFiresOnAfterASkillWhileTheUltimateIsHeld(bool isFiring)
    {
        Hero.Info.Energy = VFixedPoint.Create(100);
        PointAt(new Vec3(5, 0, 0));
        arena.Run.Keep(Key.R);
        if (isFiring) arena.Run.Press(MouseButton.Left);
        arena.Run.Keep(Key.R, Key.Q);
        if (!isFiring) arena.Run.Press(MouseButton.Left);
        arena.Run.Keep(Key.R);
        arena.Run.Frames(25);
        Assert.Equal((0, 1), (Grenade.CurAmmo.ToInt, arena.Hud!.ActiveWeaponJoystickSlot));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AnAimedSkillIsTakenBack(bool byMouse)
    {
        PointAt(new Vec3(5, 0, 0));
        arena.Run.Keep(Key.Q);
        Assert.Equal(2, arena.Hud!.ActiveWeaponJoystickSlot);
        if (byMouse) arena.Run.Press(MouseButton.Right);
        else arena.Run.Keep(Key.Q, Key.Back);
        arena.Run.Keep(Key.Q);
        arena.Run.Keep();
        arena.Run.Frames(10);
        Assert.Equal((1, -1, null), (Grenade.CurAmmo.ToInt, arena.Hud.ActiveWeaponJoystickSlot, Hero.CurrentSkill));

        arena.Run.Hold(3, Key.Q);
        arena.Run.Frames(10);
        Assert.Equal(0, Grenade.CurAmmo.ToInt);
    }

    /// <summary>When the player begins to type, the key no longer counts. When the window loses the focus, the key is reported as released.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ASkillIsNotCastWhenItsKeyIsLost(bool byTyping)
    {
        PointAt(new Vec3(5, 0, 0));
        arena.Run.Keep(Key.Q);
        var field = new SceneObject("Field", new RectPlacement());
        field.Add<InputField>();
        if (byTyping) Pointers.Select(field);
        else
        {
            arena.Run.HasFocus = false;
            arena.Run.Keep();
        }
        arena.Run.Frames(10);
        Assert.Equal((1, -1), (Grenade.CurAmmo.ToInt, arena.Hud!.ActiveWeaponJoystickSlot));
    }

    /// <summary>Whoever types fast still holds the last letter of a message at its Enter.</summary>
    [Fact]
    public void ALetterThatWasTypedCastsNothing()
    {
        var field = new SceneObject("Field", new RectPlacement());
        field.Add<InputField>();
        Pointers.Select(field);
        arena.Run.Keep(Key.Q);
        arena.Run.Keep(Key.Q, Key.Enter);
        arena.Run.Keep(Key.Q);
        arena.Run.Keep();
        arena.Run.Frames(10);
        Assert.Equal((false, 1), (Pointers.Selected == field, Grenade.CurAmmo.ToInt));
    }

    /// <summary>
    /// Releasing a skill turns the hero. Here the salvo is cast while the grenade's key is still held, so the release of the grenade
    /// must repeat the aim of the salvo.
    /// </summary>
    [Fact]
    public void ASkillReleasedDuringAnotherCastKeepsTheAimOfThatCast()
    {
        Hero.Info.Energy = VFixedPoint.Create(100);
        PointAt(new Vec3(3, 0, -5));
        arena.Run.Keep(Key.Q);
        arena.Run.Keep(Key.Q, Key.R);
        arena.Run.Frames(2);
        arena.Run.Keep(Key.Q);
        arena.Run.Frames(2);
        PointAt(new Vec3(5, 0, 3));
        arena.Run.Keep();
        arena.Run.Frames(2);
        WeaponOper last = arena.Told[^1].WeaponOper!;
        Assert.Equal((109, 2, (int)InputType.Up), (Hero.CurrentSkill?.SkillID, last.WeaponSlot, last.InputType));
        Assert.Equal(Hero.GetSkillAimingVector(4), last.AimWorldDisplacement);
        Assert.True(Vec3.Dot(Hero.SkillCastDir.vec3, new Vec3(3, 0, -5).Normalized) > 0.98f, Hero.SkillCastDir.ToString());
    }

    /// <summary>If the release of the skill's key were lost in a stun, the match would go on aiming the skill, and turn the hero.</summary>
    [Fact]
    public void ASkillThatIsLetGoDuringAStunIsForgotten()
    {
        PointAt(new Vec3(5, 0, 0));
        arena.Run.Keep(Key.Q);
        arena.Run.Frames(3);
        Hero.TurnOnState(CharacterStateType.Disarm, VFixedPoint.One);
        arena.Run.Frames(3);
        arena.Run.Keep();
        arena.Run.Frames();
        Assert.Equal(-1, arena.Hud!.ActiveWeaponJoystickSlot);
        arena.Run.Frames(25);
        Assert.Equal((1, null), (Grenade.CurAmmo.ToInt, Hero.CurrentSkill));
    }

    /// <summary>Every operation travels to all players.</summary>
    [Theory]
    [InlineData(CharacterStateType.ReduceHeight)]
    [InlineData(CharacterStateType.Disarm)]
    public void AHeldSkillSendsNothingWhileTheHeroCannotUseIt(CharacterStateType state)
    {
        PointAt(new Vec3(5, 0, 0));
        arena.Run.Keep(Key.Q);
        arena.Run.Frames(3);
        Hero.TurnOnState(state, VFixedPoint.Create(5));
        arena.Run.Frames(5);
        int before = arena.Told.Count;
        arena.Run.Frames(30);
        Assert.InRange(arena.Told.Count - before, 0, 2);
    }

    [Fact]
    public void AHeldKeyWalksOnAndOnAndAfterARevival()
    {
        arena.Run.Keep(Key.W);
        arena.Run.Frames(150);
        Assert.True(Hero.MoveComp.IsWalking);
        Hero.Die(null, null, Character.DieType.normal);
        arena.Run.Frames(5);
        arena.Engine.CharacterMgr.ReviveCharacter(Hero);
        arena.Run.Frames(5);
        Assert.True(Hero.MoveComp.IsWalking);

        // A walking key that is released while the hero charges ahead stops the hero after the charge.
        Hero.TurnOnState(CharacterStateType.WildMove, VFixedPoint.One);
        arena.Run.Frames(3);
        arena.Run.Keep();
        arena.Run.Frames(25);
        Assert.False(Hero.MoveComp.IsWalking);
    }

    /// <summary>
    /// Enemies can stand behind icons, maps and the touch areas of sticks, so clicks go through every element that has a key, and through
    /// icons that only explain something. Other elements are clicked.
    /// </summary>
    [Theory]
    [InlineData(PlayedArena.Skill2, true)]
    [InlineData(PlayedArena.Weapon, true)]
    [InlineData("Root-UI/Canvas-MainUI/SmallMap/Button_BigMap", true)]
    [InlineData(PlayedArena.Move, true)]
    [InlineData("Root-UI/Canvas-MainUI/Buffs/Canvas-BuffMonitor/Icons/Row/Buff", true)]
    [InlineData("Root-UI/Canvas-MainUI/MenuBar/Canvas-Menu-Bar-Normal/Hero", false)]
    public void ClicksGoThroughElementsThatNeedNone(string element, bool fires)
    {
        BattleEvents.MainPlayerBuffHUD.Trigger(new UIEventBuffHUD { ID = 10, CurrentStackCount = 1, TimeLeft = 60, Target = Hero });
        Vec2 at = arena.Run.PlaceOf(element);
        arena.Run.Point(at.X, at.Y);
        arena.Run.Press(MouseButton.Left);
        arena.Run.Frames(8);
        arena.Run.Release(MouseButton.Left);
        arena.Run.Frames(15);
        Assert.Equal((1, fires), (Hero.GetSkillByID(103)!.Ammo!.CurAmmo.ToInt, Rifle.CurAmmo < Rifle.MaxAmmo));
    }

    [Fact]
    public void TheTipOfASkillGoesWithItsIcon()
    {
        Vec2 icon = arena.Run.PlaceOf(PlayedArena.Ultimate);
        arena.Run.Point(icon.X, icon.Y);
        arena.Run.Frames(2);
        SkillTip tip = arena.Hud!.Object.Below<SkillTip>()!;
        Assert.True(tip.Object.Active);
        arena.Hud.Joysticks!.Object.Active = false;
        arena.Run.Frames(2);
        Assert.False(tip.Object.Active);
    }

    /// <summary>Returns the position of a projectile in the frame before it struck, and its displacement in the next frame.</summary>
    (Vec3 From, Vec3 Step) LastStep()
    {
        float frame = arena.Engine.Dt.ToFloat;
        (Vec3, Vec3) last = default;
        for (int i = 0; i < 30; i++)
        {
            foreach (Projectile shot in arena.Engine.SkillMgr.Projectiles)
                last = (shot.Position.vec3, (shot.Velocity.vec3 - Vec3.Up * shot.Gravity.ToFloat * frame) * frame);
            arena.Run.Frames();
        }
        return last;
    }

    void PointAt(Vec3 way)
    {
        Vec3 at = CameraController.MainCamera!.ToPixels(Hero.Position.vec3 + way);
        arena.Run.Point(at.X, at.Y);
    }
}
