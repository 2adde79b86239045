using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.IO;
using System.Net.Http;
using System.Threading;
using System.Threading.Tasks;

namespace Engine.Platform;

/// <summary>
/// A transfer over the network, started by the constructor. It completes at the start of a frame, with bytes or with an error. Addresses of
/// files work too; small files complete in the next frame.
/// </summary>
public sealed class WebRequest : IWait
{
    /// <summary>Largest answer in bytes, far above any real download: an endless answer must not fill the memory.</summary>
    const int MostBytes = 1 << 28;

    /// <summary>Fewest bytes that must arrive within <see cref="patience"/>: a slower connection is too slow to play.</summary>
    const int LeastBytes = 1 << 12;

    const int PartBytes = 1 << 16;

    /// <summary>
    /// Longest wait for the start of an answer, and then for every <see cref="LeastBytes"/>: a broken connection is not always reported.
    /// </summary>
    static readonly TimeSpan patience = TimeSpan.FromSeconds(30);

    static readonly HttpClient client = new() { Timeout = patience };
    static readonly List<WebRequest> running = new();

    readonly CancellationTokenSource ending = new();
    readonly Task<byte[]> transfer;
    volatile float progress;
    string? charset;

    /// <param name="form">Fields to post, in order; null for a plain GET request.</param>
    public WebRequest(string address, IEnumerable<KeyValuePair<string, string>>? form = null)
    {
        Address = address;
        transfer = Transfer(form is null ? null : new FormUrlEncodedContent(form));
        running.Add(this);
    }

    public string Address { get; }
    public bool Done { get; private set; }

    /// <summary>Progress of the transfer from 0 to 1; it stays 0 if the server does not send the length.</summary>
    public float Progress => Done ? 1 : progress;

    /// <summary>Error message of a failed transfer; otherwise null.</summary>
    public string? Error { get; private set; }

    public byte[] Bytes { get; private set; } = [];
    public string Text => WebText.Read(Bytes, charset);

    /// <summary>Cancels a running transfer, which is then never <see cref="Done"/>.</summary>
    public void Release()
    {
        if (running.Remove(this)) ending.Cancel();
    }

    /// <summary>Waits until all transfers have ended. Each gives up after some time without data.</summary>
    internal static void AwaitAll()
    {
        while (running.Exists(static request => !request.transfer.IsCompleted)) Thread.Sleep(1);
    }

    internal static void Reset()
    {
        while (running.Count > 0) running[^1].Release();
    }

    internal static void TakeEnded()
    {
        for (int i = 0; i < running.Count;)
        {
            if (running[i].transfer.IsCompleted) running[i].End();
            else i++;
        }
    }

    void End()
    {
        running.Remove(this);
        Done = true;
        if (transfer.IsCompletedSuccessfully) Bytes = transfer.Result;
        else Error = transfer.Exception?.InnerException?.Message ?? "The server did not answer in time";
    }

    /// <summary>Whether an address is the path or "file:" address of a file.</summary>
    public static bool IsFile(string address) => Uri.TryCreate(address, UriKind.Absolute, out Uri? uri) && uri.IsFile;

    async Task<byte[]> Transfer(HttpContent? form)
    {
        var address = new Uri(Address);
        if (address.IsFile)
        {
            // Device files report length 0 and may never end.
            if (new FileInfo(address.LocalPath) is { Length: > 0 and <= PartBytes }) return File.ReadAllBytes(address.LocalPath);
            using FileStream file = File.OpenRead(address.LocalPath);
            return await ReadAll(file, file.Length);
        }
        using var request = new HttpRequestMessage(form is null ? HttpMethod.Get : HttpMethod.Post, address) { Content = form };
        using var reply = await client.SendAsync(request, HttpCompletionOption.ResponseHeadersRead, ending.Token);
        reply.EnsureSuccessStatusCode();
        using var source = await reply.Content.ReadAsStreamAsync(ending.Token);
        charset = reply.Content.Headers.ContentType?.CharSet;
        return await ReadAll(source, reply.Content.Headers.ContentLength ?? 0);
    }

    /// <param name="length">Expected length in bytes; 0 if it is unknown.</param>
    async Task<byte[]> ReadAll(Stream source, long length)
    {
        var bytes = new MemoryStream();
        var part = new byte[PartBytes];
        var clock = Stopwatch.StartNew();
        long before = 0;
        for (int read; (read = await source.ReadAsync(part, ending.Token).AsTask().WaitAsync(patience)) > 0;)
        {
            if (bytes.Length + read > MostBytes) throw new IOException("The answer is too large");
            bytes.Write(part, 0, read);
            if (length > 0) progress = (float)bytes.Length / length;
            if (clock.Elapsed < patience) continue;
            if (bytes.Length - before < LeastBytes) throw new IOException("The answer comes too slowly");
            before = bytes.Length;
            clock.Restart();
        }
        return bytes.ToArray();
    }
}
