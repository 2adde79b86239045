using System;
using Engine.Visuals;

namespace DravGame.ImageEffects;

/// <summary>Keeps the picture sharp at the distance of the focus, such as a hero on show, and blurs it before and behind.</summary>
public sealed class post_DepthOfField : SceneComponent, IImageStep
{
    public enum DownSampleQuality { Half = 1, Quad = 2 }

    public enum BlurSampleCount { Low, Medium, High }

    const string Focus = "Hidden/Dof/DepthOfFieldHdr", Blur = "Hidden/FastBlur";
    const int WriteFocus = 0, TakeBlurred = 6, Mix = 12, ShowFocus = 16, MixFinely = 18, BlurUpward = 3, BlurAcross = 4;

    /// <summary>Whether to show which parts are blurred instead of blurring them.</summary>
    public bool visualizeFocus;

    /// <summary>Depth of the sharp zone before the focus, and equally behind it, as a share of the distance to the focus; from 0 to 2.</summary>
    public float focalSize = 0.05f;

    /// <summary>How fast the picture blurs outside the sharp zone, from 0 to 0.99.</summary>
    public float aperture = 0.5f;

    public float maxBlurSize = 2;
    public int blurIterations = 1;
    public DownSampleQuality _downSampleQuality = DownSampleQuality.Half;
    public BlurSampleCount blurSampleCount;

    /// <summary>Distance to the focus, in units, while no object is kept in focus.</summary>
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

    /// <summary>Returns whether the device can blur the picture outside the focus.</summary>
    public bool TestSupport() => Material.IsSupported(Focus) && Material.IsSupported(Blur);

    /// <summary>Converts a distance straight ahead to a share of the camera's depth range.</summary>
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
