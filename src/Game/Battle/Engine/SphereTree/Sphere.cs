using System;

namespace DravGame.SphereTree;

[Flags]
public enum SpherePackFlag
{
    SPF_SUPERSPHERE = 1,
    SPF_ROOT_TREE = 2,
    SPF_LEAF_TREE = 4,
    SPF_ROOTNODE = 8,
    SPF_RECOMPUTE = 16,
    SPF_INTEGRATE = 32,
    SPF_HIDDEN = 64,
    SPF_PARTIAL = 128,
    SPF_INSIDE = 256,
}

public class Sphere : PoolObj
{
    static int Index;

    protected string name = "", fullName = "";
    protected SpherePackFlag flags;
    protected Colour colour = Colour.White;
    protected VInt3 center;
    protected VFixedPoint radius, squareRadius;
    protected int index;

    /// <summary>Debug object that shows the sphere in the scene; null for none.</summary>
    public SceneObject? m_kMesh;

    public Sphere() : this(VInt3.zero, VFixedPoint.Zero) { }
    public Sphere(VInt3 center, VFixedPoint radius) => Init(center, radius);

    public void Init(VInt3 center, VFixedPoint radius)
    {
        index = ++Index;
        this.center = center;
        SetRadius(radius);
    }

    public string Name
    {
        get => m_kMesh.Live()?.Name ?? name;
        set => name = value;
    }

    public string FullName => fullName;

    public bool Hid
    {
        get => m_kMesh.Live() is { Active: false };
        set
        {
            if (m_kMesh.Live() is { } mesh) mesh.Active = !value;
        }
    }

    public void SetSpherePackFlag(SpherePackFlag flag) => flags |= flag;
    public void ClearSpherePackFlag(SpherePackFlag flag) => flags &= ~flag;
    public bool HasSpherePackFlag(SpherePackFlag flag) => (flags & flag) != 0;
    public Colour GetColor() => colour;
    public void SetColor(Colour color) => colour = color;
    public VInt3 GetCenter() => center;
    public void SetCenter(VInt3 center) => this.center = center;
    public VFixedPoint GetRadius() => radius;
    public VFixedPoint GetRadius2() => squareRadius;

    public void SetRadius(VFixedPoint radius)
    {
        this.radius = radius;
        squareRadius = radius * radius;
    }

    public virtual void RefreshName() { }

    /// <summary>True when a position lies inside the sphere, or closer to its surface than the given distance.</summary>
    public bool InSphere(VInt3 pos, VFixedPoint distance) =>
        (center - pos).sqrMagnitude < (radius + distance) * (radius + distance);

    /// <summary>True when a position lies inside the sphere, or closer to its surface than the given distance. Heights are ignored.</summary>
    public bool InSphereXZ(VInt3 pos, VFixedPoint distance) =>
        center.XZSqrDistance(pos) < (radius + distance) * (radius + distance);

    /// <summary>
    /// Finds the point at which a line enters the sphere, even behind the line's origin. From an origin inside the sphere, finds the
    /// point at which the ray leaves it.
    /// </summary>
    /// <param name="dir">Direction of length 1.</param>
    public bool RayIntersection(VInt3 rayOrigin, VInt3 dir, ref VInt3 intersect)
    {
        VInt3 way = center - rayOrigin;
        VFixedPoint square = way.sqrMagnitude;
        if (square < squareRadius) dir = -dir;
        VFixedPoint along = VInt3.Dot(way, dir);
        VFixedPoint disc = squareRadius - (square - along * along);
        if (disc <= VFixedPoint.Zero) return false;
        intersect = rayOrigin + dir * (along - FMath.Sqrt(disc));
        return true;
    }

    public bool RayIntersectionInFront(VInt3 rayOrigin, VInt3 dir, ref VInt3 intersect)
    {
        VInt3 hit = VInt3.zero;
        if (!RayIntersection(rayOrigin, dir, ref hit) || VInt3.Dot(hit - rayOrigin, dir) < VFixedPoint.Zero) return false;
        intersect = hit;
        return true;
    }

    public bool RayIntersection(VInt3 rayOrigin, VInt3 dir, VFixedPoint distance, ref VInt3 intersect)
    {
        VInt3 hit = VInt3.zero;
        if (!RayIntersectionInFront(rayOrigin, dir, ref hit) || (hit - rayOrigin).sqrMagnitude > distance * distance) return false;
        intersect = hit;
        return true;
    }
}
