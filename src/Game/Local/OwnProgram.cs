using System;
using System.Diagnostics;
using System.IO;
using System.Linq;
using System.Reflection;
using System.Runtime.InteropServices;

namespace DravGame;

/// <summary>Starts this program as another process, for work that needs no window.</summary>
public static class OwnProgram
{
    static PosixSignalRegistration[] ignored = [];

    /// <summary>Starts this program as another process, with the given arguments. The caller has to read or close the streams of the process.</summary>
    public static Process Start(params ReadOnlySpan<string> arguments)
    {
        string program = Assembly.GetEntryAssembly()!.Location;
        var start = new ProcessStartInfo(Environment.ProcessPath!)
        { RedirectStandardInput = true, RedirectStandardOutput = true, RedirectStandardError = true, CreateNoWindow = true };
        if (Path.GetFileNameWithoutExtension(Environment.ProcessPath) == "dotnet") start.ArgumentList.Add(program);
        foreach (string argument in arguments) start.ArgumentList.Add(argument);
        return Process.Start(start)!;
    }

    /// <summary>
    /// Makes this process ignore Ctrl+C and the end of the terminal: they are meant for the window that was started there, and other windows need this process,
    /// too.
    /// </summary>
    public static void IgnoreTerminal() => ignored = [.. new[] { PosixSignal.SIGINT, PosixSignal.SIGHUP }
        .Select(static signal => PosixSignalRegistration.Create(signal, static told => told.Cancel = true))];
}
