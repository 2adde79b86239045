using System;
using System.Diagnostics;
using System.IO;
using System.Linq;
using System.Reflection;
using System.Runtime.InteropServices;

namespace DravGame;

/// <summary>Starts this program once more, for work that has no window.</summary>
public static class OwnProgram
{
    static PosixSignalRegistration[] ignored = [];

    /// <summary>Its input and output are the caller's to use or to close.</summary>
    public static Process Start(params ReadOnlySpan<string> arguments)
    {
        string program = Assembly.GetEntryAssembly()!.Location;
        var start = new ProcessStartInfo(Environment.ProcessPath!)
        { RedirectStandardInput = true, RedirectStandardOutput = true, RedirectStandardError = true, CreateNoWindow = true };
        if (Path.GetFileNameWithoutExtension(Environment.ProcessPath) == "dotnet") start.ArgumentList.Add(program);
        foreach (string argument in arguments) start.ArgumentList.Add(argument);
        return Process.Start(start)!;
    }

    /// <summary>For such a process: whoever interrupts or closes the terminal of one window does not mean what all windows need.</summary>
    public static void IgnoreTerminal() => ignored = [.. new[] { PosixSignal.SIGINT, PosixSignal.SIGHUP }
        .Select(static signal => PosixSignalRegistration.Create(signal, static told => told.Cancel = true))];
}
