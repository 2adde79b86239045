using System;
using System.Collections.Generic;

namespace Engine.Input;

/// <summary>Fingers, mouse and keys as they are in this frame.</summary>
public static class Controls
{
    /// <summary>What American keyboards have on the keys from <see cref="Key.A"/> to <see cref="Key.Slash"/>. Other keyboards have letters on any of them.</summary>
    public const string Caps = "ABCDEFGHIJKLMNOPQRSTUVWXYZ[];',./";

    static readonly List<Touch> touches = new();
    static readonly HashSet<Key> held = new(), pressed = new();
    static readonly bool[] buttons = new bool[3], pressedButtons = new bool[3];

    /// <summary>Whether the window had the focus in the last frame.</summary>
    static bool hadFocus;

    public static IReadOnlyList<Touch> Touches => touches;

    /// <summary>Position of the mouse in pixels from the lower left corner; negative without a mouse.</summary>
    public static Vec2 Mouse { get; private set; } = new(-1, -1);

    /// <summary>Turns of the mouse wheel in this frame; positive away from the user.</summary>
    public static float Wheel { get; private set; }

    /// <summary>Text typed since the last frame. Each \b in it is a press of <see cref="Key.Erase"/>.</summary>
    public static string Text { get; private set; } = "";

    /// <summary>Whether a key is held. Also true for one frame if it was pressed and released since the last frame.</summary>
    public static bool IsHeld(Key key) => held.Contains(key);

    /// <summary>Whether a key was pressed since the last frame, even if it is released again.</summary>
    public static bool WasPressed(Key key) => pressed.Contains(key);

    public static bool IsHeld(MouseButton button) => buttons[(int)button];
    public static bool WasPressed(MouseButton button) => pressedButtons[(int)button];

    internal static void Reset()
    {
        touches.Clear();
        held.Clear();
        pressed.Clear();
        Array.Clear(buttons);
        Array.Clear(pressedButtons);
        Mouse = new Vec2(-1, -1);
        Wheel = 0;
        Text = "";
        hadFocus = false;
    }

    internal static void Take(InputFrame input)
    {
        held.Clear();
        pressed.Clear();
        // Adds the keys in a loop: UnionWith would allocate.
        foreach (Key key in input.Held) held.Add(key);
        foreach (Key key in input.Pressed)
        {
            held.Add(key);
            pressed.Add(key);
        }
        Text = pressed.Contains(Key.Erase) && !input.Text.Contains('\b') ? input.Text + '\b' : input.Text;
        Wheel = input.Wheel;
        touches.Clear();
        touches.AddRange(input.Touches);
        AddMouse(input);
        hadFocus = input.HasFocus;
        Mouse = input.Mouse;
        for (int i = 0; i < buttons.Length; i++)
        {
            pressedButtons[i] = input.MouseButtons[i] && !buttons[i];
            buttons[i] = input.MouseButtons[i];
        }
    }

    /// <summary>Adds the pressed left mouse button as finger 0, so that controls made for touch work with a mouse.</summary>
    static void AddMouse(InputFrame input)
    {
        bool isDown = input.MouseButtons[0], wasDown = IsHeld(MouseButton.Left);
        if (!isDown && !wasDown) return;
        // A window that loses the focus also loses a held button, which must not count as a click.
        bool isLost = hadFocus && !input.HasFocus;
        var phase = !wasDown ? TouchPhase.Began : !isDown ? isLost ? TouchPhase.Cancelled : TouchPhase.Ended
            : input.Mouse != Mouse ? TouchPhase.Moved : TouchPhase.Still;
        touches.Add(new Touch(0, phase, input.Mouse, IsMouse: true));
    }
}
