using System.Collections.Generic;
using System.Linq;
using DravGame;
using Engine.Basics;
using Engine.Platform;
using Engine.Scenes;
using Engine.Visuals;
using Xunit;

namespace Game.Tests.Presentation.Cues;

public sealed class CinematicTests(CueStage stage) : IClassFixture<CueStage>
{
    const float Tick = 1 / 15f;

    [Fact]
    public void AReleasedCueLeavesNothingBehind()
    {
        Cinematic? told = null;
        ListedCue cue = stage.Play("F0_Skill01_Fire01", new CinematicInfo { CmtEndFunc = ended => told = ended });
        SceneObject used = cue.Effects[1]!, spare = cue.Effects[0]!, part = new("Part");
        part.Placement.SetParent(used.Placement, keepWorld: false);
        GameObjectHelper.SetLayerByVisible(stage.Hero.Actor!.GetHangPoint(eHangPoint.RootBottom, 0)!.Placement, false);
        stage.Run.Frames();
        Assert.Equal((LayerManager.ID.VisualLayerInvisible, LayerManager.ID.VisualLayerInvisible), (used.Layer, part.Layer));
        cue.Func.SetEnable(spare, false);
        cue.Func.Wait(0, () => Assert.Fail("It was released."));

        cue.Release();
        Assert.Same(cue, told);
        Assert.Equal((cue.Placement, Vec3.Zero, false, LayerManager.ID.VisualLayerVisible),
            (used.Placement.Parent, used.Placement.LocalPosition, used.Active, used.Layer));
        Assert.False(cue.Object.Active);
        stage.Run.Frames();

        // A piece of a cue that was destroyed together with the model that bore it is made anew.
        used.DestroyNow();
        Assert.Equal("0:E1@RootBottom", stage.Watch("F0_Skill01_Fire01", seconds: 0.1f));
    }

    /// <summary>Particles stay where they have begun: the ring of a blast would else hang in the air.</summary>
    [Fact]
    public void APieceWakesWhereItIsAttached()
    {
        ListedCue cue = stage.Play("F0_Skill01_Fire01", new CinematicInfo { StartPos = new Vec3(0, 3, 9) });
        var waking = cue.Effects[1]!.Add<Waking>();
        stage.Run.Frames();
        Assert.Equal(stage.Hero.Actor!.GetHangPoint(eHangPoint.RootBottom, 0)!.Placement.Position, waking.Place);
        cue.Release();
        waking.Destroy();
    }

    sealed class Waking : SceneComponent
    {
        public Vec3 Place { get; private set; }
        public override void OnEnabled() => Place = Placement.Position;
    }

    /// <summary>The pool of a model can destroy the model while a piece of a cue still hangs on it.</summary>
    [Fact]
    public void APieceOutlivesTheModelOnWhichItHangs()
    {
        Character monster = stage.Match.Engine.CharacterMgr.Spawn(4, 2, CharacterType.Monster, VInt3.zero, VInt3.forward, false)!;
        CharacterActor model = monster.Actor!;
        ListedCue cue = stage.Play("F0_Skill01_Fire01");
        SceneObject piece = cue.Effects[0]!;
        SceneObject point = model.GetHangPoint(eHangPoint.RootBottom, 0)!;
        cue.Attach(piece.Placement, point.Placement, Vec3.Zero, Vec3.Zero, false);
        // The piece of the cue is attached to the monster a frame later, when the monster has been removed.
        cue.Func.Attach(0, piece, point);
        stage.Match.Engine.CharacterMgr.InternalRemoveCharacter(monster);
        stage.Run.Frames();
        model.Object.DestroyNow();
        Assert.Equal((cue.Placement, false), (piece.Placement.Parent, piece.Active));
        cue.Release();
        Assert.Same(piece, cue.Effects[0]);
    }

    /// <summary>The cue is a rain of arrows: those in the air still come down after the summon has ended.</summary>
    [Fact]
    public void ASummonTakesItsCuesAlong()
    {
        const int Rain = 60911;
        Character marker = stage.Match.Engine.CharacterMgr.Spawn(10078, 1, CharacterType.Summon, VInt3.zero, VInt3.forward, false)!;
        stage.Hero.GetSkillBySlot(1)!.Fx.PlayCmtOn(marker, Rain);
        stage.Run.Frames(10);
        ListedCue cue = World.All<ListedCue>().Find(static cue => cue.Info.ID == Rain)!;
        List<Drawable> looks = cue.Object.AllBelow<Drawable>();
        int Arrows() => looks.OfType<Particles>().Sum(static arrows => arrows.Count);

        marker.Die(marker, null, Character.DieType.normal);
        Assert.True(Arrows() > 0);
        Assert.DoesNotContain(looks, static look => look is not Particles && look.IsEnabled && look.Object.ActiveInScene);
        stage.Run.Frames(30);
        Assert.Equal((0, false), (Arrows(), cue.IsInitialized()));
        Assert.All(looks, static look => Assert.True(look.IsEnabled));
    }

    [Fact]
    public void TheLastFlamesOfABuffLiveOut()
    {
        const int Burning = 45, Fire = 4401;
        stage.Match.Engine.BuffMgr.AddBuff(stage.Hero, stage.Enemy, Burning, 0, false);
        stage.Run.Frames(10);
        ListedCue cue = World.All<ListedCue>().Find(static cue => cue.Info.ID == Fire)!;
        List<Particles> flames = cue.Effects[0]!.AllBelow<Particles>();
        stage.Match.Engine.BuffMgr.RemoveBuff(stage.Enemy, Burning);
        Assert.Contains(flames, static flame => flame.Count > 0);
        stage.Run.Frames(30);
        Assert.False(cue.IsInitialized());
    }

    [Fact]
    public void AFlightIsEvenBetweenTheFramesOfTheMatch()
    {
        ListedCue cue = stage.Play("Universal_Projectile");
        float last = 0;
        for (int frame = 0; frame < 40; frame++)
        {
            if (frame % 4 == 0) cue.AddPathInfo(new Vec3(frame / 4 + 1, 0, 0), Vec3.Right, Tick, 1, true);
            stage.Run.Frames(1, Tick / 4);
            Assert.Equal(0.25f, cue.Placement.Position.X - last, 0.01f);
            last = cue.Placement.Position.X;
        }
        Assert.Equal(1, cue.Placement.Forward.X, 0.01f);

        // A long frame takes a moving cue to the end of the path that is known so far.
        for (int i = 1; i <= 3; i++) cue.AddPathInfo(new Vec3(0, i, 0), Vec3.Right, Tick, 1, false);
        stage.Run.Frames(1, 1);
        Assert.Equal(new Vec3(0, 3, 0), cue.Placement.Position);
        cue.Release();
    }

    [Fact]
    public void ACueWithoutATargetIsItsOwnTarget()
    {
        var info = new CinematicInfo { Root = new SceneObject("Cue"), TargetPos = new Vec3(1, 2, 3) };
        Assert.Same(info.Root, info.Target);
        Assert.Equal(info.TargetPos, info.Root.Placement.Position);
        stage.Run.Expect("target direction is zero");
        info.TargetDir = Vec3.Right;
        info.TargetDir = Vec3.Zero;
        Assert.Equal(Vec3.Right, info.TargetDir);
        Assert.Equal(1, info.Root.Placement.Forward.X, 0.001f);
        info.Root.Destroy();
    }

    [Fact]
    public void ACueShakesOnlyTheViewOfItsOwnersPlayer()
    {
        Vec3 Shaken(Character? caster)
        {
            ListedCue cue = stage.Play("Common_Fire01");
            cue.Func.ActorShake(0, 0.5f, Vec3.Up, 1, 1, 0, stage.Enemy.Actor, caster);
            stage.Run.Frames(3, 0.1f);
            Vec3 offset = stage.Enemy.MoveComp.PosOffset;
            stage.Run.Frames(10, 0.1f);
            Assert.Equal(Vec3.Zero, stage.Enemy.MoveComp.PosOffset);
            return offset;
        }
        Assert.True(Shaken(stage.Hero).Y > 0.5f);
        Assert.True(Shaken(null).Y > 0.5f);
        Assert.Equal(Vec3.Zero, Shaken(stage.Enemy));

        CmtFunction.Taptic(CmtFunction.eTapticType.ETT_HEAVY);
        Assert.Equal(new HostRequest(HostWish.Pulse, "heavy impact"), stage.Run.Requests.Last());
    }
}
