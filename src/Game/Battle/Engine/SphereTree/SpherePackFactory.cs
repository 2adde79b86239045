namespace DravGame.SphereTree;

/// <summary>
/// Finds objects near a position among many moving ones. The objects are leaves of one tree, in groups of limited size. Each
/// group has a mirror, which is a leaf of a second tree with larger groups. Moves take effect in <see cref="Process"/>.
/// </summary>
public sealed class SpherePackFactory
{
    public delegate void SpherePackCallback(VInt3 point, VFixedPoint distance, SpherePack sphere, ViewState state);

    const SpherePackFlag Group = SpherePackFlag.SPF_SUPERSPHERE, RootTree = SpherePackFlag.SPF_ROOT_TREE, LeafTree = SpherePackFlag.SPF_LEAF_TREE;
    const int RootRadius = 65536, LeafRadius = 16384;

    readonly Pool<SpherePack> spheres = new();
    readonly SpherePackFifo integrates, recomputes;
    readonly SpherePack root, leaf;
    readonly VFixedPoint maxRootSize, maxLeafSize, superSphereGravy;
    readonly SpherePackCallback relay;
    SpherePackCallback? callback;

    /// <param name="rootSize">Largest radius of a group in the second tree, whose leaves stand for the groups of objects.</param>
    /// <param name="leafSize">Largest radius of a group of registered objects.</param>
    /// <param name="gravy">Spare radius of each group, so that not every move of an object changes its group.</param>
    public SpherePackFactory(int maxSpheres, VFixedPoint rootSize, VFixedPoint leafSize, VFixedPoint gravy)
    {
        (maxRootSize, maxLeafSize, superSphereGravy) = (rootSize, leafSize, gravy);
        integrates = new SpherePackFifo("Integrate", 4 * maxSpheres);
        recomputes = new SpherePackFifo("Recompute", 4 * maxSpheres);
        spheres.Set(4 * maxSpheres + 2);
        root = MakeRoot(RootRadius, RootTree);
        leaf = MakeRoot(LeafRadius, LeafTree);
        relay = RangeTestCallback;
    }

    /// <summary>Registers an object and returns its sphere; null when the pool has no free sphere left.</summary>
    /// <param name="flags">With SPF_ROOT_TREE, the sphere goes into the tree of groups, else into the tree of objects. Other flags are ignored.</param>
    public SpherePack? AddSphere(VInt3 position, VFixedPoint radius, object? userData, int flags)
    {
        if (spheres.GetFreeLink() is not { } sphere) return null;
        sphere.Init(this, position, radius, userData);
        sphere.SetSpherePackFlag((flags & (int)RootTree) != 0 ? RootTree : LeafTree);
        AddIntegrate(sphere);
        return sphere;
    }

    /// <summary>Removes a sphere from its tree. A group of objects is removed together with the sphere that stands for it in the tree of groups.</summary>
    public void Remove(SpherePack sphere)
    {
        if (sphere.HasSpherePackFlag(SpherePackFlag.SPF_ROOTNODE)) return;
        if (sphere.HasSpherePackFlag(Group) && sphere.HasSpherePackFlag(LeafTree) && sphere.GetUserData() is SpherePack mirror) Remove(mirror);
        sphere.Unlink();
        spheres.Release(sphere);
    }

    /// <summary>Brings the sphere trees up to date with all moves. Changes that arise meanwhile may wait for the next call.</summary>
    public void Process()
    {
        for (int left = recomputes.GetCount(); left > 0 && recomputes.Pop() is { } sphere; left--)
        {
            sphere.SetFifo1(null, 0);
            if (sphere.Recompute(superSphereGravy)) Remove(sphere);
            else FitMirror(sphere);
        }
        for (int left = integrates.GetCount(); left > 0 && integrates.Pop() is { } sphere; left--)
        {
            sphere.SetFifo2(null, 0);
            if (sphere.HasSpherePackFlag(RootTree)) Integrate(sphere, root, maxRootSize);
            else Integrate(sphere, leaf, maxLeafSize);
        }
    }

    public void Reset()
    {
        root.Reset();
        leaf.Reset();
    }

    /// <summary>Does nothing, since the sphere trees are not drawn.</summary>
    public void Render() { }

    /// <summary>Calls back for each object whose sphere the range touches, except for spheres that still wait to be put into a group.</summary>
    public void RangeTest(VInt3 center, VFixedPoint radius, SpherePackCallback callback)
    {
        this.callback = callback;
        root.RangeTest(center, radius, relay, ViewState.VS_PARTIAL);
    }

    /// <summary>Called for each group of objects that a range test touches. Tests the objects in that group.</summary>
    public void RangeTestCallback(VInt3 point, VFixedPoint distance, SpherePack sphere, ViewState state)
    {
        if (sphere.GetUserData() is SpherePack group) group.RangeTest(point, distance, callback!, state);
    }

    /// <summary>Queues a sphere to be put into a group. Until then the sphere hangs below the root of its tree.</summary>
    public void AddIntegrate(SpherePack sphere)
    {
        SpherePack root = sphere.HasSpherePackFlag(RootTree) ? this.root : leaf;
        root.AddChild(sphere);
        int slot = integrates.Push(sphere);
        if (slot < 0) return;
        sphere.SetSpherePackFlag(SpherePackFlag.SPF_INTEGRATE);
        sphere.SetFifo2(integrates, slot);
    }

    public void AddRecompute(SpherePack sphere)
    {
        if (sphere.WaitsForRecompute) return;
        if (sphere.GetChildCount() == 0)
        {
            Remove(sphere);
            return;
        }
        int slot = recomputes.Push(sphere);
        if (slot < 0) return;
        sphere.SetSpherePackFlag(SpherePackFlag.SPF_RECOMPUTE);
        sphere.SetFifo1(recomputes, slot);
    }

    /// <summary>
    /// Puts a sphere into the nearest group that contains it, else into the group that has to grow least, else into a new group.
    /// </summary>
    public void Integrate(SpherePack pack, SpherePack superSphere, VFixedPoint nodeSize)
    {
        pack.ClearSpherePackFlag(SpherePackFlag.SPF_INTEGRATE);
        var (group, growth) = FindGroup(pack, superSphere);
        if (group is null)
        {
            Found(pack, superSphere);
            return;
        }
        if (growth >= VFixedPoint.Zero)
        {
            VFixedPoint radius = growth + group.GetRadius() + superSphereGravy;
            if (radius > nodeSize)
            {
                Found(pack, superSphere);
                return;
            }
            group.SetRadius(radius);
        }
        pack.Unlink();
        Join(pack, group);
        FitMirror(group);
    }

    /// <summary>Moves the sphere that stands for a group of objects along with that group. Range tests find the group only through that sphere.</summary>
    static void FitMirror(SpherePack group)
    {
        if (group.HasSpherePackFlag(LeafTree)) (group.GetUserData() as SpherePack)?.NewPosRadius(group.GetCenter(), group.GetRadius());
    }

    /// <summary>Finds the best group for a sphere, and how much the group's radius has to grow; below 0 when the group contains the sphere already.</summary>
    static (SpherePack? Group, VFixedPoint Growth) FindGroup(SpherePack sphere, SpherePack root)
    {
        SpherePack? holder = null, least = null;
        VFixedPoint nearest = VFixedPoint.MaxValue, growth = VFixedPoint.MaxValue;
        for (var group = root.GetChildren(); group is not null; group = group.GetNextSibling())
        {
            if (!group.HasSpherePackFlag(Group) || group.GetChildCount() == 0) continue;
            VFixedPoint square = sphere.DistanceSquared(group);
            if (holder is not null && square >= nearest) continue;
            VFixedPoint lack = FMath.Sqrt(square) + sphere.GetRadius() - group.GetRadius();
            if (lack < VFixedPoint.Zero || holder is not null && lack == VFixedPoint.Zero) (holder, nearest) = (group, square);
            else if (holder is null && lack < growth) (least, growth) = (group, lack);
        }
        return holder is null ? (least, growth) : (holder, -VFixedPoint.One);
    }

    /// <summary>
    /// Puts a sphere into a new group. The group itself takes one or two spheres from the pool; when too few are left, logs an error and leaves the sphere
    /// where it is.
    /// </summary>
    void Found(SpherePack sphere, SpherePack root)
    {
        bool isLeaf = root.HasSpherePackFlag(LeafTree);
        if (spheres.GetFreeCount < (isLeaf ? 2 : 1))
        {
            MDebug.LogError("The sphere tree is full: no sphere is left for a group");
            return;
        }
        sphere.Unlink();
        SpherePack group = spheres.GetFreeLink()!;
        group.Init(this, sphere.GetCenter(), sphere.GetRadius() + superSphereGravy, null);
        group.SetSpherePackFlag(Group | (isLeaf ? LeafTree : RootTree));
        root.AddChild(group);
        Join(sphere, group);
        if (isLeaf) group.SetUserData(AddSphere(group.GetCenter(), group.GetRadius(), group, (int)RootTree));
    }

    void Join(SpherePack sphere, SpherePack group)
    {
        group.AddChild(sphere);
        group.Recompute(superSphereGravy);
        sphere.ComputeBindingDistance(group);
    }

    SpherePack MakeRoot(int radius, SpherePackFlag tree)
    {
        SpherePack root = spheres.GetFreeLink()!;
        root.Init(this, VInt3.zero, VFixedPoint.Create(radius), null);
        root.SetSpherePackFlag(Group | tree | SpherePackFlag.SPF_ROOTNODE);
        return root;
    }
}
