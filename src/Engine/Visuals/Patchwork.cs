using System;
using System.Collections.Generic;
using System.Threading.Tasks;

namespace Engine.Visuals;

/// <summary>A texture that many small pictures share. Each has a rim of its own edge colours, since smoothing looks beyond the edge.</summary>
public sealed class Patchwork(string name, int size) : Texture(name, size, size)
{
    const int Rim = 1;

    readonly List<(int Y, int Height, int Used)> shelves = new();
    readonly List<(int X, int Y, Func<Pixels> Draw)> added = new();
    int top;

    /// <summary>False when it is too full for it.</summary>
    /// <param name="draw">Is called once the back end wants the picture, on any thread.</param>
    internal bool TryAdd(int width, int height, Func<Pixels> draw, out Rect part)
    {
        part = default;
        if (!Find(width + 2 * Rim, height + 2 * Rim, out int x, out int y)) return false;
        part = new Rect((x + Rim) / (float)Width, (y + Rim) / (float)Height, width / (float)Width, height / (float)Height);
        added.Add((x, y, draw));
        Changed();
        return true;
    }

    /// <summary>
    /// For the back end: what has come since it last asked. All are drawn side by side, since a new screen has many at once.
    /// </summary>
    public Patch[] TakePatches()
    {
        var patches = new Patch[added.Count];
        Parallel.For(0, patches.Length, i => patches[i] = new Patch(added[i].X, added[i].Y, WithRim(added[i].Draw())));
        added.Clear();
        return patches;
    }

    static Pixels WithRim(Pixels pixels)
    {
        int width = pixels.Width + 2 * Rim, height = pixels.Height + 2 * Rim;
        var colours = new uint[width * height];
        for (int y = 0; y < height; y++)
        {
            var from = pixels.Colours.AsSpan(Math.Clamp(y - Rim, 0, pixels.Height - 1) * pixels.Width, pixels.Width);
            var row = colours.AsSpan(y * width, width);
            row[0] = from[0];
            from.CopyTo(row[Rim..]);
            row[^1] = from[^1];
        }
        return new Pixels(width, height, colours);
    }

    /// <summary>On the lowest shelf that is not much too high, else on a new one.</summary>
    bool Find(int width, int height, out int x, out int y)
    {
        for (int i = 0; i < shelves.Count; i++)
        {
            var shelf = shelves[i];
            if (height > shelf.Height || height < shelf.Height * 3 / 4 || shelf.Used + width > Width) continue;
            x = shelf.Used;
            y = shelf.Y;
            shelves[i] = shelf with { Used = x + width };
            return true;
        }
        x = 0;
        y = top;
        if (width > Width || top + height > Height) return false;
        shelves.Add((top, height, width));
        top += height;
        return true;
    }
}

/// <summary>Packed colours, lowest row first.</summary>
public readonly record struct Pixels(int Width, int Height, uint[] Colours);

/// <summary>A picture that belongs into a texture, with its lower left corner at this pixel.</summary>
public readonly record struct Patch(int X, int Y, Pixels Pixels);
