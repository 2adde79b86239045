using System;

namespace Engine.Ui;

/// <summary>Clips everything on its object and below to its rectangle, for drawing and for pointers.</summary>
public sealed class Mask : SceneComponent
{
    /// <summary>Returns the clipping area in the coordinates of the canvas. For a rotated mask it is the rectangle around all corners.</summary>
    internal Rect AreaOn(Canvas top)
    {
        if (Object.Placement is not RectPlacement rect) return Rect.Endless;
        Span<Vec2> corners = stackalloc Vec2[4];
        for (int i = 0; i < 4; i++) corners[i] = (Vec2)top.Placement.ToLocal(rect.WorldCorner(i));
        return Rect.Around(corners);
    }
}
