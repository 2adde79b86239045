using System.Text;

namespace DravGame.SphereTree;

/// <summary>A sphere in a tree: either a registered object, or a group of other spheres.</summary>
public sealed class SpherePack : Sphere
{
    SpherePack? parent, children, nextSibling, prevSibling;
    int childCount;

    /// <summary>Queue in which the sphere waits to be recomputed; null when it does not wait.</summary>
    SpherePackFifo? fifo1;
    /// <summary>Queue in which the sphere waits to be put into a group; null when it does not wait.</summary>
    SpherePackFifo? fifo2;
    /// <summary>Index of the sphere in the queue of spheres that wait to be recomputed.</summary>
    int index1;
    /// <summary>Index of the sphere in the queue of spheres that wait for a group.</summary>
    int index2;

    /// <summary>Squared distance from the parent's centre beyond which the sphere no longer belongs to the parent.</summary>
    VFixedPoint bindingDistance;

    /// <summary>
    /// What the sphere stands for. The sphere of a registered object refers to that object. A group of objects and the sphere that represents it in the second
    /// tree refer to each other.
    /// </summary>
    object? userData;

    SpherePackFactory factory = null!;

    public SpherePack? GetParent() => parent;
    public void SetParent(SpherePack? parent) => this.parent = parent;
    public SpherePack? GetChildren() => children;
    public int GetChildCount() => childCount;
    public SpherePack? GetNextSibling() => nextSibling;
    public void SetNextSibling(SpherePack? sibling) => nextSibling = sibling;
    public SpherePack? GetPrevSibling() => prevSibling;
    public void SetPrevSibling(SpherePack? sibling) => prevSibling = sibling;
    public object? GetUserData() => userData;
    public void SetUserData(object? data) => userData = data;

    /// <summary>
    /// True while the sphere is in the queue for recomputing. Its flag SPF_RECOMPUTE does not tell that: a sphere that is recomputed before its turn loses the
    /// flag, but stays in the queue.
    /// </summary>
    public bool WaitsForRecompute => fifo1 is not null;

    public void SetFifo1(SpherePackFifo? fifo, int slot)
    {
        if (fifo is null) fifo1?.Remove(index1);
        (fifo1, index1) = (fifo, slot);
    }

    public void SetFifo2(SpherePackFifo? fifo, int slot)
    {
        if (fifo is null) fifo2?.Remove(index2);
        (fifo2, index2) = (fifo, slot);
    }

    public void Init(SpherePackFactory factory, VInt3 center, VFixedPoint radius, object? userData)
    {
        this.userData = userData;
        parent = nextSibling = prevSibling = null;
        flags = 0;
        (fifo1, fifo2, index1, index2) = (null, null, 0, 0);
        this.factory = factory;
        this.center = center;
        SetRadius(radius);
        if (m_kMesh.Live()?.Placement is not { } place) return;
        place.Position = center.vec3;
        place.LocalScale = Vec3.One * (2 * radius.ToFloat);
    }

    public void NewPos(VInt3 position)
    {
        if (position == center) return;
        center = position;
        if (IsPlaced && DistanceSquared(parent!) >= bindingDistance) LeaveParent();
    }

    public void NewPosRadius(VInt3 position, VFixedPoint radius)
    {
        center = position;
        SetRadius(radius);
        if (!IsPlaced) return;
        ComputeBindingDistance(parent!);
        if (DistanceSquared(parent!) >= bindingDistance) LeaveParent();
        else factory.AddRecompute(parent!);
    }

    public VFixedPoint DistanceSquared(SpherePack other) => (center - other.center).sqrMagnitude;

    public void ComputeBindingDistance(SpherePack parent)
    {
        VFixedPoint room = parent.radius - radius;
        bindingDistance = room <= VFixedPoint.Zero ? VFixedPoint.Zero : room * room;
    }

    public void AddChild(SpherePack child)
    {
        child.nextSibling = children;
        child.prevSibling = null;
        child.parent = this;
        if (children is not null) children.prevSibling = child;
        children = child;
        childCount++;
    }

    /// <summary>Removes the sphere from the queues in which it waits, and from its parent.</summary>
    public void Unlink()
    {
        SetFifo1(null, 0);
        SetFifo2(null, 0);
        parent?.LostChild(this);
        parent = null;
    }

    /// <summary>Removes a child of this sphere. A group is removed together with its last child.</summary>
    public void LostChild(SpherePack child)
    {
        if (childCount == 0) MDebug.LogError("mChildCount == 0");
        if (children is null) MDebug.LogError("mChildren == null");
        if (child.prevSibling is { } previous) previous.nextSibling = child.nextSibling;
        else children = child.nextSibling;
        if (child.nextSibling is { } next) next.prevSibling = child.prevSibling;
        if (--childCount == 0 && HasSpherePackFlag(SpherePackFlag.SPF_SUPERSPHERE)) factory.Remove(this);
    }

    /// <summary>Shrinks a group if its children need less room. True when the group has no children and can be removed.</summary>
    public bool Recompute(VFixedPoint gravy)
    {
        if (children is null) return true;
        if (HasSpherePackFlag(SpherePackFlag.SPF_ROOTNODE)) return false;
        ClearSpherePackFlag(SpherePackFlag.SPF_RECOMPUTE);

        VInt3 before = center, sum = VInt3.zero;
        for (var child = children; child is not null; child = child.nextSibling) sum += child.center;
        center = sum * (VFixedPoint.One / VFixedPoint.Create(childCount));
        VFixedPoint largest = VFixedPoint.Zero;
        for (var child = children; child is not null; child = child.nextSibling)
        {
            VFixedPoint reach = FMath.Sqrt(DistanceSquared(child)) + child.radius;
            if (reach <= largest) continue;
            largest = reach;
            if (largest + gravy < radius) continue;
            center = before;
            return false;
        }
        SetRadius(largest + gravy);
        for (var child = children; child is not null; child = child.nextSibling) child.ComputeBindingDistance(this);
        return false;
    }

    /// <summary>Calls back for every object below this sphere that the range touches. Children of a sphere wholly within the range are not tested.</summary>
    public void RangeTest(VInt3 position, VFixedPoint distance, SpherePackFactory.SpherePackCallback callback, ViewState state)
    {
        if (state == ViewState.VS_PARTIAL)
        {
            VFixedPoint apart = FMath.Sqrt((position - center).sqrMagnitude);
            if (apart > radius + distance) return;
            if (apart < distance - radius) state = ViewState.VS_INSIDE;
        }
        if (!HasSpherePackFlag(SpherePackFlag.SPF_SUPERSPHERE)) callback(position, distance, this, state);
        else for (var child = children; child is not null; child = child.nextSibling) child.RangeTest(position, distance, callback, state);
    }

    /// <summary>Clears the visibility flags of this sphere and of all spheres below it.</summary>
    public void Reset()
    {
        ClearSpherePackFlag(SpherePackFlag.SPF_HIDDEN | SpherePackFlag.SPF_PARTIAL | SpherePackFlag.SPF_INSIDE);
        for (var child = children; child is not null; child = child.nextSibling) child.Reset();
    }

    public void Render(Colour color)
    {
        RefreshName();
        for (var child = children; child is not null; child = child.nextSibling) child.Render(color);
    }

    /// <summary>Does nothing. Scripts may call it; the names of the debug objects already list the children.</summary>
    public void PrintChild() { }

    /// <summary>Shows the kind of the sphere in the name and colour of its debug object.</summary>
    public override void RefreshName()
    {
        if (m_kMesh.Live() is not { } mesh) return;
        bool isRoot = HasSpherePackFlag(SpherePackFlag.SPF_ROOTNODE), isGroup = HasSpherePackFlag(SpherePackFlag.SPF_SUPERSPHERE);
        (string kind, colour) =
            HasSpherePackFlag(SpherePackFlag.SPF_ROOT_TREE) ? isRoot ? ("RootNode", Red) : isGroup ? ("SupperRootTree", Yellow) : ("RootTree", Green)
            : HasSpherePackFlag(SpherePackFlag.SPF_LEAF_TREE) ? isRoot ? ("RootNode", Red) : isGroup ? ("SupperLeftTree", Blue) : ("LeftTree", Cyan)
            : ("NotUse", Grey);
        fullName = $"{index}_{this.name}_{kind}";
        var name = new StringBuilder(fullName);
        if (userData is Sphere mirror) name.Append('(').Append(mirror.FullName).Append(')');
        for (var child = children; child is not null; child = child.nextSibling) name.Append(' ').Append(child.fullName);
        mesh.Name = name.ToString();
    }

    static readonly Colour Red = new(1, 0, 0), Yellow = new(1, 0.92f, 0.016f), Green = new(0, 1, 0), Blue = new(0, 0, 1),
        Cyan = new(0, 1, 1), Grey = new(0.5f, 0.5f, 0.5f);

    bool IsPlaced => parent is not null && !HasSpherePackFlag(SpherePackFlag.SPF_INTEGRATE);

    void LeaveParent()
    {
        factory.AddRecompute(parent!);
        Unlink();
        factory.AddIntegrate(this);
    }
}
