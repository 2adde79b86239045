using System;
using System.Linq;
using DravGame;
using DravGame.Framework;
using DravGame.ImageEffects;
using Engine.Running;
using Engine.Scenes;
using Engine.Visuals;
using Xunit;

namespace Game.Tests.Presentation;

public sealed class ImageEffectTests : IDisposable
{
    static readonly string[] all =
    [
        "Hidden/FastBloom", "Hidden/ColorCorrection2DLut", "Hidden/ColorCorrection3DLut", "Hidden/Zolv/Distortion", "Hidden/Zolv/OutterLineFill",
        "Hidden/Zolv/OutterLineBlurCut", "Hidden/Zolv/OutterLineComposite", "Hidden/Dof/DepthOfFieldHdr", "Hidden/FastBlur", "Hidden/Zolv/FlashGrenade",
    ];

    readonly Headless run;
    readonly SceneObject camera;

    public ImageEffectTests()
    {
        StaticState.Reset();
        run = Headless.Start(width: 800, height: 400);
        run.Shaders.UnionWith(all);
        camera = new SceneObject("Camera") { Tag = CameraView.MainTag };
        camera.Add<CameraView>();
    }

    public void Dispose()
    {
        StaticState.Reset();
        run.Dispose();
    }

    /// <summary>Each step is written as shader:pass>width, with the width in pixels of the texture into which it draws.</summary>
    [Theory]
    [InlineData("post_Bloom", "FastBloom:1>200 FastBloom:4>200 FastBloom:5>200 FastBloom:0>800")]
    [InlineData("post_ColorCorrection2DLut", "")]
    [InlineData("post_ColorCorrectionLookup", "ColorCorrection3DLut:0>800")]
    [InlineData("post_Distortion", "Distortion:0>800")]
    [InlineData("Post_OutLine", "OutterLineBlurCut:0>400 OutterLineFill:0>800 OutterLineComposite:0>800")]
    [InlineData("post_DepthOfField",
        "DepthOfFieldHdr:0>800 DepthOfFieldHdr:6>400 FastBlur:3>400 FastBlur:4>400 DepthOfFieldHdr:12>800")]
    [InlineData("post_FlashGrenade", "FlashGrenade:0>800")]
    public void EachImageEffectHasItsOwnSteps(string name, string steps)
    {
        camera.Add(name);
        run.Frames(2);
        var shown = run.Picture.Cameras.Single(seen => seen.Name == "Camera");
        Assert.Equal(steps, string.Join(' ', shown.ImageSteps.Where(step => step.Material is not null)
            .Select(step => $"{step.Material!.Shader.Split('/')[^1]}:{step.Pass}>{step.To!.Width}")));
    }

    [Fact]
    public void ImageEffectsFollowTheSettingsAndNeedTheirShaders()
    {
        post_Bloom bloom = camera.Add<post_Bloom>();
        post_Distortion.Enable = false;
        post_Distortion distortion = camera.Add<post_Distortion>();
        run.Frames();
        Assert.Equal((true, false), (bloom.IsEnabled, distortion.IsEnabled));
        post_Bloom.Enable = false;
        Assert.False(bloom.IsEnabled);
        run.Shaders.Clear();
        post_Bloom.Enable = true;
        Assert.False(bloom.IsEnabled);
        // The camera never draws the layer of objects that only bend the picture, whatever the settings say.
        Assert.Equal(0, camera.Get<CameraView>()!.Layers & LayerManager.Mask.Distortion);
    }

    [Fact]
    public void AFlashFadesAndEndsByItself()
    {
        post_FlashGrenade flash = camera.Add<post_FlashGrenade>();
        float White() => run.Picture.Cameras[0].ImageSteps[0].Material!.Values.Floats["_Strength"];
        run.Frames(2, 0.1f);
        Assert.Equal(1, White());
        run.Frames(15, 0.1f);
        Assert.InRange(White(), 0.1f, 0.6f);
        run.Frames(4, 0.1f);
        Assert.False(flash.IsEnabled);
    }
}
