using System;
using Engine.Ui;

namespace DravGame;

/// <summary>
/// Scales an element that keeps fixed margins to the edges of its canvas: by the ratio of its size to the size that it would have on a canvas of
/// <see cref="Width"/> by <see cref="Height"/> units.
/// </summary>
public sealed class ScaleAdapation : SceneComponent
{
    public int Width = 1334, Height = 750;

    Rect curRect;

    public override void OnFirstFrame() => Handle();

    /// <summary>Repeats the scaling in each frame until a layout has given the element a size.</summary>
    public override void OnFrame()
    {
        if (curRect.Width <= 0 || curRect.Height <= 0) Handle();
    }

    void Handle()
    {
        if (Placement is not RectPlacement own || Canvas.Of(own)?.Rect is not { } canvas) return;
        curRect = own.Rect;
        float width = Width - (canvas.Rect.Width - curRect.Width), height = Height - (canvas.Rect.Height - curRect.Height);
        if (width == 0 || height == 0) return;
        float scale = MathF.Min(curRect.Width / width, curRect.Height / height);
        own.LocalScale = new Vec3(scale, scale, 1);
    }
}
