using System;
using System.Collections.Generic;
using System.IO;
using DravGame.Framework;
using Engine.Platform;
using Engine.Running;

namespace DravGame;

/// <summary>
/// Keeps what a developer needs to know when something went wrong, beside the recorded matches: "Error.txt" of the latest run with an
/// error, "Crash.txt" of the latest one that ended by itself.
/// </summary>
public static class CrashReporter
{
    const int MostLines = 60;

    /// <summary>The latest warnings and errors. Plain information stays out: it tells keys of rooms and tokens.</summary>
    static readonly Queue<string> lines = new();

    static bool hasToldError;

    static CrashReporter() => StaticState.OnReset(static () =>
    {
        Log.Written -= Hear;
        AppDomain.CurrentDomain.UnhandledException -= OnCrash;
        lines.Clear();
        (hasToldError, UserId) = (false, "");
    });

    /// <summary>Who plays: id and name.</summary>
    public static string UserId { get; set; } = "";

    public static void Start()
    {
        Log.Written += Hear;
        AppDomain.CurrentDomain.UnhandledException += OnCrash;
    }

    static void Hear(string text, string stack, LogKind kind)
    {
        if (kind == LogKind.Information) return;
        Keep($"{DateTime.Now:HH:mm:ss} {kind}: {LogPhrases.Translate(text)}");
        if (kind == LogKind.Warning || hasToldError) return;
        hasToldError = true;
        Write("Error", stack);
    }

    static void OnCrash(object sender, UnhandledExceptionEventArgs crash) => Write("Crash", $"{crash.ExceptionObject}");

    static void Keep(string line)
    {
        lock (lines)
        {
            lines.Enqueue(line);
            if (lines.Count > MostLines) lines.Dequeue();
        }
    }

    /// <summary>Whoever is in trouble gets no more of it from here.</summary>
    static void Write(string name, string cause)
    {
        try
        {
            DeviceFacts facts = Loop.BackEnd.Facts;
            if (facts.SavedFolder == "") return;
            string version = $"{AssetsMgtConst.CurrentVersion} Build:{AssetsMgtConst.BuildNum}", all;
            lock (lines) all = string.Join('\n', [$"{DateTime.Now:yyyy-MM-dd HH:mm:ss}", version, UserId, .. lines, cause]);
            // The folder of whoever uses the machine bears a name that is nobody's business.
            string home = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile);
            string folder = facts.SavedFolder + GameConst.LogFolder;
            Directory.CreateDirectory(folder);
            File.WriteAllText($"{folder}/{name}.txt", home.Length > 1 ? all.Replace(home, "~") : all);
        }
        catch (Exception) { }
    }
}
