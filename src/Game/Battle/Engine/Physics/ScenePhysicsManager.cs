using Engine.Physics;

namespace DravGame.Physics;

/// <summary>
/// Finds the colliders that contain a point or lie on a segment, by casting rays from both sides. Results are in the order in which
/// the colliders were created. Only for the simulation, since all casts share one buffer.
/// </summary>
public static class ScenePhysicsManager
{
    static readonly RayHit[] HitInfos = new RayHit[64];

    /// <summary>Finds the colliders around a point: those hit both by a ray from above down to the point and by one from below up to it.</summary>
    public static int PointCastNonAlloc(Vec3 point, Collider[] results, float extraDistance, int layermask, bool triggers = true)
    {
        Vec3 lift = Vec3.Up * extraDistance;
        int hits = Rays.All(point + lift, -Vec3.Up, extraDistance, layermask, HitInfos, triggers), found = 0;
        for (int i = 0; i < hits && found < results.Length; i++)
        {
            Collider collider = HitInfos[i].Collider;
            if (Rays.One(collider, point - lift, Vec3.Up, extraDistance, out _)) results[found++] = collider;
        }
        return found;
    }

    /// <summary>Finds the colliders that the segment enters, and those that contain its start.</summary>
    public static int SegmentCastNonAlloc(Vec3 start, Vec3 end, Collider[] results, float extraDistance, int layermask,
        bool triggers = true)
    {
        Vec3 along = (end - start).Normalized, from = start - along * extraDistance, back = end + along * extraDistance;
        int hits = Rays.All(from, along, (end - from).Length, layermask, HitInfos, triggers), found = 0;
        for (int i = 0; i < hits && found < results.Length; i++)
        {
            RayHit hit = HitInfos[i];
            bool isAhead = Vec3.Dot(hit.Point - start, along) > 0;
            if (isAhead || Rays.One(hit.Collider, back, -along, (start - back).Length, out _)) results[found++] = hit.Collider;
        }
        return found;
    }
}
