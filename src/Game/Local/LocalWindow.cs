using System;
using System.Diagnostics;
using System.IO;
using System.Net.Http;
using System.Reflection;
using System.Threading;
using DravGame.Framework;
using Engine.Running;
using Task = System.Threading.Tasks.Task;

namespace DravGame;

/// <summary>This window at the servers of the machine. It starts them when they do not run, and holds its account until it closes.</summary>
static class LocalWindow
{
    const int Tries = 40, Pause = 250;

    static readonly Lock asking = new();

    /// <summary>Waits for the beginning of an answer, in case another program has the port, but not for the end of one that has none.</summary>
    static readonly HttpClient client = new(new SocketsHttpHandler { ResponseDrainTimeout = TimeSpan.Zero }) { Timeout = TimeSpan.FromSeconds(10) };

    /// <summary>Open for as long as the account is in use.</summary>
    static StreamReader? lease;

    /// <summary>Done when the servers have gone, and with them the account.</summary>
    static Task? holding;

    static (long Account, string Token) known;

    static LocalWindow() => StaticState.OnReset(static () =>
    {
        lease?.Dispose();
        (lease, holding) = (null, null);
    });

    /// <summary>Port of the gateway.</summary>
    public static int Port { get; set; } = AssetsMgtConst.GamePort;

    /// <summary>Waits for the servers. Not for the main thread.</summary>
    public static (long Account, string Token) SignIn()
    {
        lock (asking)
        {
            for (int left = Tries; holding is null or { IsCompleted: true }; left--)
            {
                try
                {
                    lease = new StreamReader(client.GetStreamAsync($"http://127.0.0.1:{Port}/account").GetAwaiter().GetResult());
                    if (lease.ReadLine()?.Split(' ') is not [var account, var token]) throw new IOException("no account");
                    known = (long.Parse(account), token);
                    holding = Hold(lease);
                }
                catch (Exception failure) when (failure is HttpRequestException or IOException && left > 0)
                {
                    if (left == Tries) StartProcess();
                    Thread.Sleep(Pause);
                }
            }
            return known;
        }
    }

    /// <summary>What the servers say meanwhile has gone wrong there.</summary>
    static async Task Hold(StreamReader lease)
    {
        while (await lease.ReadLineAsync() is { } fault)
        {
            if (fault != "") MDebug.LogWarning(fault);
        }
    }

    static void StartProcess()
    {
        string program = Assembly.GetEntryAssembly()!.Location;
        var start = new ProcessStartInfo(Environment.ProcessPath!)
        { RedirectStandardInput = true, RedirectStandardOutput = true, RedirectStandardError = true };
        if (Path.GetFileNameWithoutExtension(Environment.ProcessPath) == "dotnet") start.ArgumentList.Add(program);
        start.ArgumentList.Add("--servers");
        start.ArgumentList.Add(Loop.BackEnd.Facts.SavedFolder);
        // It outlives this window, and has nothing to say to it.
        using Process servers = Process.Start(start)!;
        servers.StandardInput.Close();
        servers.StandardOutput.Close();
        servers.StandardError.Close();
    }
}
