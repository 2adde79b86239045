using System;
using Engine.Visuals;

namespace DravGame.ImageEffects;

/// <summary>Leaves sharp what lies as far away as something that matters, such as a hero on show, and blurs what lies before and behind it.</summary>
public sealed class post_DepthOfField : SceneComponent, IImageStep
{
    public enum DownSampleQuality { Half = 1, Quad = 2 }

    public enum BlurSampleCount { Low, Medium, High }

    const string Focus = "Hidden/Dof/DepthOfFieldHdr", Blur = "Hidden/FastBlur";
    const int WriteFocus = 0, TakeBlurred = 6, Mix = 12, ShowFocus = 16, MixFinely = 18, BlurUpward = 3, BlurAcross = 4;

    /// <summary>Shows where it is blurred instead of blurring it.</summary>
    public bool visualizeFocus;

    /// <summary>How much before and behind the focus is sharp, and how fast it blurs beyond.</summary>
    public float focalSize = 0.05f, aperture = 0.5f;

    public float maxBlurSize = 2;
    public int blurIterations = 1;
    public DownSampleQuality _downSampleQuality = DownSampleQuality.Half;
    public BlurSampleCount blurSampleCount;

    /// <summary>Units to the focus while there is nothing to keep in it.</summary>
    public float focalLength = 10;

    [Saved] Placement? focalTransform;

    readonly Material focus = new(Focus, Focus), blur = new(Blur, Blur);
    CameraView camera = null!;

    /// <summary>The object that is kept in focus.</summary>
    public Placement? FocalTransform { set => focalTransform = value; }

    public override void OnCreated() => camera = Object.Get<CameraView>()!;

    public override void OnFirstFrame()
    {
        IsEnabled = TestSupport();
        camera.KeepsDepth = true;
    }

    /// <summary>Always there where it stands, it is too dear for the plainest pictures.</summary>
    public bool TestSupport() => Quality.Preset > 0 && Material.IsSupported(Focus) && Material.IsSupported(Blur);

    /// <summary>A distance straight ahead, as a share of what the camera sees.</summary>
    public float FocalDistance01(float worldDist) =>
        camera.ToViewport(camera.Placement.Position + camera.Placement.Forward * (worldDist - camera.Near)).Z / (camera.Far - camera.Near);

    public void Apply(Texture source, Texture target, ImageWork work)
    {
        if (work.Depth is not { } depth) return;
        aperture = Math.Clamp(aperture, 0, 0.99f);
        maxBlurSize = MathF.Max(maxBlurSize, 0.1f);
        focalSize = Math.Clamp(focalSize, 0, 2);
        float distance = focalTransform.Live() is { } kept ? camera.ToViewport(kept.Position).Z / camera.Far : FocalDistance01(focalLength);
        focus.Values.Vectors["_CurveParams"] = new Vec4(1, focalSize, 1 / (1 - aperture) - 1, distance);
        focus.Values.Vectors["_ProjectionParams"] = new Vec4(1, camera.Near, camera.Far, 1 / camera.Far);
        focus.Values.Textures["_CameraDepthTexture"] = depth;

        Texture focused = work.Take(source.Width, source.Height);
        work.Draw(source, focused, focus, WriteFocus);
        if (visualizeFocus) work.Draw(focused, target, focus, ShowFocus);
        else DrawBlurred(focused, target, work);
        work.GiveBack(focused);
    }

    void DrawBlurred(Texture source, Texture target, ImageWork work)
    {
        int quality = (int)_downSampleQuality;
        Texture small = work.Take(source.Width >> quality, source.Height >> quality), other = work.Take(small.Width, small.Height);
        focus.Values.Vectors["_Offsets"] = new Vec4(0, maxBlurSize, 0.1f, maxBlurSize);
        work.Draw(source, small, focus, TakeBlurred);
        for (int i = 0; i < Math.Max(blurIterations, 1); i++)
        {
            blur.Values.Vectors["_Parameter"] = new Vec4(i + maxBlurSize / quality, 0, 0, 0);
            work.Draw(small, other, blur, BlurUpward);
            work.Draw(other, small, blur, BlurAcross);
        }
        float width = (float)source.Width / small.Width * maxBlurSize;
        focus.Values.Vectors["_Offsets"] = new Vec4(width, width, width, width);
        focus.Values.Textures["_LowRez"] = small;
        work.Draw(source, target, focus, blurSampleCount == BlurSampleCount.High ? MixFinely : Mix);
        work.GiveBack(small);
        work.GiveBack(other);
    }
}
