using System;
using System.Collections.Generic;

namespace Engine.Physics;

/// <summary>
/// A shape that rays can hit. When it is moved, turned, resized or switched on or off, the very next ray sees the change. Once
/// its destruction was requested, no ray hits it.
/// </summary>
public abstract class Collider : SceneComponent
{
    bool isStale = true;
    bool isEnding;
    Box bounds;

    /// <summary>Index of the collider in the list of <see cref="Rays"/>; -1 while no ray can hit it.</summary>
    internal int Slot = -1;

    /// <summary>For a watched trigger, the colliders that were inside it at the last <see cref="Contacts.Step"/>; null for any other collider.</summary>
    internal List<Collider>? Inside;

    /// <summary>True for a trigger, which lets objects pass. Rays hit it like any other collider, unless they ask for solid ones only.</summary>
    [field: Saved] public bool IsTrigger { get; set; }

    /// <summary>Centre of the shape in the space of its placement.</summary>
    [field: Saved] public Vec3 Centre { get; set => Change(ref field, value); }

    /// <summary>The smallest box along the world's axes that contains the shape.</summary>
    public Box Bounds
    {
        get
        {
            Renew();
            return bounds;
        }
    }

    /// <summary>Computes where the shape stands in the world, and returns the box around it.</summary>
    private protected abstract Box Measure();

    /// <summary>Finds where the ray enters the shape from outside. A start on the surface, heading inward, counts.</summary>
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
        // A computed distance may be negative zero, which the absolute value turns into plain zero.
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
