using System;
using System.Collections.Generic;

namespace Engine.Scenes;

/// <summary>
/// A thing in the scene: a name, a place and components that give it looks and behaviour.
/// A new object stands in the scene at once; a template is dormant: it runs nothing and is only copied.
/// <code>
/// var wall = SceneObject.Copy(Store.Load&lt;SceneObject&gt;("Kit/Wall")!);   // content/templates/Kit/Wall.xml
/// var ball = new SceneObject("Ball");
/// ball.Placement.SetParent(wall.Placement);
/// ball.Add&lt;MeshView&gt;().Mesh = Shapes.Sphere;
/// </code>
/// </summary>
public sealed partial class SceneObject : Destroyable
{
    readonly List<SceneComponent> components = new(4);
    bool active = true;

    public SceneObject(string name) : this(name, new Placement()) { }

    public SceneObject(string name, Placement placement) : this(name, placement, null) => Wake();

    /// <summary>Makes an object in a tree of objects that is still being built: no hook runs before the whole tree wakes.</summary>
    internal SceneObject(string name, Placement placement, Placement? parent, bool active = true)
    {
        Name = name;
        IsDormant = Dormancy.Holds;
        this.active = active;
        Placement = placement;
        Attach(placement);
        if (parent is null) World.Enter(this);
        else placement.EnterParent(parent);
    }

    /// <summary>Position, rotation and scale of the object, with its parent and children. Always its first component.</summary>
    public Placement Placement { get; }

    public string Tag { get; set; } = "";

    /// <summary>Number from 0 to 31 by which cameras and rays select objects.</summary>
    public int Layer
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            NotifyMoved();
        }
    }

    /// <summary>True for a top-level object that stays, with all below it, when its scene is replaced.</summary>
    public bool KeptAcrossScenes { get; set; }

    /// <summary>True for a part of a template, which is never in the scene.</summary>
    public bool IsDormant { get; }

    public IReadOnlyList<SceneComponent> Components => components;

    /// <summary>Whether the object itself is switched on. It is active in the scene only if all objects above it are on too.</summary>
    public bool Active
    {
        get => active;
        set
        {
            if (active == value || !Usable(nameof(Active))) return;
            bool before = ActiveInScene;
            active = value;
            Placement.Parent?.OnChildrenChanged();
            if (before == ActiveInScene) return;
            if (value) Wake();
            else Rest();
        }
    }

    /// <summary>Sets <see cref="Active"/> while the object's tree is being built, without running any hooks.</summary>
    internal bool StartsActive
    {
        set => active = value;
    }

    /// <summary>True when the object and all above it are active. Already false while its last hooks run, so that nothing new wakes below it.</summary>
    public bool ActiveInScene
    {
        get
        {
            for (SceneObject? at = this; at is not null; at = at.Placement.Parent?.Object)
                if (!at.active || at.IsDormant || at.IsLeaving) return false;
            return true;
        }
    }

    public T Add<T>() where T : SceneComponent, new()
    {
        var component = new T();
        Join(component);
        return component;
    }

    /// <summary>Adds a component by class name; the full name is needed where two classes share the simple one. Null if there is no such class.</summary>
    public SceneComponent? Add(string className)
    {
        var component = ComponentClasses.Make(className);
        if (component is null) Log.Error($"No component class is named {className}", this);
        else Join(component);
        return component;
    }

    /// <summary>Returns the first component of a class or interface on this object only; null if there is none.</summary>
    public T? Get<T>() where T : class
    {
        for (int i = 0; i < components.Count; i++)
            if (components[i] is T found) return found;
        return null;
    }

    public SceneComponent? Get(Type type)
    {
        for (int i = 0; i < components.Count; i++)
            if (type.IsInstanceOfType(components[i])) return components[i];
        return null;
    }

    /// <summary>Returns the first component of a class or interface on this object or, depth first, below it, also on inactive objects.</summary>
    public T? Below<T>() where T : class
    {
        if (Get<T>() is { } own) return own;
        var children = Placement.Children;
        for (int i = 0; i < children.Count; i++)
            if (children[i].Object.Below<T>() is { } found) return found;
        return null;
    }

    /// <summary>Returns the component of a class or interface on this object or on the nearest one above it; null if there is none.</summary>
    public T? Above<T>() where T : class
    {
        for (SceneObject? at = this; at is not null; at = at.Placement.Parent?.Object)
            if (at.Get<T>() is { } found) return found;
        return null;
    }

    public List<T> All<T>() where T : class
    {
        var found = new List<T>();
        foreach (var component in components)
            if (component is T fitting) found.Add(fitting);
        return found;
    }

    public List<T> AllBelow<T>() where T : class
    {
        var found = new List<T>();
        AllBelow(found);
        return found;
    }

    /// <summary>Adds all components of a class or interface on this object and below it to a list.</summary>
    public void AllBelow<T>(List<T> found) where T : class
    {
        for (int i = 0; i < components.Count; i++)
            if (components[i] is T fitting) found.Add(fitting);
        var children = Placement.Children;
        for (int i = 0; i < children.Count; i++) children[i].Object.AllBelow(found);
    }

    public override string ToString() => Name;

    /// <summary>Adds a component without running its hooks.</summary>
    internal void Attach(SceneComponent component)
    {
        component.Object = this;
        components.Add(component);
    }

    internal void Detach(SceneComponent component) => components.Remove(component);

    internal void NotifyMoved()
    {
        for (int i = 0; i < components.Count; i++)
            if (components[i].Hooks.Moved) components[i].OnMoved();
    }

    void Join(SceneComponent component)
    {
        component.Object = this;
        if (!Usable("Add")) return;
        components.Add(component);
        if (ActiveInScene) component.Wake();
    }
}
