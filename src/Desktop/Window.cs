using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.IO;
using System.Net.NetworkInformation;
using System.Runtime.InteropServices;
using System.Text;
using System.Threading.Tasks;
using Engine.Input;
using Engine.Platform;
using Engine.Running;
using Engine.Sounds;
using Engine.Visuals;
using Raylib_cs;
using MouseButton = Raylib_cs.MouseButton;
using Texture = Engine.Visuals.Texture;

namespace Desktop;

/// <summary>The window, with its input, its pictures and its sound.</summary>
sealed unsafe class Window : IBackEnd, IDisposable
{
    /// <summary>A connection to the X display; 0 on other systems. It stays open: some displays restart when their last client has left.</summary>
    static nint display;

    readonly Lazy<Speaker> speaker = new(() => new Speaker());
    readonly StringBuilder typed = new();
    readonly List<HostRequest> early = new();
    Painter? painter;
    QuickClicks? clicks;
    int rate;
    double lastShown;

    public Window(int width, int height)
    {
        // The folder is created with its first file: who cannot write there can still play.
        string own = Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "drav");
        Facts = new DeviceFacts
        {
            ProcessorCount = Environment.ProcessorCount,
            MemoryMegabytes = (int)(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20),
            HasShadows = HasGraphicsProcessor,
            IsOnline = NetworkInterface.GetIsNetworkAvailable(),
            DrawsOnOwnThread = HasGraphicsProcessor,
            ScreenWidth = width,
            ScreenHeight = height,
            DataFolder = own,
            SavedFolder = own,
        };
    }

    /// <summary>
    /// Opens the window. This takes time, so <paramref name="begin"/> starts the game on another thread meanwhile. With a graphics processor
    /// edges are always smoothed, since that costs nothing; without one, only if <paramref name="hasSmoothEdges"/>.
    /// </summary>
    public void Open(bool hasSmoothEdges, Action begin)
    {
        var begun = Task.Run(begin);
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        Raylib.SetTraceLogCallback(&WriteLog);
        // A minimised window goes on: so does the match, and a search for one ends with a question.
        Raylib.SetConfigFlags(ConfigFlags.ResizableWindow | ConfigFlags.VSyncHint | ConfigFlags.AlwaysRunWindow
            | (hasSmoothEdges || HasGraphicsProcessor ? ConfigFlags.Msaa4xHint : 0));
        Raylib.InitWindow(Facts.ScreenWidth, Facts.ScreenHeight, "Drav");
        // Escape goes back in the game and must not close the window.
        Raylib.SetExitKey(KeyboardKey.Null);
        rate = Math.Max(Raylib.GetMonitorRefreshRate(Raylib.GetCurrentMonitor()), 60);
        begun.GetAwaiter().GetResult();
        painter = new Painter();
        clicks = QuickClicks.Start();
        early.ForEach(Ask);
    }

    /// <summary>Makes the window no larger than the screen. Window managers have done so by now, but there may be none.</summary>
    public void Fit()
    {
        Raylib.PollInputEvents();
        int monitor = Raylib.GetCurrentMonitor();
        Raylib.SetWindowSize(Math.Min(Raylib.GetScreenWidth(), Raylib.GetMonitorWidth(monitor)),
            Math.Min(Raylib.GetScreenHeight(), Raylib.GetMonitorHeight(monitor)));
    }

    public DeviceFacts Facts { get; }

    public bool IsClosing { get; private set; }

    public IReadOnlyCollection<string> Shaders => HasGraphicsProcessor ? [.. ImageShaders.Names, .. Desktop.Shaders.ForShadows] : ImageShaders.Names;
    public bool IsHeard => speaker.Value.HasDevice;

    /// <summary>Why no window can be opened; null if one can. Must be read before <see cref="Open"/>, since a failed attempt ends the process.</summary>
    public static string? Obstacle
    {
        get
        {
            if (!OperatingSystem.IsLinux()) return null;
            display = NativeLibrary.TryLoad("libX11.so.6", out _) ? XOpenDisplay(0) : 0;
            if (display == 0) return "There is no display to open a window on. Set DISPLAY, or try: xvfb-run ./play";
            return XQueryExtension(display, "GLX", out _, out _, out _) ? null : "This display cannot show 3D graphics: it does not support GLX.";
        }
    }

    static bool HasGraphicsProcessor { get; } = !OperatingSystem.IsLinux() || Directory.Exists("/dev/dri");

    public void Read(InputFrame input)
    {
        (input.Width, input.Height) = (Facts.ScreenWidth, Facts.ScreenHeight);
        if (painter is null) return;
        Raylib.PollInputEvents();
        typed.Clear();
        for (int from; (from = Raylib.GetKeyPressed()) != 0;)
        {
            if ((KeyboardKey)from == KeyboardKey.F11) Raylib.ToggleBorderlessWindowed();
            if (Keys.Known.TryGetValue((KeyboardKey)from, out var key)) input.Pressed.Add(key);
            // Keys and letters come in two queues. Read in step, they keep their order also in a slow frame.
            if (key == Key.Erase) typed.Append('\b');
            else if (from is >= (int)KeyboardKey.Space and < (int)KeyboardKey.Escape) ReadLetter();
        }
        while (ReadLetter()) { }
        input.Text = typed.ToString();
        input.Width = Raylib.GetScreenWidth();
        input.Height = Raylib.GetScreenHeight();
        input.HasFocus = Raylib.IsWindowFocused();
        IsClosing |= Raylib.WindowShouldClose();

        for (int i = 0; i < input.MouseButtons.Length; i++) input.MouseButtons[i] = Raylib.IsMouseButtonDown((MouseButton)i);
        // While a button is held, the mouse counts outside the window too, so that a drag can go on there.
        bool isHere = Raylib.IsCursorOnScreen() || Array.IndexOf(input.MouseButtons, true) >= 0;
        clicks?.AddTo(input.MouseButtons, isHere && input.HasFocus);
        var mouse = Raylib.GetMousePosition();
        input.Mouse = isHere ? new Vec2(mouse.X, input.Height - mouse.Y) : new Vec2(-1, -1);
        input.Wheel = Raylib.GetMouseWheelMove();

        foreach (var (from, key) in Keys.Known)
        {
            if (Raylib.IsKeyDown(from)) input.Held.Add(key);
            if (Keys.Repeats(key) && Raylib.IsKeyPressedRepeat(from)) input.Pressed.Add(key);
        }
    }

    /// <summary>Adds the next letter that was typed; false when there is none.</summary>
    bool ReadLetter()
    {
        int letter = Raylib.GetCharPressed();
        if (letter != 0) typed.Append(new Rune(letter).ToString());
        return letter != 0;
    }

    /// <summary>Handles a signal to end. The first one lets the frame end and everything be saved, a second one ends the process at once.</summary>
    public void Close(PosixSignalContext signal)
    {
        signal.Cancel = !IsClosing;
        IsClosing = true;
    }

    public void Draw(FramePicture picture) => painter?.Draw(picture);

    public void Play(SoundFrame sounds) => speaker.Value.Play(sounds);

    public uint[] Pixels(Texture? target)
    {
        int width = target?.Width ?? Screen.Width, height = target?.Height ?? Screen.Height;
        var pixels = new uint[width * height];
        if (painter is null) return pixels;
        if (target is not null) Rlgl.EnableFramebuffer(painter.Target(target));
        byte* read = Rlgl.ReadScreenPixels(width, height);
        if (target is not null) Rlgl.DisableFramebuffer();
        // The graphics library returns the highest row of pixels first.
        for (int row = 0; row < height; row++)
            new ReadOnlySpan<uint>((uint*)read + (height - 1 - row) * width, width).CopyTo(pixels.AsSpan(row * width));
        Raylib.MemFree(read);
        return pixels;
    }

    public string Clipboard => painter is null ? "" : Raylib.GetClipboardText_() ?? "";

    public char CapOf(char key) => Keys.CapOf(key, display);

    public void Ask(HostRequest request)
    {
        if (painter is null)
        {
            early.Add(request);
            return;
        }
        switch (request.Wish)
        {
            case HostWish.Clipboard:
                Raylib.SetClipboardText(request.Text);
                break;
            case HostWish.WebPage:
                OpenPage(request.Text);
                break;
            case HostWish.Quit:
                IsClosing = true;
                break;
        }
    }

    /// <summary>
    /// Shows what was drawn. With <paramref name="keepsPace"/> it then waits for the next refresh of the screen: hidden windows and some
    /// drivers do not wait by themselves, and the processor would run hot.
    /// </summary>
    public void Show(bool keepsPace)
    {
        Raylib.SwapScreenBuffer();
        double shown = Raylib.GetTime(), early = lastShown + 0.95 / Math.Min(rate, Quality.FramesASecond) - shown;
        if (keepsPace && early > 0) Raylib.WaitTime(early);
        lastShown = Raylib.GetTime();
    }

    public static bool Save(string file)
    {
        Image image = Raylib.LoadImageFromScreen();
        bool isSaved = Raylib.ExportImage(image, file);
        Raylib.UnloadImage(image);
        return isSaved;
    }

    public void Dispose()
    {
        if (speaker.IsValueCreated) speaker.Value.Dispose();
        Raylib.CloseWindow();
    }

    /// <summary>Opens a page in the browser. Addresses come from servers too, so only web pages are opened, and no shell reads the address.</summary>
    static void OpenPage(string address)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out var page) || page.Scheme is not ("http" or "https"))
        {
            Log.Warning($"Not a web address: {address}");
            return;
        }
        try
        {
            if (OperatingSystem.IsLinux()) Process.Start("xdg-open", [page.AbsoluteUri]);
            else if (OperatingSystem.IsMacOS()) Process.Start("open", [page.AbsoluteUri]);
            else Process.Start(new ProcessStartInfo(page.AbsoluteUri) { UseShellExecute = true });
        }
        catch (Exception failure) when (failure is IOException or System.ComponentModel.Win32Exception)
        {
            Log.Warning($"The browser cannot be started for {address}: {failure.Message}");
        }
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(System.Runtime.CompilerServices.CallConvCdecl)])]
    static void WriteLog(int level, sbyte* text, sbyte* arguments) =>
        Log.Warning(Logging.GetLogMessage((nint)text, (nint)arguments));

    [DllImport("libX11.so.6")]
    static extern nint XOpenDisplay(nint name);

    [DllImport("libX11.so.6")]
    static extern bool XQueryExtension(nint display, string name, out int opcode, out int firstEvent, out int firstError);
}
