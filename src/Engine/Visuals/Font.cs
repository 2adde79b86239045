using System;
using System.IO;
using static StbTrueTypeSharp.StbTrueType;

namespace Engine.Visuals;

/// <summary>One font file. All lengths are multiples of the letter size.</summary>
internal sealed unsafe class Font
{
    readonly stbtt_fontinfo info;
    readonly float unit;

    Font(stbtt_fontinfo info)
    {
        this.info = info;
        unit = stbtt_ScaleForMappingEmToPixels(info, 1);
        int ascent, descent, gap;
        stbtt_GetFontVMetrics(info, &ascent, &descent, &gap);
        Ascent = ascent * unit;
        Descent = -descent * unit;
    }

    /// <summary>Height of the font above the baseline, as a multiple of the letter size.</summary>
    public float Ascent { get; }

    /// <summary>Depth of the font below the baseline, as a multiple of the letter size.</summary>
    public float Descent { get; }

    public static Font? Open(string file)
    {
        try
        {
            byte[] bytes = File.ReadAllBytes(file);
            int offset;
            fixed (byte* start = bytes) offset = stbtt_GetFontOffsetForIndex(start, 0);
            return offset >= 0 && CreateFont(bytes, offset) is { } info ? new Font(info) : null;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }

    /// <summary>Returns the number of a character's glyph; 0 if the font has none.</summary>
    public int Find(int character) => stbtt_FindGlyphIndex(info, character);

    public float Advance(int glyph)
    {
        int advance, bearing;
        stbtt_GetGlyphHMetrics(info, glyph, &advance, &bearing);
        return advance * unit;
    }

    /// <summary>Draws a glyph in white; its opacity is the covered part of each pixel. May be called on any thread.</summary>
    /// <param name="corner">Offset from the letter's place on the baseline to the lower left corner of the picture, in pixels.</param>
    public Pixels Draw(int glyph, int size, out Vec2 corner)
    {
        int left, top, right, bottom;
        stbtt_GetGlyphBitmapBox(info, glyph, unit * size, unit * size, &left, &top, &right, &bottom);
        int width = right - left, height = bottom - top;
        corner = new Vec2(left, -bottom);
        if (width <= 0 || height <= 0) return new Pixels(0, 0, []);
        var cover = new byte[width * height];
        lock (info)
            fixed (byte* start = cover) stbtt_MakeGlyphBitmap(info, start, width, height, width, unit * size, unit * size, glyph);
        var colours = new uint[width * height];
        for (int y = 0; y < height; y++)
            for (int x = 0; x < width; x++)
                colours[(height - 1 - y) * width + x] = 0xFFFFFF | (uint)cover[y * width + x] << 24;
        return new Pixels(width, height, colours);
    }
}
