using System;
using System.Collections.Generic;
using System.Globalization;
using Engine.Running;
using Engine.Visuals;

namespace Engine.Ui;

/// <summary>One character with its position. Markup and blanks have no picture; markup has no width either.</summary>
internal struct Letter
{
    public Glyph Glyph;
    public float X, Width, Size;
    public int Line;

    /// <summary>Colour that markup gives the character; null for none.</summary>
    public Colour? Colour;

    public bool IsMarkup, IsBlank;
}

internal struct TextLine
{
    public int First, End;
    public float Width, Height;

    /// <summary>Distance from the upper edge of the text down to the baseline of this line, in units of the canvas.</summary>
    public float Base;
}

/// <summary>Breaks a text into lines and computes the position of each character from the upper left.</summary>
internal sealed class TextLayout
{
    const string NeverFirst = ",.;:!?)]}%»”’…，。；：！？）】》」』、·～";
    const string NeverLast = "([{«“‘（【《「『";

    public Letter[] Letters = [];
    public readonly List<TextLine> Lines = new();
    public int Count;
    public float Width, Height;

    readonly Stack<Colour?> colours = new();
    readonly Stack<float> sizes = new();
    int bolds;

    /// <summary>True between the tags &lt;key&gt; and &lt;/key&gt;, whose letters name keys.</summary>
    bool isKey;

    /// <param name="room">Width at which lines break; infinite for lines that end only at line breaks of the text.</param>
    public void Lay(string text, float size, bool isBold, bool hasMarkup, float room)
    {
        Read(text, size, isBold, hasMarkup);
        BreakLines(text, room);
        Width = Height = 0;
        for (int i = 0; i < Lines.Count; i++)
        {
            var line = Lines[i];
            float largest = line.First < line.End ? 0 : size, at = 0;
            for (int c = line.First; c < line.End; c++)
            {
                ref var letter = ref Letters[c];
                letter.Line = i;
                letter.X = at;
                at += letter.Width;
                if (!letter.IsMarkup) largest = MathF.Max(largest, letter.Size);
            }
            if (largest == 0) largest = size;
            line.Height = (Fonts.Ascent + Fonts.Descent) * largest;
            line.Base = Height + line.Height - Fonts.Descent * largest;
            Height += line.Height;
            Width = MathF.Max(Width, line.Width);
            Lines[i] = line;
        }
    }

    void Read(string text, float size, bool isBold, bool hasMarkup)
    {
        if (Letters.Length < text.Length) Letters = new Letter[Math.Max(text.Length, 16)];
        Count = text.Length;
        colours.Clear();
        sizes.Clear();
        colours.Push(null);
        sizes.Push(size);
        (bolds, isKey) = (isBold ? 1 : 0, false);
        for (int i = 0; i < text.Length; i++)
        {
            if (hasMarkup && text[i] == '<' && ReadTag(text.AsSpan(i)) is > 0 and var length)
            {
                for (int end = i + length; i < end; i++) Letters[i] = new Letter { IsMarkup = true };
                i--;
                continue;
            }
            float now = sizes.Peek();
            if (char.IsHighSurrogate(text[i]) && i + 1 < text.Length && char.IsLowSurrogate(text[i + 1]))
            {
                Put(i, char.ConvertToUtf32(text[i], text[i + 1]), now);
                Letters[++i] = new Letter { IsMarkup = true };
            }
            else if (text[i] is '\n' or '\r') Letters[i] = new Letter { Size = now, IsBlank = true };
            else Put(i, text[i] == '\t' ? ' ' : isKey ? Loop.BackEnd.CapOf(text[i]) : text[i], now);
        }
    }

    void Put(int at, int character, float size)
    {
        var glyph = Fonts.Find(character, bolds > 0);
        Letters[at] = new Letter
        {
            Glyph = glyph,
            Width = glyph.Advance * size,
            Size = size,
            Colour = colours.Peek(),
            IsBlank = character is ' ' or 0x3000 or 0xA0,
        };
    }

    /// <summary>Reads a tag and returns its length in characters; 0 for text that is no tag and stays visible.</summary>
    int ReadTag(ReadOnlySpan<char> text)
    {
        int end = text.IndexOf('>');
        if (end < 2) return 0;
        var tag = text[1..end];
        if (tag.StartsWith("color=") && ReadColour(tag[6..].Trim("'\" ")) is { } colour) colours.Push(colour);
        else if (tag.StartsWith("size=") && float.TryParse(tag[5..].Trim("'\" "), CultureInfo.InvariantCulture, out float size) && size > 0)
            sizes.Push(size);
        else if (tag is "b") bolds++;
        else if (tag is "/b") bolds--;
        else if (tag is "key") (bolds, isKey) = (bolds + 1, true);
        else if (tag is "/key") (bolds, isKey) = (bolds - 1, false);
        else if (tag is "/color") Pop(colours);
        else if (tag is "/size") Pop(sizes);
        else if (tag is not ("i" or "/i")) return 0;
        return end + 1;
    }

    static void Pop<T>(Stack<T> stack)
    {
        if (stack.Count > 1) stack.Pop();
    }

    static Colour? ReadColour(ReadOnlySpan<char> name) => name switch
    {
        "white" => Colour.White,
        "black" => Colour.Black,
        "red" => new Colour(1, 0, 0),
        "green" => new Colour(0, 0.5f, 0),
        "lime" => new Colour(0, 1, 0),
        "blue" => new Colour(0, 0, 1),
        "yellow" => new Colour(1, 1, 0),
        "orange" => new Colour(1, 0.65f, 0),
        "cyan" => new Colour(0, 1, 1),
        "grey" or "gray" => new Colour(0.5f, 0.5f, 0.5f),
        _ => Colour.TryParse(name.ToString(), out var colour) ? colour : null,
    };

    void BreakLines(string text, float room)
    {
        Lines.Clear();
        int first = 0, chance = -1;
        float width = 0;
        for (int i = 0; i < text.Length; i++)
        {
            if (text[i] == '\n')
            {
                End(first, i + 1);
                first = i + 1;
                width = 0;
                chance = -1;
                continue;
            }
            ref var letter = ref Letters[i];
            if (i > first && MayBreak(text, i)) chance = i;
            width += letter.Width;
            // Blanks at the end of a line may hang over the edge.
            if (width <= room + 0.01f || letter.IsBlank || letter.IsMarkup || i == first) continue;
            int next = chance > first ? chance : i;
            End(first, next);
            first = next;
            chance = -1;
            width = 0;
            i = next - 1;
        }
        End(first, text.Length);
    }

    /// <summary>Whether a line may break before a character: between words and beside Chinese characters, but a line never begins with a comma or a unit.</summary>
    bool MayBreak(string text, int at)
    {
        int before = at - 1;
        while (before >= 0 && Letters[before].IsMarkup) before--;
        if (before < 0 || Letters[at].IsMarkup) return false;
        if (Letters[before].IsBlank) return !Letters[at].IsBlank && !IsUnit(text, at);
        if (NeverFirst.Contains(text[at]) || NeverLast.Contains(text[before])) return false;
        return IsChinese(text[at]) || IsChinese(text[before]) || text[before] == '-';
    }

    /// <summary>Whether a single letter follows a number, like the second word of "5 s". It stays on the line of the number.</summary>
    static bool IsUnit(string text, int at) => at > 1 && char.IsAsciiDigit(text[at - 2]) && char.IsAsciiLetter(text[at])
        && (at + 1 == text.Length || !char.IsLetterOrDigit(text[at + 1]));

    static bool IsChinese(char c) => c is >= '\u2E80' and <= '\uD7FF' or >= '\uF900' and <= '\uFAFF' or >= '\uFF00' and <= '\uFFEF';

    void End(int first, int end)
    {
        int last = end;
        while (last > first && (Letters[last - 1].IsBlank || Letters[last - 1].IsMarkup)) last--;
        float width = 0;
        for (int i = first; i < last; i++) width += Letters[i].Width;
        Lines.Add(new TextLine { First = first, End = end, Width = width });
    }
}
