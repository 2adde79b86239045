using System.Collections.Generic;

namespace Engine.Scenes;

/// <summary>How a tree wakes, rests and ends: always in tree order, component by component.</summary>
public sealed partial class SceneObject
{
    static readonly Stack<List<SceneComponent>> spareLists = new();

    /// <summary>
    /// Everything in this tree that is switched on starts to live. What an earlier hook switched off
    /// meanwhile waits until it is switched on.
    /// </summary>
    internal void Wake()
    {
        if (IsDormant) return;
        var all = Gather();
        foreach (var component in all)
            if (!component.IsDestroyed && component.Object.ActiveInScene) component.Wake();
        GiveBack(all);
    }

    /// <summary>Runs the hooks of components that are switched off. What an earlier hook switched on again is left alone.</summary>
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

    /// <summary>All hooks run while the tree is whole; then everything in it is destroyed.</summary>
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

    /// <summary>Cuts the links within the tree, so that a reference to one part does not keep the others in memory.</summary>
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
