using System;
using System.Collections.Generic;

namespace Engine.Visuals;

/// <summary>A part of a texture, as fractions of its size.</summary>
public readonly record struct AtlasPlace(Texture Texture, Rect Part);

/// <summary>
/// The shared texture of sprites, glyphs and a white spot: a change of texture costs the back end more than a hundred quads. Each
/// picture is added on first use. When the texture is full, a new one begins: code that keeps a place in it must compare
/// <see cref="Turn"/> to see whether the place is still valid.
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

    /// <summary>Must be called before the frame's first quad. Destroys the textures that became full in the last frame, which are no longer used.</summary>
    public static void BeginFrame()
    {
        foreach (var old in full) old.DestroyNow();
        full.Clear();
        Patchwork.BeginFrame();
    }

    /// <param name="draw">Paints the picture, as in <see cref="Patchwork.TryAdd"/>.</param>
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
        // The place is reduced to the middle of the white spot, so that every point of a plain quad has the same colour.
        white = white with { Part = new Rect(white.Part.Centre, white.Part.Centre) };
    }
}
