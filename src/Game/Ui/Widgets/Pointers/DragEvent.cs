using System.Collections.Generic;
using Engine.Content;
using Engine.Ui;

namespace DravGame;

/// <summary>Makes an element draggable: a copy of it follows the pointer, above everything else on the canvas.</summary>
public sealed class DragEvent : SceneComponent, IBeginDrag, IDrag, IEndDrag
{
    const float Grown = 1.05f;

    /// <summary>Opacity of the copy of a dragged element, from 0 to 1.</summary>
    public float fade = 0.8f;

    public Listeners onDragBegin = new(), onDragEnd = new();

    /// <summary>Copies of the element that follow pointers, by pointer id.</summary>
    readonly Dictionary<int, SceneObject> draggingIcons = [];
    /// <summary>The element under each pointer, by pointer id. The dragged copy moves on the plane of that element.</summary>
    readonly Dictionary<int, RectPlacement> draggingPlanes = [];

    public bool IsDragged => draggingIcons.Count > 0;

    /// <summary>Returns the component of type <typeparamref name="T"/> on an object, else on the nearest object above it.</summary>
    public static T? FindInParents<T>(SceneObject? go) where T : class => go.Live()?.Above<T>();

    /// <summary>Starts to drag the element, unless another pointer is dragging it already.</summary>
    public void OnBeginDrag(PointerEvent e)
    {
        if (FindInParents<Canvas>(Object) is not { } canvas || draggingIcons.Count > 0 || Placement is not RectPlacement own) return;
        SceneObject icon = draggingIcons[e.Id] = SceneObject.Copy(Object, canvas.Placement);
        icon.Placement.Index = int.MaxValue;
        var rect = (RectPlacement)icon.Placement;
        rect.AnchorMin = rect.AnchorMax = new Vec2(0.5f, 0.5f);
        rect.SizeDelta = own.Size;
        rect.LocalScale = new Vec3(Grown, Grown, 0);
        var group = icon.Get<AlphaGroup>() ?? icon.Add<AlphaGroup>();
        (group.TakesHits, group.Alpha) = (false, fade);
        draggingPlanes[e.Id] = own;
        Follow(e, rect);
        onDragBegin.Call();
    }

    public void OnDrag(PointerEvent e)
    {
        if (draggingIcons.TryGetValue(e.Id, out SceneObject? icon) && icon.Live() is not null) Follow(e, (RectPlacement)icon.Placement);
    }

    public void OnEndDrag(PointerEvent e)
    {
        if (!draggingIcons.Remove(e.Id, out SceneObject? icon) || icon.Live() is null) return;
        icon.Destroy();
        onDragEnd.Call();
    }

    /// <summary>Ends a drag when the dragged element is switched off.</summary>
    public override void OnDisabled()
    {
        foreach (SceneObject icon in draggingIcons.Values) icon.Live()?.Destroy();
        draggingIcons.Clear();
    }

    void Follow(PointerEvent e, RectPlacement icon)
    {
        if (e.Under.Live()?.Placement is RectPlacement under) draggingPlanes[e.Id] = under;
        RectPlacement plane = draggingPlanes[e.Id];
        if (plane.IsDestroyed || Canvas.ToWorld(plane, e.Position, e.Camera) is not { } point) return;
        (icon.Position, icon.Rotation) = (point, plane.Rotation);
    }
}
