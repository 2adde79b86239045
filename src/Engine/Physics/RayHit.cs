namespace Engine.Physics;

/// <summary>Where a ray enters a collider. The distance is in world units, whatever length the direction had.</summary>
public struct RayHit
{
    public Vec3 Point, Normal;
    public float Distance;
    public Collider Collider;
}

/// <summary>A ray with a direction of unit length.</summary>
internal readonly record struct Ray(Vec3 From, Vec3 Along, float Length)
{
    public Vec3 At(float distance) => From + Along * distance;
}
