using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Threading;
using Engine.Platform;
using Engine.Sounds;
using Engine.Visuals;

namespace Engine.Running;

/// <summary>
/// A back end for tests, without window, sound and input devices: it draws nothing and records everything. An unexpected error in
/// the log fails the test at its next step.
/// <code>
/// using var run = Headless.Start(content);
/// run.Frames(10);
/// run.Tap("HUDRoot/Bag/Button");
/// </code>
/// </summary>
public sealed partial class Headless : IBackEnd, IDisposable
{
    readonly List<string> expected = new();
    readonly List<string> unexpected = new();

    Headless(int width, int height) => Facts = new DeviceFacts
    {
        ScreenWidth = width,
        ScreenHeight = height,
        SavedFolder = Path.Combine(Path.GetTempPath(), Path.GetRandomFileName()),
    };

    /// <summary>Facts of the simulated machine. Its folder of saved data is deleted when the test ends.</summary>
    public DeviceFacts Facts { get; private set; }

    /// <summary>False while another window has the focus.</summary>
    public bool HasFocus { get; set; } = true;

    /// <summary>The picture of the last frame.</summary>
    public FramePicture Picture => Loop.Picture;

    /// <summary>Starts and ends of sounds, in order.</summary>
    public List<SoundNote> Sounds { get; } = new();

    /// <summary>All log entries of the test, each as "Error: text".</summary>
    public List<string> Log { get; } = new();

    /// <summary>Names of the shaders that this back end claims to support, for effects that need them.</summary>
    public HashSet<string> Shaders { get; } = new();

    /// <summary>All requests to the host of the window.</summary>
    public List<HostRequest> Requests { get; } = new();

    /// <summary>Starts a run without any state of earlier tests. Without a content folder only assets made by code exist.</summary>
    public static Headless Start(string? content = null, int width = 1334, int height = 750)
    {
        var run = new Headless(width, height);
        Loop.Begin(run, content ?? "");
        Loop.StepsAreWhole = true;
        SoundPlayer.Told += (path, action) => run.Sounds.Add(new SoundNote(Clock.Frame, path, action));
        Basics.Log.Written += run.Note;
        return run;
    }

    /// <summary>Runs a number of frames without waiting. Each counts as <paramref name="seconds"/>.</summary>
    public void Frames(int count = 1, float seconds = 0.05f)
    {
        for (int i = 0; i < count; i++) Loop.Frame(seconds);
        Check();
    }

    /// <summary>Waits for the answers to all web requests. They take real time: with faster frames meanwhile, the game would give up too early.</summary>
    public void AwaitAnswers() => WebRequest.AwaitAll();

    public bool IsOnline { set => Facts = Facts with { IsOnline = value }; }

    /// <summary>Direction of gravity, which tells how a phone is held.</summary>
    public Vec3 Gravity { get => Facts.Gravity; set => Facts = Facts with { Gravity = value }; }

    public void ResizeWindow(int width, int height) => Facts = Facts with { ScreenWidth = width, ScreenHeight = height };

    /// <summary>From now on, logged errors that contain this text do not make the test fail.</summary>
    public void Expect(string text) => expected.Add(text);

    public void Dispose()
    {
        Basics.Log.Written -= Note;
        // Waits for the thread that writes the settings, which would otherwise create the folder again.
        Preferences.Reset("");
        ForgetSaved();
        Check();
    }

    /// <summary>Deletes the saved data. It retries, since other threads may still be writing files, such as the one that stores a new login.</summary>
    void ForgetSaved()
    {
        for (int tries = 10; Directory.Exists(Facts.SavedFolder); tries--)
        {
            try { Directory.Delete(Facts.SavedFolder, true); }
            catch (IOException) when (tries > 0) { Thread.Sleep(20); }
        }
    }

    void Check()
    {
        if (unexpected.Count == 0) return;
        string lines = string.Join("\n", unexpected.Distinct());
        unexpected.Clear();
        throw new InvalidOperationException("Unexpected in the log:\n" + lines);
    }

    void Note(string text, string stack, LogKind kind)
    {
        Log.Add($"{kind}: {text}");
        bool isBad = kind is LogKind.Error or LogKind.Assertion or LogKind.Exception || text.Contains("destroyed object");
        if (!isBad || expected.Exists(text.Contains)) return;
        // An error that begins with the path of a file is about that file, not about code. The rest of a stack trace belongs to the test runner.
        unexpected.Add(Path.IsPathRooted(text) ? $"{kind}: {text}" : $"{kind}: {text}\n{string.Join('\n', stack.Split('\n').Take(15))}");
    }

    IReadOnlyCollection<string> IBackEnd.Shaders => Shaders;

    bool IBackEnd.IsHeard => false;

    void IBackEnd.Draw(FramePicture picture) { }

    void IBackEnd.Play(SoundFrame sounds) { }

    uint[] IBackEnd.Pixels(Texture? target) =>
        new uint[target is null ? Facts.ScreenWidth * Facts.ScreenHeight : target.Width * target.Height];

    string IBackEnd.Clipboard => Requests.FindLast(static request => request.Wish == HostWish.Clipboard).Text ?? "";

    void IBackEnd.Ask(HostRequest request) => Requests.Add(request);
}

/// <summary>The start or end of a sound; the action is "start" or "end".</summary>
public readonly record struct SoundNote(int Frame, string Path, string Action);
