using System;
using Engine.Visuals;

namespace Engine.Ui;

/// <summary>
/// Shows a text. Understands &lt;color=#rrggbb&gt;, &lt;size=20&gt;, &lt;b&gt; and &lt;key&gt; with their end tags; anything else in such brackets
/// is shown as it stands. A key is named by its letter on an American keyboard, and shown by what is printed on the player's.
/// </summary>
public class Text : Widget, IPreferred
{
    static readonly TextLayout measure = new();

    [Saved] string content = "";
    [Saved] float fontSize = 24;
    [Saved] bool isBold, wraps = true, hasMarkup = true, shrinks;

    /// <summary>Alignment in the rectangle: 0 0 is the lower left, 0.5 0.5 the middle.</summary>
    public Vec2 Align = new(0, 1);

    /// <summary>Colour of the shadow, to the lower right of the letters, or all around them with <see cref="IsOutlined"/>. Clear for none.</summary>
    public Colour Shadow = Colour.Clear;
    public bool IsOutlined;

    readonly TextLayout layout = new();
    string shown = "";
    Vec2 laidFor = new(-1, -1);
    float preferredWidth = -1, scale = 1;

    /// <summary>
    /// False from a change until the old layout is discarded. False at first, too, since copies and templates fill fields without their setters.
    /// </summary>
    bool isFresh;

    /// <summary>Raised when the preferred size of the text may have changed.</summary>
    public event Action? Changed;

    public string Content
    {
        get => content;
        set => Set(ref content, value ?? "");
    }

    /// <summary>Size of the letters in units of the canvas.</summary>
    public float FontSize
    {
        get => fontSize;
        set => Set(ref fontSize, value);
    }

    public bool IsBold
    {
        get => isBold;
        set => Set(ref isBold, value);
    }

    /// <summary>Whether lines break at the edge of the rectangle; otherwise they run past it.</summary>
    public bool Wraps
    {
        get => wraps;
        set => Set(ref wraps, value);
    }

    public bool HasMarkup
    {
        get => hasMarkup;
        set => Set(ref hasMarkup, value);
    }

    /// <summary>Whether the letters shrink, down to half their size, until the text fits. A single line that is still too long ends in an ellipsis.</summary>
    public bool Shrinks
    {
        get => shrinks;
        set => Set(ref shrinks, value);
    }

    /// <summary>Width of the text when it breaks only at its own line breaks, in units of the canvas.</summary>
    public float PreferredWidth
    {
        get
        {
            Refresh();
            if (preferredWidth >= 0) return preferredWidth;
            measure.Lay(shown, fontSize, isBold, hasMarkup, float.PositiveInfinity);
            return preferredWidth = MathF.Ceiling(measure.Width);
        }
    }

    /// <summary>Height of the text at the current width, in units of the canvas.</summary>
    public float PreferredHeight
    {
        get
        {
            Refresh();
            measure.Lay(shown, fontSize, isBold, hasMarkup, wraps ? Rect.Width : float.PositiveInfinity);
            return MathF.Ceiling(measure.Height);
        }
    }

    public int LineCount
    {
        get
        {
            Lay();
            return layout.Lines.Count;
        }
    }

    public override Rect Extent
    {
        get
        {
            Lay();
            Vec2 corner = UpperLeft(layout.Width);
            return new Rect(corner.X - 2, corner.Y - layout.Height - 2, layout.Width + 4, layout.Height + 4);
        }
    }

    /// <summary>
    /// Returns the rectangle of one character: its width by the height of its line. The index counts markup too. Empty for an index
    /// outside the text.
    /// </summary>
    public Rect BoxOf(int character)
    {
        Lay();
        if (character < 0 || character >= layout.Count) return default;
        ref readonly var letter = ref layout.Letters[character];
        var line = layout.Lines[letter.Line];
        Vec2 corner = UpperLeft(line.Width);
        return new Rect(corner.X + letter.X, corner.Y - line.Base - Fonts.Descent * letter.Size, letter.Width, line.Height);
    }

    public override void Write(WidgetPainter painter)
    {
        Lay();
        if (Shadow.A > 0)
        {
            float step = MathF.Max(1, MathF.Round(fontSize * scale * painter.Sharpness / 18)) / painter.Sharpness;
            Colour dark = Shadow with { A = Shadow.A * Colour.A };
            Write(painter, new Vec2(step, -step), dark);
            if (IsOutlined)
            {
                Write(painter, new Vec2(-step, -step), dark);
                Write(painter, new Vec2(-step, step), dark);
                Write(painter, new Vec2(step, step), dark);
            }
        }
        Write(painter, Vec2.Zero, null);
    }

    /// <summary>Converts the content that was set to the text that is shown. Derived classes may replace markup of their own in it.</summary>
    protected virtual string Shown(string content) => content;

    internal override string Describe(float alpha) => $"{base.Describe(alpha)} \"{content}\"";

    internal override void OnSwitched()
    {
        if (IsOn) Layouts.WishChanged(Placement);
    }

    void Write(WidgetPainter painter, Vec2 shift, Colour? one)
    {
        foreach (var line in layout.Lines)
        {
            Vec2 corner = UpperLeft(line.Width);
            for (int i = line.First; i < line.End; i++)
            {
                ref readonly var letter = ref layout.Letters[i];
                if (letter.IsMarkup || letter.IsBlank) continue;
                int size = Math.Clamp((int)MathF.Round(letter.Size * painter.Sharpness), 1, 400);
                var picture = Fonts.Picture(letter.Glyph, size);
                if (picture.Size.X == 0) continue;
                Vec2 at = painter.Snapped(new Vec2(corner.X + letter.X, corner.Y - line.Base)) + shift + picture.Corner / painter.Sharpness;
                Colour colour = one ?? (letter.Colour is { } own ? own with { A = own.A * Colour.A } : Colour);
                painter.Quad(picture.Place, new Rect(at, at + picture.Size / painter.Sharpness), colour);
            }
        }
    }

    /// <summary>Returns where a line of the given width begins, and the upper edge of the whole text, as <see cref="Align"/> places them.</summary>
    Vec2 UpperLeft(float width)
    {
        Rect rect = Rect;
        return new Vec2(rect.X + (rect.Width - width) * Align.X, rect.MaxY - (rect.Height - layout.Height) * (1 - Align.Y));
    }

    void Lay()
    {
        Refresh();
        Vec2 room = wraps || shrinks ? Rect.Size : Vec2.Zero;
        if (laidFor == room) return;
        laidFor = room;
        float width = wraps ? room.X : float.PositiveInfinity;
        scale = 1;
        layout.Lay(shown, fontSize, isBold, hasMarkup, width);
        while (shrinks && scale > 0.5f && (layout.Height > room.Y || layout.Width > room.X))
        {
            scale -= 0.0625f;
            layout.Lay(shown, fontSize * scale, isBold, hasMarkup, width);
        }
        // A rectangle that is narrower than this has no room for a letter and an ellipsis of half size.
        if (shrinks && !wraps && layout.Lines.Count == 1 && layout.Width > room.X && room.X > fontSize) Cut(room.X);
    }

    /// <summary>Replaces the end of the line by an ellipsis, which is at most as wide as its letters are high.</summary>
    void Cut(float width)
    {
        float size = fontSize * scale;
        int end = layout.Count;
        while (end > 1 && layout.Letters[end - 1] is var last && (last.IsMarkup || last.IsBlank || last.X + last.Width + size > width)) end--;
        // The second half of a character has no width of its own.
        if (char.IsHighSurrogate(shown[end - 1])) end++;
        layout.Lay(shown[..end] + "…", size, isBold, hasMarkup, float.PositiveInfinity);
    }

    /// <summary>Discards the old layout after a change.</summary>
    void Refresh()
    {
        if (isFresh) return;
        isFresh = true;
        shown = Shown(content);
        laidFor = new Vec2(-1, -1);
        preferredWidth = -1;
    }

    void Set<T>(ref T field, T value)
    {
        if (Equals(field, value)) return;
        field = value;
        isFresh = false;
        Layouts.WishChanged(Placement);
        Changed?.Invoke();
    }
}
