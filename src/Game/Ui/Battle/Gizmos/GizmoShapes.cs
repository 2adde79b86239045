using System;
using Engine.Ui;

namespace DravGame;

/// <summary>Helps to lay images on the ground. Their canvas lies flat, with its upper edge to the north.</summary>
static class GizmoShapes
{
    /// <summary>Angle of a direction in degrees clockwise from east, from 0 to 360.</summary>
    public static float YawFromRight(Vec3 way) => Degrees(-way.Z, way.X);

    /// <summary>Angle of a direction in degrees clockwise from north, from 0 to 360.</summary>
    public static float YawFromForward(Vec3 way) => Degrees(way.X, way.Z);

    /// <summary>Turns an image on the ground. The angle is in degrees clockwise as seen from above; at 0 its upper edge points north.</summary>
    public static void TurnOnGround(this Placement image, float angle) => image.LocalAngles = new Vec3(0, 0, -angle);

    public static void SizeAsCircle(this RectPlacement image, VFixedPoint radius) => image.Size = Vec2.One * (radius.ToFloat * 2);

    /// <summary>
    /// Sets the size of a band on the ground. Its picture is scaled as a whole to the right width, then only lengthened, so that its arrow head keeps its
    /// shape.
    /// </summary>
    public static void SizeAsRectangle(this RectPlacement image, float length, float halfWidth)
    {
        float width = image.Size.X, scale = 2 * halfWidth / width;
        image.Size = new Vec2(width, length / scale);
        image.LocalScale = new Vec3(scale, scale, 1);
    }

    static float Degrees(float sin, float cos) => (MathF.Atan2(sin, cos) * 180 / MathF.PI + 360) % 360;
}
