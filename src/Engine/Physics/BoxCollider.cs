using System;

namespace Engine.Physics;

/// <summary>
/// A collider in the shape of a box. Along each axis, the face with the lower coordinate belongs to the box, the opposite one does not: so a ray
/// along the border of two adjoining boxes does not slip between them, and a ray along the surface of a floor does not hit its tiles.
/// </summary>
public sealed class BoxCollider : Collider
{
    Vec3 middle, half, axisX, axisY, axisZ;
    bool isTurned;

    [field: Saved] public Vec3 Size { get; set => Change(ref field, value); } = Vec3.One;

    private protected override Box Measure()
    {
        Quat rotation = Placement.Rotation;
        axisX = rotation * Vec3.Right;
        axisY = rotation * Vec3.Up;
        axisZ = rotation * Vec3.Forward;
        middle = Placement.ToWorld(Centre);
        Vec3 size = Size * WorldScale;
        half = new Vec3(MathF.Abs(size.X), MathF.Abs(size.Y), MathF.Abs(size.Z)) * 0.5f;
        isTurned = !(IsWorldAxis(axisX) && IsWorldAxis(axisY));
        if (!isTurned)
        {
            // The box is turned by multiples of 90 degrees: its sides lie along the world's axes, but width, height and depth may have changed places.
            half = half.X * Whole(axisX) + half.Y * Whole(axisY) + half.Z * Whole(axisZ);
            return Box.Around(middle, half);
        }
        return Box.Around(middle, new Vec3(
            MathF.Abs(axisX.X) * half.X + MathF.Abs(axisY.X) * half.Y + MathF.Abs(axisZ.X) * half.Z,
            MathF.Abs(axisX.Y) * half.X + MathF.Abs(axisY.Y) * half.Y + MathF.Abs(axisZ.Y) * half.Z,
            MathF.Abs(axisX.Z) * half.X + MathF.Abs(axisY.Z) * half.Y + MathF.Abs(axisZ.Z) * half.Z));
    }

    internal override bool Meets(in Ray ray, out RayHit hit)
    {
        hit = default;
        Box box = isTurned ? new Box(-half, half) : Bounds;
        Vec3 from = isTurned ? Own(ray.From - middle) : ray.From, along = isTurned ? Own(ray.Along) : ray.Along;

        float enters = float.NegativeInfinity, leaves = float.PositiveInfinity;
        int axis = 0;
        if (!Cross(0, from.X, along.X, box.Min.X, box.Max.X, ref enters, ref leaves, ref axis)
            || !Cross(1, from.Y, along.Y, box.Min.Y, box.Max.Y, ref enters, ref leaves, ref axis)
            || !Cross(2, from.Z, along.Z, box.Min.Z, box.Max.Z, ref enters, ref leaves, ref axis)
            || !(enters >= 0 && enters < leaves && enters <= ray.Length)) return false;

        bool isLower = along[axis] > 0;
        Vec3 point = ray.At(enters);
        if (isTurned)
        {
            Vec3 side = axis == 0 ? axisX : axis == 1 ? axisY : axisZ;
            hit = Hit(point, isLower ? -side : side, enters);
            return true;
        }
        // The point of the hit gets the coordinate of the face that was hit: so flat ground gives its exact height.
        float face = isLower ? box.Min[axis] : box.Max[axis], outward = isLower ? -1 : 1;
        hit = axis switch
        {
            0 => Hit(point with { X = face }, new Vec3(outward, 0, 0), enters),
            1 => Hit(point with { Y = face }, new Vec3(0, outward, 0), enters),
            _ => Hit(point with { Z = face }, new Vec3(0, 0, outward), enters),
        };
        return true;
    }

    internal override bool Holds(Vec3 point)
    {
        Box box = isTurned ? new Box(-half, half) : Bounds;
        Vec3 p = isTurned ? Own(point - middle) : point;
        return p.X >= box.Min.X && p.Y >= box.Min.Y && p.Z >= box.Min.Z
            && p.X < box.Max.X && p.Y < box.Max.Y && p.Z < box.Max.Z;
    }

    /// <summary>
    /// Limits the part of the ray from <paramref name="enters"/> to <paramref name="leaves"/> to what lies between two opposite faces. Returns false if
    /// the ray is parallel to them and passes outside.
    /// </summary>
    static bool Cross(int axis, float from, float along, float min, float max, ref float enters, ref float leaves, ref int enteredBy)
    {
        if (along == 0) return from >= min && from < max;
        float near = ((along > 0 ? min : max) - from) / along, far = ((along > 0 ? max : min) - from) / along;
        if (near > enters)
        {
            enters = near;
            enteredBy = axis;
        }
        if (far < leaves) leaves = far;
        return true;
    }

    Vec3 Own(Vec3 direction) => new(Vec3.Dot(axisX, direction), Vec3.Dot(axisY, direction), Vec3.Dot(axisZ, direction));

    static bool IsWorldAxis(Vec3 axis) =>
        MathF.Max(MathF.Abs(axis.X), MathF.Max(MathF.Abs(axis.Y), MathF.Abs(axis.Z))) > 0.999999f
        && MathF.Abs(axis.X) + MathF.Abs(axis.Y) + MathF.Abs(axis.Z) < 1.000002f;

    static Vec3 Whole(Vec3 axis) => new(
        MathF.Abs(axis.X) > 0.5f ? 1 : 0, MathF.Abs(axis.Y) > 0.5f ? 1 : 0, MathF.Abs(axis.Z) > 0.5f ? 1 : 0);
}
