namespace Engine.Physics;

/// <summary>A box along the axes of the world.</summary>
public readonly record struct Box(Vec3 Min, Vec3 Max)
{
    public Vec3 Centre => (Min + Max) * 0.5f;
    public Vec3 Size => Max - Min;

    /// <summary>Its faces included.</summary>
    public bool Contains(Vec3 point) =>
        point.X >= Min.X && point.Y >= Min.Y && point.Z >= Min.Z && point.X <= Max.X && point.Y <= Max.Y && point.Z <= Max.Z;

    internal static Box Around(Vec3 centre, Vec3 half) => new(centre - half, centre + half);
}
