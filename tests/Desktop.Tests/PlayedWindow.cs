using System;
using System.Diagnostics;
using System.Globalization;
using System.IO;
using System.Linq;
using System.Text;
using System.Threading;

namespace Desktop.Tests;

/// <summary>
/// The built program in a real window on a virtual display, played with real mouse and key events. The program needs time
/// to react: wait for each result with <see cref="Until"/>.
/// <code>
/// using var game = new PlayedWindow("--scene", "Show");
/// game.Click("Screen/Panel/Fire");
/// game.Until(() => game.Text("Screen/Panel/Fire/Shots") == "1");
/// </code>
/// </summary>
public sealed class PlayedWindow : IDisposable
{
    const int Patience = 120;

    readonly int width;
    readonly Process display, program;
    readonly StringBuilder complaints = new();
    readonly string name;

    /// <summary>Folder for the game data of this window, so that a test neither uses nor changes the settings of the person who runs it.</summary>
    readonly string data = Directory.CreateTempSubdirectory("window").FullName;

    public PlayedWindow(params string[] arguments) : this(1280, 720, arguments) { }

    /// <param name="width">Width of the screen in pixels.</param>
    /// <param name="height">Height of the screen in pixels.</param>
    public PlayedWindow(int width, int height, params string[] arguments)
    {
        this.width = width;
        // Xvfb takes the first free display number and prints it. It ends with the program, even if the tests were killed.
        display = Start("Xvfb", ["-displayfd", "1", "-screen", "0", $"{width}x{height}x24", "-nolisten", "tcp", "-terminate"]);
        name = ":" + display.StandardOutput.ReadLine();
        program = Start("dotnet", [Path.Combine(AppContext.BaseDirectory, "Drav.dll"), "--listen", .. arguments]);
        program.ErrorDataReceived += (_, line) => complaints.AppendLine(line.Data);
        program.BeginErrorReadLine();
        Ask("text");
    }

    /// <summary>Everything that the last frame showed, one element or object a line.</summary>
    public string Shown => Ask("text");

    /// <summary>Returns the content of a text element; null while it is not shown.</summary>
    public string? Text(string path)
    {
        string start = $"Text {path} at ";
        return Shown.Split('\n').FirstOrDefault(line => line.StartsWith(start, StringComparison.Ordinal)) is { } line
            ? line[(line.IndexOf('"') + 1)..^1] : null;
    }

    /// <summary>Returns where an element, or an object in the world, is on the screen: in pixels from the upper left.</summary>
    public (int X, int Y) Place(string path)
    {
        string answer = Ask("place " + path);
        string[] parts = answer.Split(' ');
        return parts.Length == 2 ? (Number(parts[0]), Number(parts[1])) : throw new InvalidOperationException(answer);
    }

    /// <summary>Returns the position of an object in the world.</summary>
    public Vec3 Position(string path)
    {
        string[] words = Shown.Split('\n').First(line => line.Contains($" {path} at ")).Split(" at ")[1].Split(' ');
        return new Vec3(Decimal(words[0]), Decimal(words[1]), Decimal(words[2]));
    }

    public void Click(string path)
    {
        Press(path);
        Release();
    }

    /// <summary>Uses the mouse over an element while the program writes pictures, which delays its next frame by about a second.</summary>
    /// <param name="commands">A chain of xdotool commands.</param>
    public void UseInSlowFrame(string path, string commands)
    {
        const int Pictures = 12;
        var (x, y) = Place(path);
        Hands($"mousemove {x} {y} sleep 0.1");
        string file = Path.Combine(Path.GetTempPath(), Path.GetRandomFileName() + ".png");
        for (int i = 0; i < Pictures; i++) program.StandardInput.WriteLine("picture " + file);
        Hands("sleep 0.2 " + commands);
        for (int i = 0; i < Pictures; i++) Hear();
        File.Delete(file);
    }

    /// <summary>
    /// Drags from the middle of an element by so many pixels to the right and down. The window reads the mouse once a frame, so each step waits for one: a slow
    /// window would otherwise miss the beginning of the drag, or take the next press for a part of it.
    /// </summary>
    public void Drag(string path, int right, int down)
    {
        Press(path);
        AwaitFrame();
        Move(right / 10, down / 10);
        AwaitFrame();
        Move(right - right / 10, down - down / 10);
        AwaitFrame();
        Release();
        AwaitFrame();
    }

    /// <summary>Waits until the window has read the present state of the mouse. The frame that answers the first question may have read it before.</summary>
    void AwaitFrame()
    {
        Ask("place Screen");
        Thread.Sleep(20);
        Ask("place Screen");
    }

    /// <summary>Presses the mouse button on an element and holds it for a few frames, as a hand does.</summary>
    public void Press(string path)
    {
        var (x, y) = Place(path);
        Hands($"mousemove {x} {y} sleep 0.05 mousedown 1 sleep 0.1");
    }

    public void Move(int right, int down) => Hands(string.Join(' ', Enumerable.Range(1, 10)
        .Select(i => $"mousemove_relative -- {right * i / 10 - right * (i - 1) / 10} {down * i / 10 - down * (i - 1) / 10} sleep 0.03")));

    public void Release() => Hands("sleep 0.05 mouseup 1 sleep 0.05");

    /// <summary>Holds a key, given by its name in X: "w", "Escape", "Return".</summary>
    public void Hold(string key, double seconds) =>
        Hands(string.Create(CultureInfo.InvariantCulture, $"keydown {key} sleep {seconds} keyup {key}"));

    /// <summary>Runs a chain of xdotool commands.</summary>
    public void Hands(string commands)
    {
        using var hands = Start("xdotool", commands.Split(' '));
        string complaint = hands.StandardError.ReadToEnd();
        hands.WaitForExit();
        if (hands.ExitCode != 0) throw new InvalidOperationException($"xdotool {commands}: {complaint}");
    }

    /// <summary>Returns the colour of one pixel, counted from the upper left, of a window as wide as the screen.</summary>
    public Colour ColourAt(int x, int y) => Colour.FromPacked(Picture()[y * width + x]);

    /// <summary>Returns the pixels of the window as packed colours, the top row first.</summary>
    public uint[] Picture()
    {
        string file = Path.Combine(Path.GetTempPath(), Path.GetRandomFileName() + ".raw");
        try
        {
            if (Ask("picture " + file) != "written") throw new IOException("the window was not written");
            byte[] bytes = File.ReadAllBytes(file);
            var pixels = new uint[bytes.Length / 4];
            Buffer.BlockCopy(bytes, 0, pixels, 0, bytes.Length);
            return pixels;
        }
        finally
        {
            File.Delete(file);
        }
    }

    public void Until(Func<bool> holds)
    {
        var clock = Stopwatch.StartNew();
        while (!holds())
        {
            if (clock.Elapsed.TotalSeconds > Patience) throw new TimeoutException($"This did not come about. {complaints}\n{Shown}");
            Thread.Sleep(30);
        }
    }

    public void Dispose()
    {
        program.StandardInput.Close();
        if (!program.WaitForExit(5000)) program.Kill();
        display.Kill();
        program.WaitForExit();
        program.Dispose();
        display.Dispose();
        Directory.Delete(data, true);
    }

    string Ask(string question)
    {
        program.StandardInput.WriteLine(question);
        return Hear();
    }

    string Hear()
    {
        var answer = new StringBuilder();
        while (program.StandardOutput.ReadLine() is { } line)
        {
            if (line == ".") return answer.ToString().TrimEnd();
            answer.AppendLine(line);
        }
        throw new InvalidOperationException($"The window is gone. {complaints}");
    }

    Process Start(string file, string[] arguments)
    {
        var start = new ProcessStartInfo(file, arguments)
        {
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        };
        if (name is not null) start.Environment["DISPLAY"] = name;
        start.Environment["XDG_DATA_HOME"] = data;
        return Process.Start(start)!;
    }

    static float Decimal(string text) => float.Parse(text, CultureInfo.InvariantCulture);
    static int Number(string text) => int.Parse(text, CultureInfo.InvariantCulture);
}
