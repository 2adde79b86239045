using System;
using System.Runtime.InteropServices;
using System.Threading;

namespace Desktop;

/// <summary>
/// Finds clicks that begin and end between two frames, as taps on some touchpads do. The window library only tells the current state of the mouse, so such
/// clicks would be lost. A thread hears of them from an X display on a connection of its own. It also counts the notches by which the wheel was turned.
/// </summary>
sealed unsafe class QuickClicks
{
    /// <summary>Milliseconds by which the thread may hear of a click later than the window library.</summary>
    const int Delay = 100;

    /// <summary>Greatest number of buttons that a mouse has on an X display.</summary>
    const int MostButtons = 255;

    /// <summary>Buttons as which an X display reports a turn of the wheel.</summary>
    const int WheelUp = 4, WheelDown = 5;

    const int GenericEvent = 35, AllMasterDevices = 1, RawButtonPress = 15, RawButtonRelease = 16;

    /// <summary>Numbers of the left, the right and the middle mouse button on an X display.</summary>
    static readonly int[] numbers = [1, 3, 2];

    readonly nint display;

    /// <summary>Times, in milliseconds, at which the window library has last told that each button is down, or was released.</summary>
    readonly long[] told = new long[numbers.Length];

    /// <summary>Buttons that the window library held for down in the last frame.</summary>
    readonly bool[] wasDown = new bool[numbers.Length];

    /// <summary>Times, in milliseconds, at which each button was clicked since the last frame; 0 for none.</summary>
    readonly long[] clicked = new long[numbers.Length];

    /// <summary>Number of notches by which the wheel was turned since the last frame.</summary>
    int notches;

    /// <summary>Time of the last frame, in milliseconds.</summary>
    long lastFrame;

    QuickClicks(nint display)
    {
        this.display = display;
        new Thread(Hear) { IsBackground = true, Name = "Clicks" }.Start();
    }

    /// <summary>Starts to hear the mouse; null without an X display that tells of its events to all windows.</summary>
    public static QuickClicks? Start()
    {
        if (!OperatingSystem.IsLinux() || !NativeLibrary.TryLoad("libXi.so.6", out _) || XOpenDisplay(0) is not (not 0 and var display)) return null;
        // Older versions tell nothing of a button while another window holds the mouse.
        int major = 2, minor = 2;
        if (!XQueryExtension(display, "XInputExtension", out _, out _, out _) || XIQueryVersion(display, ref major, ref minor) != 0) return null;
        int events = 1 << RawButtonPress | 1 << RawButtonRelease;
        var mask = new EventMask { Device = AllMasterDevices, Length = sizeof(int), Events = &events };
        XISelectEvents(display, XDefaultRootWindow(display), &mask, 1);
        return new QuickClicks(display);
    }

    /// <summary>Called in each frame. Marks the buttons as down that were clicked since the last frame without the window library telling of it.</summary>
    /// <param name="isHere">False if the clicks were for another window.</param>
    public void AddTo(bool[] buttons, bool isHere)
    {
        Volatile.Write(ref lastFrame, Environment.TickCount64);
        for (int i = 0; i < numbers.Length; i++)
        {
            long click = Interlocked.Exchange(ref clicked[i], 0);
            if (buttons[i] || wasDown[i]) told[i] = Environment.TickCount64;
            wasDown[i] = buttons[i];
            buttons[i] |= isHere && click > told[i] + Delay;
        }
    }

    /// <summary>Called in each frame. Returns by how many notches the wheel was turned since the last one, in this window or another.</summary>
    public int TakeNotches() => Interlocked.Exchange(ref notches, 0);

    void Hear()
    {
        byte* uses = stackalloc byte[MostButtons];
        var pressed = new long[MostButtons + 1];
        while (true)
        {
            Event heard;
            XNextEvent(display, &heard);
            if (heard.Type != GenericEvent || !XGetEventData(display, &heard)) continue;
            int button = heard.Data->Button;
            XFreeEventData(display, &heard);
            // The event names the button on the device. Left-handed players may have exchanged what the buttons do.
            int meant = button <= XGetPointerMapping(display, uses, MostButtons) ? uses[button - 1] : 0;
            if (heard.Kind == RawButtonPress)
            {
                pressed[button] = Environment.TickCount64;
                if (meant is WheelUp or WheelDown) Interlocked.Increment(ref notches);
            }
            // The window library tells of longer clicks itself. Where it does not, they are not for the game: they move the window, or close one above it.
            else if (pressed[button] >= Volatile.Read(ref lastFrame))
            {
                int use = Array.IndexOf(numbers, meant);
                if (use >= 0) Interlocked.Exchange(ref clicked[use], Environment.TickCount64);
            }
        }
    }

    [StructLayout(LayoutKind.Sequential)]
    struct EventMask
    {
        public int Device, Length;
        public int* Events;
    }

    /// <summary>What the display tells of any event, and where the rest of an event of an extension lies.</summary>
    [StructLayout(LayoutKind.Explicit, Size = 192)]
    struct Event
    {
        [FieldOffset(0)] public int Type;
        [FieldOffset(36)] public int Kind;
        [FieldOffset(48)] public RawEvent* Data;
    }

    [StructLayout(LayoutKind.Explicit)]
    struct RawEvent
    {
        [FieldOffset(56)] public int Button;
    }

    [DllImport("libX11.so.6")]
    static extern nint XOpenDisplay(nint name);

    [DllImport("libX11.so.6")]
    static extern nint XDefaultRootWindow(nint display);

    [DllImport("libX11.so.6")]
    static extern bool XQueryExtension(nint display, string name, out int opcode, out int firstEvent, out int firstError);

    [DllImport("libX11.so.6")]
    static extern int XNextEvent(nint display, Event* heard);

    [DllImport("libX11.so.6")]
    static extern bool XGetEventData(nint display, Event* heard);

    [DllImport("libX11.so.6")]
    static extern void XFreeEventData(nint display, Event* heard);

    [DllImport("libX11.so.6")]
    static extern int XGetPointerMapping(nint display, byte* map, int count);

    [DllImport("libXi.so.6")]
    static extern int XIQueryVersion(nint display, ref int major, ref int minor);

    [DllImport("libXi.so.6")]
    static extern int XISelectEvents(nint display, nint window, EventMask* masks, int count);
}
