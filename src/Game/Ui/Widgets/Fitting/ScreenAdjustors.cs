using System;
using Engine.Ui;
using Engine.Visuals;

namespace DravGame;

/// <summary>Base class of components that adapt an element to this screen: compares it with the screen for which the element was made.</summary>
public abstract class ScreenAdjustor : SceneComponent
{
    public bool NeedShrink = true, NeedExpand = true;
    public int Width = 1334, Height = 750;

    /// <summary>Aspect ratio of this screen divided by that for which the element was made; 1 when nothing has to change.</summary>
    protected float Ratio
    {
        get
        {
            float ratio = (float)Screen.Width / Screen.Height / ((float)Width / Height);
            return ratio > 1 && NeedExpand || ratio < 1 && NeedShrink ? ratio : 1;
        }
    }
}

/// <summary>Scales its element with the aspect ratio of the screen.</summary>
public sealed class UGUICanvasScalerAdjustor : ScreenAdjustor, IResized
{
    public override void OnEnabled() => OnResized();

    public void OnResized()
    {
        if (Ratio is not 1 and var ratio) Placement.LocalScale = Vec3.One * ratio;
    }
}

/// <summary>Moves its element away from the middle on wide screens, and towards it on narrow ones.</summary>
public sealed class UGUICanvasPositionAdjustor : ScreenAdjustor
{
    public override void OnFirstFrame()
    {
        if (Placement is RectPlacement rect) rect.AnchoredPosition *= new Vec2(Ratio, 1);
    }
}

/// <summary>Scales an object of a scene with the aspect ratio of the screen, but not its depth, which is not visible.</summary>
public sealed class CameraAdjustor : ScreenAdjustor
{
    public override void OnCreated()
    {
        if (Ratio is not 1 and var ratio) Placement.LocalScale = new Vec3(ratio, ratio, 1);
    }
}

/// <summary>Moves the camera that shows a hero beside panels sideways, so that the hero stays between the panels and the edge of a narrow screen.</summary>
public sealed class HeroBesideAdjustor : ScreenAdjustor
{
    public override void OnCreated()
    {
        if (Object.Get<UI3DCameraController>() is not { } camera) return;
        Placement.Position = camera.PositionInIntro *= new Vec3(Ratio, 1, 1);
    }
}

/// <summary>
/// Fits the view of a camera for heroes, and the sky in front of it, to a window that changes its shape: the narrower the window, the wider the view. Otherwise
/// a hero beside the panels would leave the window.
/// </summary>
public sealed class HeroViewAdjustor : ScreenAdjustor
{
    /// <summary>Vertical field of view in a window of the designed shape, in degrees.</summary>
    public float Angle = 30;

    /// <summary>Aspect ratio of the window to which the view is fitted. A new camera has been fitted to its window by others.</summary>
    float fitted;

    static float Shape => (float)Screen.Width / Screen.Height;

    public override void OnFirstFrame() => fitted = Shape;

    public override void OnFrame()
    {
        if (Shape == fitted || Object.Get<CameraView>() is not { } view) return;
        fitted = Shape;
        view.Angle = Angle / Ratio;
        if (Placement.Find("Sky") is { } sky) sky.LocalScale = new Vec3(1 / Ratio, 1 / Ratio, 1);
    }
}

/// <summary>Scales a canvas with the height of wide screens, and with the width of all others.</summary>
public sealed class DynamicCanvasScaler : SceneComponent, IResized
{
    const float Narrow = 0.6f;

    public override void OnCreated() => OnResized();

    public void OnResized()
    {
        if (Object.Get<Canvas>() is { } canvas && MatchFor(Screen.Width, Screen.Height) is var match && canvas.Match != match) canvas.Match = match;
    }

    public static float MatchFor(float width, float height) => height / width > Narrow ? 0 : 1;
}

/// <summary>Scales a canvas with the width of the screen if the longer side of the screen is at most 1.7 times the shorter one.</summary>
public sealed class UICameraAdjustor : SceneComponent
{
    public const float DEFAULT_ASPECT_RATIO = 1.7f;

    public override void OnCreated()
    {
        float longer = Math.Max(Screen.Width, Screen.Height), shorter = Math.Min(Screen.Width, Screen.Height);
        if (longer / shorter <= DEFAULT_ASPECT_RATIO && Object.Get<Canvas>() is { } canvas) canvas.Match = 0;
    }
}
