using System;
using Engine.Input;
using Engine.Platform;
using Engine.Running;

namespace Engine.Ui;

// The part of the input field that handles the keyboard.
public partial class InputField
{
    /// <summary>
    /// Whether Control is held for a command, such as to copy. Control and Alt together type letters on many keyboards, so they are no command.
    /// </summary>
    static bool IsCommanding => Controls.IsHeld(Key.Control) && !Controls.IsHeld(Key.Alt);

    /// <summary>Index of the character before the caret; while Control is held, that of the first letter of the word before it.</summary>
    int Back => IsCommanding ? StartOfWord(content.AsSpan(0, caret).TrimEnd().Length) : Before(caret);

    /// <summary>Index after the next character, or with Control that of the next word.</summary>
    int Ahead => IsCommanding ? content.Length - content.AsSpan(EndOfWord(caret)).TrimStart().Length : After(caret);

    public virtual void OnUpdateSelected()
    {
        if (IsLocked) return;
        if (IsCommanding) Command();
        foreach (char typed in Controls.Text)
        {
            if (typed != '\b') Type(typed);
            else if (!RemoveChosen()) Remove(Back, caret);
        }
        if (Controls.WasPressed(Key.Delete) && !RemoveChosen()) Remove(caret, Ahead);
        Move();
        if (!Controls.WasPressed(Key.Enter)) return;
        if (HasLines) Type('\n');
        else Pointers.Select(null);
    }

    void Move()
    {
        bool chooses = Controls.IsHeld(Key.Shift);
        if (Controls.WasPressed(Key.Left)) MoveTo(Back, chooses);
        if (Controls.WasPressed(Key.Right)) MoveTo(Ahead, chooses);
        if (Controls.WasPressed(Key.Home)) MoveTo(0, chooses);
        if (Controls.WasPressed(Key.End)) MoveTo(content.Length, chooses);
    }

    void Command()
    {
        if (Controls.WasPressed(Key.A)) ChooseAll();
        if (!IsSecret && Chosen != "" && (Controls.WasPressed(Key.C) || Controls.WasPressed(Key.X)))
            Loop.BackEnd.Ask(new HostRequest(HostWish.Clipboard, Chosen));
        if (!IsSecret && Controls.WasPressed(Key.X)) RemoveChosen();
        if (Controls.WasPressed(Key.V)) foreach (char pasted in Loop.BackEnd.Clipboard) Type(pasted);
    }

    void Type(char typed)
    {
        if (char.IsControl(typed) && !(typed == '\n' && HasLines)) return;
        RemoveChosen();
        char taken = Validate?.Invoke(content, caret, typed) ?? typed;
        // The validator may have shortened the text.
        caret = Math.Min(caret, content.Length);
        if (taken == 0 || IsFull(taken) || IsLoneHalf(taken)) return;
        mark = ++caret;
        Set(content.Insert(caret - 1, taken.ToString()), true);
    }

    bool IsFull(char next) => Limit > 0 && content.Length + (char.IsHighSurrogate(next) ? 2 : 1) > Limit;

    bool IsLoneHalf(char next) => char.IsLowSurrogate(next) && (caret == 0 || !char.IsHighSurrogate(content[caret - 1]));

    bool RemoveChosen()
    {
        if (caret == mark) return false;
        Remove(Math.Min(caret, mark), Math.Max(caret, mark));
        return true;
    }

    void Remove(int first, int end)
    {
        caret = mark = first;
        Set(content.Remove(first, end - first), true);
    }

    // Both halves of a surrogate pair are stepped over together.
    int Before(int place) => Math.Max(0, place > 1 && char.IsLowSurrogate(content[place - 1]) ? place - 2 : place - 1);

    int After(int place) =>
        Math.Min(content.Length, place + 1 < content.Length && char.IsHighSurrogate(content[place]) ? place + 2 : place + 1);

    int StartOfWord(int place)
    {
        while (place > 0 && !char.IsWhiteSpace(content[place - 1])) place--;
        return place;
    }

    int EndOfWord(int place)
    {
        while (place < content.Length && !char.IsWhiteSpace(content[place])) place++;
        return place;
    }
}
