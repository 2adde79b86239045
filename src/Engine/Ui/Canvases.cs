using System;
using System.Collections.Generic;
using Engine.Visuals;

namespace Engine.Ui;

/// <summary>A widget to draw. Its opacity, its clipping area and whether pointers can hit it also depend on the objects above it.</summary>
internal readonly record struct ShownWidget(Widget Widget, float Alpha, Rect Clip, bool TakesHits);

/// <summary>Goes through canvases in the order of drawing, to draw them and to find what pointers hit.</summary>
internal static class Canvases
{
    static readonly List<ShownWidget> shown = new();
    static readonly List<Canvas> onScreen = new(), inWorld = new();
    static readonly WidgetPainter painter = new();

    /// <summary>Adapts all canvases to new sizes of the window and cameras, and notifies layouts.</summary>
    public static void Fit()
    {
        var all = Drawable.All;
        for (int i = 0; i < all.Count; i++)
            if (all[i] is Canvas canvas) canvas.Fit();
        Layouts.NotifyResized();
    }

    public static void Draw(Canvas canvas, QuadWriter quads)
    {
        Gather(canvas, quads.Camera);
        painter.Begin(canvas.Top, quads);
        foreach (var widget in shown)
        {
            if (!widget.Widget.Draws || widget.Alpha <= 0) continue;
            try
            {
                if (painter.Enter(widget)) widget.Widget.Write(painter);
            }
            catch (Exception failure)
            {
                Log.Exception(failure, widget.Widget);
            }
        }
    }

    public static void Describe(Canvas canvas, List<string> lines)
    {
        Gather(canvas, canvas.Top.Camera);
        painter.Begin(canvas.Top, null);
        foreach (var widget in shown)
            if (widget.Widget.Draws && widget.Alpha > 0 && painter.Enter(widget))
                lines.Add(widget.Widget.Describe(widget.Alpha));
    }

    /// <summary>
    /// Finds all objects hit at a pixel, the topmost first: those on the screen before those in the world, later canvases before earlier ones.
    /// </summary>
    public static void Hit(Vec2 pixels, List<SceneObject> found, bool byMouse)
    {
        onScreen.Clear();
        inWorld.Clear();
        foreach (var thing in Drawable.All)
        {
            if (thing is not Canvas { IsDrawnAlone: true, Rect: not null } canvas || !IsInWindow(canvas.Top)) continue;
            var canvases = canvas.Top.StandsInWorld ? inWorld : onScreen;
            int at = canvases.Count;
            while (at > 0 && IsAbove(canvas, canvases[at - 1])) at--;
            canvases.Insert(at, canvas);
        }
        foreach (var canvas in onScreen) Hit(canvas, pixels, found, byMouse);
        foreach (var canvas in inWorld) Hit(canvas, pixels, found, byMouse);
    }

    /// <summary>Whether a canvas is seen in the window: not if its camera is off or draws into a texture.</summary>
    static bool IsInWindow(Canvas top) => top.StandsInWorld || top.Camera is null or { IsOn: true, Target: null };

    static bool IsAbove(Canvas a, Canvas b)
    {
        float depthA = a.Top.Camera?.Depth ?? float.MaxValue, depthB = b.Top.Camera?.Depth ?? float.MaxValue;
        return depthA != depthB ? depthA > depthB
            : a.Order != b.Order ? a.Order > b.Order : World.IsBefore(b.Placement, a.Placement);
    }

    static void Hit(Canvas canvas, Vec2 pixels, List<SceneObject> found, bool byMouse)
    {
        var top = canvas.Top;
        var camera = Canvas.CameraOf(canvas.Object);
        Gather(canvas, camera);
        for (int i = shown.Count - 1; i >= 0; i--)
        {
            var (widget, _, clip, takesHits) = shown[i];
            if (!takesHits || !widget.TakesHits || byMouse && !widget.TakesMouse || widget.Object.Placement is not RectPlacement rect) continue;
            // An element of no size would be hit everywhere: each point lies in the middle of it.
            if (rect.WorldScale is { X: 0 } or { Y: 0 } || Canvas.ToWorld(rect, pixels, camera) is not { } point) continue;
            if (!widget.Holds((Vec2)rect.ToLocal(point)) || !clip.Contains((Vec2)top.Placement.ToLocal(point))) continue;
            if (found.Count == 0 || found[^1] != widget.Object) found.Add(widget.Object);
        }
    }

    static void Gather(Canvas canvas, CameraView? camera)
    {
        shown.Clear();
        float alpha = 1;
        Rect clip = Rect.Endless;
        bool takesHits = true;
        // The objects above a canvas limit its opacity, its clipping area and its hits even if it is drawn by itself.
        if (canvas.Placement.Parent is { } parent) TakeFromAbove(parent, canvas.Top, ref alpha, ref clip, ref takesHits);
        Add(canvas.Placement, canvas, canvas.Top, camera, alpha, clip, takesHits);
    }

    static void TakeFromAbove(Placement at, Canvas top, ref float alpha, ref Rect clip, ref bool takesHits)
    {
        if (at.Parent is { } parent) TakeFromAbove(parent, top, ref alpha, ref clip, ref takesHits);
        var components = at.Object.Components;
        for (int i = 1; i < components.Count; i++) Take(components[i], top, ref alpha, ref clip, ref takesHits);
    }

    static void Take(SceneComponent component, Canvas top, ref float alpha, ref Rect clip, ref bool takesHits)
    {
        if (!component.IsOn) return;
        if (component is AlphaGroup group)
        {
            alpha = group.IgnoresParents ? group.Alpha : alpha * group.Alpha;
            takesHits = group.TakesHits && (takesHits || group.IgnoresParents);
        }
        else if (component is Mask mask) clip = clip.Common(mask.AreaOn(top));
        else if (component is Canvas canvas) takesHits &= canvas.TakesHits;
    }

    static void Add(Placement at, Canvas canvas, Canvas top, CameraView? camera, float alpha, Rect clip, bool takesHits)
    {
        var thing = at.Object;
        if (!thing.Active) return;
        var components = thing.Components;
        for (int i = 1; i < components.Count; i++)
        {
            if (components[i] is Canvas { IsOn: true } other && other != canvas && other.IsDrawnAlone) return;
            Take(components[i], top, ref alpha, ref clip, ref takesHits);
        }
        // Elements on layer 0 count as being on the layer of their canvas.
        if (camera is null || camera.Draws(thing.Layer == 0 ? top.Object.Layer : thing.Layer))
            for (int i = 1; i < components.Count; i++)
                if (components[i] is Widget { IsOn: true } widget) shown.Add(new ShownWidget(widget, alpha, clip, takesHits));
        var children = at.Children;
        for (int i = 0; i < children.Count; i++) Add(children[i], canvas, top, camera, alpha, clip, takesHits);
    }
}
