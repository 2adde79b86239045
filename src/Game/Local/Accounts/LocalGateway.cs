using System;
using System.Collections.Concurrent;
using System.Globalization;
using System.IO;
using System.Linq;
using System.Net;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using System.Threading;
using System.Threading.Tasks;
using System.Web;
using Assets.Scripts.AssetsExt;

namespace DravGame;

/// <summary>
/// What a client asks before it signs in. Each window shows the key of its player, and gets the account; whoever has none gets a new one. The window has
/// it, with a token that proves it, for as long as it keeps listening to the answer: that is its lease.
/// </summary>
sealed class LocalGateway : IDisposable
{
    /// <summary>What a line of the lease tells: the player's record, or what has gone wrong at the servers.</summary>
    public const char RecordMark = '=', FaultMark = '!';

    const int MostWindows = 64, MostPlayers = 1000, LeaseInterval = 100, MostLetters = 4096, LargestAccount = 1 << 21;

    /// <summary>New accounts have numbers in this range, drawn by lot: servers in other folders give some, too. Computer heroes have smaller ones.</summary>
    const int FirstId = 10_000, LastId = 1_000_000;

    /// <summary>Bodies of requests that are read at once, and the seconds that each may take: large ones that never end would fill the memory.</summary>
    const int MostReaders = 32, Patience = 5;

    readonly HttpListener listener = new();

    /// <summary>The accounts that are in use.</summary>
    readonly ConcurrentDictionary<long, WindowLease> leases = new();

    /// <summary>Accounts whose windows have closed before their players had a name. They are given again, so that the servers need not know ever more.</summary>
    readonly ConcurrentQueue<long> unused = new();

    int readers;
    bool wasAsked;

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

    /// <summary>Since the last call a window has asked who is free: somebody is choosing a player there.</summary>
    public bool TakeQuestion() => Interlocked.Exchange(ref wasAsked, false);

    /// <summary>Proofs of those who play in a window.</summary>
    string Taken => string.Join(' ', leases.Values.Select(static lease => lease.Proof));

    /// <summary>The players whom the game server knows, each with the proof of their window; empty for one whom no window has claimed.</summary>
    public ConcurrentDictionary<long, string> Players { get; init; } = new();

    /// <summary>Null for a client that no window has sent. Asked on any thread.</summary>
    public WindowLease? Find(string account, string token) => long.TryParse(account, out long id) && leases.TryGetValue(id, out WindowLease? lease)
        && CryptographicOperations.FixedTimeEquals(Encoding.UTF8.GetBytes(lease.Token), Encoding.UTF8.GetBytes(token)) ? lease : null;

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
                case "/taken":
                    wasAsked = true;
                    await answer.OutputStream.WriteAsync(Encoding.UTF8.GetBytes(Taken));
                    break;
                case "/server_list": await answer.OutputStream.WriteAsync(ListFor(AccountIn(await TextOf(call.Request, MostLetters)))); break;
                default: answer.StatusCode = 404; break;
            }
        }
        catch (Exception failure) when (failure is HttpListenerException or IOException or ObjectDisposedException or InvalidOperationException) { }
    }

    /// <summary>Empty for a request that has no fitting text, or does not send it soon.</summary>
    async Task<string> TextOf(HttpListenerRequest request, int longest)
    {
        if (request.ContentLength64 < 1 || request.ContentLength64 > longest) return "";
        try
        {
            if (Interlocked.Increment(ref readers) > MostReaders) return "";
            return await new StreamReader(request.InputStream).ReadToEndAsync().WaitAsync(TimeSpan.FromSeconds(Patience));
        }
        catch (TimeoutException) { return ""; }
        finally { Interlocked.Decrement(ref readers); }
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
        string proof = SavedAccount.ProofOf(wish?.Key ?? "");
        if (wish is null || leases.Count >= MostWindows || Players.Count >= MostPlayers && !Players.Values.Contains(proof))
        {
            answer.StatusCode = 503;
            return;
        }
        string token = Convert.ToHexString(RandomNumberGenerator.GetBytes(16));
        var lease = new WindowLease(token, proof, wish.Record);
        long account = Choose(wish.Id, lease);
        if (account == 0)
        {
            answer.StatusCode = (int)HttpStatusCode.Conflict;
            return;
        }
        try
        {
            answer.SendChunked = true;
            string line = string.Create(CultureInfo.InvariantCulture, $"{account} {token}");
            // Writing fails once the window is gone.
            for (int told = 0; ; await Task.Delay(LeaseInterval))
            {
                await answer.OutputStream.WriteAsync(Encoding.UTF8.GetBytes(line + "\n"));
                await answer.OutputStream.FlushAsync();
                line = lease.TakeNews() is { } record ? RecordMark + record
                    : told < faults.Count ? FaultMark + faults.ElementAt(told++) : "";
            }
        }
        finally
        {
            lease.Listens = false;
            if (!Players.ContainsKey(account)) unused.Enqueue(account);
            leases.TryRemove(account, out _);
        }
    }

    /// <summary>
    /// Who somebody is follows from their key: were it from the number that their window names, one record could make two rich players. A key that is new
    /// here gets that number, unless another player has it. A window without an account gets the first player who has no key yet, from before there were
    /// keys, or else a new one.
    /// </summary>
    /// <returns>0 when the player has another window open.</returns>
    long Choose(long wish, WindowLease lease)
    {
        lock (leases)
        {
            if (leases.Values.Any(other => other.Proof == lease.Proof)) return 0;
            long account = FindFree(lease.Proof, wish);
            if (account == 0 && wish == 0) account = FindFree("");
            if (account == 0)
            {
                if (wish == 0) unused.TryDequeue(out wish);
                for (account = wish; account is < 1 or >= LastId || Players.ContainsKey(account) || leases.ContainsKey(account);)
                    account = RandomNumberGenerator.GetInt32(FirstId, LastId);
            }
            leases[account] = lease;
            return account;
        }
    }

    /// <summary>A player with this proof whom no window has; 0 without one. Where there are several, the number tells which.</summary>
    long FindFree(string proof, long wish = 0) => Players.Where(player => player.Value == proof && !leases.ContainsKey(player.Key))
        .Select(static player => player.Key).OrderBy(player => player != wish).ThenBy(static player => player).FirstOrDefault();
}
