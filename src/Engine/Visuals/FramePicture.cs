using System;
using System.Collections.Generic;

namespace Engine.Visuals;

/// <summary>
/// One frame as the back end draws it: culled, sorted, clipped and laid out. The object is reused for each frame.
/// </summary>
public sealed class FramePicture
{
    readonly List<CameraPicture> spare = new();

    public int Width { get; set; }
    public int Height { get; set; }

    public FramePicture() => Quads = new QuadWriter(Corners);

    /// <summary>The pictures of all cameras, in the order of drawing.</summary>
    public List<CameraPicture> Cameras { get; } = new();

    /// <summary>The corners of all quads of the frame, four each: lower left, upper left, upper right, lower right.</summary>
    public CornerList Corners { get; } = new();

    internal QuadWriter Quads { get; }

    public void Clear(int width, int height)
    {
        Width = width;
        Height = height;
        foreach (var camera in Cameras) camera.Clear();
        spare.AddRange(Cameras);
        Cameras.Clear();
        Corners.Clear();
    }

    /// <summary>Returns one line for each object that is shown, in the order of drawing: kind, path, position, colour, text.</summary>
    public string ToText()
    {
        var lines = new List<string>();
        foreach (var camera in Cameras)
        {
            lines.Add($"[{camera.Name}]");
            foreach (var thing in camera.Shown) thing.Describe(lines);
        }
        return string.Join('\n', lines);
    }

    public CameraPicture AddCamera()
    {
        var camera = spare.Count > 0 ? spare[^1] : new CameraPicture();
        if (spare.Count > 0) spare.RemoveAt(spare.Count - 1);
        Cameras.Add(camera);
        return camera;
    }
}

public sealed class CameraPicture
{
    public string Name = "";

    /// <summary>Transformation from the world to the camera, with z forward.</summary>
    public Matrix View;

    public bool IsOrthographic;

    /// <summary>Vertical field of view in degrees.</summary>
    public float Angle;

    /// <summary>Half the height of the area that an orthographic camera sees, in world units.</summary>
    public float HalfHeight;

    public float Near, Far;

    /// <summary>Width of the picture divided by its height.</summary>
    public float Aspect;

    /// <summary>Lower left corner of the viewport, as fractions of the window or target.</summary>
    public Vec2 ViewportFrom;

    /// <summary>Upper right corner of the viewport, as fractions of the window or target.</summary>
    public Vec2 ViewportTo;

    /// <summary>Colour that clears the picture; null keeps earlier drawings, and clears only the depth.</summary>
    public Colour? ClearColour;

    /// <summary>Texture into which the camera draws; null for the window.</summary>
    public Texture? Target;

    /// <summary>Shader with which all solid objects are drawn, and nothing else; null for the objects' own materials.</summary>
    public string? Replacement;

    /// <summary>Solid meshes, sorted by material so that the back end rarely changes its state.</summary>
    public readonly List<MeshDraw> Solids = new();

    /// <summary>Transparent meshes and runs of quads in the world, back to front.</summary>
    public readonly List<SeeThroughDraw> SeeThrough = new();

    /// <summary>Texture into which the camera draws before its image is changed or enlarged; null if it draws into its target directly.</summary>
    public Texture? FirstImage;

    public readonly List<ImageDraw> ImageSteps = new();

    /// <summary>Quads of the screen canvases, drawn last and without depth, in pixels from the lower left corner of the viewport.</summary>
    public readonly List<QuadRun> Overlay = new();

    /// <summary>All drawn objects in order, for <see cref="FramePicture.ToText"/>.</summary>
    internal readonly List<Drawable> Shown = new();

    public void Clear()
    {
        Solids.Clear();
        SeeThrough.Clear();
        Overlay.Clear();
        ImageSteps.Clear();
        Shown.Clear();
        Target = FirstImage = null;
        Replacement = null;
        ClearColour = null;
    }
}

/// <param name="Bones">For a <see cref="Figure"/>, the place of each bone in the world; otherwise null.</param>
public readonly record struct MeshDraw(Mesh Mesh, Material Material, Matrix Place, Colour Tint, Matrix[]? Bones = null);

/// <summary>A transparent part of the picture: either one mesh or a run of quads.</summary>
public readonly record struct SeeThroughDraw(MeshDraw? Mesh, QuadRun Quads);

/// <summary>
/// A run of <paramref name="Count"/> quads from quad number <paramref name="First"/> on. All have one texture and are clipped already.
/// </summary>
public readonly record struct QuadRun(Texture Texture, int First, int Count, bool AddsLight = false);

/// <summary>
/// Draws one image over the whole of another, through a shader or as a plain copy. If <paramref name="To"/> is null, it fills the
/// camera's viewport.
/// </summary>
/// <param name="IsLaidOver">Whether the earlier image stays visible behind transparent pixels.</param>
public readonly record struct ImageDraw(Texture From, Texture? To, Material? Material, int Pass, bool IsLaidOver = false);

public struct Corner
{
    public Vec3 Point;
    public Vec2 TexturePlace;
    public uint Colour;
}

/// <summary>A growing array of the corners of quads, which the back end uploads as it is.</summary>
public sealed class CornerList
{
    public Corner[] Items { get; private set; } = new Corner[4096];
    public int Count { get; private set; }
    public int Quads => Count / 4;

    public void Clear() => Count = 0;

    public void Add(Vec3 point, Vec2 texturePlace, uint colour)
    {
        if (Count == Items.Length)
        {
            var larger = new Corner[Count * 2];
            Array.Copy(Items, larger, Count);
            Items = larger;
        }
        Items[Count++] = new Corner { Point = point, TexturePlace = texturePlace, Colour = colour };
    }
}
