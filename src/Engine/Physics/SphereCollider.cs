using System;

namespace Engine.Physics;

public sealed class SphereCollider : Collider
{
    Vec3 middle;
    float worldRadius;

    /// <summary>Radius before scaling; the largest axis of the placement's scale applies.</summary>
    [field: Saved] public float Radius { get; set => Change(ref field, value); } = 0.5f;

    private protected override Box Measure()
    {
        Vec3 scale = WorldScale;
        middle = Placement.ToWorld(Centre);
        worldRadius = MathF.Abs(Radius) * MathF.Max(scale.X, MathF.Max(scale.Y, scale.Z));
        return Box.Around(middle, new Vec3(worldRadius, worldRadius, worldRadius));
    }

    internal override bool Meets(in Ray ray, out RayHit hit)
    {
        hit = default;
        if (!Enters(ray, middle, worldRadius, out float distance) || distance > ray.Length) return false;
        Vec3 point = ray.At(distance);
        hit = Hit(point, (point - middle).Normalized, distance);
        return true;
    }

    internal override bool Holds(Vec3 point) => (point - middle).SquareLength < worldRadius * worldRadius;

    internal static bool Enters(in Ray ray, Vec3 middle, float radius, out float distance)
    {
        distance = 0;
        Vec3 start = ray.From - middle;
        float ahead = -Vec3.Dot(start, ray.Along), square = radius * radius;
        if (!(ahead > 0) || start.SquareLength < square) return false;
        // How deep the ray goes into the sphere is measured at its nearest point to the centre, which stays precise for rays from far away.
        float depth = square - (start + ray.Along * ahead).SquareLength;
        if (!(depth > 0)) return false;
        distance = MathF.Max(ahead - MathF.Sqrt(depth), 0);
        return true;
    }
}
