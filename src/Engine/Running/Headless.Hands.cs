using System;
using System.Collections.Generic;
using Engine.Input;
using Engine.Ui;
using Engine.Visuals;

namespace Engine.Running;

// Simulates touches, mouse and keys in tests. Each call runs the frames that it needs.
public sealed partial class Headless
{
    readonly List<Touch> fingers = new();
    readonly HashSet<Key> keys = new();
    readonly bool[] buttons = new bool[3];
    Vec2 mouse = new(-1, -1);
    string typed = "";

    /// <summary>Puts a finger down at a point in pixels from the lower left corner.</summary>
    public void Press(float x, float y, int finger = 0)
    {
        fingers.RemoveAll(f => f.Id == finger);
        fingers.Add(new Touch(finger, TouchPhase.Began, new Vec2(x, y)));
        Frames();
    }

    /// <summary>Moves a finger evenly to a point, in pixels from the lower left corner.</summary>
    public void Drag(float x, float y, int frames = 1, int finger = 0)
    {
        Vec2 from = Finger(finger).Position, to = new(x, y);
        for (int i = 1; i <= frames; i++)
        {
            Put(Finger(finger) with { Phase = TouchPhase.Moved, Position = from + (to - from) * ((float)i / frames) });
            Frames();
        }
    }

    public void Release(int finger = 0)
    {
        Put(Finger(finger) with { Phase = TouchPhase.Ended });
        Frames();
    }

    /// <summary>Moves the mouse to a point in pixels from the lower left corner.</summary>
    public void Point(float x, float y)
    {
        mouse = new Vec2(x, y);
        Frames();
    }

    public void Press(MouseButton button) => Put(button, true);
    public void Release(MouseButton button) => Put(button, false);

    /// <summary>
    /// Taps the middle of the element at <paramref name="path"/>. The tap goes through the real hit test, so it fails where something else lies on top.
    /// </summary>
    public void Tap(string path)
    {
        var target = Find(path);
        Vec2 at = Canvas.PixelsOf(target);
        var hit = Pointers.TopmostAt(at);
        if (hit is null || !IsWithin(hit, target))
            throw new InvalidOperationException($"{path} cannot be tapped: at {at} lies {(hit is null ? "nothing" : Drawable.PathOf(hit.Placement))}");
        Press(at.X, at.Y);
        Release();
    }

    /// <summary>Returns the middle of an element in pixels.</summary>
    public Vec2 PlaceOf(string path) => Canvas.PixelsOf(Find(path));

    public void Type(string text)
    {
        typed = text;
        Frames();
    }

    /// <summary>Holds keys down for a number of frames, then releases all keys.</summary>
    public void Hold(int frames, params ReadOnlySpan<Key> held)
    {
        foreach (Key key in held) keys.Add(key);
        Frames(frames);
        keys.Clear();
        Frames();
    }

    /// <summary>Holds exactly these keys down from now on.</summary>
    public void Keep(params ReadOnlySpan<Key> held)
    {
        keys.Clear();
        foreach (Key key in held) keys.Add(key);
        Frames();
    }

    public void Hit(Key key)
    {
        keys.Add(key);
        Frames();
        keys.Clear();
        Frames();
    }

    static SceneObject Find(string path) =>
        World.Find(path) ?? throw new InvalidOperationException($"There is no active object at {path}");

    static bool IsWithin(SceneObject thing, SceneObject above)
    {
        for (var at = thing.Placement; at is not null; at = at.Parent)
            if (at == above.Placement) return true;
        return false;
    }

    Touch Finger(int finger)
    {
        int at = fingers.FindIndex(f => f.Id == finger);
        return at >= 0 ? fingers[at] : throw new InvalidOperationException($"Finger {finger} is not down");
    }

    void Put(MouseButton button, bool isDown)
    {
        buttons[(int)button] = isDown;
        Frames();
    }

    void Put(Touch touch) => fingers[fingers.FindIndex(f => f.Id == touch.Id)] = touch;

    void IBackEnd.Read(InputFrame input)
    {
        input.Width = Facts.ScreenWidth;
        input.Height = Facts.ScreenHeight;
        input.HasFocus = HasFocus;
        input.Touches.AddRange(fingers);
        fingers.RemoveAll(static f => f.Phase == TouchPhase.Ended);
        for (int i = 0; i < fingers.Count; i++) fingers[i] = fingers[i] with { Phase = TouchPhase.Still };
        input.Mouse = mouse;
        buttons.CopyTo(input.MouseButtons, 0);
        foreach (Key key in keys)
        {
            input.Held.Add(key);
            input.Pressed.Add(key);
        }
        input.Text = typed;
        typed = "";
    }
}
