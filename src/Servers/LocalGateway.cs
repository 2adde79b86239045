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
/// HTTP server for the requests that clients make before they log in at the game server. A window sends the key of its player, and gets an account with a token
/// that proves it. The window keeps the account for as long as it reads the response, which is its lease.
/// </summary>
sealed class LocalGateway : IDisposable
{
    const int MostWindows = 64, MostPlayers = 1000, LeaseInterval = 100, MostLetters = 4096, LargestAccount = 1 << 21;

    /// <summary>Lowest number of a new account. Computer heroes have smaller ones.</summary>
    const int FirstId = 10_000;

    /// <summary>Upper limit of new account numbers, which are random because servers in other folders give accounts, too.</summary>
    const int LastId = 1_000_000;

    /// <summary>Milliseconds within which a lease ends after its window has closed: only the second write to it fails.</summary>
    const int LastWrites = 3 * LeaseInterval;

    /// <summary>Number of request bodies that may be read at the same time. Without a limit, large ones that never end would fill the memory.</summary>
    const int MostReaders = 32;

    /// <summary>Seconds in which a request body has to arrive.</summary>
    const int Patience = 5;

    readonly HttpListener listener = new();

    /// <summary>Leases of the accounts that are in use, by account number.</summary>
    readonly ConcurrentDictionary<long, WindowLease> leases = new();

    /// <summary>
    /// Accounts whose windows were closed before the player had a name. New players get them again, so that the number of accounts does not grow.
    /// </summary>
    readonly ConcurrentQueue<long> unused = new();

    int readers;
    bool wasAsked;

    readonly ServerInfo server;
    readonly ConcurrentQueue<string> faults;

    /// <param name="faults">Warnings of the servers, which are sent to every window.</param>
    public LocalGateway(int port, int gamePort, ConcurrentQueue<string> faults)
    {
        this.faults = faults;
        server = new ServerInfo { Id = 1, Ip = "127.0.0.1", Port = gamePort, Name = "Meadow 1", Payload = 1, last_timestamp = -1 };
        listener.Prefixes.Add($"http://127.0.0.1:{port}/");
        try { listener.Start(); }
        // HttpListener throws ArgumentNullException when a request arrives at the moment at which it opens the port.
        catch (ArgumentNullException failure) { throw new HttpListenerException(0, failure.Message); }
        _ = Listen();
    }

    public int Windows => leases.Count;

    /// <summary>
    /// Returns whether a window has requested the list of signed-in players since the last call. Windows repeat that request while somebody chooses a
    /// player there, so it shows that a window is open.
    /// </summary>
    public bool TakeQuestion() => Interlocked.Exchange(ref wasAsked, false);

    /// <summary>Hashes of the keys of all players who are signed in, separated by spaces.</summary>
    string Taken => string.Join(' ', leases.Values.Select(static lease => lease.Proof));

    /// <summary>Hashes of the keys of all players whom the game server knows, by account number; empty for a player whom no window has claimed.</summary>
    public ConcurrentDictionary<long, string> Players { get; init; } = new();

    /// <summary>Finds the lease of an account; null when the account is not in use, or the token is wrong. May be called on any thread.</summary>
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
                    // Otherwise a player who closes the window while the servers are busy, and opens it again, would still be signed in, and seem to be new.
                    if (Windows > 0) await Task.Delay(LastWrites);
                    await answer.OutputStream.WriteAsync(Encoding.UTF8.GetBytes(Taken));
                    break;
                case "/server_list": await answer.OutputStream.WriteAsync(ListFor(AccountIn(await TextOf(call.Request, MostLetters)))); break;
                default: answer.StatusCode = 404; break;
            }
        }
        catch (Exception failure) when (failure is HttpListenerException or IOException or ObjectDisposedException or InvalidOperationException) { }
    }

    /// <summary>Reads the body of a request. Empty when the body is missing, too long or too slow.</summary>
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

    /// <summary>Reads the account number from the form that a client has sent; 0 without one. In the form it follows the name of the platform.</summary>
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
            // Writing throws when the window has closed the connection, which ends this loop.
            for (int told = 0; ; await Task.Delay(LeaseInterval))
            {
                await answer.OutputStream.WriteAsync(Encoding.UTF8.GetBytes(line + "\n"));
                await answer.OutputStream.FlushAsync();
                line = lease.TakeNews() is { } record ? LocalWindow.RecordMark + record
                    : told < faults.Count ? LocalWindow.FaultMark + faults.ElementAt(told++) : "";
            }
        }
        finally
        {
            lease.IsOpen = false;
            if (!Players.ContainsKey(account)) unused.Enqueue(account);
            leases.TryRemove(account, out _);
        }
    }

    /// <summary>
    /// Chooses the account for a key. A known key gets its own account, whatever number the window sends: otherwise copies of one record could make several
    /// rich players. A new key gets the number that the window sends, unless another player has it. A window without a number gets the first player who has no
    /// key yet, from before there were keys, or else a new account.
    /// </summary>
    /// <returns>The account number; 0 when the player is signed in at another window.</returns>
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

    /// <summary>
    /// Finds a player by the hash of their key, among those who are not signed in; 0 when there is none. If several have that hash, the one whose account
    /// number is <paramref name="wish"/> is preferred.
    /// </summary>
    long FindFree(string proof, long wish = 0) => Players.Where(player => player.Value == proof && !leases.ContainsKey(player.Key))
        .Select(static player => player.Key).OrderBy(player => player != wish).ThenBy(static player => player).FirstOrDefault();
}
