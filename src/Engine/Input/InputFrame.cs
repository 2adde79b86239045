using System.Collections.Generic;

namespace Engine.Input;

public enum TouchPhase { Began, Moved, Still, Ended, Cancelled }

/// <summary>A finger on the screen, in pixels from the lower left corner. The pressed left mouse button counts as a finger.</summary>
public record struct Touch(int Id, TouchPhase Phase, Vec2 Position, bool IsMouse = false);

public enum MouseButton { Left, Right, Middle }

public enum Key
{
    None, Back, Enter, Tab, Space, Delete, Erase, Left, Right, Up, Down, Home, End, PageUp, PageDown,
    Shift, Control, Alt,
    A, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z,
    LeftBracket, RightBracket, Semicolon, Apostrophe, Comma, Period, Slash,
    D0, D1, D2, D3, D4, D5, D6, D7, D8, D9,
    F1, F2, F3, F4, F5, F6, F7, F8, F9, F10, F11, F12,
}

/// <summary>
/// Input since the last frame, as reported by the back end. One object, filled anew each frame. <see cref="Key.Back"/> is the
/// back key of a phone and the escape key of a keyboard.
/// </summary>
public sealed class InputFrame
{
    public int Width, Height;
    public bool HasFocus = true;

    /// <summary>Fingers on the screen, without the mouse, which <see cref="Controls"/> adds.</summary>
    public readonly List<Touch> Touches = new();

    /// <summary>Position of the mouse in pixels from the lower left corner; negative without a mouse.</summary>
    public Vec2 Mouse = new(-1, -1);
    public float Wheel;

    /// <summary>Whether each mouse button is held, by <see cref="MouseButton"/>.</summary>
    public readonly bool[] MouseButtons = new bool[3];

    public readonly HashSet<Key> Held = new();

    /// <summary>Keys pressed since the last frame, even if released again. Arrows and keys that erase also repeat while they are held.</summary>
    public readonly HashSet<Key> Pressed = new();

    /// <summary>Typed text. A \b stands for <see cref="Key.Erase"/>, which the back end may also report in <see cref="Pressed"/> alone.</summary>
    public string Text = "";

    public void Clear()
    {
        Touches.Clear();
        Held.Clear();
        Pressed.Clear();
        Text = "";
        Wheel = 0;
    }
}
