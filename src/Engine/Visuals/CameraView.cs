using System;
using System.Collections.Generic;

namespace Engine.Visuals;

/// <summary>On an object with a camera: called just before that camera is drawn.</summary>
public interface IBeforeDraw
{
    void OnBeforeDraw(CameraView camera);
}

/// <summary>
/// Sees the world from where it stands. A point on its picture is told as a share of the picture, 0 to 1 from
/// the lower left, or in pixels of the window; with it goes the depth, measured straight forward.
/// </summary>
public sealed class CameraView : SceneComponent
{
    public const string MainTag = "MainCamera";

    static readonly List<CameraView> all = new();

    /// <summary>Lower ones are drawn first.</summary>
    public float Depth;

    /// <summary>One bit for each layer that is drawn.</summary>
    public int Layers = -1;

    /// <summary>The part of the window that it fills.</summary>
    public Rect Viewport = Rect.Unit;

    /// <summary>From top to bottom, in degrees.</summary>
    public float Angle = 60;

    public bool IsOrthographic;

    /// <summary>Half the height that an orthographic camera sees.</summary>
    public float HalfHeight = 5;

    public float Near = 0.3f, Far = 1000;

    /// <summary>Clears the picture first; otherwise what was drawn before stays.</summary>
    public bool ClearsColour = true;
    public Colour ClearColour = Colour.Black;

    /// <summary>Null is the window.</summary>
    public Texture? Target;

    /// <summary>Its image steps can read how far away everything is.</summary>
    public bool KeepsDepth;

    /// <summary>A shader with which it draws all that is solid, and nothing else. Empty: it draws things as they look.</summary>
    public string Replacement = "";

    /// <summary>The one that is on and bears the tag <see cref="MainTag"/>.</summary>
    public static CameraView? Main
    {
        get
        {
            foreach (var camera in all)
                if (camera.Object.Tag == MainTag) return camera;
            return null;
        }
    }

    /// <summary>All that are on, in the order of drawing.</summary>
    public static IReadOnlyList<CameraView> All => all;

    /// <summary>Size of the picture that it draws.</summary>
    public Vec2 PixelSize => (Target is { } target ? new Vec2(target.Width, target.Height) : Screen.Size) * Viewport.Size;

    public float Aspect => PixelSize is { Y: > 0 } size ? size.X / size.Y : 1;

    /// <summary>From the world to the camera, z forward.</summary>
    public Matrix View => Matrix.From(Placement.Position, Placement.Rotation, Vec3.One).Inverse;

    public Vec3 ToViewport(Vec3 world)
    {
        Vec3 seen = View.Point(world);
        Vec2 half = HalfSizeAt(seen.Z);
        // Behind the camera the picture is upside down; on its plane there is none.
        return new Vec3(half.X == 0 ? 0.5f : 0.5f + seen.X / half.X * 0.5f, half.Y == 0 ? 0.5f : 0.5f + seen.Y / half.Y * 0.5f, seen.Z);
    }

    public Vec3 ToWorld(Vec3 viewport)
    {
        Vec2 half = HalfSizeAt(viewport.Z);
        Vec3 seen = new((viewport.X * 2 - 1) * half.X, (viewport.Y * 2 - 1) * half.Y, viewport.Z);
        return Placement.Position + Placement.Rotation * seen;
    }

    public Vec3 ToPixels(Vec3 world) => ViewportToPixels(ToViewport(world));
    public Vec3 PixelsToWorld(Vec3 pixels) => ToWorld(PixelsToViewport(pixels));

    public Vec3 ViewportToPixels(Vec3 viewport)
    {
        Vec2 from = Viewport.Min * FullSize, size = PixelSize;
        return new Vec3(from.X + viewport.X * size.X, from.Y + viewport.Y * size.Y, viewport.Z);
    }

    public Vec3 PixelsToViewport(Vec3 pixels)
    {
        Vec2 from = Viewport.Min * FullSize, size = PixelSize;
        return size.X <= 0 || size.Y <= 0 ? new Vec3(0, 0, pixels.Z)
            : new Vec3((pixels.X - from.X) / size.X, (pixels.Y - from.Y) / size.Y, pixels.Z);
    }

    /// <summary>What lies behind a pixel: from the near plane on, along a direction of length one.</summary>
    public (Vec3 From, Vec3 Along) RayAt(Vec2 pixels)
    {
        Vec3 near = PixelsToWorld(new Vec3(pixels.X, pixels.Y, Near)), far = PixelsToWorld(new Vec3(pixels.X, pixels.Y, Near + 1));
        return (near, (far - near).Normalized);
    }

    /// <summary>
    /// Draws once though it is switched off: at once when asked before another camera is drawn, else with the
    /// frame's end.
    /// </summary>
    public void DrawOnce() => HandOver.DrawOnce(this);

    internal static void ForgetAll() => all.Clear();

    /// <summary>By depth; equal ones keep the order in which they were switched on.</summary>
    internal static void Sort()
    {
        for (int i = 1; i < all.Count; i++)
            for (int at = i; at > 0 && all[at - 1].Depth > all[at].Depth; at--)
                (all[at - 1], all[at]) = (all[at], all[at - 1]);
    }

    internal override void OnSwitched()
    {
        if (IsOn) all.Add(this);
        else all.Remove(this);
    }

    internal bool Draws(int layer) => (Layers >> layer & 1) != 0;

    internal void Describe(CameraPicture picture)
    {
        picture.Name = Name;
        picture.View = View;
        picture.IsOrthographic = IsOrthographic;
        picture.Angle = Angle;
        picture.HalfHeight = HalfHeight;
        picture.Near = Near;
        picture.Far = Far;
        picture.Aspect = Aspect;
        picture.ViewportFrom = Viewport.Min;
        picture.ViewportTo = Viewport.Max;
        picture.ClearColour = ClearsColour ? ClearColour : null;
        picture.Target = Target;
        picture.Replacement = Replacement == "" ? null : Replacement;
    }

    Vec2 FullSize => Target is { } target ? new Vec2(target.Width, target.Height) : Screen.Size;

    Vec2 HalfSizeAt(float depth)
    {
        float half = IsOrthographic ? HalfHeight : depth * MathF.Tan(Angle * MathF.PI / 360);
        return new Vec2(half * Aspect, half);
    }
}
