using System.Collections.Generic;
using Engine.Content;
using Engine.Ui;

namespace DravGame;

/// <summary>Can be dragged: a copy of it goes with the pointer, over everything else on its canvas.</summary>
public sealed class DragEvent : SceneComponent, IBeginDrag, IDrag, IEndDrag
{
    const float Grown = 1.05f;

    /// <summary>How solid the copy is.</summary>
    public float fade = 0.8f;

    public Listeners onDragBegin = new(), onDragEnd = new();

    /// <summary>By pointer, and on which element's plane it moves.</summary>
    readonly Dictionary<int, SceneObject> draggingIcons = [];
    readonly Dictionary<int, RectPlacement> draggingPlanes = [];

    /// <summary>On the thing itself or on the nearest one above it.</summary>
    public static T? FindInParents<T>(SceneObject? go) where T : class => go.Live()?.Above<T>();

    /// <summary>One pointer at a time.</summary>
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

    /// <summary>Ends a drag that leads nowhere any more.</summary>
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
