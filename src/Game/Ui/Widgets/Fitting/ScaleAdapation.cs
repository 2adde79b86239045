using System;
using Engine.Ui;

namespace DravGame;

/// <summary>
/// Scales an element that keeps fixed margins to the edges of its canvas: by the ratio of its size to the size that it would have on a canvas of
/// <see cref="Width"/> by <see cref="Height"/> units.
/// </summary>
public sealed class ScaleAdapation : SceneComponent, IResized
{
    public int Width = 1334, Height = 750;

    public override void OnFirstFrame() => OnResized();

    public void OnResized()
    {
        if (Placement is not RectPlacement own || Canvas.Of(own)?.Rect is not { } canvas) return;
        Vec2 size = own.Size, designed = new Vec2(Width, Height) - (canvas.Size - size);
        if (designed.X == 0 || designed.Y == 0) return;
        float scale = MathF.Min(size.X / designed.X, size.Y / designed.Y);
        own.LocalScale = new Vec3(scale, scale, 1);
    }
}
