using System.Text;

namespace DravGame.SphereTree;

/// <summary>A sphere in a tree: what somebody registered, or a group of others.</summary>
public sealed class SpherePack : Sphere
{
    SpherePack? kParent, kChildren, kNextSibling, kPrevSibling;
    int kChildCount;

    /// <summary>The queues in which it waits, and where: to be recomputed, to be integrated.</summary>
    SpherePackFifo? kFifo1, kFifo2;
    int iIndex1, iIndex2;

    /// <summary>So far from its parent's centre, squared, it no longer belongs there.</summary>
    VFixedPoint kBindingDistance;

    /// <summary>Of groups the group or its mirror in the other tree.</summary>
    object? kUserData;

    SpherePackFactory kFactory = null!;

    public SpherePack? GetParent() => kParent;
    public void SetParent(SpherePack? parent) => kParent = parent;
    public SpherePack? GetChildren() => kChildren;
    public int GetChildCount() => kChildCount;
    public SpherePack? GetNextSibling() => kNextSibling;
    public void SetNextSibling(SpherePack? sibling) => kNextSibling = sibling;
    public SpherePack? GetPrevSibling() => kPrevSibling;
    public void SetPrevSibling(SpherePack? sibling) => kPrevSibling = sibling;
    public object? GetUserData() => kUserData;
    public void SetUserData(object? data) => kUserData = data;

    /// <summary>Its flag may be gone by then: it can be recomputed before its turn.</summary>
    public bool WaitsForRecompute => kFifo1 is not null;

    public void SetFifo1(SpherePackFifo? fifo, int slot)
    {
        if (fifo is null) kFifo1?.Remove(iIndex1);
        (kFifo1, iIndex1) = (fifo, slot);
    }

    public void SetFifo2(SpherePackFifo? fifo, int slot)
    {
        if (fifo is null) kFifo2?.Remove(iIndex2);
        (kFifo2, iIndex2) = (fifo, slot);
    }

    public void Init(SpherePackFactory factory, VInt3 center, VFixedPoint radius, object? userData)
    {
        kUserData = userData;
        kParent = kNextSibling = kPrevSibling = null;
        m_iFlags = 0;
        (kFifo1, kFifo2, iIndex1, iIndex2) = (null, null, 0, 0);
        kFactory = factory;
        m_kCenter = center;
        SetRadius(radius);
        if (m_kMesh.Live()?.Placement is not { } place) return;
        place.Position = center.vec3;
        place.LocalScale = Vec3.One * (2 * radius.ToFloat);
    }

    public void NewPos(VInt3 position)
    {
        if (position == m_kCenter) return;
        m_kCenter = position;
        if (IsPlaced && DistanceSquared(kParent!) >= kBindingDistance) LeaveParent();
    }

    public void NewPosRadius(VInt3 position, VFixedPoint radius)
    {
        m_kCenter = position;
        SetRadius(radius);
        if (!IsPlaced) return;
        ComputeBindingDistance(kParent!);
        if (DistanceSquared(kParent!) >= kBindingDistance) LeaveParent();
        else kFactory.AddRecompute(kParent!);
    }

    public VFixedPoint DistanceSquared(SpherePack other) => (m_kCenter - other.m_kCenter).sqrMagnitude;

    public void ComputeBindingDistance(SpherePack parent)
    {
        VFixedPoint room = parent.m_kRadius - m_kRadius;
        kBindingDistance = room <= VFixedPoint.Zero ? VFixedPoint.Zero : room * room;
    }

    public void AddChild(SpherePack child)
    {
        child.kNextSibling = kChildren;
        child.kPrevSibling = null;
        child.kParent = this;
        if (kChildren is not null) kChildren.kPrevSibling = child;
        kChildren = child;
        kChildCount++;
    }

    /// <summary>Out of its queues and away from its parent.</summary>
    public void Unlink()
    {
        SetFifo1(null, 0);
        SetFifo2(null, 0);
        kParent?.LostChild(this);
        kParent = null;
    }

    /// <summary>A group ends with its last child.</summary>
    public void LostChild(SpherePack child)
    {
        if (kChildCount == 0) MDebug.LogError("mChildCount == 0");
        if (kChildren is null) MDebug.LogError("mChildren == null");
        if (child.kPrevSibling is { } previous) previous.kNextSibling = child.kNextSibling;
        else kChildren = child.kNextSibling;
        if (child.kNextSibling is { } next) next.kPrevSibling = child.kPrevSibling;
        if (--kChildCount == 0 && HasSpherePackFlag(SpherePackFlag.SPF_SUPERSPHERE)) kFactory.Remove(this);
    }

    /// <summary>Draws a group together, if its children need less room. True when it has none and can go.</summary>
    public bool Recompute(VFixedPoint _kGravy)
    {
        if (kChildren is null) return true;
        if (HasSpherePackFlag(SpherePackFlag.SPF_ROOTNODE)) return false;
        ClearSpherePackFlag(SpherePackFlag.SPF_RECOMPUTE);

        VInt3 before = m_kCenter, sum = VInt3.zero;
        for (var child = kChildren; child is not null; child = child.kNextSibling) sum += child.m_kCenter;
        m_kCenter = sum * (VFixedPoint.One / VFixedPoint.Create(kChildCount));
        VFixedPoint largest = VFixedPoint.Zero;
        for (var child = kChildren; child is not null; child = child.kNextSibling)
        {
            VFixedPoint reach = FMath.Sqrt(DistanceSquared(child)) + child.m_kRadius;
            if (reach <= largest) continue;
            largest = reach;
            if (largest + _kGravy < m_kRadius) continue;
            m_kCenter = before;
            return false;
        }
        SetRadius(largest + _kGravy);
        for (var child = kChildren; child is not null; child = child.kNextSibling) child.ComputeBindingDistance(this);
        return false;
    }

    /// <summary>Tells of all below it whose spheres the range touches. What lies wholly within is not tested further down.</summary>
    public void RangeTest(VInt3 _kPos, VFixedPoint _kDistance, SpherePackFactory.SpherePackCallback _kCallback, ViewState _eState)
    {
        if (_eState == ViewState.VS_PARTIAL)
        {
            VFixedPoint distance = FMath.Sqrt((_kPos - m_kCenter).sqrMagnitude);
            if (distance > m_kRadius + _kDistance) return;
            if (distance < _kDistance - m_kRadius) _eState = ViewState.VS_INSIDE;
        }
        if (!HasSpherePackFlag(SpherePackFlag.SPF_SUPERSPHERE)) _kCallback(_kPos, _kDistance, this, _eState);
        else for (var child = kChildren; child is not null; child = child.kNextSibling) child.RangeTest(_kPos, _kDistance, _kCallback, _eState);
    }

    /// <summary>Clears the marks of a view, also below.</summary>
    public void Reset()
    {
        ClearSpherePackFlag(SpherePackFlag.SPF_HIDDEN | SpherePackFlag.SPF_PARTIAL | SpherePackFlag.SPF_INSIDE);
        for (var child = kChildren; child is not null; child = child.kNextSibling) child.Reset();
    }

    public void Render(Colour color)
    {
        RefreshName();
        for (var child = kChildren; child is not null; child = child.kNextSibling) child.Render(color);
    }

    /// <summary>Says by name and colour what the sphere is.</summary>
    public override void RefreshName()
    {
        if (m_kMesh.Live() is not { } mesh) return;
        bool isRoot = HasSpherePackFlag(SpherePackFlag.SPF_ROOTNODE), isGroup = HasSpherePackFlag(SpherePackFlag.SPF_SUPERSPHERE);
        (string kind, m_kColor) =
            HasSpherePackFlag(SpherePackFlag.SPF_ROOT_TREE) ? isRoot ? ("RootNode", Red) : isGroup ? ("SupperRootTree", Yellow) : ("RootTree", Green)
            : HasSpherePackFlag(SpherePackFlag.SPF_LEAF_TREE) ? isRoot ? ("RootNode", Red) : isGroup ? ("SupperLeftTree", Blue) : ("LeftTree", Cyan)
            : ("NotUse", Grey);
        m_sFullName = $"{m_iIndex}_{m_sName}_{kind}";
        var name = new StringBuilder(m_sFullName);
        if (kUserData is Sphere mirror) name.Append('(').Append(mirror.FullName).Append(')');
        for (var child = kChildren; child is not null; child = child.kNextSibling) name.Append(' ').Append(child.m_sFullName);
        mesh.Name = name.ToString();
    }

    static readonly Colour Red = new(1, 0, 0), Yellow = new(1, 0.92f, 0.016f), Green = new(0, 1, 0), Blue = new(0, 0, 1),
        Cyan = new(0, 1, 1), Grey = new(0.5f, 0.5f, 0.5f);

    bool IsPlaced => kParent is not null && !HasSpherePackFlag(SpherePackFlag.SPF_INTEGRATE);

    void LeaveParent()
    {
        kFactory.AddRecompute(kParent!);
        Unlink();
        kFactory.AddIntegrate(this);
    }
}
