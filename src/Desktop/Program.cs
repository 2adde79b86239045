using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.Diagnostics;
using System.IO;
using System.Linq;
using System.Net;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using ClientDataBase;
using Desktop.Show;
using DravGame;
using DravGame.Framework;
using Engine.Content;
using Engine.Platform;
using Engine.Running;
using Task = System.Threading.Tasks.Task;

namespace Desktop;

public static class Program
{
    /// <summary>Largest number of different warnings that the servers keep for the clients to print. It is limited since servers may run for days.</summary>
    const int MostFaults = 100;

    /// <summary>Longest time for which the window stays open at its end until everything is saved. A disk that has to start up takes some seconds.</summary>
    static readonly TimeSpan longestEnd = TimeSpan.FromSeconds(15);

    static readonly HashSet<string> told = new();

    static LonePanel? lonePanel;

    /// <summary>Loads the game's assembly at once: scenes name its components, but it would be loaded only when code uses one of its types.</summary>
    static Program() => RuntimeHelpers.RunModuleConstructor(typeof(Character).Module.ModuleHandle);

    public static int Main(string[] arguments)
    {
        if (arguments is ["--servers", var folder]) return Serve(folder);
        if (!Options.TryRead(arguments, out var options)) return Refuse(options.Fault);
        if (options.AsksForHelp)
        {
            Console.WriteLine(Help.Text);
            return 0;
        }
        if (Window.Obstacle is { } obstacle) return Refuse(obstacle);
        Log.Written += PrintOnce;
        using var window = new Window(options.Width, options.Height) { FitsScreen = !options.HasSize && options.Frames == 0 };
        bool hasBegun = false;
        using var hangUp = PosixSignalRegistration.Create(PosixSignal.SIGHUP, window.Close);
        using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, window.Close);
        using var terminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, window.Close);
        // Saves the player's settings even after a crash.
        AppDomain.CurrentDomain.UnhandledException += static (_, _) => End();
        try
        {
            window.Open(options.Picture is not null, () => hasBegun = Begin(window, options));
            int code = hasBegun ? Run(window, options) : 1;
            End();
            return code;
        }
        catch (Exception failure) when (IsMemoryFull(failure))
        {
            End();
            CrashReporter.ReportCrash(failure);
            return Refuse("The memory is full, so the game had to end. Close other programs before you start it again.");
        }
    }

    /// <summary>Saves everything that is not saved yet. A disk that does not answer must not keep the window open for good.</summary>
    static void End()
    {
        if (!Task.Run(Loop.End).Wait(longestEnd)) Console.Error.WriteLine("The latest settings were not saved, because the disk does not answer.");
    }

    /// <summary>Whether an exception was thrown because the memory was full. Parallel loops wrap those of their threads.</summary>
    static bool IsMemoryFull(Exception failure) => failure is OutOfMemoryException or AggregateException { InnerException: OutOfMemoryException };

    /// <summary>Starts the game. Returns false if it could not be started; the reason was logged then.</summary>
    static bool Begin(Window window, Options options)
    {
        Loop.Begin(window, ContentFolder);
        TableContent.Current = new TableContent(ContentFolder);
        LogPhrases.Read();
        if (options.IsMatch && TableCharacterScriptable.Heroes.All(row => row.ID != options.Hero))
        {
            Log.Error($"There is no hero {options.Hero}");
            return false;
        }
        bool hasBegun = options.Scene is { } scene ? ShowScene(scene, options) : options.IsMatch ? StartMatch(options) : ShowEntrance();
        if (options.HasTools) MainLoop.Instance?.Object.Add<DeveloperKeys>();
        return hasBegun;
    }

    /// <summary>Runs the servers for all windows of this machine. Returns at once if other servers are running already.</summary>
    static int Serve(string folder)
    {
        ServerProcess.IgnoreTerminal();
        TableContent.Current = new TableContent(ContentFolder);
        var faults = new ConcurrentQueue<string>();
        Log.Written += (text, _, kind) =>
        {
            if (kind != LogKind.Information && told.Count < MostFaults && told.Add(text)) faults.Enqueue(text.ReplaceLineEndings(" "));
        };
        try
        {
            using var servers = new LocalServers(AssetsMgtConst.GamePort, folder, faults);
            servers.Run();
        }
        catch (HttpListenerException) { }
        return 0;
    }

    static bool ShowEntrance()
    {
        SceneChange.Request("Update");
        Loop.Frame(0);
        return true;
    }

    static bool ShowScene(string name, Options options)
    {
        SceneChange.Loaded += _ =>
        {
            Outlook.Open(options.At);
            // A scene that shows the heroes' skills shows only those of the hero that the command line names.
            if (options.IsMatch) foreach (CueShow show in World.All<CueShow>()) show.Hero = options.Hero;
        };
        SceneChange.Request(name);
        Loop.Frame(0);
        return SceneChange.Active == name;
    }

    /// <summary>Opens a match as the client does, but without the entrance screen and the lobby.</summary>
    static bool StartMatch(Options options)
    {
        StartEntrance.OpenWithoutSignIn(() => Loop.Frame(0));
        // Loads the player's graphics settings: without them everything would be drawn, however costly.
        GameSetting.Instance.ApplicationSettings();
        SceneLoader.Instance!.loadingInterval = 0;
        ProcessDebugLevel.Play(options.Map, options.Hero);
        if (options.Panel is { } panel) lonePanel = LonePanel.Show(panel);
        Loop.Frame(0);
        return Lockstep.Instance.Server is not null;
    }

    /// <summary>
    /// Runs frames until the window is closed. If the command line limits their number, they are drawn as fast as possible, and each counts as a
    /// sixtieth of a second.
    /// </summary>
    static int Run(Window window, Options options)
    {
        var questions = options.Listens ? new Questions(window) : null;
        var clock = Stopwatch.StartNew();
        double last = 0;
        for (int frame = 1; !window.IsClosing; frame++)
        {
            double now = clock.Elapsed.TotalSeconds;
            Loop.Frame(options.Frames > 0 ? 1 / 60f : (float)(now - last));
            last = now;
            // The view of a single panel ends itself, with an error in the log, if the match has no such panel.
            if (lonePanel is { IsDestroyed: true }) return 1;
            if (frame == options.Frames) break;
            if (options is { Picture: { } picture, Each: > 0 } && frame % options.Each == 0)
                window.Save(Path.ChangeExtension(picture, $"{frame:0000}{Path.GetExtension(picture)}"));
            if (questions?.Answer() == false) window.Ask(new HostRequest(HostWish.Quit));
            window.Show(options.Frames == 0);
        }
        if (options.Picture is null || window.Save(options.Picture)) return 0;
        return Refuse($"The picture could not be saved: {options.Picture}");
    }

    /// <summary>The content folder, which lies beside the program or in the repository above it.</summary>
    internal static string ContentFolder
    {
        get
        {
            for (var at = new DirectoryInfo(AppContext.BaseDirectory); at is not null; at = at.Parent)
                if (Directory.Exists(Path.Combine(at.FullName, "content", "scenes"))) return Path.Combine(at.FullName, "content");
            return "content";
        }
    }

    /// <summary>Prints each log line only once: an error in every frame would bury all others.</summary>
    static void PrintOnce(string text, string stack, LogKind kind)
    {
        if (kind != LogKind.Information && told.Add(text)) Console.Error.WriteLine($"{kind}: {LogPhrases.Translate(text)}");
    }

    static int Refuse(string problem)
    {
        Console.Error.WriteLine(problem);
        return 1;
    }
}
