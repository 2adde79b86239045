using System;
using System.Diagnostics;
using System.Globalization;
using System.IO;
using System.Linq;
using System.Net;
using System.Net.Http;
using System.Net.NetworkInformation;
using System.Threading;
using DravGame.Framework;
using Engine.Running;
using Task = System.Threading.Tasks.Task;

namespace DravGame;

/// <summary>This window at the servers of the machine. It starts them when they do not run, and holds its account until it closes.</summary>
static class LocalWindow
{
    const int Pause = 250;

    /// <summary>Milliseconds in which the servers have to answer: a busy machine takes long to start them.</summary>
    const long Patience = 60_000;

    /// <summary>Servers end at once when they cannot open their port, and the next ones can. Broken ones never will.</summary>
    const int MostStarts = 10;

    /// <summary>Milliseconds between two tries to save the player.</summary>
    const long SavePause = 5000;

    /// <summary>Milliseconds from a change of the player to the time at which the window knows it, at most.</summary>
    const int LastNews = 1000;

    static readonly Lock asking = new();

    /// <summary>Waits for the beginning of an answer, in case another program has the port, but not for the end of one that has none.</summary>
    static readonly HttpClient client = new(new SocketsHttpHandler { ResponseDrainTimeout = TimeSpan.Zero }) { Timeout = TimeSpan.FromSeconds(10) };

    /// <summary>Open for as long as the account is in use.</summary>
    static StreamReader? lease;

    /// <summary>Done when the servers have gone, and with them the account.</summary>
    static Task? holding;

    /// <summary>The process of the servers that this window has started last.</summary>
    static Process? started;

    static string ownToken = "";

    /// <summary>The player is not saved, and has not been told yet.</summary>
    static volatile bool isInTrouble;

    static LocalWindow() => StaticState.OnReset(static () =>
    {
        lease?.Dispose();
        (lease, holding, Player, IsSignedOut, isInTrouble) = (null, null, null, false, false);
    });

    /// <summary>Port of the gateway.</summary>
    public static int Port { get; set; } = AssetsMgtConst.GamePort;

    /// <summary>Who plays in this window; null before the first log-in.</summary>
    public static SavedAccount? Player { get; private set; }

    /// <summary>False once the servers that gave it have ended.</summary>
    public static bool HasAccount => holding is { IsCompleted: false };

    /// <summary>Somebody else may sign in next.</summary>
    public static bool IsSignedOut { get; set; }

    /// <summary>True once when the player cannot be saved.</summary>
    public static bool TakeTrouble()
    {
        bool was = isInTrouble;
        isInTrouble = false;
        return was;
    }

    /// <summary>For when no servers have answered: another program listens at the port, and not the servers of this window, which may be slow.</summary>
    public static bool IsPortTaken => started is not { HasExited: false }
        && IPGlobalProperties.GetIPGlobalProperties().GetActiveTcpListeners().Any(static place => place.Port == Port);

    static string Address => $"http://127.0.0.1:{Port}";

    /// <summary>The players of this folder who play in no other window. Waits for the servers: not for the main thread.</summary>
    public static SavedAccount[] FindFreePlayers()
    {
        string[] taken = Reach(static () => client.GetStringAsync(Address + "/taken").GetAwaiter().GetResult()).Split(' ');
        return [.. SavedAccount.All.Where(account => HasAccount && account.Key == Player?.Key || !taken.Contains(SavedAccount.ProofOf(account.Key)))];
    }

    /// <summary>False when the player is in another window. Waits for the servers: not for the main thread.</summary>
    public static bool TrySignIn(SavedAccount player, out long account, out string token)
    {
        lock (asking)
        {
            if (player.Key != Player?.Key || !HasAccount)
            {
                lease?.Dispose();
                (lease, string firstLine) = Reach(() => Ask(player));
                if (lease is null)
                {
                    (account, token) = (0, "");
                    return false;
                }
                if (firstLine.Split(' ') is not [var id, var newToken]) throw new IOException("no account");
                (player.Id, ownToken, Player) = (long.Parse(id, CultureInfo.InvariantCulture), newToken, player);
                holding = Hold(lease, player);
            }
            IsSignedOut = false;
            (account, token) = (player.Id, ownToken);
            return true;
        }
    }

    /// <summary>The player may sign in at another window from now on. The servers still tell this one of the last changes.</summary>
    public static void SignOut()
    {
        IsSignedOut = true;
        StreamReader? ended = lease;
        Task.Delay(LastNews).ContinueWith(_ =>
        {
            lock (asking)
                if (IsSignedOut && lease == ended) ended?.Dispose();
        });
    }

    /// <summary>The lease with its first line; null when the player is in another window.</summary>
    static (StreamReader? Lease, string FirstLine) Ask(SavedAccount player)
    {
        using var request = new HttpRequestMessage(HttpMethod.Post, Address + "/account") { Content = new StringContent(player.ToText()) };
        HttpResponseMessage answer = client.Send(request, HttpCompletionOption.ResponseHeadersRead);
        if (answer.StatusCode == HttpStatusCode.Conflict) return (null, "");
        var lease = new StreamReader(answer.EnsureSuccessStatusCode().Content.ReadAsStream());
        return (lease, lease.ReadLine() ?? "");
    }

    /// <summary>Starts the servers when nobody answers, and asks until they do.</summary>
    static T Reach<T>(Func<T> ask)
    {
        int starts = 0;
        for (long until = Environment.TickCount64 + Patience; ; Thread.Sleep(Pause))
        {
            try { return ask(); }
            catch (Exception failure) when (failure is HttpRequestException or IOException && Environment.TickCount64 < until
                && (starts < MostStarts || started is { HasExited: false }))
            {
                if (started is { HasExited: false }) continue;
                started = StartProcess();
                starts++;
            }
        }
    }

    /// <summary>The servers tell how the player stands, which this folder keeps, and what has gone wrong there.</summary>
    static async Task Hold(StreamReader lease, SavedAccount player)
    {
        string? fault = null;
        long tried = 0;
        while (await lease.ReadLineAsync() is { } line)
        {
            if (line.StartsWith(LocalGateway.FaultMark)) MDebug.LogWarning(line[1..]);
            bool isNews = line.StartsWith(LocalGateway.RecordMark) && player.Take(line[1..]);
            if (!isNews && (fault is null || Environment.TickCount64 - tried < SavePause)) continue;
            string? before = fault;
            (fault, tried) = (player.Save(), Environment.TickCount64);
            if (fault is null || before is not null) continue;
            MDebug.LogWarning("The player is not saved yet: " + fault);
            isInTrouble = true;
        }
    }

    static Process StartProcess()
    {
        // It outlives this window, and has nothing to say to it.
        Process servers = OwnProgram.Start("--servers", Loop.BackEnd.Facts.SavedFolder);
        servers.StandardInput.Close();
        servers.StandardOutput.Close();
        servers.StandardError.Close();
        return servers;
    }
}
