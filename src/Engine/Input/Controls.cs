using System;
using System.Collections.Generic;

namespace Engine.Input;

/// <summary>Fingers, mouse and keys as they are in this frame.</summary>
public static class Controls
{
    static readonly List<Touch> touches = new();
    static readonly HashSet<Key> held = new(), pressed = new();
    static readonly bool[] buttons = new bool[3], pressedButtons = new bool[3];

    public static IReadOnlyList<Touch> Touches => touches;

    /// <summary>In pixels from the lower left; below zero where there is none.</summary>
    public static Vec2 Mouse { get; private set; } = new(-1, -1);

    /// <summary>Above zero: turned away from the hand.</summary>
    public static float Wheel { get; private set; }

    /// <summary>What was typed since the last frame.</summary>
    public static string Text { get; private set; } = "";

    /// <summary>Also for a frame when it went down and up again since the last one.</summary>
    public static bool IsHeld(Key key) => held.Contains(key);

    /// <summary>Went down since the last frame, even if it is up again.</summary>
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
    }

    internal static void Take(InputFrame input)
    {
        held.Clear();
        pressed.Clear();
        // Sets that are joined allocate.
        foreach (Key key in input.Held) held.Add(key);
        foreach (Key key in input.Pressed)
        {
            held.Add(key);
            pressed.Add(key);
        }
        Text = input.Text;
        Wheel = input.Wheel;
        touches.Clear();
        touches.AddRange(input.Touches);
        AddMouse(input);
        Mouse = input.Mouse;
        for (int i = 0; i < buttons.Length; i++)
        {
            pressedButtons[i] = input.MouseButtons[i] && !buttons[i];
            buttons[i] = input.MouseButtons[i];
        }
    }

    /// <summary>The pressed mouse button is finger 0, so that what is made for fingers works on a desk.</summary>
    static void AddMouse(InputFrame input)
    {
        bool isDown = input.MouseButtons[0], wasDown = IsHeld(MouseButton.Left);
        if (!isDown && !wasDown) return;
        var phase = !wasDown ? TouchPhase.Began : !isDown ? TouchPhase.Ended
            : input.Mouse != Mouse ? TouchPhase.Moved : TouchPhase.Still;
        touches.Add(new Touch(0, phase, input.Mouse, IsMouse: true));
    }
}
