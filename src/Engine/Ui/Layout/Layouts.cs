using System;
using System.Collections.Generic;

namespace Engine.Ui;

/// <summary>A component that can tell how large its object would like to be.</summary>
public interface IPreferred
{
    float PreferredWidth { get; }

    /// <summary>Preferred height of the object at its current width, in units of the canvas.</summary>
    float PreferredHeight { get; }
}

/// <summary>A component that places or sizes rectangles.</summary>
public abstract class LayoutController : SceneComponent
{
    internal bool IsDirty;

    /// <summary>Marks this layout, which is then computed again before any rectangle is read.</summary>
    public void Refresh()
    {
        if (Object.Placement is RectPlacement rect) Layouts.Mark(this, rect);
    }

    internal override void OnSwitched()
    {
        if (!IsOn || Object.Placement is not RectPlacement rect) return;
        Layouts.Mark(this, rect);
        Layouts.WishChanged(rect);
    }

    internal abstract void Arrange(RectPlacement rect);
}

/// <summary>
/// Remembers which layouts must be computed again, and computes them as soon as a rectangle is read that may depend on them. Outer layouts come first,
/// since they set the size of the inner ones.
/// </summary>
internal static class Layouts
{
    static readonly List<LayoutController> marked = new();
    static readonly List<(RectPlacement Rect, Vec2 Size)> left = new();
    static LayoutController? working;

    public static void Reset()
    {
        marked.Clear();
        left.Clear();
        working = null;
    }

    public static void Mark(LayoutController controller, RectPlacement rect)
    {
        if (controller.IsDirty || controller == working || !controller.IsOn) return;
        controller.IsDirty = true;
        marked.Add(controller);
        rect.Loosen();
    }

    /// <summary>Called when an element's preferred size has changed. Marks its <see cref="SizeFitter"/> and the layout groups above it.</summary>
    public static void WishChanged(Placement at)
    {
        for (Placement? above = at; above is RectPlacement rect; above = above.Parent)
        {
            bool isFitted = Mark<SizeFitter>(rect), isPlaced = rect.Parent is RectPlacement parent && Mark<LayoutGroup>(parent);
            if (!isFitted && !isPlaced) return;
        }
    }

    public static void ChildrenChanged(RectPlacement rect)
    {
        if (Mark<LayoutGroup>(rect)) WishChanged(rect);
    }

    public static void Resized(RectPlacement rect)
    {
        if (rect.Parent is not RectPlacement parent || working is LayoutGroup && working.Placement == parent) return;
        if (Mark<LayoutGroup>(parent)) WishChanged(parent);
    }

    /// <summary>
    /// Called when a rectangle may get another size. Marks the layout group of its object, and remembers to notify the object's
    /// <see cref="IResized"/> components.
    /// </summary>
    public static void Leaving(RectPlacement rect, Vec2 size)
    {
        var components = rect.Object.Components;
        for (int i = 1; i < components.Count; i++)
        {
            if (components[i] is LayoutGroup group) Mark(group, rect);
            else if (components[i] is IResized && !rect.IsWatched)
            {
                rect.IsWatched = true;
                left.Add((rect, size));
            }
        }
    }

    public static void Settle()
    {
        if (marked.Count == 0 || working is not null) return;
        // The number of computed layouts is limited: two layouts that change each other again and again must not hold up the frame.
        for (int rounds = marked.Count + 1000; marked.Count > 0 && rounds > 0; rounds--)
        {
            var next = TakeOutermost();
            next.IsDirty = false;
            if (next.IsDestroyed || next.Object.Placement is not RectPlacement rect) continue;
            working = next;
            try { next.Arrange(rect); }
            catch (Exception failure) { Log.Exception(failure, next); }
            working = null;
        }
        foreach (var controller in marked) controller.IsDirty = false;
        marked.Clear();
    }

    public static void NotifyResized()
    {
        for (int i = 0; i < left.Count; i++)
        {
            var (rect, before) = left[i];
            rect.IsWatched = false;
            if (rect.IsDestroyed || rect.Size == before) continue;
            var components = rect.Object.Components;
            for (int c = 0; c < components.Count; c++)
            {
                if (components[c] is not IResized listener || !components[c].IsOn) continue;
                try { listener.OnResized(); }
                catch (Exception failure) { Log.Exception(failure, rect); }
            }
        }
        left.Clear();
    }

    /// <summary>Returns the size that a layout group uses for an element: the preferred one, unless a <see cref="LayoutSize"/> gives another.</summary>
    public static float Wish(RectPlacement rect, bool isWidth)
    {
        float wish = 0;
        var components = rect.Object.Components;
        for (int i = 1; i < components.Count; i++)
        {
            if (components[i] is LayoutSize fixedSize && (isWidth ? fixedSize.Width : fixedSize.Height) is >= 0 and var given) return given;
            if (components[i] is IPreferred sized && components[i].IsEnabled)
                wish = MathF.Max(wish, isWidth ? sized.PreferredWidth : sized.PreferredHeight);
        }
        return wish;
    }

    static bool Mark<T>(RectPlacement rect) where T : LayoutController
    {
        if (rect.Object.Get<T>() is not { IsOn: true } controller) return false;
        Mark(controller, rect);
        return true;
    }

    static LayoutController TakeOutermost()
    {
        int best = 0, least = int.MaxValue;
        for (int i = 0; i < marked.Count; i++)
        {
            int depth = 0;
            for (var at = marked[i].Placement.Parent; at is not null; at = at.Parent) depth++;
            if (depth >= least) continue;
            least = depth;
            best = i;
        }
        var taken = marked[best];
        marked.RemoveAt(best);
        return taken;
    }
}
