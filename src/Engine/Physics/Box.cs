namespace Engine.Physics;

/// <summary>A box along the axes of the world, in world units.</summary>
public readonly record struct Box(Vec3 Min, Vec3 Max)
{
    public Vec3 Centre => (Min + Max) * 0.5f;
    public Vec3 Size => Max - Min;

    /// <summary>Whether a point lies inside the box or on one of its faces.</summary>
    public bool Contains(Vec3 point) =>
        point.X >= Min.X && point.Y >= Min.Y && point.Z >= Min.Z && point.X <= Max.X && point.Y <= Max.Y && point.Z <= Max.Z;

    /// <summary>Whether two boxes overlap; boxes that only touch do not.</summary>
    public bool Overlaps(Box other) =>
        Min.X < other.Max.X && other.Min.X < Max.X && Min.Y < other.Max.Y && other.Min.Y < Max.Y && Min.Z < other.Max.Z && other.Min.Z < Max.Z;

    internal static Box Around(Vec3 centre, Vec3 half) => new(centre - half, centre + half);
}
