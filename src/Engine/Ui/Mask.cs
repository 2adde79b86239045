using System;

namespace Engine.Ui;

/// <summary>Cuts off what reaches beyond its rectangle, for the eye and for pointers.</summary>
public sealed class Mask : SceneComponent
{
    /// <summary>In the coordinates of the canvas; around all corners, should it stand slanted.</summary>
    internal Rect AreaOn(Canvas top)
    {
        if (Object.Placement is not RectPlacement rect) return Rect.Endless;
        Span<Vec2> corners = stackalloc Vec2[4];
        for (int i = 0; i < 4; i++) corners[i] = (Vec2)top.Placement.ToLocal(rect.WorldCorner(i));
        return Rect.Around(corners);
    }
}
