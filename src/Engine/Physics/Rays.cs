using System;
using System.Collections.Generic;
using System.Runtime.CompilerServices;

namespace Engine.Physics;

/// <summary>
/// Rays against all colliders in the scene. The simulation stands on their answers, so these have the same
/// bits on every machine: plain scalar arithmetic in a fixed order, hits in the order in which their
/// colliders were made. Layers alone decide what a ray meets; triggers count like solids.
/// </summary>
public static class Rays
{
    /// <summary>More than rounding can take away when a collider is passed over by its outline.</summary>
    const float Margin = 0.01f;

    /// <summary>What a ray must cross on the ground plane before its collider is looked at.</summary>
    struct Outline
    {
        public float MinX, MaxX, MinZ, MaxZ;
        public int Layer;
    }

    /// <summary>By number, and side by side with their outlines.</summary>
    static Collider[] colliders = new Collider[256];
    static Outline[] outlines = new Outline[256];
    static int count;
    static readonly List<Collider> moved = new();

    internal static ReadOnlySpan<Collider> Colliders => colliders.AsSpan(0, count);

    /// <summary>The first collider that the ray enters; of two at one distance the older.</summary>
    public static bool Nearest(Vec3 from, Vec3 along, float length, int layers, out RayHit hit)
    {
        hit = default;
        if (!TryAim(from, along, length, out Ray ray)) return false;
        var path = new Path(ray);
        float reach = length;
        bool found = false;
        var seen = outlines.AsSpan(0, count);
        for (int i = 0; i < seen.Length; i++)
        {
            if (!path.MayMeet(seen[i], reach, layers)) continue;
            if (!colliders[i].Meets(ray, out RayHit next) || found && next.Distance >= reach) continue;
            hit = next;
            reach = next.Distance;
            found = true;
        }
        return found;
    }

    /// <summary>One hit a collider, the oldest collider first. A full buffer ends the search.</summary>
    public static int All(Vec3 from, Vec3 along, float length, int layers, RayHit[] hits, bool triggers = true)
    {
        if (!TryAim(from, along, length, out Ray ray)) return 0;
        var path = new Path(ray);
        int found = 0;
        var seen = outlines.AsSpan(0, count);
        for (int i = 0; i < seen.Length && found < hits.Length; i++)
            if (path.MayMeet(seen[i], length, layers) && (triggers || !colliders[i].IsTrigger)
                && colliders[i].Meets(ray, out hits[found])) found++;
        return found;
    }

    /// <summary>Against one collider alone, whatever its layer.</summary>
    public static bool One(Collider only, Vec3 from, Vec3 along, float length, out RayHit hit)
    {
        hit = default;
        return only.Slot >= 0 && TryAim(from, along, length, out Ray ray) && only.Meets(ray, out hit);
    }

    /// <summary>The colliders that hold the point, the oldest first, up to the length of the buffer.</summary>
    public static int Holding(Vec3 point, int layers, Collider[] found)
    {
        Renew();
        int held = 0;
        for (int i = 0; i < count && held < found.Length; i++)
        {
            ref readonly Outline o = ref outlines[i];
            if ((o.Layer & layers) != 0 && point.X >= o.MinX && point.X <= o.MaxX && point.Z >= o.MinZ && point.Z <= o.MaxZ
                && colliders[i].Holds(point)) found[held++] = colliders[i];
        }
        return held;
    }

    internal static void Reset()
    {
        for (int i = 0; i < count; i++) colliders[i].Slot = -1;
        Array.Clear(colliders);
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
        colliders[count] = null!;
        collider.Slot = -1;
    }

    internal static void Moved(Collider collider) => moved.Add(collider);

    static void Place(Collider collider, int slot, in Outline outline)
    {
        colliders[slot] = collider;
        outlines[slot] = outline;
        collider.Slot = slot;
    }

    static void Renew()
    {
        if (moved.Count == 0) return;
        for (int i = 0; i < moved.Count; i++)
        {
            var collider = moved[i];
            if (collider.Slot < 0) continue;
            Box box = collider.Bounds;
            outlines[collider.Slot] = new Outline
            {
                MinX = box.Min.X - Margin,
                MaxX = box.Max.X + Margin,
                MinZ = box.Min.Z - Margin,
                MaxZ = box.Max.Z + Margin,
                Layer = 1 << collider.Object.Layer,
            };
        }
        moved.Clear();
    }

    /// <summary>False where no ray is: without a direction or a length.</summary>
    static bool TryAim(Vec3 from, Vec3 along, float length, out Ray ray)
    {
        Renew();
        // In double, so that neither a tiny nor a huge direction loses its length.
        double size = Math.Sqrt((double)along.X * along.X + (double)along.Y * along.Y + (double)along.Z * along.Z);
        ray = new Ray(from, new Vec3((float)(along.X / size), (float)(along.Y / size), (float)(along.Z / size)), length);
        return length > 0 && size > 0 && size < double.PositiveInfinity;
    }

    /// <summary>The ray seen from above.</summary>
    readonly struct Path(in Ray ray)
    {
        readonly float x = ray.From.X, z = ray.From.Z, perX = Inverse(ray.Along.X), perZ = Inverse(ray.Along.Z);

        /// <summary>Without branches until all is known: most colliders are out of the way.</summary>
        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        public bool MayMeet(in Outline o, float reach, int layers)
        {
            float x1 = (o.MinX - x) * perX, x2 = (o.MaxX - x) * perX, z1 = (o.MinZ - z) * perZ, z2 = (o.MaxZ - z) * perZ;
            float enters = float.MaxNative(float.MinNative(x1, x2), float.MinNative(z1, z2));
            float leaves = float.MinNative(float.MaxNative(x1, x2), float.MaxNative(z1, z2));
            return (enters <= leaves) & (leaves >= 0) & (enters <= reach) & ((o.Layer & layers) != 0);
        }

        /// <summary>Finite, or a ray along an outline's edge would give "not a number".</summary>
        static float Inverse(float along) => MathF.Abs(along) < 1e-30f ? 1e30f : 1 / along;
    }
}
