using System;
using System.Runtime.InteropServices;
using System.Threading;

namespace Desktop;

/// <summary>
/// Finds clicks that begin and end between two slow frames. The window library only tells the current state of the mouse, so such
/// clicks would be lost on a slow computer. A thread asks an X display for them on a connection of its own.
/// </summary>
sealed class QuickClicks
{
    /// <summary>Duration of the shortest clicks, in milliseconds. A frame that is shorter cannot miss a click.</summary>
    const int ShortestClick = 40;

    /// <summary>Milliseconds between two readings of the mouse.</summary>
    const int Pause = 15;

    /// <summary>Bits of the left, the right and the middle mouse button in the state that the X display reports.</summary>
    static readonly uint[] masks = [1 << 8, 1 << 10, 1 << 9];

    readonly nint display, root;

    /// <summary>Mouse buttons that went down since the last frame, as bits from <see cref="masks"/>.</summary>
    int pressed;

    long lastFrame;

    QuickClicks(nint display)
    {
        (this.display, root) = (display, XDefaultRootWindow(display));
        new Thread(Watch) { IsBackground = true, Name = "Clicks" }.Start();
    }

    /// <summary>Starts to watch the mouse; null without an X display.</summary>
    public static QuickClicks? Start() => OperatingSystem.IsLinux() && XOpenDisplay(0) is not 0 and var display ? new QuickClicks(display) : null;

    /// <summary>Called in each frame. Marks the buttons that went down since the last frame, unless that frame was too short to lose a click.</summary>
    /// <param name="isHere">False if the clicks were for another window.</param>
    public void AddTo(bool[] buttons, bool isHere)
    {
        int now = Interlocked.Exchange(ref pressed, 0);
        long before = lastFrame;
        lastFrame = Environment.TickCount64;
        if (!isHere || lastFrame - before < ShortestClick) return;
        for (int i = 0; i < masks.Length; i++) buttons[i] |= (now & masks[i]) != 0;
    }

    void Watch()
    {
        for (uint before = 0; ; Thread.Sleep(Pause))
        {
            XQueryPointer(display, root, out _, out _, out _, out _, out _, out _, out uint now);
            Interlocked.Or(ref pressed, (int)(now & ~before));
            before = now;
        }
    }

    [DllImport("libX11.so.6")]
    static extern nint XOpenDisplay(nint name);

    [DllImport("libX11.so.6")]
    static extern nint XDefaultRootWindow(nint display);

    [DllImport("libX11.so.6")]
    static extern bool XQueryPointer(nint display, nint window, out nint root, out nint child, out int rootX, out int rootY, out int x, out int y, out uint mask);
}
