using System;
using System.Net.Http;

namespace Pellmar;

/// <summary>Blocks its caller until the transfer is over.</summary>
public sealed class HttpUtil
{
    /// <summary>One for all: it keeps connections, and offers no credentials to anybody.</summary>
    internal static readonly HttpClient Client = new();

    /// <summary>The text of the reply; absent after any failure.</summary>
    public string? HttpGet(string url)
    {
        try
        {
            return Client.GetStringAsync(url).GetAwaiter().GetResult();
        }
        catch (Exception)
        {
            return null;
        }
    }
}

public static class UriUtil
{
    public static string GetUrlFromLocalPath(string path) =>
        path.Contains(":/") ? path : path.StartsWith('/') ? "file://" + path : "file:///" + path;
}
