using System;
using Engine.Content;
using Engine.Visuals;

namespace Engine.Ui;

/// <summary>
/// Takes typed and pasted text while it is selected. A part of it can be chosen with the mouse, whose double click takes a word, or with
/// Shift and the arrows. Enter or a press elsewhere ends typing.
/// </summary>
public partial class InputField : SceneComponent, IPointerDown, IPointerClick, IDrag, ISelect, IDeselect, IUpdateSelected
{
    /// <summary>Told the text after each change, and when typing has ended.</summary>
    public Listeners<string> OnChanged = new(), OnEnded = new();

    /// <summary>Shows what was typed; the first text below, if none is given.</summary>
    public Text? Display;

    /// <summary>Shown while there is nothing.</summary>
    public Text? Hint;

    /// <summary>At most so many characters; 0 is no limit.</summary>
    public int Limit;

    /// <summary>Enter begins a new line instead of ending. Else a long text moves along under the caret.</summary>
    public bool HasLines;

    /// <summary>Shows only stars, and gives nothing to the clipboard.</summary>
    public bool IsSecret;

    public bool IsLocked;

    /// <summary>
    /// Asked for each typed or pasted character with the text so far and the place where it goes; answers the character to
    /// take, or 0 for none. All are asked, the last one's answer counts.
    /// </summary>
    public Func<string, int, char, char>? Validate;

    [Saved] string content = "";

    /// <summary>Where the next character goes, and the other end of what is chosen.</summary>
    int caret, mark;

    double pressTime = double.NegativeInfinity;

    CaretView? shownCaret;

    /// <summary>Tells of a change; <see cref="SetQuietly"/> does not.</summary>
    public string Content
    {
        get => content;
        set => Set(value, true);
    }

    public bool IsSelected => Pointers.Selected == Object;

    /// <summary>Nothing chosen is an empty text.</summary>
    public string Chosen => content[Math.Min(caret, mark)..Math.Max(caret, mark)];

    public void SetQuietly(string value) => Set(value, false);

    /// <summary>What is typed next replaces it.</summary>
    public void ChooseAll() => Choose(0, content.Length);

    public override void OnEnabled() => Show();

    public override void OnDisabled()
    {
        if (IsSelected) Pointers.Select(null);
    }

    public virtual void OnPointerDown(PointerEvent e)
    {
        // A finger trembles and needs the threshold; a mouse selects single letters.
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
        MoveTo(content.Length, false);
        Show();
    }

    public virtual void OnDeselect()
    {
        MoveTo(0, false);
        Show();
        OnEnded.Call(content);
    }

    void Set(string? value, bool tells)
    {
        value ??= "";
        if (value == content) return;
        content = value;
        caret = Math.Min(caret, content.Length);
        mark = Math.Min(mark, content.Length);
        Show();
        if (tells) OnChanged.Call(content);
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

    /// <summary>A line that is longer than its place is shifted; a <see cref="Mask"/> cuts off the rest.</summary>
    void KeepCaretInView()
    {
        if (HasLines || Display.Live() is not { } display) return;
        Rect room = display.Rect, at = BoxOfCaret(display, caret);
        float shift = display.PreferredWidth <= room.Width ? 0 : display.Shift.X;
        shift = Math.Clamp(shift, room.X - at.X, MathF.Max(room.X, room.MaxX - 2) - at.X);
        if (display.PreferredWidth <= room.Width) shift = 0;
        display.Shift = new Vec2(shift, 0);
        if (shownCaret.Live() is { } shown) shown.Shift = display.Shift;
    }

    /// <summary>The place between two characters that is nearest to the pointer.</summary>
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

    /// <summary>Without width: where the caret stands before this character.</summary>
    Rect BoxOfCaret(Text display, int place)
    {
        Rect room = display.Rect;
        if (content.Length == 0)
        {
            Vec2 at = room.At(display.Align);
            return new Rect(at.X, room.Y + (room.Height - display.FontSize) * display.Align.Y, 0, display.FontSize);
        }
        // Behind a line break stands the next line's first character, which may not be there yet.
        bool isFirst = place == 0 || place < content.Length && content[place - 1] == '\n';
        Rect box = display.BoxOf(isFirst ? place : Before(place));
        return new Rect(isFirst ? box.X : box.MaxX, box.Y, 0, box.Height);
    }

    /// <summary>The blinking line where the next character goes, and the shade over what is chosen.</summary>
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
