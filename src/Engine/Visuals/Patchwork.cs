using System;
using System.Buffers;
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;

namespace Engine.Visuals;

/// <summary>
/// A texture that consists of many pictures, which are drawn when the back end needs them. Each has a border in the colours of its
/// edge, since filtering reads pixels beyond the edge.
/// </summary>
public sealed class Patchwork(string name, int width, int height) : Texture(name, width, height)
{
    const int Rim = 1, FewPixels = 64 * 1024;

    /// <summary>Largest number of pixels of a picture whose array is kept for the next one. Only backgrounds have more, which are drawn once.</summary>
    const int MostKept = 1024 * 1024;

    sealed class Picture
    {
        public int X, Y, Width, Height;
        public required Action<Pixels> Draw;
        public uint[]? Drawn;
    }

    /// <summary>The pictures that were added to any texture in this frame. A new screen has many, which are drawn in parallel.</summary>
    static readonly List<Picture> fresh = new();

    readonly List<(int Y, int Height, int Used)> shelves = new();
    readonly List<Picture> pictures = new();
    int top, taken;

    internal static void BeginFrame() => fresh.Clear();

    /// <summary>Makes a texture for a single picture.</summary>
    internal static AtlasPlace Of(string name, int width, int height, Action<Pixels> draw)
    {
        var patchwork = new Patchwork(name, width + 2 * Rim, height + 2 * Rim);
        patchwork.TryAdd(width, height, draw, out Rect part);
        return new AtlasPlace(patchwork, part);
    }

    /// <summary>Adds a picture. Returns false if the texture has no room for it.</summary>
    /// <param name="draw">Fills blank pixels. Called on any thread, and again if the back end has dropped the texture meanwhile.</param>
    internal bool TryAdd(int width, int height, Action<Pixels> draw, out Rect part)
    {
        part = default;
        if (!Find(width + 2 * Rim, height + 2 * Rim, out int x, out int y)) return false;
        part = new Rect((x + Rim) / (float)Width, (y + Rim) / (float)Height, width / (float)Width, height / (float)Height);
        var picture = new Picture { X = x, Y = y, Width = width, Height = height, Draw = draw };
        pictures.Add(picture);
        fresh.Add(picture);
        Changed();
        return true;
    }

    /// <summary>Passes the back end all pictures that were added since the last call. Most arrays of pixels are reused afterwards.</summary>
    /// <param name="anew">Whether to pass all pictures, because the back end has none yet.</param>
    public void TakePatches(bool anew, Action<Patch> upload)
    {
        if (anew) taken = 0;
        for (int i = taken; i < pictures.Count; i++)
            if (!fresh.Contains(pictures[i])) fresh.Add(pictures[i]);
        // Drawing on several threads is only worth it when there is much to draw.
        if (fresh.Sum(static picture => picture.Width * picture.Height) > FewPixels) Parallel.ForEach(fresh, Draw);
        else fresh.ForEach(Draw);
        fresh.Clear();
        for (; taken < pictures.Count; taken++)
        {
            var picture = pictures[taken];
            upload(new Patch(picture.X, picture.Y, picture.Width + 2 * Rim, picture.Height + 2 * Rim, picture.Drawn!));
            if (picture.Drawn!.Length <= MostKept) ArrayPool<uint>.Shared.Return(picture.Drawn);
            picture.Drawn = null;
        }
    }

    static void Draw(Picture picture)
    {
        if (picture.Drawn is not null) return;
        picture.Drawn = Blank((picture.Width + 2 * Rim) * (picture.Height + 2 * Rim));
        var pixels = new Pixels(picture.Width, picture.Height, picture.Drawn, Rim);
        picture.Draw(pixels);
        FillRim(pixels);
    }

    static uint[] Blank(int count)
    {
        if (count > MostKept) return new uint[count];
        uint[] colours = ArrayPool<uint>.Shared.Rent(count);
        Array.Clear(colours);
        return colours;
    }

    static void FillRim(in Pixels pixels)
    {
        int across = pixels.Width + 2 * Rim, last = (pixels.Height + Rim) * across;
        for (int first = across; first < last; first += across)
        {
            pixels.Colours[first] = pixels.Colours[first + Rim];
            pixels.Colours[first + across - 1] = pixels.Colours[first + across - 1 - Rim];
        }
        Array.Copy(pixels.Colours, across, pixels.Colours, 0, across);
        Array.Copy(pixels.Colours, last - across, pixels.Colours, last, across);
    }

    /// <summary>Finds room for a picture. Pictures stand in rows: it goes to the lowest row that is not much too high, otherwise to a new one.</summary>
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
        if (top + height > Height) return false;
        shelves.Add((top, height, width));
        top += height;
        return true;
    }
}

/// <summary>The pixels of a picture as packed colours, lowest row first.</summary>
/// <param name="Rim">Number of further pixels on each side, which do not belong to the picture.</param>
public readonly record struct Pixels(int Width, int Height, uint[] Colours, int Rim = 0)
{
    public Span<uint> Row(int y) => Colours.AsSpan((y + Rim) * (Width + 2 * Rim) + Rim, Width);

    /// <param name="others">Pixels of a picture of the same size.</param>
    public void CopyTo(Pixels others)
    {
        for (int y = 0; y < Height; y++) Row(y).CopyTo(others.Row(y));
    }
}

/// <summary>New pixels for a part of a texture, whose lower left corner is at X and Y. The array may be longer than necessary.</summary>
public readonly record struct Patch(int X, int Y, int Width, int Height, uint[] Colours);
