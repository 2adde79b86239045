using DravGame;
using Engine.Basics;
using Engine.Content;
using Engine.Scenes;
using Engine.Visuals;
using Xunit;

namespace Game.Tests.Presentation.Cues;

public sealed class EffectTests(CueStage stage) : IClassFixture<CueStage>
{
    [Fact]
    public void SingleParticlesComeWhereTheyAreAskedFor()
    {
        Store.AddMaker("Sparks", name => new SceneObject(name).Add<Particles>().Object);
        var effects = new EffectManager();
        effects.Emit(Vec3.One, Vec3.Up);
        effects.CreateEffect("Sparks/One.prefab");
        effects.Effect!.Stop();
        effects.Emit(Vec3.One, Vec3.Up);
        Assert.Equal((Vec3.One, 1), (effects.Effect.Placement.Position, effects.Effect.Count));
        effects.CreateEffect("");
        stage.Run.Frames();
        Assert.Null(effects.Effect);
        Assert.Empty(World.All<Particles>().FindAll(static particles => particles.Name == "One"));
    }

    [Fact]
    public void AShortFlashIsSeenHoweverSlowTheFrames()
    {
        var flash = new SceneObject("Flash");
        var sparks = flash.Add<Particles>();
        (sparks.Rate, sparks.Burst, sparks.Life) = (0, 3, new Vec2(0.1f, 0.1f));
        var tongue = flash.Add<LineView>();
        // As if it came from its pool: a new object would be animated from the next frame on only.
        flash.Add<CuePaint>().Seconds = 0.1f;
        stage.Run.Frames();
        flash.Active = false;
        new SceneObject("Gun").Placement.Later(0, () => flash.Active = true);
        stage.Run.Frames(1, 0.125f);
        Assert.Equal((3, 1f), (sparks.Count, tongue.Colour.A));
        stage.Run.Frames(1, 0.125f);
        Assert.Equal((0, 0f), (sparks.Count, tongue.Colour.A));
    }

    [Fact]
    public void AMarkOfAHeadShotGoesAfterThreeSeconds()
    {
        var mark = new SceneObject("Mark").Add<HeadShootMark>();
        stage.Run.Frames(6, 0.5f);
        Assert.False(mark.IsDestroyed);
        stage.Run.Frames(2, 0.5f);
        Assert.True(mark.IsDestroyed);
    }

    [Fact]
    public void CuesTooFarFromTheViewerAreHidden()
    {
        Lockstep.Instance.CreateServer(LevelType.Teaching);
        var far = new SceneObject("Far").Add<CmtVisibleRangeCheck>();
        far.Placement.Position = new Vec3(40, 0, 0);
        far.OnFirstFrame();
        far.VisibleRange = 50;
        for (int frame = 1; frame <= 6; frame++)
        {
            Assert.Equal(LayerManager.ID.VisualLayerInvisible, far.Object.Layer);
            far.OnFrame();
        }
        Assert.Equal(LayerManager.ID.VisualLayerVisible, far.Object.Layer);
        far.Object.DestroyNow();
        Lockstep.Instance.Close();
    }
}
