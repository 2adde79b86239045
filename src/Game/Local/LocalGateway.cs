using System;
using System.Collections.Concurrent;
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
/// What a client asks before it signs in. Each window gets an account of its own, with a word that proves it, for as long as it
/// keeps listening to the answer.
/// </summary>
sealed class LocalGateway : IDisposable
{
    const int MostWindows = 64, LeaseInterval = 100, MostLetters = 4096;

    readonly HttpListener listener = new();

    /// <summary>The proof of each account that is in use.</summary>
    readonly ConcurrentDictionary<int, string> accounts = new();

    readonly ServerInfo server;
    readonly ConcurrentQueue<string> faults;

    /// <param name="faults">Lines that every window is told.</param>
    public LocalGateway(int port, int gamePort, ConcurrentQueue<string> faults)
    {
        this.faults = faults;
        server = new ServerInfo { Id = 1, Ip = "127.0.0.1", Port = gamePort, Name = "Meadow 1", Payload = 1, last_timestamp = -1 };
        listener.Prefixes.Add($"http://127.0.0.1:{port}/");
        listener.Start();
        _ = Listen();
    }

    public int Windows => accounts.Count;

    /// <summary>Whether an account has a role on the game server. Asked on any thread.</summary>
    public Func<long, bool> HasRole { get; set; } = static _ => false;

    /// <summary>The account of somebody whose client broke off while others play with them; 0 for nobody. Asked on any thread.</summary>
    public Func<long> Awaited { get; set; } = static () => 0;

    public bool IsKnown(string account, string token) => int.TryParse(account, out int id) && accounts.TryGetValue(id, out string? proof)
        && CryptographicOperations.FixedTimeEquals(Encoding.UTF8.GetBytes(proof), Encoding.UTF8.GetBytes(token));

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
            if (call.Request.Url?.AbsolutePath == "/account") await Lend(answer);
            else if (call.Request.Url?.AbsolutePath == "/server_list") await answer.OutputStream.WriteAsync(ListFor(await AccountOf(call.Request)));
            else answer.StatusCode = 404;
        }
        catch (Exception failure) when (failure is HttpListenerException or IOException or ObjectDisposedException or InvalidOperationException) { }
    }

    /// <summary>The number of the account that asks, which follows the name of its platform; 0 without one.</summary>
    static async Task<long> AccountOf(HttpListenerRequest request)
    {
        if (request.ContentLength64 is < 1 or > MostLetters) return 0;
        using var body = new StreamReader(request.InputStream);
        string user = HttpUtility.ParseQueryString(await body.ReadToEndAsync())["app_uid"] ?? "";
        return long.TryParse(user[(user.LastIndexOf('-') + 1)..], out long account) ? account : 0;
    }

    byte[] ListFor(long account) => JsonSerializer.SerializeToUtf8Bytes(new ServerInfoRep
    {
        info = new ServerInfos
        {
            total_server_count = 1,
            registered_server_list = HasRole(account) ? [server with { last_timestamp = 0 }] : [],
            recommend_server_list = [server],
            server_list = [server],
        },
    }, ServerListModule.Json);

    async Task Lend(HttpListenerResponse answer)
    {
        string token = Convert.ToHexString(RandomNumberGenerator.GetBytes(16));
        long awaited = Awaited();
        int account = Enumerable.Range(1, MostWindows).OrderByDescending(id => id == awaited).FirstOrDefault(id => accounts.TryAdd(id, token));
        if (account == 0)
        {
            answer.StatusCode = 503;
            return;
        }
        try
        {
            answer.SendChunked = true;
            string line = $"{account} {token}";
            // Writing fails once the window is gone.
            for (int told = 0; ; await Task.Delay(LeaseInterval))
            {
                await answer.OutputStream.WriteAsync(Encoding.UTF8.GetBytes(line + "\n"));
                await answer.OutputStream.FlushAsync();
                line = told < faults.Count ? faults.ElementAt(told++) : "";
            }
        }
        finally
        {
            accounts.TryRemove(account, out _);
        }
    }
}
