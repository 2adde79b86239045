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
/// A back end without window, loudspeaker and hands, for tests: it draws nothing and keeps everything. An error
/// line that the test did not expect fails it at its next step.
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

    /// <summary>What the game saves goes when the test ends.</summary>
    public DeviceFacts Facts { get; private set; }

    /// <summary>False while another window has the focus.</summary>
    public bool HasFocus { get; set; } = true;

    /// <summary>What the last frame showed.</summary>
    public FramePicture Picture => Loop.Picture;

    /// <summary>What began and ended to sound, in order.</summary>
    public List<SoundNote> Sounds { get; } = new();

    /// <summary>Each line as "Error: text".</summary>
    public List<string> Log { get; } = new();

    /// <summary>Shaders that it claims to know, for effects that ask.</summary>
    public HashSet<string> Shaders { get; } = new();

    /// <summary>What was asked of the window's host.</summary>
    public List<HostRequest> Requests { get; } = new();

    /// <summary>Forgets all state of earlier tests. Without a content folder only what code makes exists.</summary>
    public static Headless Start(string? content = null, int width = 1334, int height = 750)
    {
        var run = new Headless(width, height);
        Loop.Begin(run, content ?? "");
        Loop.StepsAreWhole = true;
        SoundPlayer.Told += (path, action) => run.Sounds.Add(new SoundNote(Clock.Frame, path, action));
        Basics.Log.Written += run.Note;
        return run;
    }

    /// <summary>Steps the clock; nobody sleeps.</summary>
    public void Frames(int count = 1, float seconds = 0.05f)
    {
        for (int i = 0; i < count; i++) Loop.Frame(seconds);
        Check();
    }

    public bool IsOnline { set => Facts = Facts with { IsOnline = value }; }

    /// <summary>How the phone is held.</summary>
    public Vec3 Gravity { get => Facts.Gravity; set => Facts = Facts with { Gravity = value }; }

    public void ResizeWindow(int width, int height) => Facts = Facts with { ScreenWidth = width, ScreenHeight = height };

    /// <summary>From now on, error lines that hold this text are part of the test.</summary>
    public void Expect(string text) => expected.Add(text);

    public void Dispose()
    {
        Basics.Log.Written -= Note;
        ForgetSaved();
        Check();
    }

    /// <summary>Other threads may be saving something at this moment, such as the player who has just signed in.</summary>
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
        string lines = string.Join("\n", unexpected);
        unexpected.Clear();
        throw new InvalidOperationException("Unexpected in the log:\n" + lines);
    }

    void Note(string text, string stack, LogKind kind)
    {
        Log.Add($"{kind}: {text}");
        bool isBad = kind is LogKind.Error or LogKind.Assertion or LogKind.Exception || text.Contains("destroyed thing");
        if (!isBad || expected.Exists(text.Contains)) return;
        // The rest of the stack belongs to the test runner.
        unexpected.Add($"{kind}: {text}\n{string.Join('\n', stack.Split('\n').Take(15))}");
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

/// <summary>The action is "start" or "end".</summary>
public readonly record struct SoundNote(int Frame, string Path, string Action);
