using System;
using System.Collections.Generic;

namespace Engine.Visuals;

/// <summary>A part of a texture, as shares of its size.</summary>
public readonly record struct AtlasPlace(Texture Texture, Rect Part);

/// <summary>
/// The one texture that holds sprites, glyphs and a white spot: a change of texture costs the back end more
/// than a hundred quads. Each is drawn into it on first use; when it is full it starts anew, and whoever keeps
/// a place looks at <see cref="Turn"/> to see whether that still holds.
/// </summary>
internal static class Atlas
{
    /// <summary>Each picture has a rim of its own edge colours, since smoothing looks beyond the edge.</summary>
    const int Size = 2048, Rim = 1;

    static readonly List<(int Y, int Height, int Used)> shelves = new();
    static readonly List<Texture> full = new();
    static Texture? texture;
    static int top;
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
    }

    public static AtlasPlace Add(Pixels pixels)
    {
        if (texture is null) StartAnew();
        if (pixels.Width > Size - 2 * Rim || pixels.Height > Size - 2 * Rim)
            return new AtlasPlace(new Texture("Large picture", pixels.Width, pixels.Height, pixels.Colours), Rect.Unit);
        if (!Find(pixels.Width + 2 * Rim, pixels.Height + 2 * Rim, out int x, out int y))
        {
            StartAnew();
            Find(pixels.Width + 2 * Rim, pixels.Height + 2 * Rim, out x, out y);
        }
        for (int row = -Rim; row < pixels.Height + Rim; row++) CopyRow(pixels, row, (y + Rim + row) * Size + x);
        texture!.Changed(y, pixels.Height + 2 * Rim);
        return new AtlasPlace(texture, new Rect((x + Rim) / (float)Size, (y + Rim) / (float)Size, pixels.Width / (float)Size, pixels.Height / (float)Size));
    }

    static void CopyRow(Pixels pixels, int row, int to)
    {
        var from = pixels.Colours.AsSpan(Math.Clamp(row, 0, pixels.Height - 1) * pixels.Width, pixels.Width);
        var into = texture!.Pixels.AsSpan(to, pixels.Width + 2 * Rim);
        into[0] = from[0];
        from.CopyTo(into[Rim..]);
        into[^1] = from[^1];
    }

    static void StartAnew()
    {
        if (texture is not null) full.Add(texture);
        texture = new Texture("Atlas", Size, Size, new uint[Size * Size]) { StartsBlank = true };
        shelves.Clear();
        top = 0;
        Turn++;
        white = Add(new Pixels(1, 1, [0xFFFFFFFF]));
        // Its middle only: every point of a plain quad has the same colour.
        white = white with { Part = new Rect(white.Part.Centre, white.Part.Centre) };
    }

    /// <summary>On the lowest shelf that is not much too high, else on a new one.</summary>
    static bool Find(int width, int height, out int x, out int y)
    {
        for (int i = 0; i < shelves.Count; i++)
        {
            var shelf = shelves[i];
            if (height > shelf.Height || height < shelf.Height * 3 / 4 || shelf.Used + width > Size) continue;
            x = shelf.Used;
            y = shelf.Y;
            shelves[i] = shelf with { Used = x + width };
            return true;
        }
        x = 0;
        y = top;
        if (top + height > Size) return false;
        shelves.Add((top, height, width));
        top += height;
        return true;
    }
}

/// <summary>Packed colours, lowest row first.</summary>
public readonly record struct Pixels(int Width, int Height, uint[] Colours);
