using System;
using DravGame;
using DravGame.Framework;
using Engine.Basics;
using Engine.Running;
using Engine.Scenes;
using Engine.Visuals;
using Xunit;

namespace Game.Tests.Presentation;

public sealed class LooksTests : IDisposable
{
    readonly Headless run = Headless.Start();
    readonly SceneObject model = new("Model");

    public LooksTests() => StaticState.Reset();

    public void Dispose() => run.Dispose();

    [Fact]
    public void ABodyFadesWithinASecond()
    {
        var fade = model.Add<character_DistortionTransition>();
        fade.OriginalMesh = model.Add<MeshView>();
        fade.TranparencyMinVal = 0.2f;
        fade.Init(false);
        string Look() => fade.OriginalMesh.OwnMaterial.Shader;
        float Opacity() => fade.OriginalMesh.OwnMaterial.Values.Floats["_Transparency"];
        Assert.Equal(character_DistortionTransition.Shader_InGameMatCap_NoSilhouette, Look());

        fade.OnEnable = true;
        run.Frames(10);
        Assert.Equal((character_DistortionTransition.Shader_InGameMatCapTransparent, 0.6f), (Look(), MathF.Round(Opacity(), 3)));
        // A body that fades back into view begins at 1, fully faded, even when it was only half faded.
        fade.OnEnable = false;
        Assert.Equal(1, fade.Transition);
        run.Frames(22);
        Assert.Equal((character_DistortionTransition.Shader_InGameMatCap_NoSilhouette, 0f), (Look(), fade.Transition));

        // The own hero's shape is seen through walls, also while the body is transparent.
        fade.Init(true);
        fade.OnEnable = true;
        Assert.Equal((character_DistortionTransition.Shader_InGameMatCapTransparent, 1),
            (Look(), fade.OriginalMesh.OwnMaterial.Values.Floats[character_DistortionTransition.Silhouette]));
    }

    /// <summary>An item blinks before it disappears. Its model then shows another item.</summary>
    [Fact]
    public void AnItemIsAsBrightAsBeforeItBlinked()
    {
        var item = model.Add<ItemActor>();
        var glow = model.Add<SpriteView>();
        glow.Colour = new Colour(1, 1, 1, 0.5f);
        item.Init();
        item.StartBlinking(16);
        run.Frames(30, 0.0165f);
        Assert.Equal(0.25f, glow.Colour.A, 0.02f);
        item.Init();
        Assert.Equal(0.5f, glow.Colour.A);
    }

    /// <summary>The match moves a platform only fifteen times a second.</summary>
    [Fact]
    public void ThePartsOfAPlatformGlide()
    {
        var seen = new SceneObject("Seen");
        seen.Placement.SetParent(model.Placement);
        seen.Add<SmoothParts>();
        run.Frames();
        for (int i = 0; i < 40; i++)
        {
            if (i % 4 == 0) model.Placement.Position += Vec3.Right * 0.132f;
            float before = seen.Placement.Position.X - (i % 4 == 0 ? 0.132f : 0);
            run.Frames(1, 0.0165f);
            if (i > 0) Assert.Equal(0.033f, seen.Placement.Position.X - before, 0.001f);
        }

        // Cargo that is taken appears high above its next place at once.
        model.Placement.Position += Vec3.Up * 20;
        run.Frames(1, 0.0165f);
        Assert.Equal(model.Placement.Position, seen.Placement.Position);
    }

    [Fact]
    public void PicturesTurnTheirBackToWhatTheyLookAt()
    {
        var picture = model.Add<BillboardRendererSetter>();
        picture.TargetType = BillboardRendererSetter.ETargetType.Vector3;
        picture.Vector = new Vec3(0, 0, 5);
        run.Frames();
        Assert.Equal(-1, model.Placement.Forward.Z, 0.001f);
        picture.Mode = BillboardRendererSetter.EMode.Parallel;
        run.Frames();
        Assert.Equal(1, model.Placement.Forward.Z, 0.001f);
        (picture.TargetType, picture.Vector) = (BillboardRendererSetter.ETargetType.Transform, Vec3.Right);
        run.Frames();
        Assert.Equal(1, model.Placement.Forward.Z, 0.001f);
    }

    /// <param name="seconds">Length of a rendered frame.</param>
    [Theory]
    [InlineData(0.0165f)]
    [InlineData(0.125f)]
    public void ACapeStaysBehindAndComesToRest(float seconds)
    {
        var cape = new SceneObject("Cape");
        cape.Placement.SetParent(model.Placement);
        cape.Add<DynamicBone>();
        model.Add<DynamicBoneManager>();
        float Run()
        {
            for (int i = 0; i < 10; i++)
            {
                model.Placement.Position += new Vec3(0, 0, 6 * seconds);
                run.Frames(1, seconds);
            }
            return Swing();
        }
        float Swing() => (cape.Placement.Rotation * new Vec3(0, -1, 0)).Z;
        Assert.Equal(0, Run());
        ClothManager.HighPolyActorEnabled = true;
        Assert.InRange(Run(), -0.95f, -0.1f);
        run.Frames((int)(2 / seconds), seconds);
        Assert.Equal(0, Swing(), 0.01f);
    }
}
