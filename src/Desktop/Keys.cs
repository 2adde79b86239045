using System.Collections.Generic;
using Engine.Input;
using Raylib_cs;

namespace Desktop;

static class Keys
{
    public static readonly Dictionary<KeyboardKey, Key> Known = new()
    {
        [KeyboardKey.Escape] = Key.Back, [KeyboardKey.Enter] = Key.Enter, [KeyboardKey.KpEnter] = Key.Enter,
        [KeyboardKey.Tab] = Key.Tab, [KeyboardKey.Space] = Key.Space,
        [KeyboardKey.Delete] = Key.Delete, [KeyboardKey.Backspace] = Key.Erase,
        [KeyboardKey.Left] = Key.Left, [KeyboardKey.Right] = Key.Right, [KeyboardKey.Up] = Key.Up, [KeyboardKey.Down] = Key.Down,
        [KeyboardKey.Home] = Key.Home, [KeyboardKey.End] = Key.End,
        [KeyboardKey.PageUp] = Key.PageUp, [KeyboardKey.PageDown] = Key.PageDown,
        [KeyboardKey.LeftShift] = Key.Shift, [KeyboardKey.RightShift] = Key.Shift,
        [KeyboardKey.LeftControl] = Key.Control, [KeyboardKey.RightControl] = Key.Control,
        [KeyboardKey.LeftAlt] = Key.Alt, [KeyboardKey.RightAlt] = Key.Alt,
    };

    static Keys()
    {
        for (int i = 0; i < 26; i++) Known[KeyboardKey.A + i] = Key.A + i;
        for (int i = 0; i < 10; i++) Known[KeyboardKey.Zero + i] = Key.D0 + i;
        for (int i = 0; i < 12; i++) Known[KeyboardKey.F1 + i] = Key.F1 + i;
    }

    /// <summary>Whether a key repeats while it is held. Most must not: a held key would open and close a panel again and again.</summary>
    public static bool Repeats(Key key) => key is Key.Left or Key.Right or Key.Up or Key.Down or Key.Erase or Key.Delete;
}
