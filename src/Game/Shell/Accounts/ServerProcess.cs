using System;
using System.Diagnostics;
using System.IO;
using System.Linq;
using System.Reflection;
using System.Runtime.InteropServices;

namespace DravGame;

/// <summary>The process of the local servers: this program, without a window.</summary>
public static class ServerProcess
{
    static PosixSignalRegistration[] ignored = [];

    /// <param name="folder">Folder in which the servers store the players.</param>
    public static Process Start(string folder)
    {
        string program = Assembly.GetEntryAssembly()!.Location;
        var start = new ProcessStartInfo(Environment.ProcessPath!)
        { RedirectStandardInput = true, RedirectStandardOutput = true, RedirectStandardError = true, CreateNoWindow = true };
        if (Path.GetFileNameWithoutExtension(Environment.ProcessPath) == "dotnet") start.ArgumentList.Add(program);
        start.ArgumentList.Add("--servers");
        start.ArgumentList.Add(folder);
        Process servers = Process.Start(start)!;
        // The servers outlive this window, so they must not use its input and output.
        servers.StandardInput.Close();
        servers.StandardOutput.Close();
        servers.StandardError.Close();
        return servers;
    }

    /// <summary>
    /// Makes this process ignore Ctrl+C, Ctrl+\ and Ctrl+Z, and the end of the terminal: they are meant for the window that was started there, and other windows
    /// need this process, too.
    /// </summary>
    public static void IgnoreTerminal()
    {
        PosixSignal[] signals = OperatingSystem.IsWindows() ? [PosixSignal.SIGINT, PosixSignal.SIGHUP, PosixSignal.SIGQUIT]
            : [PosixSignal.SIGINT, PosixSignal.SIGHUP, PosixSignal.SIGQUIT, PosixSignal.SIGTSTP];
        ignored = [.. signals.Select(static signal => PosixSignalRegistration.Create(signal, static told => told.Cancel = true))];
    }
}
