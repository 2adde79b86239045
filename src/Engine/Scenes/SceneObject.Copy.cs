using System;
using System.Collections.Generic;

namespace Engine.Scenes;

public sealed partial class SceneObject
{
    static readonly Stack<Dictionary<object, object>> spareMaps = new();

    /// <summary>
    /// Copies a template with its children and saved data, and wakes the copy under <paramref name="parent"/>. Position and rotation
    /// are in world space; null keeps those of the template. All hooks of creation have run when this returns.
    /// </summary>
    public static SceneObject Copy(SceneObject template, Placement? parent = null, Vec3? position = null, Quat? rotation = null)
    {
        ArgumentNullException.ThrowIfNull(template);
        int held = Dormancy.Suspend();
        SceneObject copy;
        try
        {
            copy = CopyTree(template, parent?.Usable(nameof(Copy)) == true ? parent : null);
        }
        finally
        {
            Dormancy.Resume(held);
        }
        if (position is { } p) copy.Placement.Position = p;
        if (rotation is { } r) copy.Placement.Rotation = r;
        copy.Wake();
        return copy;
    }

    /// <summary>Copies a template without waking the copy. While a <see cref="Dormancy"/> is held, the copy is a template again.</summary>
    internal static SceneObject CopyTree(SceneObject template, Placement? parent)
    {
        var copies = spareMaps.Count > 0 ? spareMaps.Pop() : new Dictionary<object, object>(ReferenceEqualityComparer.Instance);
        var copy = Shape(template, parent, copies);
        foreach (var (from, to) in copies)
            if (from is SceneComponent) SavedFields.Of(from.GetType()).Copy(from, to, copies);
        copies.Clear();
        spareMaps.Push(copies);
        return copy;
    }

    static SceneObject Shape(SceneObject template, Placement? parent, Dictionary<object, object> copies)
    {
        var placement = (Placement)Activator.CreateInstance(template.Placement.GetType())!;
        var copy = new SceneObject(template.Name, placement, parent, template.active)
        {
            Tag = template.Tag,
            Layer = template.Layer,
            KeptAcrossScenes = template.KeptAcrossScenes,
        };
        copies[template] = copy;
        copies[template.Placement] = placement;
        for (int i = 1; i < template.components.Count; i++)
        {
            var from = template.components[i];
            var component = (SceneComponent)Activator.CreateInstance(from.GetType())!;
            component.IsEnabled = from.IsEnabled;
            copy.Attach(component);
            copies[from] = component;
        }
        foreach (var child in template.Placement.Children) Shape(child.Object, placement, copies);
        return copy;
    }
}
