using System;
using System.Collections.Concurrent;
using System.IO;
using System.Linq;
using System.Net;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using System.Threading.Tasks;
using Assets.Scripts.AssetsExt;

namespace DravGame;

/// <summary>
/// What a client asks before it signs in. Each window gets an account of its own, with a word that proves it, for as long as it
/// keeps listening to the answer.
/// </summary>
sealed class LocalGateway : IDisposable
{
    const int MostWindows = 64, LeaseInterval = 100;

    readonly HttpListener listener = new();

    /// <summary>The proof of each account that is in use.</summary>
    readonly ConcurrentDictionary<int, string> accounts = new();

    readonly byte[] serverList;

    public LocalGateway(int port, int gamePort)
    {
        var server = new ServerInfo { Id = 1, Ip = "127.0.0.1", Port = gamePort, Name = "Meadow 1", Payload = 1, last_timestamp = -1 };
        serverList = JsonSerializer.SerializeToUtf8Bytes(new ServerInfoRep
        {
            info = new ServerInfos { total_server_count = 1, recommend_server_list = [server], server_list = [server] },
        }, ServerListModule.Json);
        listener.Prefixes.Add($"http://127.0.0.1:{port}/");
        listener.Start();
        _ = Listen();
    }

    public int Windows => accounts.Count;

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
            else if (call.Request.Url?.AbsolutePath == "/server_list") await answer.OutputStream.WriteAsync(serverList);
            else answer.StatusCode = 404;
        }
        catch (Exception failure) when (failure is HttpListenerException or IOException or ObjectDisposedException or InvalidOperationException) { }
    }

    async Task Lend(HttpListenerResponse answer)
    {
        string token = Convert.ToHexString(RandomNumberGenerator.GetBytes(16));
        int account = Enumerable.Range(1, MostWindows).FirstOrDefault(id => accounts.TryAdd(id, token));
        if (account == 0)
        {
            answer.StatusCode = 503;
            return;
        }
        try
        {
            answer.SendChunked = true;
            byte[] line = Encoding.UTF8.GetBytes($"{account} {token}\n");
            // A window that is gone takes no more lines.
            for (; ; await Task.Delay(LeaseInterval))
            {
                await answer.OutputStream.WriteAsync(line);
                await answer.OutputStream.FlushAsync();
                line = "\n"u8.ToArray();
            }
        }
        finally
        {
            accounts.TryRemove(account, out _);
        }
    }
}
