using System;
using System.Collections.Concurrent;
using System.Diagnostics;
using System.IO;
using System.Threading;
using ClientDataBase;
using DravNet;

namespace DravGame;

/// <summary>
/// The servers of this machine: accounts and the list of servers, a game server and a battle server, so that players in several
/// windows meet. They speak as the real ones do, to this machine alone, in a process that the first window starts and that ends
/// after the last.
/// </summary>
public sealed class LocalServers : IDisposable
{
    /// <summary>Milliseconds between two updates, with and without a match. Matches need even frame times.</summary>
    internal const int MatchPass = 5, QuietPass = 30;

    /// <summary>Seconds without any window after which the servers end, and those that a full disk has to get room again.</summary>
    const double Patience = 10, PatienceWithDisk = 3600;

    /// <summary>Longest step in seconds, so that the time in which the machine slept does not count.</summary>
    const double LongestPass = 1;

    readonly RUDPListener lines = new();
    readonly LocalGateway gateway;
    readonly LocalGameServer game;
    readonly ((int, DateTime)?, DateTime) version = Version;

    /// <param name="port">Of the gateway.</param>
    /// <param name="folder">Where the players are stored.</param>
    /// <param name="faults">Warnings of this process, which has no terminal: the windows print them.</param>
    /// <exception cref="System.Net.HttpListenerException">Other servers run already, or the port could not be opened.</exception>
    public LocalServers(int port, string folder, ConcurrentQueue<string>? faults = null)
    {
        game = new LocalGameServer(lines, folder);
        gateway = new LocalGateway(port, game.Port, faults ?? []) { Players = Matches.Lobby.Named };
        game.FindWindow = gateway.Find;
    }

    internal MatchMaker Matches => game.Matches;

    /// <summary>State of the tables and of the program's file.</summary>
    static ((int, DateTime)?, DateTime) Version =>
        (TableContent.Current?.State, File.GetLastWriteTimeUtc(Path.Combine(AppContext.BaseDirectory, typeof(LocalServers).Module.Name)));

    /// <summary>
    /// Returns some time after the last window has closed, but not in the middle of a match, to which its players may come back after a crash. Returns
    /// at once when the tables or the program have changed, so that the next window starts servers that know them.
    /// </summary>
    public void Run()
    {
        ProtoUtil.Prepare();
        var clock = Stopwatch.StartNew();
        double last = 0, deserted = 0;
        while (deserted < (Matches.Lobby.IsBehind ? PatienceWithDisk : Patience) || Matches.Matches.Count > 0)
        {
            double now = clock.Elapsed.TotalSeconds, passed = Math.Min(now - last, LongestPass);
            last = now;
            Update(passed);
            double before = deserted;
            deserted = gateway.Windows > 0 || gateway.TakeQuestion() ? 0 : deserted + passed;
            // Compares in the first pass without a window, and then once a second.
            if (Math.Ceiling(deserted) > Math.Ceiling(before) && Version != version && !Matches.Lobby.IsBehind) return;
            Thread.Sleep(Matches.Matches.Count > 0 ? MatchPass : QuietPass);
        }
    }

    public void Update(double seconds)
    {
        lines.Update((float)seconds);
        game.Update(seconds);
    }

    public void Dispose()
    {
        gateway.Dispose();
        game.Dispose();
        lines.Dispose();
    }
}
