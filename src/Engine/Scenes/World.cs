using System;
using System.Collections.Generic;

namespace Engine.Scenes;

/// <summary>All objects in the scene. Look-ups see active ones only.</summary>
public static class World
{
    internal static readonly List<Placement> Roots = new();

    /// <summary>Finds an active object by its name anywhere, or by a path "a/b/c" that starts at a top-level object.</summary>
    public static SceneObject? Find(string nameOrPath) =>
        nameOrPath.Contains('/') ? Find(nameOrPath, Roots) : First(o => o.Name == nameOrPath);

    public static SceneObject? FindTagged(string tag) => First(o => o.Tag == tag);

    public static List<T> All<T>() where T : class
    {
        var found = new List<T>();
        for (int i = 0; i < Roots.Count; i++) AddActive(Roots[i], found);
        return found;
    }

    /// <summary>Whether <paramref name="a"/> precedes <paramref name="b"/> in tree order: parents before children, siblings by index.</summary>
    internal static bool IsBefore(Placement a, Placement b)
    {
        int depthA = Depth(a), depthB = Depth(b);
        Placement topA = a, topB = b;
        for (int i = depthA; i > depthB; i--) topA = topA.Parent!;
        for (int i = depthB; i > depthA; i--) topB = topB.Parent!;
        if (topA == topB) return depthA < depthB;
        while (topA.Parent != topB.Parent)
        {
            topA = topA.Parent!;
            topB = topB.Parent!;
        }
        return topA.Index < topB.Index;
    }

    static int Depth(Placement at)
    {
        int depth = 0;
        for (var above = at.Parent; above is not null; above = above.Parent) depth++;
        return depth;
    }

    internal static void Enter(SceneObject root)
    {
        if (!root.IsDormant) Roots.Add(root.Placement);
    }

    internal static void Leave(SceneObject root) => Roots.Remove(root.Placement);

    internal static void Reset() => Roots.Clear();

    static void AddActive<T>(Placement at, List<T> found) where T : class
    {
        if (!at.Object.Active) return;
        foreach (var component in at.Object.Components)
            if (component is T fitting) found.Add(fitting);
        for (int i = 0; i < at.Children.Count; i++) AddActive(at.Children[i], found);
    }

    static SceneObject? Find(ReadOnlySpan<char> path, IReadOnlyList<Placement> among)
    {
        int slash = path.IndexOf('/');
        var name = slash < 0 ? path : path[..slash];
        for (int i = 0; i < among.Count; i++)
        {
            var thing = among[i].Object;
            if (!thing.Active || !name.SequenceEqual(thing.Name)) continue;
            if (slash < 0) return thing;
            if (Find(path[(slash + 1)..], among[i].Children) is { } found) return found;
        }
        return null;
    }

    static SceneObject? First(Predicate<SceneObject> fits)
    {
        for (int i = 0; i < Roots.Count; i++)
            if (First(Roots[i], fits) is { } found) return found;
        return null;
    }

    static SceneObject? First(Placement at, Predicate<SceneObject> fits)
    {
        if (!at.Object.Active) return null;
        if (fits(at.Object)) return at.Object;
        for (int i = 0; i < at.Children.Count; i++)
            if (First(at.Children[i], fits) is { } found) return found;
        return null;
    }
}
