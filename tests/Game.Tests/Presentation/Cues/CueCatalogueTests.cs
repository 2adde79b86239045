using System;
using System.Linq;
using DravGame;
using Engine.Basics;
using Engine.Scenes;
using Engine.Visuals;
using Xunit;

namespace Game.Tests.Presentation.Cues;

public sealed class CueCatalogueTests(CueStage stage) : IClassFixture<CueStage>
{
    /// <summary>
    /// Each row holds a cue and its story: from which second on which pieces are seen, and on which point of the model. The first
    /// cue shows its piece 0 at the muzzle and is over after half a second.
    /// </summary>
    [Theory]
    [InlineData("Sugar_JumpBomb_Fire01", "0:E0@Fire 0.5:over")]
    [InlineData("Archer_ArrowFire01", "0:over")]
    [InlineData("Univerisal_Buff01", "0:E0@Root")]
    [InlineData("Archer_Arrow_Bodyshot01", "0:E0@Impact+E1@Impact 0.2:over")]
    [InlineData("Archer_Arrow_Bodyshot01 vital", "0:E2@Impact 0.5:over")]
    [InlineData("ThroughSniper_Fire01", "0:- 0.15:E0 0.7:over")]
    [InlineData("Bayonetta_Skill02_Fire01", "0:E1@FootL+E2@FootR 0.4:E0@RootChest+E1@FootL+E2@FootR 0.5:E0@RootChest+E1@FootL+E2@FootR+E3")]
    public void ACueDoesWhatItsLineInTheCatalogueSays(string name, string story) =>
        Assert.Equal(story, stage.Watch(name.Split(' ')[0], stage.AtEnemy with { IsVital = name.EndsWith("vital") }, seconds: 1));

    /// <summary>
    /// The cue of a bullet that flies at 50 units a second. With a delta above 0 it leaves so many seconds later; below 0 it is late and begins on its way.
    /// </summary>
    [Theory]
    [InlineData(0, "0:E0@Fire+E1+E2 0.1:E1+E2 0.5:E2 1:over")]
    [InlineData(0.25f, "0:E0@Fire 0.1:- 0.25:E1+E2 0.75:E2")]
    [InlineData(-0.1f, "0:E0@Fire+E1+E2 0.1:E1+E2 0.5:E2 1:over")]
    public void AFarBulletFliesLonger(float delta, string story)
    {
        Vec3 Gun() => stage.Hero.Actor!.GetHangPoint(eHangPoint.Trajectory, 0)!.Placement.Position;
        CinematicInfo Shot() => new() { TargetPos = Gun() + new Vec3(25, 0, 0), DeltaTime = delta };
        Assert.Equal(story, stage.Watch("M4_Trajectory01", Shot(), seconds: 1));

        Vec3 gun = Gun();
        ListedCue cue = stage.Play("M4_Trajectory01", Shot());
        stage.Run.Frames(1 + (int)(delta > 0 ? delta / CueStage.Frame : 0), CueStage.Frame);
        Assert.Equal(delta < 0 ? 5 : 0, cue.Effects[2]!.Placement.Position.X - gun.X, 0.1f);
        Assert.Equal(25, cue.Effects[2]!.Placement.Find("SmokeTrail_M")!.WorldScale.Y, 0.1f);
        cue.Release();
    }

    /// <summary>
    /// The shot is due 0.1 s after the start of its cue, and the frame that shows it comes 0.2 s later. The rows hold a cue, and the distance by which its
    /// bullet starts ahead of the gun.
    /// </summary>
    [Theory]
    [InlineData("AccurateM4_Trajectory01", 12)]
    [InlineData("Spider_FortGun_Trajectory01", 16)]
    public void ADelayedShotCatchesUpWithALateFrame(string name, float ahead)
    {
        Vec3 gun = stage.Hero.Actor!.GetHangPoint(eHangPoint.Trajectory, 0)!.Placement.Position;
        ListedCue cue = stage.Play(name, new() { TargetPos = gun + new Vec3(25, 0, 0), DeltaTime = 0.1f });
        stage.Run.Frames(2, 0.15f);
        Assert.Equal(ahead, cue.Effects[0]!.Placement.Position.X - gun.X, 0.5f);
        cue.Release();
    }

    [Fact]
    public void AShotAtAnEnemyNearerThanTheMuzzleFliesForward()
    {
        ListedCue cue = stage.Play("M4_Trajectory01", new() { TargetPos = stage.Hero.Position.vec3 + new Vec3(0, 1, 0.6f) });
        stage.Run.Frames(1, 0.001f);
        Assert.InRange(cue.Effects[2]!.Placement.Forward.Z, 0.5f, 1);
        cue.Release();
    }

    [Fact]
    public void PelletsBeginBeforeAnEnemyWhoIsNearerThanTheMuzzle()
    {
        Vec3 breacher = stage.Enemy.Actor!.Placement.Position;
        ListedCue cue = stage.Play("Shotgunner_Shoot_Trajectory01", new() { Owner = stage.Enemy, TargetPos = breacher + new Vec3(0, 1, 1) });
        stage.Run.Frames(1, 0.001f);
        Assert.InRange(((cue.Effects[0]!.Placement.Position - breacher) with { Y = 0 }).Length, 0, 0.9f);
        cue.Release();
    }

    [Fact]
    public void SomeCuesRememberTheirLastPlay()
    {
        Assert.Equal("0 1 2 0 0 1", string.Join(' ', Enumerable.Range(0, 6).Select(_ => stage.Watch("Sugar_JumpBomb_2ndTrg02")[3])));

        // The cue of a spider web is not shown twice within half a second.
        string[] webs = ["", "", ""];
        for (int i = 0; i < webs.Length; i++)
        {
            webs[i] = stage.Watch("SpiderWeb_Buff01", seconds: 0.2f);
            stage.Run.Frames(1, 0.12f);
        }
        Assert.Equal(["0:E0@RootChest", "0:over", "0:E0@RootChest"], webs);
    }

    [Fact]
    public void TheRingOfAScoutDroneGoesWithItAndIsHiddenWithIt()
    {
        Character drone = stage.Enemy;
        ListedCue cue = stage.Play("ScoutDrone_2ndTrg01", new() { Owner = drone });
        (float X, int Layer) Ring()
        {
            stage.Match.Step();
            stage.Run.Frames(20, CueStage.Frame);
            return (MathF.Round(cue.Piece(0)!.Placement.Position.X), cue.Piece(0)!.Layer);
        }
        drone.SetPosition(new VInt3(2, 0, 5));
        Assert.Equal((2, LayerManager.ID.VisualLayerVisible), Ring());
        drone.grassBuffState!.EnterGrass(1);
        Assert.Equal((2, LayerManager.ID.VisualLayerInvisible), Ring());

        drone.grassBuffState.ExitGrass(1);
        drone.SetPosition(new VInt3(0, 0, 5));
        Ring();
        cue.Release();
    }

    /// <summary>Without its body, the lamp of a new robot would float above the ground.</summary>
    [Fact]
    public void ARobotIsHiddenWithItsLampWhileItIsBuilt()
    {
        FigureView body = stage.Hero.Actor!.Object.Below<FigureView>()!;
        var lamp = new SceneObject("Lamp").Add<SpriteView>();
        lamp.Placement.SetParent(body.Placement);
        ListedCue cue = stage.Play("Engineer_BuildRobot01");
        Assert.Equal((false, false), (body.IsEnabled, lamp.IsEnabled));
        stage.Run.Frames(16);
        Assert.Equal((true, true), (body.IsEnabled, lamp.IsEnabled));
        cue.Release();
        lamp.Object.DestroyNow();
    }

    /// <summary>The piece for the second crack is off until then, and is not hidden with the enemy.</summary>
    [Fact]
    public void AMarkThatChangesOverAHiddenEnemyIsHidden()
    {
        Character marked = stage.Enemy;
        Crack();
        ListedCue cue = stage.Play("Mia_Buff01", new() { Owner = marked });
        stage.Run.Frames(4);
        Assert.False(cue.Piece(1)!.Active);
        marked.grassBuffState!.EnterGrass(1);
        Crack();
        Assert.Equal((true, LayerManager.ID.VisualLayerInvisible), (cue.Piece(1)!.Active, cue.Piece(1)!.Layer));

        marked.grassBuffState.ExitGrass(1);
        stage.Match.Engine.BuffMgr.RemoveBuff(marked, 24012);
        cue.Release();

        void Crack()
        {
            stage.Match.Engine.BuffMgr.AddBuff(stage.Hero, marked, 24012, 0, true);
            stage.Match.Step();
            stage.Run.Frames(4);
        }
    }
}
