using System;
using System.Net.Http;
using Engine.Platform;

namespace Pellmar;

/// <summary>Blocks its caller until the transfer is over.</summary>
public sealed class HttpUtil
{
    /// <summary>One for all: it keeps connections, and offers no credentials to anybody. Its answers are short texts.</summary>
    static readonly HttpClient client = new() { MaxResponseContentBufferSize = 1 << 24 };

    /// <summary>The text of the reply; absent after any failure.</summary>
    public string? HttpGet(string url)
    {
        try
        {
            return Send(new HttpRequestMessage(HttpMethod.Get, url));
        }
        catch (Exception)
        {
            return null;
        }
    }

    /// <summary>The text of the reply; a refusal throws.</summary>
    internal static string Send(HttpRequestMessage request)
    {
        using (request)
        {
            using HttpResponseMessage reply = client.SendAsync(request).GetAwaiter().GetResult();
            HttpContent content = reply.EnsureSuccessStatusCode().Content;
            return WebText.Read(content.ReadAsByteArrayAsync().GetAwaiter().GetResult(), content.Headers.ContentType?.CharSet);
        }
    }
}

public static class UriUtil
{
    public static string GetUrlFromLocalPath(string path) =>
        path.Contains(":/") ? path : path.StartsWith('/') ? "file://" + path : "file:///" + path;
}
