using System;
using System.Net.Http;
using Engine.Platform;

namespace Pellmar;

/// <summary>HTTP requests that block the calling thread until the reply is there.</summary>
public sealed class HttpUtil
{
    /// <summary>Client shared by all requests, to reuse connections. It sends no credentials and refuses replies above 16 MB.</summary>
    static readonly HttpClient client = new() { MaxResponseContentBufferSize = 1 << 24 };

    /// <summary>Requests a web address and returns the text of the reply; null after any error.</summary>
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

    /// <summary>Sends a web request and returns the text of the reply. Throws when the server answers with an error.</summary>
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
