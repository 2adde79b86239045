using System;
using System.Collections.Generic;

namespace Engine.Visuals;

/// <summary>A component on a camera's object that is called just before the camera is drawn.</summary>
public interface IBeforeDraw
{
    void OnBeforeDraw(CameraView camera);
}

/// <summary>
/// A camera at its object's place. A point on its picture is given as fractions of the picture, from 0 to 1 from the lower left, or
/// in pixels of the window; its third number is the depth, measured straight forward.
/// </summary>
public sealed class CameraView : SceneComponent
{
    public const string MainTag = "MainCamera";

    static readonly List<CameraView> all = new();

    /// <summary>Place in the order of drawing: cameras with lower numbers are drawn first.</summary>
    public float Depth;

    /// <summary>One bit for each layer that the camera draws.</summary>
    public int Layers = -1;

    /// <summary>The part of the window that the picture fills, as fractions of its size.</summary>
    public Rect Viewport = Rect.Unit;

    /// <summary>Vertical field of view in degrees.</summary>
    public float Angle = 60;

    public bool IsOrthographic;

    /// <summary>Half the height of the area that an orthographic camera sees, in world units.</summary>
    public float HalfHeight = 5;

    public float Near = 0.3f, Far = 1000;

    /// <summary>Whether the picture is cleared first; otherwise what was drawn before stays.</summary>
    public bool ClearsColour = true;
    public Colour ClearColour = Colour.Black;

    /// <summary>Texture into which the camera draws; null for the window.</summary>
    public Texture? Target;

    /// <summary>Whether the image effects of this camera can read how far away each pixel is.</summary>
    public bool KeepsDepth;

    /// <summary>Shader with which the camera draws all solid objects, and nothing else. Empty for the objects' own materials.</summary>
    public string Replacement = "";

    /// <summary>The active camera with the tag <see cref="MainTag"/>; null if there is none.</summary>
    public static CameraView? Main
    {
        get
        {
            foreach (var camera in all)
                if (camera.Object.Tag == MainTag) return camera;
            return null;
        }
    }

    /// <summary>All active cameras, in the order of drawing.</summary>
    public static IReadOnlyList<CameraView> All => all;

    /// <summary>Size of the camera's picture in pixels.</summary>
    public Vec2 PixelSize => (Target is { } target ? new Vec2(target.Width, target.Height) : Screen.Size) * Viewport.Size;

    public float Aspect => PixelSize is { Y: > 0 } size ? size.X / size.Y : 1;

    /// <summary>Transformation from the world to the camera, with z forward.</summary>
    public Matrix View => Matrix.From(Placement.Position, Placement.Rotation, Vec3.One).Inverse;

    public Vec3 ToViewport(Vec3 world)
    {
        Vec3 seen = View.Point(world);
        Vec2 half = HalfSizeAt(seen.Z);
        // With perspective, points behind the camera come out mirrored, and those exactly beside it in the middle of the picture.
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

    /// <summary>Returns the ray behind a pixel: its start on the near plane, and its direction with length 1.</summary>
    public (Vec3 From, Vec3 Along) RayAt(Vec2 pixels)
    {
        Vec3 near = PixelsToWorld(new Vec3(pixels.X, pixels.Y, Near)), far = PixelsToWorld(new Vec3(pixels.X, pixels.Y, Near + 1));
        return (near, (far - near).Normalized);
    }

    /// <summary>
    /// Lets the camera draw one picture although it is switched off: immediately if the current frame is just being drawn, otherwise when the scene is next
    /// drawn.
    /// </summary>
    public void DrawOnce() => HandOver.DrawOnce(this);

    internal static void ForgetAll() => all.Clear();

    /// <summary>Sorts the cameras by <see cref="Depth"/>; equal ones keep the order in which they were switched on.</summary>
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
