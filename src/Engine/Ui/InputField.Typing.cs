using System;
using Engine.Input;
using Engine.Platform;
using Engine.Running;

namespace Engine.Ui;

// What the keys do.
public partial class InputField
{
    public virtual void OnUpdateSelected()
    {
        if (IsLocked) return;
        if (Controls.IsHeld(Key.Control)) Command();
        else foreach (char typed in Controls.Text) Type(typed);
        if (Controls.WasPressed(Key.Erase) && !RemoveChosen() && caret > 0) Remove(Before(caret), caret);
        if (Controls.WasPressed(Key.Delete) && !RemoveChosen() && caret < content.Length) Remove(caret, After(caret));
        Move();
        if (!Controls.WasPressed(Key.Enter)) return;
        if (HasLines) Type('\n');
        else Pointers.Select(null);
    }

    void Move()
    {
        bool chooses = Controls.IsHeld(Key.Shift);
        if (Controls.WasPressed(Key.Left)) MoveTo(Before(caret), chooses);
        if (Controls.WasPressed(Key.Right)) MoveTo(After(caret), chooses);
        if (Controls.WasPressed(Key.Home)) MoveTo(0, chooses);
        if (Controls.WasPressed(Key.End)) MoveTo(content.Length, chooses);
    }

    void Command()
    {
        if (Controls.WasPressed(Key.A)) (mark, caret) = (0, content.Length);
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

    // Both halves of a character that has two are stepped over together.
    int Before(int place) => Math.Max(0, place > 1 && char.IsLowSurrogate(content[place - 1]) ? place - 2 : place - 1);

    int After(int place) =>
        Math.Min(content.Length, place + 1 < content.Length && char.IsHighSurrogate(content[place]) ? place + 2 : place + 1);
}
