using System;
using Engine.Content;
using Engine.Visuals;

namespace Engine.Ui;

/// <summary>
/// A field that takes typed and pasted text while it is selected. A part of the text can be chosen with the mouse, whose double
/// click takes a word, or with Shift and the arrows. Enter or a press elsewhere ends typing.
/// </summary>
public partial class InputField : SceneComponent, IPointerDown, IPointerClick, IDrag, ISelect, IDeselect, IUpdateSelected
{
    /// <summary>Called with the field's text after each change.</summary>
    public Listeners<string> OnChanged = new();

    /// <summary>Called with the field's text when typing has ended.</summary>
    public Listeners<string> OnEnded = new();

    /// <summary>The text element that shows what was typed; null for the first one below the object.</summary>
    public Text? Display;

    /// <summary>The text element that is shown while the field is empty.</summary>
    public Text? Hint;

    /// <summary>Largest number of characters in the field; 0 for no limit.</summary>
    public int Limit;

    /// <summary>True for a field with several lines, in which Enter begins a new one. A single line scrolls with the caret if it is too long.</summary>
    public bool HasLines;

    /// <summary>True for a password: the field shows only stars, and gives nothing to the clipboard.</summary>
    public bool IsSecret;

    public bool IsLocked;

    /// <summary>
    /// Called for each typed or pasted character with the text so far and the index where the character goes. Returns the character to
    /// insert, or 0 for none. Of several handlers all are called, and the result of the last one counts.
    /// </summary>
    public Func<string, int, char, char>? Validate;

    [Saved] string content = "";

    /// <summary>Index in the text at which the next character is inserted.</summary>
    int caret;

    /// <summary>Index of the end of the chosen text that lies opposite to the caret; equal to <see cref="caret"/> if nothing is chosen.</summary>
    int mark;

    double pressTime = double.NegativeInfinity;

    CaretView? shownCaret;

    /// <summary>The text in the field. Setting it calls <see cref="OnChanged"/>; <see cref="SetQuietly"/> does not.</summary>
    public string Content
    {
        get => content;
        set => Set(value, true);
    }

    public bool IsSelected => Pointers.Selected == Object;

    /// <summary>The chosen part of the text; empty if nothing is chosen.</summary>
    public string Chosen => content[Math.Min(caret, mark)..Math.Max(caret, mark)];

    public void SetQuietly(string value) => Set(value, false);

    /// <summary>Chooses the whole text, so that the next typed character replaces it.</summary>
    public void ChooseAll() => Choose(0, content.Length);

    public override void OnEnabled() => Show();

    public override void OnDisabled()
    {
        if (IsSelected) Pointers.Select(null);
    }

    public virtual void OnPointerDown(PointerEvent e)
    {
        // Only a finger needs the drag threshold, since it trembles; a mouse selects single letters.
        e.UseThreshold = !e.IsMouse;
        if (!e.IsMouse) return;
        int place = PlaceAt(e);
        if (place == caret && Clock.RealSeconds - pressTime < Pointers.DoubleClick) Choose(StartOfWord(place), EndOfWord(place));
        else MoveTo(place, false);
        pressTime = Clock.RealSeconds;
    }

    public virtual void OnPointerClick(PointerEvent e)
    {
        if (!IsLocked) Pointers.Select(Object);
        if (!e.IsMouse) MoveTo(PlaceAt(e), false);
    }

    public virtual void OnDrag(PointerEvent e) => MoveTo(PlaceAt(e), true);

    public virtual void OnSelect()
    {
        earlier.Clear();
        MoveTo(content.Length, false);
        Show();
    }

    public virtual void OnDeselect()
    {
        MoveTo(0, false);
        Show();
        OnEnded.Call(content);
    }

    /// <param name="place">Index of the caret in the new text; null to leave it between the same letters.</param>
    void Set(string? value, bool tells, int? place = null)
    {
        value ??= "";
        if (value == content) return;
        caret = mark = place ?? CaretIn(value);
        content = value;
        Show();
        if (tells) OnChanged.Call(content);
    }

    /// <summary>Returns where the caret belongs in a text that replaces this one. Listeners may have removed what was typed before the caret.</summary>
    int CaretIn(ReadOnlySpan<char> text)
    {
        var behind = content.AsSpan(caret);
        return !text.StartsWith(content.AsSpan(0, caret)) && text.EndsWith(behind) ? text.Length - behind.Length : Math.Min(caret, text.Length);
    }

    void Choose(int first, int end)
    {
        mark = first;
        MoveTo(end, true);
    }

    void MoveTo(int place, bool chooses)
    {
        caret = place;
        if (!chooses) mark = place;
        KeepCaretInView();
    }

    void Show()
    {
        Display ??= Object.Below<Text>();
        if (Hint.Live() is { } hint) hint.Draws = content.Length == 0;
        if (Display.Live() is not { } display) return;
        display.HasMarkup = false;
        if (!HasLines) display.Wraps = false;
        display.Content = IsSecret ? new string('*', content.Length) : content;
        if (shownCaret.Live() is null && IsSelected) shownCaret = display.Object.Add<CaretView>();
        if (shownCaret.Live() is { } shown) shown.Field = this;
        KeepCaretInView();
    }

    /// <summary>Shifts a line that is longer than its rectangle until the caret is seen. A <see cref="Mask"/> cuts off the rest.</summary>
    void KeepCaretInView()
    {
        if (HasLines || Display.Live() is not { } display) return;
        Rect room = display.Rect;
        float at = BoxOfCaret(display, caret).X, end = MathF.Max(at, BoxOfCaret(display, content.Length).X), edge = MathF.Max(room.X, room.MaxX - 2);
        // No gap opens behind the text, so that one sees what one erases.
        float shift = end <= room.MaxX ? 0 : Math.Clamp(display.Shift.X, MathF.Max(room.X - at, edge - end), edge - at);
        display.Shift = new Vec2(shift, 0);
        if (shownCaret.Live() is { } shown) shown.Shift = display.Shift;
    }

    /// <summary>Returns the index between two characters that is nearest to the pointer.</summary>
    int PlaceAt(PointerEvent e)
    {
        if (Display.Live() is not { Placement: RectPlacement plane } display || Canvas.ToLocal(plane, e.Position, e.Camera) is not { } point)
            return content.Length;
        point -= display.Shift;
        int nearest = 0;
        float least = float.PositiveInfinity;
        for (int i = 0; i <= content.Length; i = After(i))
        {
            Rect box = BoxOfCaret(display, i);
            float above = MathF.Max(0, MathF.Max(box.Y - point.Y, point.Y - box.MaxY)), far = MathF.Abs(box.X - point.X) + above * 1000;
            if (far < least) (nearest, least) = (i, far);
            if (i == content.Length) break;
        }
        return nearest;
    }

    /// <summary>Returns where the caret stands before a character, as a rectangle without width.</summary>
    Rect BoxOfCaret(Text display, int place)
    {
        Rect room = display.Rect;
        if (content.Length == 0)
        {
            Vec2 at = room.At(display.Align);
            return new Rect(at.X, room.Y + (room.Height - display.FontSize) * display.Align.Y, 0, display.FontSize);
        }
        // After a line break the caret stands before the first character of the next line, which may not exist yet.
        bool isFirst = place == 0 || place < content.Length && content[place - 1] == '\n';
        Rect box = display.BoxOf(isFirst ? place : Before(place));
        return new Rect(isFirst ? box.X : box.MaxX, box.Y, 0, box.Height);
    }

    /// <summary>Draws the blinking caret, and a shade over the chosen text.</summary>
    sealed class CaretView : Widget
    {
        [NotSaved] public InputField? Field;

        public CaretView() => TakesHits = false;

        public override void Write(WidgetPainter painter)
        {
            if (Field is not { IsSelected: true } field || field.Display is not { } display) return;
            for (int i = Math.Min(field.caret, field.mark); i < Math.Max(field.caret, field.mark); i++)
                painter.Quad(Atlas.White, display.BoxOf(i), display.Colour.WithAlpha(0.3f));
            if (Clock.RealTime % 1 > 0.5f) return;
            Rect at = field.BoxOfCaret(display, field.caret);
            painter.Quad(Atlas.White, at with { Width = 2 }, display.Colour);
        }
    }
}
