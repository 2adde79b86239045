using System;
using System.Collections.Generic;
using Engine.Visuals;

namespace Engine.Ui;

/// <summary>
/// Draws the widgets below it. It covers the picture of its camera and is placed in pixels: its lower left corner is the origin
/// and its scale the canvas scale. With <see cref="StandsInWorld"/> it is an object in the world instead.
/// </summary>
public sealed class Canvas : Drawable
{
    /// <summary>True for a canvas that has a place in the world, where cameras see it like any other object.</summary>
    public bool StandsInWorld;

    /// <summary>
    /// For a canvas in the world: distance in world units by which its widgets are drawn nearer to the camera, so that the ground does not
    /// hide them.
    /// </summary>
    public float Lift;

    /// <summary>True for a canvas with a drawing order of its own. Otherwise a canvas below another one is drawn as a part of it.</summary>
    public bool OverridesOrder;

    /// <summary>False lets pointers pass through all widgets of the canvas.</summary>
    public bool TakesHits = true;

    [Saved] CameraView? camera;
    [Saved] Vec2 reference = new(1334, 750);
    [Saved] float match;

    /// <summary>The camera whose picture the canvas covers; null for a canvas that is drawn on top of what all cameras show.</summary>
    public CameraView? Camera
    {
        get => camera.Live();
        set
        {
            camera = value;
            Fit();
        }
    }

    /// <summary>Size of the window in pixels for which the canvas is designed.</summary>
    public Vec2 Reference
    {
        get => reference;
        set
        {
            reference = value;
            Fit();
        }
    }

    /// <summary>How the canvas scale follows the size of the picture: 0 by its width, 1 by its height.</summary>
    public float Match
    {
        get => match;
        set
        {
            match = value;
            Fit();
        }
    }

    /// <summary>Pixels for each unit of the canvas.</summary>
    public float Scale
    {
        get
        {
            Vec2 size = PixelSize;
            return MathF.Pow(MathF.Max(size.X, 1) / reference.X, 1 - match) * MathF.Pow(MathF.Max(size.Y, 1) / reference.Y, match);
        }
    }

    public RectPlacement? Rect => Object.Placement as RectPlacement;

    /// <summary>The topmost canvas above this one; the canvas itself if there is none above it.</summary>
    public Canvas Top
    {
        get
        {
            var top = this;
            while (top.Placement.Parent?.Object.Above<Canvas>() is { } above) top = above;
            return top;
        }
    }

    /// <summary>Returns the nearest canvas that holds an element; null if there is none.</summary>
    public static Canvas? Of(Placement at) => at.Object.Above<Canvas>();

    /// <summary>Returns the camera through which an element is seen and pressed; null for an element that is drawn on top of what all cameras show.</summary>
    internal static CameraView? CameraOf(SceneObject? element) =>
        element is null ? null : Of(element.Placement)?.Top is not { } top ? null : top.StandsInWorld ? top.Camera ?? CameraView.Main : top.Camera;

    /// <summary>
    /// Returns the point on an element's plane that is seen at a pixel of the window; null where the plane is seen from its edge or
    /// lies behind the camera.
    /// </summary>
    public static Vec3? ToWorld(RectPlacement plane, Vec2 pixels, CameraView? camera)
    {
        if (Of(plane)?.Top is { StandsInWorld: false } top) return pixels - top.Origin;
        if ((camera ?? CameraView.Main) is not { } eye) return null;
        var (from, along) = eye.RayAt(pixels);
        Vec3 normal = plane.Forward;
        float slant = Vec3.Dot(along, normal);
        if (MathF.Abs(slant) < 1e-6f) return null;
        float distance = Vec3.Dot(plane.Position - from, normal) / slant;
        return distance < 0 ? null : from + along * distance;
    }

    /// <summary>Returns the result of <see cref="ToWorld"/> in the element's own coordinates, whose origin is its pivot.</summary>
    public static Vec2? ToLocal(RectPlacement plane, Vec2 pixels, CameraView? camera) =>
        ToWorld(plane, pixels, camera) is { } point ? (Vec2)plane.ToLocal(point) : null;

    /// <summary>Returns where the middle of an element, or an object in the world, is seen in the window, in pixels.</summary>
    public static Vec2 PixelsOf(SceneObject thing)
    {
        var rect = thing.Placement as RectPlacement;
        Vec3 middle = rect?.ToWorld(rect.Rect.Centre) ?? thing.Placement.Position;
        if (Of(thing.Placement)?.Top is { StandsInWorld: false } screen) return (Vec2)middle + screen.Origin;
        return CameraView.Main is { } camera ? (Vec2)camera.ToPixels(middle)
            : throw new InvalidOperationException($"No main camera sees {thing.Name}");
    }

    /// <summary>Lower left corner of the camera's picture in the window, in pixels.</summary>
    internal Vec2 Origin => Camera is { Target: null } seen ? seen.Viewport.Min * Screen.Size : Vec2.Zero;

    internal override bool IsOnScreen => Rect is not null && IsDrawnAlone && !Top.StandsInWorld;
    internal override CameraView? ScreenCamera => Top.Camera;

    /// <summary>Whether the canvas is drawn by itself, not as a part of the canvas above it.</summary>
    internal bool IsDrawnAlone => OverridesOrder || Top == this;

    internal override void OnSwitched()
    {
        base.OnSwitched();
        if (IsOn && Rect is null) Log.Error("A canvas shows nothing on an object without a rectangle", this);
        if (IsOn) Fit();
    }

    /// <summary>Adapts the canvas to the size of its camera's picture.</summary>
    internal void Fit()
    {
        if (StandsInWorld || Object?.IsDormant != false || Rect is not { } rect || Top != this) return;
        Vec2 pixels = PixelSize;
        float scale = Scale;
        rect.AnchorMin = rect.AnchorMax = Vec2.Zero;
        rect.SizeDelta = pixels / scale;
        if (rect.LocalScale != Vec3.One * scale) rect.LocalScale = Vec3.One * scale;
        Vec3 position = pixels * rect.Pivot;
        if (rect.Position != position) rect.Position = position;
    }

    internal override bool Measure(out Vec3 centre, out float radius)
    {
        centre = default;
        radius = 0;
        if (Rect is not { } rect || !IsDrawnAlone) return false;
        centre = (rect.WorldCorner(0) + rect.WorldCorner(2)) * 0.5f;
        radius = Vec3.Distance(rect.WorldCorner(0), centre);
        return radius > 0;
    }

    internal override void Write(QuadWriter quads) => Canvases.Draw(this, quads);

    internal override void Describe(List<string> lines) => Canvases.Describe(this, lines);

    Vec2 PixelSize => Camera is { } seen ? seen.PixelSize : Screen.Size;
}
