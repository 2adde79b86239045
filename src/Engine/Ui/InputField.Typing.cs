using System;
using System.Collections.Generic;
using System.Globalization;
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

    /// <summary>The text and the caret before each change since typing began, the latest last.</summary>
    readonly Stack<(string Content, int Caret)> earlier = new();

    /// <summary>Index of the character before the caret; while Control is held, that of the first letter of the word before it.</summary>
    int Back => IsCommanding ? StartOfWord(content.AsSpan(0, caret).TrimEnd().Length) : Before(caret);

    /// <summary>Index after the next character, or with Control that of the next word.</summary>
    int Ahead => IsCommanding ? content.Length - content.AsSpan(EndOfWord(caret)).TrimStart().Length : After(caret);

    public virtual void OnUpdateSelected()
    {
        if (IsLocked) return;
        if (IsCommanding && WasPressed('Z'))
        {
            if (earlier.TryPop(out var last)) Set(last.Content, true, last.Caret);
            return;
        }
        var before = (content, caret);
        if (IsCommanding) Command();
        foreach (char typed in Controls.Text)
        {
            if (typed != '\b') Type(typed);
            else if (!RemoveChosen()) Remove(Back, caret);
        }
        if (Controls.WasPressed(Key.Delete) && !RemoveChosen()) Remove(caret, Ahead);
        Move();
        bool isEnter = Controls.WasPressed(Key.Enter);
        if (isEnter && HasLines) Type('\n');
        if (content != before.content) earlier.Push(before);
        if (isEnter && !HasLines) Pointers.Select(null);
    }

    /// <summary>
    /// Whether the key was pressed on which this letter is printed: French keyboards have A where American ones have Q, and Dvorak ones V where those have the
    /// full stop.
    /// </summary>
    static bool WasPressed(char letter)
    {
        for (int i = 0; i < Controls.Caps.Length; i++)
            if (Controls.WasPressed(Key.A + i) && Loop.BackEnd.CapOf(Controls.Caps[i]) == letter) return true;
        return false;
    }

    void Move()
    {
        bool chooses = Controls.IsHeld(Key.Shift), leaves = !chooses && caret != mark;
        // If text is chosen, an arrow leads to the end of it that lies on its side.
        if (Controls.WasPressed(Key.Left)) MoveTo(leaves ? Math.Min(caret, mark) : Back, chooses);
        if (Controls.WasPressed(Key.Right)) MoveTo(leaves ? Math.Max(caret, mark) : Ahead, chooses);
        if (Controls.WasPressed(Key.Home)) MoveTo(0, chooses);
        if (Controls.WasPressed(Key.End)) MoveTo(content.Length, chooses);
    }

    void Command()
    {
        if (WasPressed('A')) ChooseAll();
        if (!IsSecret && Chosen != "" && (WasPressed('C') || WasPressed('X')))
            Loop.BackEnd.Ask(new HostRequest(HostWish.Clipboard, Chosen));
        if (!IsSecret && WasPressed('X')) RemoveChosen();
        if (!WasPressed('V')) return;
        string pasted = Loop.BackEnd.Clipboard;
        // In a single line, a blank keeps the words of different lines apart.
        if (!HasLines) pasted = pasted.Trim('\r', '\n', '\t').Replace('\n', ' ').Replace('\t', ' ');
        // A blank that was copied with a code would take the room of the code's last character.
        if (!HasLines && Math.Min(caret, mark) == 0) pasted = pasted.TrimStart();
        foreach (char letter in pasted) Type(letter);
    }

    void Type(char typed)
    {
        if (char.IsControl(typed) && !(typed == '\n' && HasLines)) return;
        RemoveChosen();
        char taken = Validate?.Invoke(content, caret, typed) ?? typed;
        if (taken == 0 || IsFull(taken) || IsLoneHalf(taken)) return;
        Set(content.Insert(caret, taken.ToString()), true, caret + 1);
    }

    bool IsFull(char next) => Limit > 0 && content.Length + (char.IsHighSurrogate(next) ? 2 : 1) > Limit;

    bool IsLoneHalf(char next) => char.IsLowSurrogate(next) && (caret == 0 || !char.IsHighSurrogate(content[caret - 1]));

    bool RemoveChosen()
    {
        if (caret == mark) return false;
        Remove(Math.Min(caret, mark), Math.Max(caret, mark));
        return true;
    }

    void Remove(int first, int end) => Set(content.Remove(first, end - first), true, first);

    int Before(int place)
    {
        do place--;
        while (place > 0 && IsPart(content[place]));
        return Math.Max(0, place);
    }

    int After(int place)
    {
        do place++;
        while (place < content.Length && IsPart(content[place]));
        return Math.Min(content.Length, place);
    }

    /// <summary>Whether this forms one letter with what stands before it: the second half of a surrogate pair, a separate accent, or a joiner.</summary>
    static bool IsPart(char unit) => char.IsLowSurrogate(unit)
        || char.GetUnicodeCategory(unit) is UnicodeCategory.NonSpacingMark or UnicodeCategory.EnclosingMark or UnicodeCategory.Format;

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
