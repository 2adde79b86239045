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

    protected string m_sName = "", m_sFullName = "";
    protected SpherePackFlag m_iFlags;
    protected Colour m_kColor = Colour.White;
    protected VInt3 m_kCenter;
    protected VFixedPoint m_kRadius, m_kRadius2;
    protected int m_iIndex;

    /// <summary>Shows where the sphere is, if anybody wants to see it.</summary>
    public SceneObject? m_kMesh;

    public Sphere() : this(VInt3.zero, VFixedPoint.Zero) { }
    public Sphere(VInt3 center, VFixedPoint radius) => Init(center, radius);

    public void Init(VInt3 center, VFixedPoint radius)
    {
        m_iIndex = ++Index;
        m_kCenter = center;
        SetRadius(radius);
    }

    public string Name
    {
        get => m_kMesh.Live()?.Name ?? m_sName;
        set => m_sName = value;
    }

    public string FullName => m_sFullName;

    public bool Hid
    {
        get => m_kMesh.Live() is { Active: false };
        set
        {
            if (m_kMesh.Live() is { } mesh) mesh.Active = !value;
        }
    }

    public void SetSpherePackFlag(SpherePackFlag flag) => m_iFlags |= flag;
    public void ClearSpherePackFlag(SpherePackFlag flag) => m_iFlags &= ~flag;
    public bool HasSpherePackFlag(SpherePackFlag flag) => (m_iFlags & flag) != 0;
    public Colour GetColor() => m_kColor;
    public void SetColor(Colour color) => m_kColor = color;
    public VInt3 GetCenter() => m_kCenter;
    public void SetCenter(VInt3 center) => m_kCenter = center;
    public VFixedPoint GetRadius() => m_kRadius;
    public VFixedPoint GetRadius2() => m_kRadius2;

    public void SetRadius(VFixedPoint radius)
    {
        m_kRadius = radius;
        m_kRadius2 = radius * radius;
    }

    public virtual void RefreshName() { }

    /// <summary>A place just at the distance is outside.</summary>
    public bool InSphere(VInt3 pos, VFixedPoint distance) =>
        (m_kCenter - pos).sqrMagnitude < (m_kRadius + distance) * (m_kRadius + distance);

    /// <summary>On the ground.</summary>
    public bool InSphereXZ(VInt3 pos, VFixedPoint distance) =>
        m_kCenter.XZSqrDistance(pos) < (m_kRadius + distance) * (m_kRadius + distance);

    /// <summary>
    /// Where the line goes in, even behind its origin; from within, where the ray goes out.
    /// </summary>
    /// <param name="dir">Of length 1.</param>
    public bool RayIntersection(VInt3 rayOrigin, VInt3 dir, ref VInt3 intersect)
    {
        VInt3 way = m_kCenter - rayOrigin;
        VFixedPoint square = way.sqrMagnitude;
        if (square < m_kRadius2) dir = -dir;
        VFixedPoint along = VInt3.Dot(way, dir);
        VFixedPoint disc = m_kRadius2 - (square - along * along);
        if (disc <= VFixedPoint.Zero) return false;
        intersect = rayOrigin + dir * (along - FMath.Sqrt(disc));
        return true;
    }

    public bool RayIntersectionInFront(VInt3 rayOrigin, VInt3 V, ref VInt3 intersect)
    {
        VInt3 hit = VInt3.zero;
        if (!RayIntersection(rayOrigin, V, ref hit) || VInt3.Dot(hit - rayOrigin, V) < VFixedPoint.Zero) return false;
        intersect = hit;
        return true;
    }

    public bool RayIntersection(VInt3 rayOrigin, VInt3 V, VFixedPoint distance, ref VInt3 intersect)
    {
        VInt3 hit = VInt3.zero;
        if (!RayIntersectionInFront(rayOrigin, V, ref hit) || (hit - rayOrigin).sqrMagnitude > distance * distance) return false;
        intersect = hit;
        return true;
    }
}
