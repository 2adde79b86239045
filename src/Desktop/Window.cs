using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.IO;
using System.Linq;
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
    /// <summary>Part of a large screen's width or height that the window takes.</summary>
    const float FilledPart = 5 / 6f;

    /// <summary>Width up to which the window grows without a graphics processor. Four processor cores draw such a frame in 22 ms.</summary>
    const int WidestWithoutGraphics = 1600;

    /// <summary>Number of processor cores below which the window does not grow at all without a graphics processor.</summary>
    const int FewestCores = 4;

    /// <summary>Property of the graphics driver: 0 if the processor draws.</summary>
    const int IsAccelerated = 0x8186;

    /// <summary>Property of the graphics driver: its latest version of OpenGL, or 0.0 if it only has versions below 3.1.</summary>
    const int LatestVersion = 0x818A;

    /// <summary>A connection to the X display; 0 without one. It stays open: some displays restart when their last client has left.</summary>
    static readonly nint display = OperatingSystem.IsLinux() && NativeLibrary.TryLoad("libX11.so.6", out _) ? XOpenDisplay(0) : 0;

    readonly Lazy<Speaker> speaker = new(() => new Speaker());
    readonly StringBuilder typed = new();
    readonly bool hasGraphicsProcessor = !OperatingSystem.IsLinux() || Directory.Exists("/dev/dri") && !IsDrawnBySoftware();
    readonly List<HostRequest> early = new();

    /// <summary>Keys that were released without the window library hearing of it. It counts them as down until they are pressed and released again.</summary>
    readonly HashSet<KeyboardKey> missed = new();

    Painter? painter;
    QuickClicks? clicks;

    /// <summary>The picture of the last frame if it has not been drawn.</summary>
    FramePicture? unseen;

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
            HasShadows = hasGraphicsProcessor,
            IsOnline = NetworkInterface.GetIsNetworkAvailable(),
            DrawsOnOwnThread = hasGraphicsProcessor,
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
            | (hasSmoothEdges || hasGraphicsProcessor ? ConfigFlags.Msaa4xHint : 0));
        Raylib.InitWindow(Facts.ScreenWidth, Facts.ScreenHeight, "Drav");
        if (FitsScreen) Fit();
        // Escape goes back in the game and must not close the window.
        Raylib.SetExitKey(KeyboardKey.Null);
        rate = Math.Max(Raylib.GetMonitorRefreshRate(Raylib.GetCurrentMonitor()), 60);
        begun.GetAwaiter().GetResult();
        painter = new Painter();
        clicks = QuickClicks.Start();
        early.ForEach(Ask);
    }

    public DeviceFacts Facts { get; }

    /// <summary>Whether the window chooses its size by the screen: no larger than a small one, and most of a large one.</summary>
    public bool FitsScreen { get; init; }

    public bool IsClosing { get; private set; }

    public IReadOnlyCollection<string> Shaders => hasGraphicsProcessor ? [.. ImageShaders.Names, .. Desktop.Shaders.ForShadows] : ImageShaders.Cheap;
    public bool IsHeard => speaker.Value.HasDevice;

    /// <summary>Why no window can be opened; null if one can. Must be read before <see cref="Open"/>, since a failed attempt ends the process.</summary>
    public static string? Obstacle
    {
        get
        {
            if (!OperatingSystem.IsLinux()) return null;
            if (display == 0) return "There is no display to open a window on. Set DISPLAY, or try: xvfb-run ./play";
            if (!XQueryExtension(display, "GLX", out _, out _, out _)) return "This display cannot show 3D graphics: it does not support GLX.";
            return AskDriver(LatestVersion) is { } latest && latest.CompareTo((3, 3)) < 0
                ? "The graphics driver is too old: the game needs OpenGL 3.3. To draw without it, try: LIBGL_ALWAYS_SOFTWARE=1 ./play" : null;
        }
    }

    public void Read(InputFrame input)
    {
        (input.Width, input.Height) = (Facts.ScreenWidth, Facts.ScreenHeight);
        if (painter is null) return;
        Raylib.PollInputEvents();
        typed.Clear();
        for (int from; (from = Raylib.GetKeyPressed()) != 0;)
        {
            missed.Remove((KeyboardKey)from);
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

        // Until a held button has been released, the mouse counts outside the window too, so that a drag can go on and end there.
        bool isHere = Raylib.IsCursorOnScreen() || input.MouseButtons.Contains(true);
        for (int i = 0; i < input.MouseButtons.Length; i++) input.MouseButtons[i] = Raylib.IsMouseButtonDown((MouseButton)i);
        isHere |= input.MouseButtons.Contains(true);
        clicks?.AddTo(input.MouseButtons, isHere && input.HasFocus);
        var mouse = Raylib.GetMousePosition();
        input.Mouse = isHere ? new Vec2(mouse.X, input.Height - mouse.Y) : new Vec2(-1, -1);
        // The window library only tells the last notch of a frame.
        input.Wheel = Raylib.GetMouseWheelMove() * Math.Max(clicks?.TakeNotches() ?? 0, 1);

        foreach (var (from, key) in Keys.Known)
        {
            // The library takes the next press of a missed key for a repetition, because it still counts the key as down.
            if (Raylib.IsKeyPressedRepeat(from) && (missed.Remove(from) || Keys.Repeats(key))) input.Pressed.Add(key);
            if (!Raylib.IsKeyDown(from)) missed.Remove(from);
            else if (!missed.Contains(from)) input.Held.Add(key);
        }
        if (input.Held.Count == 0 || Keys.IsAnyDown(display)) return;
        missed.UnionWith(Keys.Known.Keys.Where(static key => Raylib.IsKeyDown(key)));
        input.Held.Clear();
    }

    /// <summary>
    /// Fits the window to the screen that it opened on. On a large one it grows in the same proportions, with room for the bars of a window manager. On a small
    /// one, where its title would lie beyond the edge, it is maximised.
    /// </summary>
    void Fit()
    {
        Raylib.PollInputEvents();
        int monitor = Raylib.GetCurrentMonitor(), width = Raylib.GetScreenWidth(), height = Raylib.GetScreenHeight();
        int screenWidth = Raylib.GetMonitorWidth(monitor), screenHeight = Raylib.GetMonitorHeight(monitor);
        float scale = FilledPart * Math.Min((float)screenWidth / width, (float)screenHeight / height);
        if (!hasGraphicsProcessor) scale = Facts.ProcessorCount < FewestCores ? 1 : Math.Min(scale, (float)WidestWithoutGraphics / width);
        // Some window managers tile the screen with windows, and have chosen another size by now.
        if (scale > 1 && (width, height) == (Facts.ScreenWidth, Facts.ScreenHeight))
        {
            (width, height) = ((int)(width * scale), (int)(height * scale));
            var corner = Raylib.GetMonitorPosition(monitor);
            Raylib.SetWindowPosition((int)corner.X + (screenWidth - width) / 2, (int)corner.Y + (screenHeight - height) / 2);
        }
        Raylib.SetWindowSize(Math.Min(width, screenWidth), Math.Min(height, screenHeight));
        if (screenHeight * FilledPart < Facts.ScreenHeight) Raylib.MaximizeWindow();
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

    /// <summary>
    /// Draws the picture of a frame. While the window is minimised, it is only drawn if somebody asks for its pixels: nobody can see it, and it would keep a
    /// processor busy.
    /// </summary>
    public void Draw(FramePicture picture)
    {
        if (painter is null) return;
        unseen = Raylib.IsWindowMinimized() ? picture : null;
        if (unseen is null) painter.Draw(picture);
    }

    public void Play(SoundFrame sounds) => speaker.Value.Play(sounds);

    public uint[] Pixels(Texture? target)
    {
        int width = target?.Width ?? Screen.Width, height = target?.Height ?? Screen.Height;
        var pixels = new uint[width * height];
        if (painter is null) return pixels;
        if (unseen is not null) painter.Draw(unseen);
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

    public bool Save(string file)
    {
        if (unseen is not null) painter?.Draw(unseen);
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

    /// <summary>
    /// Whether the processor draws although there is a graphics device, as in many virtual machines and on remote displays. Graphics libraries that cannot tell
    /// belong to graphics processors.
    /// </summary>
    static bool IsDrawnBySoftware() => AskDriver(IsAccelerated) is (0, _);

    /// <summary>Asks the graphics driver for one of its properties, which has up to two numbers; null if it cannot tell.</summary>
    static (int, int)? AskDriver(int property)
    {
        if (display == 0 || !NativeLibrary.TryLoad("libGL.so.1", out _)) return null;
        // The display knows of further functions only after a first question.
        glXQueryExtensionsString(display, 0);
        var ask = (delegate* unmanaged<nint, int, int, int, int*, int>)glXGetProcAddress("glXQueryRendererIntegerMESA");
        int* answer = stackalloc int[2];
        return ask != null && ask(display, 0, 0, property, answer) != 0 ? (answer[0], answer[1]) : null;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(System.Runtime.CompilerServices.CallConvCdecl)])]
    static void WriteLog(int level, sbyte* text, sbyte* arguments) =>
        Log.Warning(Logging.GetLogMessage((nint)text, (nint)arguments));

    [DllImport("libX11.so.6")]
    static extern nint XOpenDisplay(nint name);

    [DllImport("libGL.so.1")]
    static extern nint glXQueryExtensionsString(nint display, int screen);

    [DllImport("libGL.so.1")]
    static extern nint glXGetProcAddress(string name);

    [DllImport("libX11.so.6")]
    static extern bool XQueryExtension(nint display, string name, out int opcode, out int firstEvent, out int firstError);
}
