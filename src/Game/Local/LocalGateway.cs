using System;
using System.Collections.Concurrent;
using System.Globalization;
using System.IO;
using System.Linq;
using System.Net;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using System.Threading.Tasks;
using System.Web;
using Assets.Scripts.AssetsExt;

namespace DravGame;

/// <summary>
/// What a client asks before it signs in. Each window names the account that it had last, and gets it unless another window has it; whoever has none
/// gets a new one. It is theirs, with a word that proves it, for as long as they keep listening to the answer.
/// </summary>
sealed class LocalGateway : IDisposable
{
    /// <summary>What a line of the lease tells: the player's record, or what has gone wrong at the servers.</summary>
    public const char RecordMark = '=', FaultMark = '!';

    const int MostWindows = 64, MostPlayers = 1000, LeaseInterval = 100, MostLetters = 4096, LargestAccount = 1 << 21;

    /// <summary>New accounts have numbers in this range, drawn by lot: servers in other folders give some, too. Computer heroes have smaller ones.</summary>
    const int FirstId = 10_000, LastId = 1_000_000;

    readonly HttpListener listener = new();

    /// <summary>The accounts that are in use.</summary>
    readonly ConcurrentDictionary<long, WindowLease> leases = new();

    readonly ServerInfo server;
    readonly ConcurrentQueue<string> faults;

    /// <param name="faults">Lines that every window is told.</param>
    public LocalGateway(int port, int gamePort, ConcurrentQueue<string> faults)
    {
        this.faults = faults;
        server = new ServerInfo { Id = 1, Ip = "127.0.0.1", Port = gamePort, Name = "Meadow 1", Payload = 1, last_timestamp = -1 };
        listener.Prefixes.Add($"http://127.0.0.1:{port}/");
        try { listener.Start(); }
        // The listener of .NET breaks when a window asks at the very moment at which it opens its port.
        catch (ArgumentNullException failure) { throw new HttpListenerException(0, failure.Message); }
        _ = Listen();
    }

    public int Windows => leases.Count;

    /// <summary>The players whom the game server knows, each with the proof of their window; empty for one whom no window has claimed.</summary>
    public ConcurrentDictionary<long, string> Players { get; init; } = new();

    /// <summary>Null for a client that no window has sent. Asked on any thread.</summary>
    public WindowLease? Find(string account, string token) => long.TryParse(account, out long id) && leases.TryGetValue(id, out WindowLease? lease)
        && CryptographicOperations.FixedTimeEquals(Encoding.UTF8.GetBytes(lease.Token), Encoding.UTF8.GetBytes(token)) ? lease : null;

    /// <summary>Hands a player's record on to their window.</summary>
    public void Tell(long player, string record)
    {
        if (leases.TryGetValue(player, out WindowLease? lease)) lease.Tell(record);
    }

    public void Dispose() => listener.Close();

    async Task Listen()
    {
        while (listener.IsListening)
        {
            try { _ = Answer(await listener.GetContextAsync()); }
            catch (Exception failure) when (failure is HttpListenerException or ObjectDisposedException) { }
        }
    }

    async Task Answer(HttpListenerContext call)
    {
        try
        {
            using HttpListenerResponse answer = call.Response;
            switch (call.Request.Url?.AbsolutePath)
            {
                case "/account": await Lend(SavedAccount.From(await TextOf(call.Request, LargestAccount)), answer); break;
                case "/taken": await answer.OutputStream.WriteAsync(Encoding.UTF8.GetBytes(string.Join(' ', leases.Keys))); break;
                case "/server_list": await answer.OutputStream.WriteAsync(ListFor(AccountIn(await TextOf(call.Request, MostLetters)))); break;
                default: answer.StatusCode = 404; break;
            }
        }
        catch (Exception failure) when (failure is HttpListenerException or IOException or ObjectDisposedException or InvalidOperationException) { }
    }

    static async Task<string> TextOf(HttpListenerRequest request, int longest)
    {
        if (request.ContentLength64 < 1 || request.ContentLength64 > longest) return "";
        using var body = new StreamReader(request.InputStream);
        return await body.ReadToEndAsync();
    }

    /// <summary>The number of the account that asks, which follows the name of its platform; 0 without one.</summary>
    static long AccountIn(string form)
    {
        string user = HttpUtility.ParseQueryString(form)["app_uid"] ?? "";
        return long.TryParse(user[(user.LastIndexOf('-') + 1)..], out long account) ? account : 0;
    }

    byte[] ListFor(long account) => JsonSerializer.SerializeToUtf8Bytes(new ServerInfoRep
    {
        info = new ServerInfos
        {
            total_server_count = 1,
            registered_server_list = Players.ContainsKey(account) || leases.TryGetValue(account, out var lease) && lease.HasRecord
                ? [server with { last_timestamp = 0 }] : [],
            recommend_server_list = [server],
            server_list = [server],
        },
    }, ServerListModule.Json);

    async Task Lend(SavedAccount? wish, HttpListenerResponse answer)
    {
        if (wish is null || leases.Count >= MostWindows || Players.Count >= MostPlayers && !Players.ContainsKey(wish.Id))
        {
            answer.StatusCode = 503;
            return;
        }
        string token = Convert.ToHexString(RandomNumberGenerator.GetBytes(16));
        long account = Choose(wish, new WindowLease(token, SavedAccount.ProofOf(wish.Key), wish.Record));
        try
        {
            answer.SendChunked = true;
            string line = string.Create(CultureInfo.InvariantCulture, $"{account} {token}");
            // Writing fails once the window is gone.
            for (int told = 0; ; await Task.Delay(LeaseInterval))
            {
                await answer.OutputStream.WriteAsync(Encoding.UTF8.GetBytes(line + "\n"));
                await answer.OutputStream.FlushAsync();
                line = leases[account].TakeNews() is { } record ? RecordMark + record : told < faults.Count ? FaultMark + faults.ElementAt(told++) : "";
            }
        }
        finally
        {
            leases.TryRemove(account, out _);
        }
    }

    /// <summary>
    /// The account that the window names, if it has the key to it; a new one where another player has that number here. A window without an account
    /// gets the first one that has no key yet, from before there were keys, or else a new one.
    /// </summary>
    long Choose(SavedAccount wish, WindowLease lease)
    {
        bool isKnown = Players.TryGetValue(wish.Id, out string? proof);
        if (wish.Id is > 0 and < LastId && (!isKnown || proof == "" || proof == lease.Proof) && leases.TryAdd(wish.Id, lease)) return wish.Id;
        // The player has another window open: here sits somebody else.
        if (leases.TryGetValue(wish.Id, out WindowLease? other) && other.Proof == lease.Proof) lease.TakeRecord();
        long account = wish.Id > 0 ? 0 : Players.Where(static player => player.Value == "").Select(static player => player.Key).Order()
            .FirstOrDefault(player => leases.TryAdd(player, lease));
        while (account == 0)
        {
            long drawn = RandomNumberGenerator.GetInt32(FirstId, LastId);
            if (!Players.ContainsKey(drawn) && leases.TryAdd(drawn, lease)) account = drawn;
        }
        return account;
    }
}
