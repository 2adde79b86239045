using System;
using System.Collections.Generic;
using System.Linq;
using ClientDataBase;
using DravGame;
using DravGame.CharacterScript;
using DravGame.Framework;
using Engine.Basics;
using Engine.Content;
using Engine.Motion;
using Engine.Running;
using Engine.Scenes;
using Engine.Visuals;
using Game.Tests.Content;
using Xunit;
using static DravGame.ANIM_PARAM;

namespace Game.Tests.Presentation;

public sealed class AnimationTests : IDisposable
{
    readonly Headless run = Headless.Start(ContentFolder.Path);
    readonly SceneObject model = new("Model");

    public void Dispose() => run.Dispose();

    /// <summary>Adds an animation control to the model, and clips of the given names and lengths in seconds.</summary>
    T Control<T>(params (string Name, float Seconds)[] clips) where T : CharAnimationCtrl, new()
    {
        var player = model.Add<ClipPlayer>();
        foreach (var (name, seconds) in clips)
        {
            var clip = new Clip { Name = name };
            clip.AddEvent(seconds, "");
            player.AddClip(clip);
        }
        return model.Add<T>();
    }

    string Playing => model.Get<ClipPlayer>() is { HasEnded: false, Current: { } clip } ? clip.Name : "";

    [Fact]
    public void OnlyChangedAnimationParametersAreHandedOn()
    {
        model.Add<StateAnimator>();
        var control = model.Add<Listening>();
        control.SetBool((int)IsMove, true, false);
        control.SetBool((int)IsMove, true, false);
        control.SetBool((int)IsMove, true, true);
        control.SetFloat((int)AimVerAngle, 0.0005f, false);
        control.SetFloat((int)AimVerAngle, 0.002f, false);
        Assert.Equal(["IsMove True", "IsMove True", "AimVerAngle 0.002"], control.Heard);

        run.Expect("is not in IntMap");
        Assert.Equal(-1, control.GetInt((int)IsMove));
        control.Reset();
        Assert.Equal((-1, 1f, true), (control.GetInt((int)SkillSlot), control.GetFloat((int)MoveSpeedRatio), control.GetBool((int)IsAlive)));
        Assert.Equal("Error: AnimParam: [IsMove] is not in IntMap", run.Log[^1]);
    }

    /// <summary>The dead can look at far places, and must see everybody walk there.</summary>
    [Fact]
    public void FarCharactersAreOnlyAnimatedOnTheScreen()
    {
        run.Dispose();
        using var stage = new Stage();
        bool IsActiveAt(float distance, float height, bool isSeen = false)
        {
            CharacterActor enemy = stage.Enemy.Actor!;
            enemy.Placement.Position = stage.Own.Actor!.Placement.Position + new Vec3(distance, height, 0);
            enemy.IsRendering = isSeen;
            stage.Enemy.AnimComp.AnimCtrl!.OnFrame();
            return stage.Enemy.AnimComp.AnimCtrl.IsCtrlActive();
        }
        Assert.Equal([true, false, true, true], [IsActiveAt(19, 0), IsActiveAt(21, 0), IsActiveAt(21, 0, isSeen: true), IsActiveAt(0, 21)]);
    }

    /// <summary>A figure that lies or has no size would fire out of the ground.</summary>
    [Fact]
    public void ACharacterRevivedFarAwayStandsUpAndGrows()
    {
        run.Dispose();
        using var stage = new Stage();
        CharacterActor enemy = stage.Enemy.Actor!;
        stage.Enemy.SetPosition(new VInt3(0, 0, 90));
        stage.Match.Step();
        Placement figure = enemy.Object.Get<FigureMotion>()!.Model;
        figure.LocalAngles = new Vec3(-88, 0, 0);
        enemy.OnRevive();
        stage.Match.Run.Frames(60);
        Assert.False(stage.Enemy.AnimComp.AnimCtrl!.IsCtrlActive());
        Assert.Equal((Vec3.One, Vec3.Zero), (figure.LocalScale, figure.LocalAngles));
    }

    /// <summary>Packs and oars on the back of a fallen hero would stick in the ground.</summary>
    [Fact]
    public void TheFallenLieFlatOnWhatTheyCarry()
    {
        run.Dispose();
        using var stage = new Stage();
        Placement pack = stage.Own.Actor!.Object.Get<FigureMotion>()!.Back!;
        stage.Own.Die(null, null, Character.DieType.normal);
        stage.Play(12);
        Assert.InRange(pack.LocalScale.Z, 0.05f, 0.2f);
        stage.Match.Engine.CharacterMgr.ReviveCharacter(stage.Own);
        stage.Play(12);
        Assert.Equal(Vec3.One, pack.LocalScale);
    }

    [Fact]
    public void ClipsAreNamedByTheModel()
    {
        var monster = Control<CacMoveMonster>(("Idle", 1), ("Walk", 1), ("Dead", 1));
        List<string> played = [];
        void Do(ANIM_PARAM param, bool value)
        {
            monster.SetBool((int)param, value, true);
            played.Add(Playing);
        }
        Do(IsAlive, true);
        Do(IsMove, true);
        Do(IsMove, false);
        Do(IsAlive, false);
        Assert.Equal(["Idle", "Walk", "Idle", "Dead"], played);
    }

    [Fact]
    public void ATurretTurnsItsUpperPart()
    {
        var head = new SceneObject("Head");
        head.Placement.SetParent(model.Placement);
        head.Placement.LocalAngles = new Vec3(10, 0, 0);
        model.Add<CharacterArtInterface>().ManualRotateNode = head.Placement;
        var robot = Control<CacRobot>();
        robot.SetFloat((int)AimWalkAngle, 30, false);
        robot.SetFloat((int)AimVerAngle, 5, false);
        run.Frames();
        Assert.Equal(0, (head.Placement.LocalRotation * Quat.FromAngles(-20, 0, 5).Inverse).Angles.Length, 0.01f);
    }

    [Fact]
    public void ABatteryRestsAfterAShotBeforeItFolds()
    {
        run.Dispose();
        using var stage = new Stage();
        var player = model.Add<ClipPlayer>();
        foreach (string name in new[] { "Battery_Transformation_Idle", "Battery_Idle", "Battery_AfterTransformation", "Battery_Attack01" })
        {
            var clip = new Clip { Name = name };
            clip.AddEvent(0.2f, "");
            player.AddClip(clip);
        }
        model.Add<CharacterArtInterface>();
        var battery = model.Add<CacBattery>();
        stage.Show();
        battery.SetTrigger((int)TriSkill);
        Assert.Equal("Battery_Attack01", Playing);
        stage.Show(61);
        BattleEvents.TurretEnterCharge.Trigger(2);
        stage.Show();
        Assert.NotEqual("Battery_AfterTransformation", player.Current!.Name);
        stage.Show(65);
        Assert.Equal("Battery_AfterTransformation", Playing);
        stage.Show(20);
        Assert.Equal("Battery_Transformation_Idle", player.Current.Name);
    }

    [Fact]
    public void ATowerRemembersThatItShallWalk()
    {
        var tower = Control<CacLightTower>(("InactiveIdle", 1), ("InactiveToActive", 0.1f), ("ActiveIdle", 1), ("Move", 1), ("Skill_01", 0.1f));
        tower.SetBool((int)IsMove, true, false);
        Assert.Equal("InactiveIdle", Playing);
        tower.PlayAnim(CacLightTower.AnimEnum.InactiveToActive);
        run.Frames(4);
        Assert.Equal("ActiveIdle", Playing);
        tower.PlayAnim(CacLightTower.AnimEnum.Attack);
        run.Frames(4);
        Assert.Equal("Move", Playing);
    }

    [Fact]
    public void AMineThatIsSwitchedOffForgetsThatItWasArmed()
    {
        var mine = Control<CacItemMine1>(("Turret_02_Born", 0.1f), ("Turret_02_Idle02", 9));
        mine.Aim();
        run.Frames(5);
        Assert.Equal("Turret_02_Idle02", Playing);
        mine.Aim();
        mine.IsEnabled = false;
        mine.IsEnabled = true;
        run.Frames(5);
        Assert.Equal("", Playing);
    }

    /// <summary>A model whose animation controller has no clips or states to play would not move, and would stay upright when its unit dies.</summary>
    [Fact]
    public void EveryModelHasWhatItsControllerPlays()
    {
        // The gun on a tower registers for an event of its match, and there is no match here.
        run.Expect("invalid battle instance");
        TableContent.Current = new TableContent(ContentFolder.Path);
        foreach (var skin in TableSkinScriptable.Get()!.GetAllData().Values)
        {
            if (TableCharacterScriptable.Get()!.GetData(skin.CharID) is not { } unit) continue;
            SceneObject body = SceneObject.Copy(RM.Instance.GetResource<SceneObject>(skin.Model)!);
            Type kind = ComponentClasses.Find(typeof(CharAnimationCtrl), unit.AnimationCtrl)!;
            Assert.True((body.Get(kind) ?? body.Add(kind.Name)) is CharAnimationCtrl control && control.IsCtrlReady(), skin.Name);
        }
    }

    [Fact]
    public void MeshesFollowEachOther()
    {
        Mesh[] meshes = [Shapes.Box, Shapes.Sphere, Shapes.Capsule];
        var view = model.Add<MeshView>();
        var clip = model.Add<MeshAnimationClip>();
        clip.MeshClips = [new MeshAnimClip { Meshes = meshes, Length = 1, Fps = 10 }, new MeshAnimClip { Meshes = meshes, Length = 1, Fps = 10, Loop = true }];
        List<int> Shown(int id)
        {
            clip.PlayClip(id);
            return [.. Enumerable.Range(0, 8).Select(_ =>
            {
                run.Frames(1, 0.07f);
                return Array.IndexOf(meshes, view.Mesh);
            })];
        }
        Assert.Equal([0, 1, 2, 2, 2, 2, 2, 2], Shown(0));
        Assert.Equal([0, 1, 2, 2, 0, 1, 1, 2], Shown(1));
    }

    [Fact]
    public void ThePracticeRobotBlinksUntilItIsBeaten()
    {
        run.Dispose();
        using var match = new Battle.Match().Add(hero: 1, camp: 1).OnMap(15).Start(withScene: true);
        match.Step(40);
        Character? robot = null;
        foreach (Character monster in match.Engine.GetCharacters(CharacterType.Monster)) robot = monster as EVE ?? robot;
        var eye = robot!.Actor!.Object.Below<MeshAnimationClip>()!;
        Assert.Equal((1, "Idle"), (eye.ID, eye.MeshClips[eye.ID].Name));
        robot.CurrHP = VFixedPoint.Zero;
        robot.Die(match.Engine.GetPlayerCharacter(0), null, Character.DieType.normal);
        match.Step(2);
        Assert.Equal("Dead", eye.MeshClips[eye.ID].Name);
    }

    /// <summary>The rows hold the skill slot and IsTranState as the cast begins, the slot as it ends, and the parameter that is set afterwards.</summary>
    [Theory]
    [InlineData(301, false, 301, "")]
    [InlineData(301, false, 2, "IsSkillCast")]
    [InlineData(2, true, 2, "")]
    public void ACastEndsUnlessTheNextHasBegun(int slot, bool isChanged, int slotAtEnd, string left)
    {
        var animator = model.Add<StateAnimator>();
        var control = model.Add<CacAnimator>();
        control.Reset();
        control.SetInt((int)SkillSlot, slot, false);
        control.SetBool((int)IsTranState, isChanged, false);
        new SkillCastBegin().OnEnter(animator, default, 0);
        Assert.Equal(slot == 301 ? 1 : isChanged ? 2 : 0, control.GetInt((int)SkillCastFlag));
        control.SetInt((int)SkillSlot, slotAtEnd, false);
        new SkillCastEnd().OnExit(animator, default, 0);
        Assert.Equal((left != "", 0), (control.GetBool((int)IsSkillCast), control.GetInt((int)SkillCastFlag)));
    }

    [Fact]
    public void AHeroWithTwoWeaponsChangesTheAnimationWithTheWeapon()
    {
        var animator = model.Add<StateAnimator>();
        var control = model.Add<CacAnimator>();
        var weapons = model.Add<F0AnimAppendix>();
        var biped = Store.Load<Controller>("Biped")!;
        weapons.Controllers = [biped, biped];
        weapons.Guns = [new SceneObject("Rifle"), new SceneObject("Cannon")];
        animator.Controller = biped;
        control.Reset();
        control.SetBool((int)IsKnockDown, true, false);
        animator.Play("Down");
        weapons.SetWeapon((int)F0AnimAppendix.WeaponEnum.Sniper);
        run.Frames(60);
        Assert.True(animator.Current().IsNamed("Down"));
        Assert.Equal([false, true], weapons.Guns.Select(static gun => gun!.Active));

        // The dead get the first weapon back, and stay on the ground.
        control.SetBool((int)IsAlive, false, false);
        weapons.SetWeapon((int)F0AnimAppendix.WeaponEnum.Assault);
        run.Frames(60);
        Assert.True(animator.Current().IsNamed("Dead"));
    }

    sealed class Listening : CacAnimator
    {
        public readonly List<string> Heard = [];

        protected override void ApplyBoolParam(int param, bool value) => Heard.Add($"{(ANIM_PARAM)param} {value}");
        protected override void ApplyFloatParam(int param, float value) => Heard.Add(FormattableString.Invariant($"{(ANIM_PARAM)param} {value}"));
    }
}
