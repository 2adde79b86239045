using System.Collections.Generic;
using System.Globalization;
using System.IO;

namespace Engine.Visuals;

/// <summary>A letter: the first font that has it, its number in that font, and its advance as a multiple of the letter size.</summary>
internal readonly record struct Glyph(Font? Font, int Number, float Advance);

/// <summary>Picture of a letter for one size, in pixels. Its corner is an offset from the letter's place on the baseline.</summary>
internal readonly record struct GlyphPicture(AtlasPlace Place, Vec2 Corner, Vec2 Size);

/// <summary>
/// The system's fonts as a chain: the first font that has a letter draws it. They are also read without a window, so that texts
/// always have the same width.
/// </summary>
internal static class Fonts
{
    static readonly string[] latin =
    [
        "/usr/share/fonts/truetype/lato/Lato-Semibold.ttf",
        "/usr/share/fonts/truetype/dejavu/DejaVuSans.ttf", "/usr/share/fonts/dejavu-sans-fonts/DejaVuSans.ttf",
        "/usr/share/fonts/TTF/DejaVuSans.ttf", "/usr/share/fonts/truetype/noto/NotoSans-Regular.ttf",
        "/usr/share/fonts/truetype/liberation/LiberationSans-Regular.ttf", "C:/Windows/Fonts/segoeui.ttf",
        "/System/Library/Fonts/Supplemental/Arial.ttf",
    ];

    static readonly string[] bold =
    [
        "/usr/share/fonts/truetype/lato/Lato-Black.ttf",
        "/usr/share/fonts/truetype/dejavu/DejaVuSans-Bold.ttf", "/usr/share/fonts/dejavu-sans-fonts/DejaVuSans-Bold.ttf",
        "/usr/share/fonts/TTF/DejaVuSans-Bold.ttf", "/usr/share/fonts/truetype/noto/NotoSans-Bold.ttf",
        "/usr/share/fonts/truetype/liberation/LiberationSans-Bold.ttf", "C:/Windows/Fonts/segoeuib.ttf",
        "/System/Library/Fonts/Supplemental/Arial Bold.ttf",
    ];

    static readonly string[] chinese =
    [
        "/usr/share/fonts/truetype/droid/DroidSansFallbackFull.ttf", "/usr/share/fonts/truetype/droid/DroidSansFallback.ttf",
        "/usr/share/fonts-droid-fallback/truetype/DroidSansFallback.ttf", "/usr/share/fonts/truetype/wqy/wqy-microhei.ttc",
        "/usr/share/fonts/opentype/noto/NotoSansCJK-Regular.ttc", "C:/Windows/Fonts/msyh.ttc",
        "/System/Library/Fonts/STHeiti Light.ttc",
    ];

    /// <summary>Fonts with signs and scripts that the others lack, such as hearts, Hebrew and Georgian.</summary>
    static readonly string[] rare =
    [
        "/usr/share/fonts/truetype/dejavu/DejaVuSans.ttf", "/usr/share/fonts/dejavu-sans-fonts/DejaVuSans.ttf",
        "/usr/share/fonts/TTF/DejaVuSans.ttf", "C:/Windows/Fonts/seguisym.ttf", "/System/Library/Fonts/Apple Symbols.ttf",
    ];

    static List<Font>? plainChain, boldChain;
    static readonly Dictionary<int, Glyph> plainGlyphs = new(), boldGlyphs = new();
    static readonly Dictionary<(Font, int, int), GlyphPicture> pictures = new();
    static int turn;

    /// <summary>Height of the first font above the baseline, as a multiple of the letter size.</summary>
    public static float Ascent => Chain(false) is [var first, ..] ? first.Ascent : 0.93f;

    /// <summary>Depth of the first font below the baseline, as a multiple of the letter size.</summary>
    public static float Descent => Chain(false) is [var first, ..] ? first.Descent : 0.23f;

    public static Glyph Find(int character, bool isBold)
    {
        var glyphs = isBold ? boldGlyphs : plainGlyphs;
        if (glyphs.TryGetValue(character, out var known)) return known;
        return glyphs[character] = Search(character, Chain(isBold));
    }

    public static GlyphPicture Picture(in Glyph glyph, int size)
    {
        if (glyph.Font is null) return default;
        if (turn != Atlas.Turn) pictures.Clear();
        turn = Atlas.Turn;
        var key = (glyph.Font, glyph.Number, size);
        if (pictures.TryGetValue(key, out var picture)) return picture;
        var pixels = glyph.Font.Draw(glyph.Number, size, out Vec2 corner);
        if (pixels.Width > 0) picture = new GlyphPicture(Atlas.Add(pixels.Width, pixels.Height, pixels.CopyTo), corner, new Vec2(pixels.Width, pixels.Height));
        // Adding this picture may have started a new atlas, in which the pictures of all other letters are missing.
        if (turn != Atlas.Turn) pictures.Clear();
        turn = Atlas.Turn;
        return pictures[key] = picture;
    }

    static Glyph Search(int character, List<Font> chain)
    {
        foreach (var font in chain)
            if (font.Find(character) is > 0 and var number) return new Glyph(font, number, font.Advance(number));
        // An accent, or an invisible sign that changes the letter before it, is left out: a box in its place would only confuse.
        if (CharUnicodeInfo.GetUnicodeCategory(character) is UnicodeCategory.NonSpacingMark or UnicodeCategory.EnclosingMark or UnicodeCategory.Format)
            return default;
        // No font has the character: it is shown as the first font's sign for missing characters or, without any font, as a gap.
        return chain.Count > 0 ? new Glyph(chain[0], 0, chain[0].Advance(0)) : new Glyph(null, 0, character < 0x2E80 ? 0.6f : 1);
    }

    static List<Font> Chain(bool isBold)
    {
        if (isBold) return boldChain ??= [.. First(bold), .. Chain(false)];
        if (plainChain is not null) return plainChain;
        plainChain = [.. First(latin), .. First(chinese), .. First(rare)];
        if (plainChain.Count == 0) Log.Warning("No font was found: all texts stay empty");
        return plainChain;
    }

    static IEnumerable<Font> First(string[] files)
    {
        foreach (string file in files)
        {
            if (!File.Exists(file) || Font.Open(file) is not { } font) continue;
            yield return font;
            yield break;
        }
    }
}
