using System;
using System.Collections.Generic;
using System.Runtime.InteropServices;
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

    /// <summary>Letters and signs of an American keyboard, row by row, each with the number that X displays give its first key.</summary>
    static readonly (string Letters, int First)[] rows = [("QWERTYUIOP[]", 24), ("ASDFGHJKL;'", 38), ("ZXCVBNM,./", 52)];

    static Keys()
    {
        // The window library numbers these keys by the letters and signs on them.
        for (int i = 0; i < Controls.Caps.Length; i++) Known[(KeyboardKey)Controls.Caps[i]] = Key.A + i;
        for (int i = 0; i < 10; i++) Known[KeyboardKey.Zero + i] = Key.D0 + i;
        for (int i = 0; i < 12; i++) Known[KeyboardKey.F1 + i] = Key.F1 + i;
    }

    /// <summary>
    /// Returns what is printed on the key that has this letter on an American keyboard. Keys with letters of another script, such as Cyrillic, have the American
    /// ones too.
    /// </summary>
    /// <param name="display">Connection to an X display; 0 for none.</param>
    public static char CapOf(char letter, nint display)
    {
        var (letters, first) = Array.Find(rows, row => row.Letters.Contains(letter));
        if (display == 0 || letters is null) return letter;
        nuint found = XkbKeycodeToKeysym(display, (byte)(first + letters.IndexOf(letter)), 0, 0);
        // Up to here the display's signs have the numbers of Unicode.
        return found > ' ' && found <= 'ÿ' ? char.ToUpperInvariant((char)found) : letter;
    }

    /// <summary>
    /// Whether any key is down. The window itself does not hear of a release while another program has taken over the keyboard, as window managers do for their
    /// own keys.
    /// </summary>
    /// <param name="display">Connection to an X display; 0 for none, where the answer is always true.</param>
    public static unsafe bool IsAnyDown(nint display)
    {
        if (display == 0) return true;
        // One bit a key.
        var keys = stackalloc ulong[4];
        XQueryKeymap(display, keys);
        return (keys[0] | keys[1] | keys[2] | keys[3]) != 0;
    }

    /// <summary>Whether a key repeats while it is held. Most must not: a held key would open and close a panel again and again.</summary>
    public static bool Repeats(Key key) => key is Key.Left or Key.Right or Key.Up or Key.Down or Key.Erase or Key.Delete;

    [DllImport("libX11.so.6")]
    static extern unsafe int XQueryKeymap(nint display, ulong* keys);

    [DllImport("libX11.so.6")]
    static extern nuint XkbKeycodeToKeysym(nint display, byte key, int group, int level);
}
