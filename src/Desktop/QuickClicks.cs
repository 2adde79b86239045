using System;
using System.Runtime.InteropServices;
using System.Threading;

namespace Desktop;

/// <summary>
/// Finds clicks that begin and end between two frames, as taps on some touchpads do. The window library only tells the current state of the mouse, so such
/// clicks would be lost. A thread hears of them from an X display on a connection of its own.
/// </summary>
sealed unsafe class QuickClicks
{
    /// <summary>Milliseconds by which the thread may hear of a click later than the window library.</summary>
    const int Delay = 100;

    const int GenericEvent = 35, AllMasterDevices = 1, RawButtonPress = 15, RawButtonRelease = 16;

    /// <summary>The numbers of the left, the right and the middle mouse button on an X display.</summary>
    static readonly int[] numbers = [1, 3, 2];

    readonly nint display;

    /// <summary>Times at which the window library has last told that each button is down, in milliseconds.</summary>
    readonly long[] told = new long[numbers.Length];

    /// <summary>Mouse buttons that were clicked since the last frame, as bits by their numbers.</summary>
    int clicked;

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

    /// <summary>Returns the clicks since the last call, for <see cref="AddTo"/>. Must be called before the window library reads its own events.</summary>
    public int Take() => Interlocked.Exchange(ref clicked, 0);

    /// <summary>Marks the buttons as down that were clicked without the window library telling of it.</summary>
    /// <param name="clicks">The result of <see cref="Take"/>; 0 if the clicks were for another window.</param>
    public void AddTo(bool[] buttons, int clicks)
    {
        long now = Environment.TickCount64;
        for (int i = 0; i < numbers.Length; i++)
        {
            if (buttons[i]) told[i] = now;
            else buttons[i] = (clicks & 1 << numbers[i]) != 0 && told[i] < now - Delay;
        }
    }

    void Hear()
    {
        for (int down = 0; ;)
        {
            Event heard;
            XNextEvent(display, &heard);
            if (heard.Type != GenericEvent || !XGetEventData(display, &heard)) continue;
            int button = 1 << heard.Data->Button;
            if (heard.Kind == RawButtonPress) down |= button;
            else if ((down & button) != 0)
            {
                down &= ~button;
                Interlocked.Or(ref clicked, button);
            }
            XFreeEventData(display, &heard);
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

    [DllImport("libXi.so.6")]
    static extern int XIQueryVersion(nint display, ref int major, ref int minor);

    [DllImport("libXi.so.6")]
    static extern int XISelectEvents(nint display, nint window, EventMask* masks, int count);
}
