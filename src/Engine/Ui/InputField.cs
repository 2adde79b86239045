using System;
using Engine.Content;
using Engine.Input;
using Engine.Visuals;

namespace Engine.Ui;

/// <summary>Takes typed text while it is selected. Enter or a press elsewhere ends that.</summary>
public class InputField : SceneComponent, IPointerDown, IPointerClick, ISelect, IDeselect, IUpdateSelected
{
    /// <summary>Told the text after each change, and when typing has ended.</summary>
    public Listeners<string> OnChanged = new(), OnEnded = new();

    /// <summary>Shows what was typed; the first text below, if none is given.</summary>
    public Text? Display;

    /// <summary>Shown while there is nothing.</summary>
    public Text? Hint;

    /// <summary>At most so many characters; 0 is no limit.</summary>
    public int Limit;

    /// <summary>Enter begins a new line instead of ending.</summary>
    public bool HasLines;

    /// <summary>Shows only stars.</summary>
    public bool IsSecret;

    public bool IsLocked;

    /// <summary>
    /// Asked for each typed character with the text so far and the place where it goes; answers the character to
    /// take, or 0 for none. All are asked, the last one's answer counts.
    /// </summary>
    public Func<string, int, char, char>? Validate;

    [Saved] string content = "";
    int caret;
    Caret? mark;

    /// <summary>Tells of a change; <see cref="SetQuietly"/> does not.</summary>
    public string Content
    {
        get => content;
        set => Set(value, true);
    }

    public bool IsSelected => Pointers.Selected == Object;

    public void SetQuietly(string value) => Set(value, false);

    public override void OnEnabled() => Show();

    public override void OnDisabled()
    {
        if (IsSelected) Pointers.Select(null);
    }

    public virtual void OnPointerDown(PointerEvent e) { }

    public virtual void OnPointerClick(PointerEvent e)
    {
        if (!IsLocked) Pointers.Select(Object);
        caret = content.Length;
    }

    public virtual void OnSelect()
    {
        caret = content.Length;
        Show();
    }

    public virtual void OnDeselect()
    {
        Show();
        OnEnded.Call(content);
    }

    public virtual void OnUpdateSelected()
    {
        if (IsLocked) return;
        foreach (char typed in Controls.Text) Type(typed);
        if (Controls.WasPressed(Key.Erase) && caret > 0) Remove(caret - 1);
        if (Controls.WasPressed(Key.Delete) && caret < content.Length) Remove(caret);
        if (Controls.WasPressed(Key.Left)) caret = Math.Max(0, caret - 1);
        if (Controls.WasPressed(Key.Right)) caret = Math.Min(content.Length, caret + 1);
        if (Controls.WasPressed(Key.Home)) caret = 0;
        if (Controls.WasPressed(Key.End)) caret = content.Length;
        if (!Controls.WasPressed(Key.Enter)) return;
        if (HasLines) Type('\n');
        else Pointers.Select(null);
    }

    void Type(char typed)
    {
        if (char.IsControl(typed) && typed != '\n') return;
        char taken = Validate?.Invoke(content, caret, typed) ?? typed;
        // The validator may have shortened the text.
        caret = Math.Min(caret, content.Length);
        if (taken == 0 || Limit > 0 && content.Length >= Limit) return;
        caret++;
        Set(content.Insert(caret - 1, taken.ToString()), true);
    }

    void Remove(int at)
    {
        // Both halves of a character that has two.
        int first = at > 0 && char.IsLowSurrogate(content[at]) ? at - 1 : at;
        int count = char.IsHighSurrogate(content[first]) && first + 1 < content.Length ? 2 : 1;
        caret = first;
        Set(content.Remove(first, count), true);
    }

    void Set(string? value, bool tells)
    {
        value ??= "";
        if (value == content) return;
        content = value;
        caret = Math.Min(caret, content.Length);
        Show();
        if (tells) OnChanged.Call(content);
    }

    void Show()
    {
        Display ??= Object.Below<Text>();
        if (Hint.Live() is { } hint) hint.Draws = content.Length == 0;
        if (Display.Live() is not { } display) return;
        display.HasMarkup = false;
        display.Content = IsSecret ? new string('*', content.Length) : content;
        if (mark.Live() is null && IsSelected) mark = display.Object.Add<Caret>();
        if (mark.Live() is { } shown) shown.Field = this;
    }

    /// <summary>The blinking line where the next character goes.</summary>
    sealed class Caret : Widget
    {
        [NotSaved] public InputField? Field;

        public Caret() => TakesHits = false;

        public override void Write(WidgetPainter painter)
        {
            if (Field is not { IsSelected: true } field || field.Display is not { } display || Clock.RealTime % 1 > 0.5f) return;
            Rect rect = display.Rect, before = display.BoxOf(Math.Max(field.caret - 1, 0));
            float x = field.content.Length == 0 ? rect.At(display.Align).X : field.caret == 0 ? before.X : before.MaxX;
            float height = field.content.Length == 0 ? display.FontSize : before.Height;
            float y = field.content.Length == 0 ? rect.Y + (rect.Height - height) * display.Align.Y : before.Y;
            painter.Quad(Atlas.White, new Rect(x, y, 2, height), display.Colour);
        }
    }
}
