using System;
using System.Collections.Concurrent;
using System.Diagnostics;
using System.IO;
using System.Threading;
using ClientDataBase;
using DravNet;

namespace DravGame;

/// <summary>
/// The servers of this machine, through which players in several windows meet: the gateway with the accounts, a game server and a battle server. They accept
/// connections from this machine only. The first window starts their process, which ends some time after the last window.
/// </summary>
public sealed class LocalServers : IDisposable
{
    /// <summary>Milliseconds between two updates during a match, whose frames must be sent at even intervals.</summary>
    internal const int MatchPass = 5;

    /// <summary>Milliseconds between two updates without a match.</summary>
    internal const int QuietPass = 30;

    /// <summary>Seconds without a window after which the servers end.</summary>
    const double Patience = 10;

    /// <summary>Seconds without a window after which the servers end while a full disk keeps them from saving.</summary>
    const double PatienceWithDisk = 3600;

    /// <summary>Longest time step of an update in seconds, so that the time in which the machine slept does not count.</summary>
    const double LongestPass = 1;

    readonly RUDPListener lines = new();
    readonly LocalGateway gateway;
    readonly LocalGameServer game;
    readonly ((int, DateTime)?, DateTime, DateTime) version = Version;

    /// <param name="port">TCP port of the gateway.</param>
    /// <param name="folder">Folder in which the players are stored.</param>
    /// <param name="faults">Warnings of this process, which has no terminal. The windows print them.</param>
    /// <exception cref="System.Net.HttpListenerException">Other servers run already, or the port could not be opened.</exception>
    public LocalServers(int port, string folder, ConcurrentQueue<string>? faults = null)
    {
        game = new LocalGameServer(lines, folder);
        gateway = new LocalGateway(port, game.Port, faults ?? []) { Players = Matches.Lobby.Named };
        game.FindWindow = gateway.Find;
    }

    internal MatchMaker Matches => game.Matches;

    /// <summary>Number of open windows.</summary>
    internal int Windows => gateway.Windows;

    /// <summary>Number and latest time of the table files, and the times of Servers.dll and Game.dll, to notice when any has changed.</summary>
    static ((int, DateTime)?, DateTime, DateTime) Version => (TableContent.Current?.State, TimeOf(typeof(LocalServers)), TimeOf(typeof(TableContent)));

    static DateTime TimeOf(Type part) => File.GetLastWriteTimeUtc(Path.Combine(AppContext.BaseDirectory, part.Module.Name));

    /// <summary>
    /// Runs the servers until some time after the last window has closed. They do not end during a match, because its players may return after a crash. They
    /// end at once when the tables or the program have changed, so that the next window starts servers that know the changes.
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
            deserted = Windows > 0 || gateway.TakeQuestion() ? 0 : deserted + passed;
            // Tables and program are checked for changes as soon as the last window has closed, and then once a second.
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
