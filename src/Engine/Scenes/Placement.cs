using System;
using System.Collections.Generic;

namespace Engine.Scenes;

/// <summary>Position, rotation and scale of an object, with its parent and children. The first component of every object.</summary>
public class Placement : SceneComponent
{
    [Saved] Vec3 localPosition;
    [Saved] Quat localRotation = Quat.Identity;
    [Saved] Vec3 localScale = Vec3.One;

    readonly List<Placement> children = new();
    Vec3 worldPosition, worldScale;
    Quat worldRotation;
    bool isStale = true;

    public Placement? Parent { get; private set; }
    public IReadOnlyList<Placement> Children => children;

    public virtual Vec3 LocalPosition
    {
        get => localPosition;
        set
        {
            localPosition = value;
            Moved();
        }
    }

    public Quat LocalRotation
    {
        get => localRotation;
        set
        {
            localRotation = value;
            Moved();
        }
    }

    /// <summary>Local rotation as angles in degrees, turned about z, then x, then y.</summary>
    public Vec3 LocalAngles
    {
        get => LocalRotation.Angles;
        set => LocalRotation = Quat.FromAngles(value);
    }

    public Vec3 LocalScale
    {
        get => localScale;
        set
        {
            localScale = value;
            Moved();
        }
    }

    public Vec3 Position
    {
        get
        {
            Refresh();
            return worldPosition;
        }
        set => LocalPosition = Parent is null ? value : Parent.ToLocal(value);
    }

    public Quat Rotation
    {
        get
        {
            Refresh();
            return worldRotation;
        }
        set => LocalRotation = Parent is null ? value : (Parent.Rotation.Inverse * value).Normalized;
    }

    public Vec3 Angles
    {
        get => Rotation.Angles;
        set => Rotation = Quat.FromAngles(value);
    }

    public Vec3 WorldScale
    {
        get
        {
            Refresh();
            return worldScale;
        }
    }

    /// <summary>Direction in which the object looks. It can be set to a vector of any length; zero changes nothing.</summary>
    public Vec3 Forward
    {
        get => Rotation * Vec3.Forward;
        set
        {
            if (value != Vec3.Zero) Rotation = Quat.Look(value);
        }
    }

    public Vec3 Up => Rotation * Vec3.Up;
    public Vec3 Right => Rotation * Vec3.Right;

    public Matrix Matrix
    {
        get
        {
            Refresh();
            return Matrix.From(worldPosition, worldRotation, worldScale);
        }
    }

    /// <summary>Index of the object among its siblings. Widgets with a higher index are drawn on top.</summary>
    public int Index
    {
        get => Siblings.IndexOf(this);
        set
        {
            var siblings = Siblings;
            if (!siblings.Remove(this)) return;
            siblings.Insert(Math.Clamp(value, 0, siblings.Count), this);
            OnSiblingsChanged();
        }
    }

    public void SetParent(Placement? parent, bool keepWorld = true)
    {
        if (parent == Parent || !Usable(nameof(SetParent)) || parent?.Usable(nameof(SetParent)) == false) return;
        for (var at = parent; at is not null; at = at.Parent)
            if (at == this) throw new ArgumentException($"{Name} cannot stand below itself");

        bool wasActive = Object.ActiveInScene;
        Vec3 position = Position, scale = WorldScale;
        Quat rotation = Rotation;
        if (Parent is null) World.Leave(Object);
        LeaveParent();
        if (parent is null) World.Enter(Object);
        else EnterParent(parent);
        if (keepWorld)
        {
            Position = position;
            Rotation = rotation;
            LocalScale = parent is null ? scale : Divide(scale, parent.WorldScale);
        }
        else Moved();
        bool isActive = Object.ActiveInScene;
        if (wasActive != isActive)
        {
            if (isActive) Object.Wake();
            else Object.Rest();
        }
    }

    /// <summary>Finds a child by name, or an object further below by a path "a/b/c". Inactive objects are found too.</summary>
    public Placement? Find(string path)
    {
        Placement? at = this;
        foreach (var range in path.AsSpan().Split('/'))
        {
            at = at.Child(path.AsSpan(range));
            if (at is null) return null;
        }
        return at;
    }

    public Vec3 ToWorld(Vec3 local)
    {
        Refresh();
        return worldPosition + worldRotation * (worldScale * local);
    }

    /// <summary>Converts a point of the world to local coordinates. Along an axis with scale 0 the result is 0.</summary>
    public Vec3 ToLocal(Vec3 world)
    {
        Refresh();
        return Divide(worldRotation.Inverse * (world - worldPosition), worldScale);
    }

    public void LookAt(Vec3 point) => Forward = point - Position;

    internal void EnterParent(Placement parent)
    {
        Parent = parent;
        parent.children.Add(this);
        parent.OnChildrenChanged();
    }

    internal void LeaveParent()
    {
        var parent = Parent;
        if (parent is null) return;
        parent.children.Remove(this);
        Parent = null;
        parent.OnChildrenChanged();
    }

    /// <summary>Separates the children of a destroyed placement, which keep their places in the world.</summary>
    internal void FallApart()
    {
        foreach (var child in children)
        {
            child.Refresh();
            (child.localPosition, child.localRotation, child.localScale) = (child.worldPosition, child.worldRotation, child.worldScale);
            child.Parent = null;
        }
        children.Clear();
    }

    /// <summary>Called when a child was added, removed, reordered or switched on or off: layouts then arrange their elements again.</summary>
    internal virtual void OnChildrenChanged() { }

    /// <summary>Called just before the placement is marked as moved.</summary>
    private protected virtual void OnLeaving() { }

    /// <summary>Called at the start of <see cref="Refresh"/>, before the places of the parents and of this object are computed again.</summary>
    private protected virtual void Prepare() { }

    /// <summary>Lets a subclass compute <see cref="LocalPosition"/>. The parent's place is up to date then.</summary>
    private protected virtual void Lay() { }

    /// <summary>Sets the local position without marking the placement as moved.</summary>
    private protected void LayAt(Vec3 position) => localPosition = position;

    void OnSiblingsChanged() => Parent?.OnChildrenChanged();

    /// <summary>
    /// Marks this placement and all below it as moved, and notifies their components. Does nothing if the placement is marked already: then all
    /// below it are, too.
    /// </summary>
    private protected void Moved()
    {
        if (isStale) return;
        OnLeaving();
        isStale = true;
        Object.NotifyMoved();
        for (int i = 0; i < children.Count; i++) children[i].Moved();
    }

    private protected override void End() => Object.DestroyNow();

    List<Placement> Siblings => Parent?.children ?? World.Roots;

    private protected void Refresh()
    {
        if (!isStale) return;
        Prepare();
        Parent?.Refresh();
        Lay();
        if (Parent is null)
        {
            worldPosition = localPosition;
            worldRotation = localRotation;
            worldScale = localScale;
        }
        else
        {
            worldPosition = Parent.ToWorld(localPosition);
            worldRotation = Parent.worldRotation * localRotation;
            worldScale = Parent.worldScale * localScale;
        }
        isStale = false;
    }

    Placement? Child(ReadOnlySpan<char> name)
    {
        for (int i = 0; i < children.Count; i++)
            if (name.SequenceEqual(children[i].Object.Name)) return children[i];
        return null;
    }

    static Vec3 Divide(Vec3 a, Vec3 b) =>
        new(b.X == 0 ? 0 : a.X / b.X, b.Y == 0 ? 0 : a.Y / b.Y, b.Z == 0 ? 0 : a.Z / b.Z);
}
