using System.Collections.Generic;

namespace Engine.Scenes;

// Starts, stops and destroys trees of objects: always in tree order, component by component.
public sealed partial class SceneObject
{
    static readonly Stack<List<SceneComponent>> spareLists = new();

    /// <summary>
    /// Starts all components in this tree whose objects are active. An object that an earlier hook has switched off meanwhile starts
    /// when it is switched on again.
    /// </summary>
    internal void Wake()
    {
        if (IsDormant) return;
        var all = Gather();
        foreach (var component in all)
            if (!component.IsDestroyed && component.Object.ActiveInScene) component.Wake();
        GiveBack(all);
    }

    /// <summary>Stops the components of all inactive objects in this tree. An object that an earlier hook has switched on again goes on.</summary>
    internal void Rest()
    {
        var all = Gather();
        foreach (var component in all)
            if (!component.IsDestroyed && !component.Object.ActiveInScene) component.Rest();
        GiveBack(all);
    }

    private protected override void OnEnding()
    {
        var all = Gather();
        foreach (var component in all) component.OnTreeEnding();
        GiveBack(all);
    }

    /// <summary>Destroys the object and all below it. All hooks run while this tree is still complete.</summary>
    private protected override void End()
    {
        var all = Gather();
        foreach (var component in all)
            if (!component.IsDestroyed) component.Rest();
        foreach (var component in all)
            if (!component.IsDestroyed) component.Leave();
        GiveBack(all);
        Placement.LeaveParent();
        World.Leave(this);
        MarkTree();
    }

    /// <summary>Marks the object and all below it as destroyed and cuts their links, so that a reference to one does not keep the others in memory.</summary>
    void MarkTree()
    {
        IsDestroyed = true;
        foreach (var component in components) component.MarkDestroyed();
        foreach (var child in Placement.Children) child.Object.MarkTree();
        Placement.FallApart();
        components.Clear();
    }

    List<SceneComponent> Gather()
    {
        var all = spareLists.Count > 0 ? spareLists.Pop() : new List<SceneComponent>();
        AllBelow(all);
        return all;
    }

    static void GiveBack(List<SceneComponent> all)
    {
        all.Clear();
        spareLists.Push(all);
    }
}
