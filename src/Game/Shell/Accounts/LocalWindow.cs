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

/// <summary>
/// Connects this window to the servers of the machine. Starts them when they do not run, and holds the player's account until the window closes.
/// </summary>
static class LocalWindow
{
    /// <summary>First character of a line in which the gateway sends a window the player's record.</summary>
    public const char RecordMark = '=';

    /// <summary>First character of a line in which the gateway sends a window a warning of the servers.</summary>
    public const char FaultMark = '!';

    const int Pause = 250;

    /// <summary>Milliseconds in which the servers have to answer: a busy machine takes long to start them.</summary>
    const long Patience = 60_000;

    /// <summary>
    /// Greatest number of attempts to start the servers. Servers end at once while their port is still in use, and always when they are broken.
    /// </summary>
    const int MostStarts = 10;

    /// <summary>Milliseconds from a failed attempt to write the player's account file to the next attempt.</summary>
    const long SavePause = 5000;

    /// <summary>Milliseconds for which a window still receives changes of its player after the player has signed out.</summary>
    const int LastNews = 1000;

    /// <summary>Milliseconds within which the gateway notices that a window has closed its lease. It refuses the player until then.</summary>
    const long Notice = 2000;

    static readonly Lock asking = new();

    /// <summary>
    /// HTTP client for the gateway. The time limit ends requests to another program that has the port. The response that holds the player's account (the lease)
    /// never ends by itself, so closing it does not wait for the rest.
    /// </summary>
    static readonly HttpClient client = new(new SocketsHttpHandler { ResponseDrainTimeout = TimeSpan.Zero }) { Timeout = TimeSpan.FromSeconds(10) };

    /// <summary>Response of the gateway that stays open for as long as this window uses the account.</summary>
    static StreamReader? lease;

    /// <summary>Task that reads the gateway's open response. It completes when the servers have ended, or the response was closed.</summary>
    static Task? holding;

    /// <summary>The last server process that this window has started; null before the first.</summary>
    static Process? started;

    static string ownToken = "";

    /// <summary>Time at which the player last gave the account back, in milliseconds of <see cref="Environment.TickCount64"/>.</summary>
    static long closed = -Notice;

    /// <summary>True when the player's account file could not be written, and the player has not been told so yet.</summary>
    static volatile bool isInTrouble;

    static LocalWindow() => StaticState.OnReset(static () =>
    {
        lease?.Dispose();
        // Another thread may still be saving the player: it would put the player's file into the folder of the next test.
        while (HasAccount) Thread.Sleep(1);
        (lease, holding, Player, IsSignedOut, isInTrouble) = (null, null, null, false, false);
    });

    /// <summary>TCP port of the gateway, the HTTP server at which windows sign their players in.</summary>
    public static int Port { get; set; } = AssetsMgtConst.GamePort;

    /// <summary>The player of this window; null before the first log-in.</summary>
    public static SavedAccount? Player { get; private set; }

    /// <summary>True while the window has an account: from the log-in until the servers end.</summary>
    public static bool HasAccount => holding is { IsCompleted: false };

    /// <summary>True after the player has signed out. The window then asks who plays next.</summary>
    public static bool IsSignedOut { get; set; }

    /// <summary>Returns whether writing the player's account file has failed since the last call.</summary>
    public static bool TakeTrouble()
    {
        bool was = isInTrouble;
        isInTrouble = false;
        return was;
    }

    /// <summary>
    /// True when another program seems to use the gateway's port. Read this only after the servers have not answered. False while servers that this window has
    /// started are running, since these may just be slow.
    /// </summary>
    public static bool IsPortTaken => started is not { HasExited: false }
        && IPGlobalProperties.GetIPGlobalProperties().GetActiveTcpListeners().Any(static place => place.Port == Port);

    static string Address => $"http://127.0.0.1:{Port}";

    /// <summary>
    /// Finds the players of this folder who are not signed in at another window. Blocks until the servers answer, so it must not run on the main thread.
    /// </summary>
    public static SavedAccount[] FindFreePlayers()
    {
        string[] taken = Reach(static () => client.GetStringAsync(Address + "/taken").GetAwaiter().GetResult()).Split(' ');
        return [.. SavedAccount.All.Where(account => IsOwn(account) || !taken.Contains(SavedAccount.ProofOf(account.Key)))];
    }

    /// <summary>True for the player who is signed in at this window, or was until a moment ago.</summary>
    static bool IsOwn(SavedAccount player) => player.Key == Player?.Key && (HasAccount || Environment.TickCount64 - closed < Notice);

    /// <summary>
    /// Signs the player in; false when they are signed in at another window. Blocks until the servers answer, so it must not run on the main thread.
    /// </summary>
    public static bool TrySignIn(SavedAccount player, out long account, out string token)
    {
        lock (asking)
        {
            if (player.Key != Player?.Key || !HasAccount)
            {
                lease?.Dispose();
                (lease, string firstLine) = Reach(() => Ask(player));
                while (lease is null && IsOwn(player))
                {
                    Thread.Sleep(Pause);
                    (lease, firstLine) = Reach(() => Ask(player));
                }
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

    /// <summary>Signs the player out. The window keeps the account for a moment, in which the servers send the last changes of the player's record.</summary>
    public static void SignOut()
    {
        IsSignedOut = true;
        StreamReader? ended = lease;
        Task.Delay(LastNews).ContinueWith(_ =>
        {
            lock (asking)
            {
                if (!IsSignedOut || lease != ended) return;
                closed = Environment.TickCount64;
                ended?.Dispose();
            }
        });
    }

    /// <summary>
    /// Asks the gateway to lease the player's account to this window, and reads the first line of the response; null when the player is signed in at another
    /// window.
    /// </summary>
    static (StreamReader? Lease, string FirstLine) Ask(SavedAccount player)
    {
        using var request = new HttpRequestMessage(HttpMethod.Post, Address + "/account") { Content = new StringContent(player.ToText()) };
        HttpResponseMessage answer = client.Send(request, HttpCompletionOption.ResponseHeadersRead);
        if (answer.StatusCode == HttpStatusCode.Conflict) return (null, "");
        var lease = new StreamReader(answer.EnsureSuccessStatusCode().Content.ReadAsStream());
        return (lease, lease.ReadLine() ?? "");
    }

    /// <summary>Repeats a request until the servers answer, and starts them if they do not run. Gives up when a test has closed the window.</summary>
    static T Reach<T>(Func<T> ask)
    {
        int starts = 0;
        IBackEnd window = Loop.BackEnd;
        for (long until = Environment.TickCount64 + Patience; ; Thread.Sleep(Pause))
        {
            try { return ask(); }
            catch (Exception failure) when (failure is HttpRequestException or IOException && Environment.TickCount64 < until
                && (starts < MostStarts || started is { HasExited: false }) && Loop.BackEnd == window)
            {
                if (started is { HasExited: false }) continue;
                started = ServerProcess.Start(Loop.BackEnd.Facts.SavedFolder);
                starts++;
            }
        }
    }

    /// <summary>Reads the gateway's response until it ends: saves each new record of the player, and logs the warnings of the servers.</summary>
    static async Task Hold(StreamReader lease, SavedAccount player)
    {
        string? fault = null;
        long tried = 0;
        while (await lease.ReadLineAsync() is { } line)
        {
            if (line.StartsWith(FaultMark)) MDebug.LogWarning(line[1..]);
            bool isNews = line.StartsWith(RecordMark) && player.Take(line[1..]);
            if (!isNews && (fault is null || Environment.TickCount64 - tried < SavePause)) continue;
            string? before = fault;
            (fault, tried) = (player.Save(), Environment.TickCount64);
            if (fault is null || before is not null) continue;
            MDebug.LogWarning("The player is not saved yet: " + fault);
            isInTrouble = true;
        }
    }
}
