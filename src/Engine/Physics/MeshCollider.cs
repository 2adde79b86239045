using Engine.Visuals;

namespace Engine.Physics;

/// <summary>A collider made of triangles, which stop rays that come from their front.</summary>
public sealed class MeshCollider : Collider
{
    Vec3[] corners = [];

    [field: Saved] public Mesh? Mesh { get; set => Change(ref field, value); }

    private protected override Box Measure()
    {
        if (Mesh.Live() is not { Triangles.Length: > 0 } mesh)
        {
            corners = [];
            return Box.Around(Placement.Position, Vec3.Zero);
        }
        if (corners.Length != mesh.Triangles.Length) corners = new Vec3[mesh.Triangles.Length];
        Vec3 min = new(float.MaxValue, float.MaxValue, float.MaxValue), max = -min;
        for (int i = 0; i < corners.Length; i++)
        {
            Vec3 p = corners[i] = Placement.ToWorld(mesh.Points[mesh.Triangles[i]] + Centre);
            min = Vec3.Min(min, p);
            max = Vec3.Max(max, p);
        }
        return new Box(min, max);
    }

    internal override bool Meets(in Ray ray, out RayHit hit)
    {
        hit = default;
        float nearest = float.PositiveInfinity;
        Vec3 normal = Vec3.Zero;
        int layersLeft = 0;
        for (int i = 0; i < corners.Length; i += 3)
        {
            int side = Pierces(ray, i, out float distance, out Vec3 outward);
            layersLeft -= side;
            if (side <= 0 || distance >= nearest) continue;
            nearest = distance;
            normal = outward;
        }
        // A ray that leaves the mesh more often than it enters has started inside.
        if (layersLeft > 0 || nearest > ray.Length || nearest == float.PositiveInfinity) return false;
        hit = Hit(ray.At(nearest), normal.Normalized, nearest);
        return true;
    }

    internal override bool Holds(Vec3 point)
    {
        var up = new Ray(point, Vec3.Up, float.PositiveInfinity);
        int layersLeft = 0;
        for (int i = 0; i < corners.Length; i += 3) layersLeft -= Pierces(up, i, out _, out _);
        return layersLeft > 0;
    }

    /// <summary>
    /// Returns 1 if the ray passes through the front of a triangle, -1 through its back, 0 if it misses. Two triangles compute
    /// their common edge with exactly opposite signs, so no ray slips through between them.
    /// </summary>
    int Pierces(in Ray ray, int first, out float distance, out Vec3 outward)
    {
        distance = 0;
        outward = Vec3.Zero;
        Vec3 a = corners[first] - ray.From, b = corners[first + 1] - ray.From, c = corners[first + 2] - ray.From;
        float ab = Vec3.Dot(ray.Along, Vec3.Cross(b, a)), bc = Vec3.Dot(ray.Along, Vec3.Cross(c, b)), ca = Vec3.Dot(ray.Along, Vec3.Cross(a, c));
        bool isFront = ab >= 0 && bc >= 0 && ca >= 0;
        if (!isFront && !(ab <= 0 && bc <= 0 && ca <= 0)) return 0;
        outward = Vec3.Cross(b - a, c - a);
        float against = Vec3.Dot(outward, ray.Along);
        if (against == 0) return 0;
        distance = Vec3.Dot(outward, a) / against;
        // A ray that starts on the surface of the mesh can enter there but never leave.
        return against < 0 ? distance >= 0 ? 1 : 0 : distance > 0 ? -1 : 0;
    }
}
