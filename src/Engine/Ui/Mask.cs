using System;

namespace Engine.Ui;

/// <summary>Cuts off what reaches beyond its rectangle, for the eye and for pointers.</summary>
public sealed class Mask : SceneComponent
{
    /// <summary>In the coordinates of the canvas; around all corners, should it stand slanted.</summary>
    internal Rect AreaOn(Canvas top)
    {
        if (Object.Placement is not RectPlacement rect) return Rect.Endless;
        Vec2 min = new(float.MaxValue, float.MaxValue), max = -min;
        for (int i = 0; i < 4; i++)
        {
            Vec3 corner = top.Placement.ToLocal(rect.WorldCorner(i));
            min = new Vec2(MathF.Min(min.X, corner.X), MathF.Min(min.Y, corner.Y));
            max = new Vec2(MathF.Max(max.X, corner.X), MathF.Max(max.Y, corner.Y));
        }
        return new Rect(min, max);
    }
}
