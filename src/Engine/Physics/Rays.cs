using System;
using System.Collections.Generic;
using System.Numerics;

namespace Engine.Physics;

/// <summary>
/// Ray queries against all colliders in the scene. The simulation depends on the results, so these have the same bits on every
/// machine: plain scalar arithmetic in a fixed order, hits in the order in which their colliders were made. Layers alone decide
/// what a ray can hit; triggers count like solid colliders unless a query leaves them out.
/// </summary>
public static class Rays
{
    /// <summary>Tolerance of the quick test whether a ray crosses the outline of a collider, in world units: more than any rounding error.</summary>
    const float Margin = 0.01f;

    /// <summary>The rectangle around a collider on the ground plane. Only if a ray crosses it, the collider itself is tested.</summary>
    struct Outline
    {
        public float MinX, MaxX, MinZ, MaxZ;
        public int Layer;
    }

    /// <summary>The colliders that rays can hit. The index of a collider is its slot; its outline has the same index.</summary>
    static Collider[] colliders = new Collider[256];
    static Outline[] outlines = new Outline[256];
    static int count;
    static readonly List<Collider> moved = new();

    /// <summary>Divides the ground along the x axis, to find the colliders near a ray.</summary>
    static readonly GroundStripes columns = new();

    /// <summary>Divides the ground along the z axis, to find the colliders near a ray.</summary>
    static readonly GroundStripes rows = new();

    internal static ReadOnlySpan<Collider> Colliders => colliders.AsSpan(0, count);

    /// <summary>Finds the first collider that the ray enters; of two at the same distance the older one.</summary>
    public static bool Nearest(Vec3 from, Vec3 along, float length, int layers, out RayHit hit)
    {
        hit = default;
        if (!TryAim(from, along, length, out Ray ray)) return false;
        var path = new Path(ray);
        float reach = length;
        bool found = false;
        while (path.Next(reach, layers, out int slot))
        {
            if (!colliders[slot].Meets(ray, out RayHit next) || found && next.Distance >= reach) continue;
            hit = next;
            reach = next.Distance;
            found = true;
        }
        return found;
    }

    /// <summary>Finds the nearest collider straight below a point, at most <paramref name="depth"/> units away.</summary>
    public static bool Below(Vec3 point, float depth, int layers, out RayHit hit) => Nearest(point, -Vec3.Up, depth, layers, out hit);

    /// <summary>Finds the colliders that the ray enters, the oldest first, until the buffer is full. Returns the number of hits.</summary>
    public static int All(Vec3 from, Vec3 along, float length, int layers, RayHit[] hits, bool triggers = true)
    {
        if (!TryAim(from, along, length, out Ray ray)) return 0;
        var path = new Path(ray);
        int found = 0;
        while (found < hits.Length && path.Next(length, layers, out int slot))
            if ((triggers || !colliders[slot].IsTrigger) && colliders[slot].Meets(ray, out hits[found])) found++;
        return found;
    }

    /// <summary>Tests the ray against one collider alone, whatever its layer.</summary>
    public static bool One(Collider only, Vec3 from, Vec3 along, float length, out RayHit hit)
    {
        hit = default;
        return only.Slot >= 0 && TryAim(from, along, length, out Ray ray) && only.Meets(ray, out hit);
    }

    /// <summary>Finds the colliders that contain the point, the oldest first, until the buffer is full. Returns their number.</summary>
    public static int Holding(Vec3 point, int layers, Collider[] found)
    {
        Renew();
        var path = new Path(new Ray(point, Vec3.Up, 0));
        int held = 0;
        while (held < found.Length && path.Next(0, layers, out int slot))
            if (colliders[slot].Holds(point)) found[held++] = colliders[slot];
        return held;
    }

    internal static void Reset()
    {
        for (int i = 0; i < count; i++) colliders[i].Slot = -1;
        Array.Clear(colliders);
        Array.Clear(outlines);
        columns.Clear();
        rows.Clear();
        count = 0;
        moved.Clear();
    }

    internal static void Enter(Collider collider)
    {
        if (collider.Slot >= 0) return;
        if (count == colliders.Length)
        {
            Array.Resize(ref colliders, count * 2);
            Array.Resize(ref outlines, count * 2);
        }
        int at = count++;
        for (; at > 0 && colliders[at - 1].Serial > collider.Serial; at--) Place(colliders[at - 1], at, outlines[at - 1]);
        Place(collider, at, default);
        moved.Add(collider);
    }

    internal static void Leave(Collider collider)
    {
        if (collider.Slot < 0) return;
        count--;
        for (int at = collider.Slot; at < count; at++) Place(colliders[at + 1], at, outlines[at + 1]);
        Mark(count, false);
        colliders[count] = null!;
        collider.Slot = -1;
    }

    internal static void Moved(Collider collider) => moved.Add(collider);

    static void Place(Collider collider, int slot, in Outline outline)
    {
        Mark(slot, false);
        colliders[slot] = collider;
        outlines[slot] = outline;
        collider.Slot = slot;
        Mark(slot, true);
    }

    static void Mark(int slot, bool isThere)
    {
        ref readonly Outline o = ref outlines[slot];
        columns.Mark(slot, o.MinX, o.MaxX, isThere);
        rows.Mark(slot, o.MinZ, o.MaxZ, isThere);
    }

    static void Renew()
    {
        if (moved.Count == 0) return;
        for (int i = 0; i < moved.Count; i++)
        {
            var collider = moved[i];
            if (collider.Slot < 0) continue;
            Box box = collider.Bounds;
            Place(collider, collider.Slot, new Outline
            {
                MinX = box.Min.X - Margin,
                MaxX = box.Max.X + Margin,
                MinZ = box.Min.Z - Margin,
                MaxZ = box.Max.Z + Margin,
                Layer = 1 << collider.Object.Layer,
            });
        }
        moved.Clear();
    }

    /// <summary>Makes a ray with a direction of unit length. Returns false if the direction or the length is not valid.</summary>
    static bool TryAim(Vec3 from, Vec3 along, float length, out Ray ray)
    {
        Renew();
        // The length of the direction is computed in double, where the squares of tiny and huge numbers are still exact enough.
        double size = Math.Sqrt((double)along.X * along.X + (double)along.Y * along.Y + (double)along.Z * along.Z);
        ray = new Ray(from, new Vec3((float)(along.X / size), (float)(along.Y / size), (float)(along.Z / size)), length);
        return length > 0 && size > 0 && size < double.PositiveInfinity;
    }

    /// <summary>Finds the colliders whose outlines a ray may cross, one after the other, in the order of their indices in <see cref="colliders"/>.</summary>
    struct Path
    {
        /// <summary>Limit for the length of endless rays, in world units: farther than anything in a scene.</summary>
        const float Farthest = 1e9f;

        readonly float x, z, perX, perZ;
        readonly GroundStripes.Range acrossX, acrossZ;

        /// <summary>Index of the collider that the lowest bit of <see cref="near"/> stands for.</summary>
        int first = -GroundStripes.SlotsAtOnce;

        ulong near;

        public Path(in Ray ray)
        {
            (x, z) = (ray.From.X, ray.From.Z);
            (perX, perZ) = (Inverse(ray.Along.X), Inverse(ray.Along.Z));
            Vec3 end = ray.At(MathF.Min(ray.Length, Farthest));
            (acrossX, acrossZ) = (new GroundStripes.Range(x, end.X), new GroundStripes.Range(z, end.Z));
        }

        /// <summary>Finds the next collider that the ray may hit; false after the last one.</summary>
        public bool Next(float reach, int layers, out int slot)
        {
            do
            {
                while (near == 0)
                {
                    first += GroundStripes.SlotsAtOnce;
                    slot = first;
                    if (first >= count) return false;
                    near = columns.Near(first, acrossX) & rows.Near(first, acrossZ);
                }
                slot = first + BitOperations.TrailingZeroCount(near);
                near &= near - 1;
            } while (!MayMeet(outlines[slot], reach, layers));
            return true;
        }

        /// <summary>
        /// Whether the ray may cross the outline of a collider. It computes everything without branches, since most colliders are out of the way.
        /// </summary>
        readonly bool MayMeet(in Outline o, float reach, int layers)
        {
            float x1 = (o.MinX - x) * perX, x2 = (o.MaxX - x) * perX, z1 = (o.MinZ - z) * perZ, z2 = (o.MaxZ - z) * perZ;
            float enters = float.MaxNative(float.MinNative(x1, x2), float.MinNative(z1, z2));
            float leaves = float.MinNative(float.MaxNative(x1, x2), float.MaxNative(z1, z2));
            return (enters <= leaves) & (leaves >= 0) & (enters <= reach) & ((o.Layer & layers) != 0);
        }

        /// <summary>Returns 1 / <paramref name="along"/>, but always finite: otherwise a ray along the edge of an outline would give NaN.</summary>
        static float Inverse(float along) => MathF.Abs(along) < 1e-30f ? 1e30f : 1 / along;
    }
}
