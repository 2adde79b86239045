using System;
using System.Collections.Generic;

namespace Engine.Visuals;

/// <summary>A part of a texture, as shares of its size.</summary>
public readonly record struct AtlasPlace(Texture Texture, Rect Part);

/// <summary>
/// The one texture that holds sprites, glyphs and a white spot: a change of texture costs the back end more
/// than a hundred quads. Each comes into it on first use; when it is full it starts anew, and whoever keeps
/// a place looks at <see cref="Turn"/> to see whether that still holds.
/// </summary>
internal static class Atlas
{
    const int Size = 2048;

    static readonly List<Texture> full = new();
    static Patchwork? texture;
    static AtlasPlace white;

    public static int Turn { get; private set; } = 1;

    public static AtlasPlace White
    {
        get
        {
            if (texture is null) StartAnew();
            return white;
        }
    }

    /// <summary>Before the frame's first quad. Nothing refers any more to what was full in the last frame.</summary>
    public static void BeginFrame()
    {
        foreach (var old in full) old.DestroyNow();
        full.Clear();
        Patchwork.BeginFrame();
    }

    /// <param name="draw">As in <see cref="Patchwork.TryAdd"/>.</param>
    public static AtlasPlace Add(int width, int height, Action<Pixels> draw)
    {
        if (texture is null) StartAnew();
        if (!texture!.TryAdd(width, height, draw, out Rect part))
        {
            StartAnew();
            texture.TryAdd(width, height, draw, out part);
        }
        return new AtlasPlace(texture, part);
    }

    static void StartAnew()
    {
        if (texture is not null) full.Add(texture);
        texture = new Patchwork("Atlas", Size, Size);
        Turn++;
        white = Add(1, 1, static pixels => pixels.Row(0)[0] = 0xFFFFFFFF);
        // Its middle only: every point of a plain quad has the same colour.
        white = white with { Part = new Rect(white.Part.Centre, white.Part.Centre) };
    }
}
