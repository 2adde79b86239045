using System;
using System.Collections.Generic;
using System.IO;
using DravGame.Framework;
using Engine.Platform;
using Engine.Running;

namespace DravGame;

/// <summary>
/// Writes error reports for developers, next to the recorded matches: "Error.txt" for the first error of the latest run with errors,
/// "Crash.txt" for the latest unhandled exception, which ends the program.
/// </summary>
public static class CrashReporter
{
    const int MostLines = 60;

    /// <summary>The latest warnings and errors. Information lines are left out, since they contain tokens and the keys of rooms.</summary>
    static readonly Queue<string> lines = new();

    static bool hasToldError;

    static CrashReporter() => StaticState.OnReset(static () =>
    {
        Log.Written -= Hear;
        AppDomain.CurrentDomain.UnhandledException -= OnCrash;
        lines.Clear();
        (hasToldError, UserId) = (false, "");
    });

    /// <summary>Id and name of the player; empty before the sign-in.</summary>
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

    static void OnCrash(object sender, UnhandledExceptionEventArgs crash) => ReportCrash(crash.ExceptionObject);

    /// <summary>Writes "Crash.txt" for an exception that ends the program.</summary>
    public static void ReportCrash(object failure) => Write("Crash", $"{failure}");

    static void Keep(string line)
    {
        lock (lines)
        {
            lines.Enqueue(line);
            if (lines.Count > MostLines) lines.Dequeue();
        }
    }

    /// <summary>Writes a report. Exceptions are ignored, since the program is in trouble already.</summary>
    static void Write(string name, string cause)
    {
        try
        {
            DeviceFacts facts = Loop.BackEnd.Facts;
            if (facts.SavedFolder == "") return;
            string version = $"{AssetsMgtConst.CurrentVersion} Build:{AssetsMgtConst.BuildNum}", all;
            lock (lines) all = string.Join('\n', [$"{DateTime.Now:yyyy-MM-dd HH:mm:ss}", version, UserId, .. lines, cause]);
            // The user's home folder contains a name, which does not belong in a report.
            string home = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile);
            string folder = facts.SavedFolder + GameConst.LogFolder;
            Directory.CreateDirectory(folder);
            File.WriteAllText($"{folder}/{name}.txt", home.Length > 1 ? all.Replace(home, "~") : all);
        }
        catch (Exception) { }
    }
}
