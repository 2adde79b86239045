using System;
using System.Diagnostics;
using System.IO;
using System.Reflection;

namespace DravGame;

/// <summary>Starts this program once more, for work that has no window.</summary>
public static class OwnProgram
{
    /// <summary>Its input and output are the caller's to use or to close.</summary>
    public static Process Start(params ReadOnlySpan<string> arguments)
    {
        string program = Assembly.GetEntryAssembly()!.Location;
        var start = new ProcessStartInfo(Environment.ProcessPath!)
        { RedirectStandardInput = true, RedirectStandardOutput = true, RedirectStandardError = true };
        if (Path.GetFileNameWithoutExtension(Environment.ProcessPath) == "dotnet") start.ArgumentList.Add(program);
        foreach (string argument in arguments) start.ArgumentList.Add(argument);
        return Process.Start(start)!;
    }
}
