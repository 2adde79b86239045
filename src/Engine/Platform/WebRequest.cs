using System;
using System.Collections.Generic;
using System.IO;
using System.Net.Http;
using System.Threading;
using System.Threading.Tasks;

namespace Engine.Platform;

/// <summary>
/// One transfer, sent when it is made. It ends at the start of a frame, with bytes or with an error. Addresses
/// of files work too and end in the next frame.
/// </summary>
public sealed class WebRequest : IWait
{
    /// <summary>No download is near that. An answer without an end must not fill the memory.</summary>
    const int MostBytes = 1 << 28;

    /// <summary>In which nothing comes any more: a broken line is not always told.</summary>
    static readonly TimeSpan longestPause = TimeSpan.FromSeconds(30);

    static readonly HttpClient client = new();
    static readonly List<WebRequest> running = new();

    readonly CancellationTokenSource ending = new();
    readonly Task<byte[]> transfer;
    volatile float progress;
    string? charset;

    /// <param name="form">Posted, in its order; without one the request only asks.</param>
    public WebRequest(string address, IEnumerable<KeyValuePair<string, string>>? form = null)
    {
        Address = address;
        transfer = Transfer(form is null ? null : new FormUrlEncodedContent(form));
        running.Add(this);
    }

    public string Address { get; }
    public bool Done { get; private set; }

    /// <summary>0 to 1; it stays 0 while the server does not tell the length.</summary>
    public float Progress => Done ? 1 : progress;

    /// <summary>Null when all went well.</summary>
    public string? Error { get; private set; }

    public byte[] Bytes { get; private set; } = [];
    public string Text => WebText.Read(Bytes, charset);

    /// <summary>Gives up a transfer that has not ended; it never will be done.</summary>
    public void Release()
    {
        if (running.Remove(this)) ending.Cancel();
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

    async Task<byte[]> Transfer(HttpContent? form)
    {
        var address = new Uri(Address);
        if (address.IsFile) return File.ReadAllBytes(address.LocalPath);

        using var request = new HttpRequestMessage(form is null ? HttpMethod.Get : HttpMethod.Post, address) { Content = form };
        using var reply = await client.SendAsync(request, HttpCompletionOption.ResponseHeadersRead, ending.Token);
        reply.EnsureSuccessStatusCode();
        using var source = await reply.Content.ReadAsStreamAsync(ending.Token);
        charset = reply.Content.Headers.ContentType?.CharSet;
        var bytes = new MemoryStream();
        var part = new byte[1 << 16];
        for (int read; (read = await source.ReadAsync(part, ending.Token).AsTask().WaitAsync(longestPause)) > 0;)
        {
            if (bytes.Length + read > MostBytes) throw new IOException("The answer has no end");
            bytes.Write(part, 0, read);
            if (reply.Content.Headers.ContentLength is { } length) progress = (float)bytes.Length / length;
        }
        return bytes.ToArray();
    }
}
