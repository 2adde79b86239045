using System;
using System.Collections.Generic;

namespace Engine.Visuals;

/// <summary>
/// One frame as the back end draws it: culled, sorted, clipped, laid out. One object, reused.
/// </summary>
public sealed class FramePicture
{
    readonly List<CameraPicture> spare = new();

    public int Width { get; set; }
    public int Height { get; set; }

    public FramePicture() => Quads = new QuadWriter(Corners);

    /// <summary>In the order of drawing.</summary>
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

    /// <summary>What is shown, a line each, in the order of drawing: kind, path, place, colour, text.</summary>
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

    /// <summary>From the world to the camera, z forward.</summary>
    public Matrix View;

    public bool IsOrthographic;

    /// <summary>Vertical, in degrees.</summary>
    public float Angle;

    /// <summary>Half the height that an orthographic camera sees.</summary>
    public float HalfHeight;

    public float Near, Far;

    /// <summary>Width by height of what it draws.</summary>
    public float Aspect;

    /// <summary>The part of the window or target, 0 to 1, from the lower left.</summary>
    public Vec2 ViewportFrom, ViewportTo;

    /// <summary>Null: what stands there stays, only depth is cleared.</summary>
    public Colour? ClearColour;

    /// <summary>Null: the window.</summary>
    public Texture? Target;

    /// <summary>Everything solid is drawn with this shader instead of its own, and nothing else is drawn.</summary>
    public string? Replacement;

    /// <summary>Sorted by material, so that the back end changes little.</summary>
    public readonly List<MeshDraw> Solids = new();

    /// <summary>Back to front: single meshes and runs of quads that stand in the world.</summary>
    public readonly List<SeeThroughDraw> SeeThrough = new();

    /// <summary>
    /// Where there are image steps, the camera draws into this whole texture first; the last step puts the
    /// image into the viewport.
    /// </summary>
    public Texture? FirstImage;

    public readonly List<ImageDraw> ImageSteps = new();

    /// <summary>Last, without depth, in pixels from the lower left of the viewport: the screen canvases.</summary>
    public readonly List<QuadRun> Overlay = new();

    /// <summary>What is drawn, in order, for those who want to read the picture.</summary>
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

/// <param name="Bones">Of a <see cref="Figure"/>: where each of them stands in the world.</param>
public readonly record struct MeshDraw(Mesh Mesh, Material Material, Matrix Place, Colour Tint, Matrix[]? Bones = null);

/// <summary>Either one mesh or a run of quads.</summary>
public readonly record struct SeeThroughDraw(MeshDraw? Mesh, QuadRun Quads);

/// <summary>
/// <paramref name="Count"/> quads from quad number <paramref name="First"/> on, all with one texture. They
/// are clipped already.
/// </summary>
public readonly record struct QuadRun(Texture Texture, int First, int Count, bool AddsLight = false);

/// <summary>
/// From one image to another, filling it, through a shader or as a plain copy. To null is the camera's viewport
/// in its target.
/// </summary>
/// <param name="IsLaidOver">See-through pixels leave what is there.</param>
public readonly record struct ImageDraw(Texture From, Texture? To, Material? Material, int Pass, bool IsLaidOver = false);

public struct Corner
{
    public Vec3 Point;
    public Vec2 TexturePlace;
    public uint Colour;
}

/// <summary>A growing array that the back end uploads as it is.</summary>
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
