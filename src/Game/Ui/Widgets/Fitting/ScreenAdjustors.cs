using System;
using Engine.Ui;
using Engine.Visuals;

namespace DravGame;

/// <summary>Compares the screen with the one that an element was made for.</summary>
public abstract class ScreenAdjustor : SceneComponent
{
    public bool NeedShrink = true, NeedExpand = true;
    public int Width = 1334, Height = 750;

    /// <summary>How much wider this screen is, for its height; 1 where nothing has to change.</summary>
    protected float Ratio
    {
        get
        {
            float ratio = (float)Screen.Width / Screen.Height / ((float)Width / Height);
            return ratio > 1 && NeedExpand || ratio < 1 && NeedShrink ? ratio : 1;
        }
    }
}

/// <summary>Grows and shrinks with the width of the screen.</summary>
public sealed class UGUICanvasScalerAdjustor : ScreenAdjustor, IResized
{
    public override void OnEnabled() => OnResized();

    public void OnResized()
    {
        if (Ratio is not 1 and var ratio) Placement.LocalScale = Vec3.One * ratio;
    }
}

/// <summary>Stands further from the middle, or nearer to it.</summary>
public sealed class UGUICanvasPositionAdjustor : ScreenAdjustor
{
    public override void OnFirstFrame()
    {
        if (Placement is RectPlacement rect) rect.AnchoredPosition *= new Vec2(Ratio, 1);
    }
}

/// <summary>For things in a scene: flat, since their depth is not seen.</summary>
public sealed class CameraAdjustor : ScreenAdjustor
{
    public override void OnCreated()
    {
        if (Ratio is not 1 and var ratio) Placement.LocalScale = new Vec3(ratio, ratio, 1);
    }
}

/// <summary>On a camera that shows a hero beside panels: keeps the hero between them and the edge of a narrow screen.</summary>
public sealed class HeroBesideAdjustor : ScreenAdjustor
{
    public override void OnCreated()
    {
        if (Object.Get<UI3DCameraController>() is not { } camera) return;
        Placement.Position = camera.PositionInIntro *= new Vec3(Ratio, 1, 1);
    }
}

/// <summary>Canvases made for wide screens follow the height there, and the width on narrow ones.</summary>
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

/// <summary>The canvas follows the width on screens that are hardly longer than high, however they are held.</summary>
public sealed class UICameraAdjustor : SceneComponent
{
    public const float DEFAULT_ASPECT_RATIO = 1.7f;

    public override void OnCreated()
    {
        float longer = Math.Max(Screen.Width, Screen.Height), shorter = Math.Min(Screen.Width, Screen.Height);
        if (longer / shorter <= DEFAULT_ASPECT_RATIO && Object.Get<Canvas>() is { } canvas) canvas.Match = 0;
    }
}
