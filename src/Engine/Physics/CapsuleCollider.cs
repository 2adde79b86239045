/*
 * Tests rays and points against a capsule, taken as all points within a radius of a line segment,
 * the spine. Measure turns the settings and the placement into a spine and radius in world space,
 * which the other methods only read. These values are current only after Collider.Renew, which
 * Rays triggers by reading Bounds before a query.
 */
using System;

namespace Engine.Physics;

/// <summary>A collider in the shape of a cylinder with round ends.</summary>
public sealed class CapsuleCollider : Collider
{
    Vec3 middle, axis;
    float worldRadius, halfSpine;

    [field: Saved] public float Radius { get; set => Change(ref field, value); } = 0.5f;

    /// <summary>Length of the capsule from end to end, including the round ends, before scaling.</summary>
    [field: Saved] public float Height { get; set => Change(ref field, value); } = 2;

    /// <summary>The axis along which the capsule is long: 0 is x, 1 is y, 2 is z.</summary>
    [field: Saved] public int Axis { get; set => Change(ref field, value); } = 1;

    private protected override Box Measure()
    {
        Vec3 scale = WorldScale;
        float across = Axis switch
        {
            0 => MathF.Max(scale.Y, scale.Z),
            1 => MathF.Max(scale.X, scale.Z),
            _ => MathF.Max(scale.X, scale.Y),
        };
        middle = Placement.ToWorld(Centre);
        axis = Placement.Rotation * (Axis == 0 ? Vec3.Right : Axis == 1 ? Vec3.Up : Vec3.Forward);
        worldRadius = MathF.Abs(Radius) * across;
        // With height 2, radius 0.5 and scale 1 this gives 0.5. A capsule shorter than its own
        // width gets 0 and acts as a sphere; a negative value would make the clamp in
        // NearestOnSpine throw.
        halfSpine = MathF.Max(MathF.Abs(Height) * scale[Axis] * 0.5f - worldRadius, 0);
        return Box.Around(middle, new Vec3(
            MathF.Abs(axis.X) * halfSpine + worldRadius,
            MathF.Abs(axis.Y) * halfSpine + worldRadius,
            MathF.Abs(axis.Z) * halfSpine + worldRadius));
    }

    internal override bool Meets(in Ray ray, out RayHit hit)
    {
        hit = default;
        // The partial tests below can't replace this one: a ray from the middle along the axis
        // would still enter an end sphere from outside.
        if (Holds(ray.From)) return false;
        // The capsule consists of a cylinder and two spheres: the ray enters it where it enters the first of these.
        float distance = float.PositiveInfinity;
        if (EntersCylinder(ray, out float side)) distance = side;
        if (SphereCollider.Enters(ray, middle + axis * halfSpine, worldRadius, out float upper)) distance = MathF.Min(distance, upper);
        if (SphereCollider.Enters(ray, middle - axis * halfSpine, worldRadius, out float lower)) distance = MathF.Min(distance, lower);
        // For an endless ray the first comparison lets an infinite distance pass, so a miss needs
        // the second.
        if (distance > ray.Length || distance == float.PositiveInfinity) return false;
        Vec3 point = ray.At(distance);
        hit = Hit(point, (point - NearestOnSpine(point)).Normalized, distance);
        return true;
    }

    internal override bool Holds(Vec3 point) => (point - NearestOnSpine(point)).SquareLength < worldRadius * worldRadius;

    bool EntersCylinder(in Ray ray, out float distance)
    {
        distance = 0;
        Vec3 start = ray.From - middle;
        float startHeight = Vec3.Dot(start, axis), climb = Vec3.Dot(ray.Along, axis);
        Vec3 startAcross = start - axis * startHeight, across = ray.Along - axis * climb;
        float speed = across.SquareLength, square = worldRadius * worldRadius;
        // A ray parallel to the axis, or one that starts within the endless cylinder, can enter
        // only through the round ends.
        if (speed < 1e-12f || startAcross.SquareLength < square) return false;
        float ahead = -Vec3.Dot(startAcross, across) / speed;
        float depth = square - (startAcross + across * ahead).SquareLength;
        if (!(ahead > 0 && depth > 0)) return false;
        // Seen along the axis, this is a ray meeting a circle: from 3 units away, straight at a
        // radius of 0.5, ahead is 3, depth 0.25 and the distance 2.5.
        distance = MathF.Max(ahead - MathF.Sqrt(depth / speed), 0);
        // Beyond the spine's ends the surface belongs to the spheres.
        return MathF.Abs(startHeight + climb * distance) <= halfSpine;
    }

    Vec3 NearestOnSpine(Vec3 point) =>
        middle + axis * Math.Clamp(Vec3.Dot(point - middle, axis), -halfSpine, halfSpine);
}
