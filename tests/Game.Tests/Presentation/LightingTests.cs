using System;
using System.Linq;
using DravGame;
using DravGame.Framework;
using DravGame.Rendering;
using Engine.Basics;
using Engine.Running;
using Engine.Scenes;
using Engine.Visuals;
using Game.Tests.Content;
using Xunit;

namespace Game.Tests.Presentation;

public sealed class LightingTests : IDisposable
{
    readonly Headless run;
    readonly SceneObject map;

    public LightingTests()
    {
        StaticState.Reset();
        run = Headless.Start(ContentFolder.Path);
        run.Shaders.UnionWith(["Hidden/Zolv/VertexDepth", "Hidden/Zolv/MaskMultiply"]);
        map = new SceneObject("Scene_Light_Settings") { Active = false };
    }

    public void Dispose()
    {
        StaticState.Reset();
        run.Dispose();
    }

    [Fact]
    public void ShadersLearnTheLightOfTheMap()
    {
        var light = map.Add<sceneLightSettings>();
        (light._DepthFogRange, light.shadowColor, light.characterMainColor, light.characterColorIntensity) =
            (0.5f, new Colour(0.2f, 0.3f, 0.4f), Colour.White, 0.5f);
        light.PrimarySpecularDir = new SceneObject("Glint").Placement;
        foreach (float x in new[] { 1f, 5f })
        {
            var lamp = new SceneObject("Lamp") { Tag = "pL_Static" };
            lamp.Add<MeshView>().Mesh = Shapes.Disc;
            lamp.Placement.Position = new Vec3(x, 0, 0);
        }
        map.Active = true;
        ShaderValues shaders = ShaderValues.Global;
        Assert.Equal((1f, new Vec4(0, 0, 1, 0), new Vec4(0, -1, 0, 0)),
            (shaders.Floats["_DepthFogRange"], shaders.Vectors["_SpecularDir"], shaders.Vectors["_SpecularDirSecondary"]));
        Assert.Equal((0.8f, 0.5f), (MathF.Round(shaders.Colours["_Shadow_Color"].R, 3), shaders.Colours["_charMain_Color"].G));

        // All lamps are drawn as one mesh.
        Mesh pools = map.Get<MeshView>()!.Mesh!;
        Assert.Equal((2 * Shapes.Disc.Points.Length, 31), (pools.Points.Length, map.Layer));
        Assert.InRange(pools.Points.Max(point => point.X), 5, 5.5f);
        Assert.Null(World.FindTagged("pL_Static"));

        // Light settings that are added later change nothing.
        new SceneObject(map.Name).Add<sceneLightSettings>();
        run.Frames(1);
        Assert.Equal(0.5f, shaders.Colours["_charMain_Color"].G);
    }

    [Theory]
    [InlineData(1, 3, "_mSimpleShadow")]
    [InlineData(3, 9, "_mSimpleShadow")]
    [InlineData(4, 13, "_mSoftShadow")]
    [InlineData(0, 13, null)]
    public void TheSunThrowsShadowsAsFarAsTheSettingsAllow(int resolution, float area, string? keyword)
    {
        map.Add<sceneLightSettings>();
        map.Active = true;
        sync_SunDir.Resolution = resolution;
        var sun = new SceneObject("Sun");
        sun.Add<CameraView>();
        var shadows = sun.Add<sync_SunDir>();
        run.Frames(2);
        Assert.Equal((keyword is not null, area), (shadows.IsEnabled, sun.Get<CameraView>()!.HalfHeight));
        Assert.Equal(keyword, ShaderValues.Global.Keywords.SingleOrDefault());
        Assert.Equal(keyword is not null, run.Picture.Cameras.Any(seen => seen is { Name: "Sun", Target: not null, Replacement: not null }));

        sync_SunDir.Enable = false;
        Assert.Equal((false, 0), (shadows.IsEnabled, ShaderValues.Global.Keywords.Count));

        // Raising the picture quality switches shadows on, also in the middle of a match.
        new RenderSettingInfo().SetRealRenderLevel(RenderSettingInfo.Highest);
        Assert.True(shadows.IsEnabled && sun.Get<CameraView>()!.IsEnabled);
    }
}
