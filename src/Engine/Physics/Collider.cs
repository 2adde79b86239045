using System;
using System.Collections.Generic;

namespace Engine.Physics;

/// <summary>
/// A shape that rays meet. What is moved, turned, resized or switched counts for the very next ray, and
/// what was asked to end is gone at once.
/// </summary>
public abstract class Collider : SceneComponent
{
    bool isStale = true;
    bool isEnding;
    Box bounds;

    /// <summary>Where it stands in the list of <see cref="Rays"/>; -1 while no ray meets it.</summary>
    internal int Slot = -1;

    /// <summary>Colliders that were inside a watched trigger at the last step.</summary>
    internal List<Collider>? Inside;

    /// <summary>Lets things pass. Rays meet it like any other, unless they ask for solids only.</summary>
    [field: Saved] public bool IsTrigger { get; set; }

    /// <summary>The middle, as seen from its placement.</summary>
    [field: Saved] public Vec3 Centre { get; set => Change(ref field, value); }

    /// <summary>The smallest box of the world around it.</summary>
    public Box Bounds
    {
        get
        {
            Renew();
            return bounds;
        }
    }

    /// <summary>Works out where the shape stands in the world, and gives the box around it.</summary>
    private protected abstract Box Measure();

    /// <summary>Where the ray comes in from outside; a start on the surface, heading in, counts.</summary>
    internal abstract bool Meets(in Ray ray, out RayHit hit);

    internal abstract bool Holds(Vec3 point);

    public sealed override void OnEnabled()
    {
        if (!isEnding) Rays.Enter(this);
    }

    public sealed override void OnDisabled() => Rays.Leave(this);

    internal sealed override void OnMoved()
    {
        if (isStale) return;
        isStale = true;
        if (Slot >= 0) Rays.Moved(this);
    }

    internal sealed override void OnTreeEnding()
    {
        isEnding = true;
        Rays.Leave(this);
    }

    internal void Renew()
    {
        if (!isStale) return;
        bounds = Measure();
        isStale = false;
    }

    private protected void Change<T>(ref T kept, T value)
    {
        kept = value;
        OnMoved();
    }

    private protected RayHit Hit(Vec3 point, Vec3 normal, float distance) =>
        // The absolute value makes a plain zero of a negative one.
        new() { Point = point, Normal = normal, Distance = MathF.Abs(distance), Collider = this };

    private protected Vec3 WorldScale
    {
        get
        {
            Vec3 scale = Placement.WorldScale;
            return new Vec3(MathF.Abs(scale.X), MathF.Abs(scale.Y), MathF.Abs(scale.Z));
        }
    }
}
