using System;
using System.IO;
using System.Text;

namespace Engine.Platform;

/// <summary>Decodes the answers of web servers, whatever name they give for the character set.</summary>
public static class WebText
{
    static WebText() => Encoding.RegisterProvider(CodePagesEncodingProvider.Instance);

    /// <param name="charset">Name of the character set; null, empty and unknown names mean UTF-8. A byte order mark takes precedence.</param>
    public static string Read(byte[] bytes, string? charset)
    {
        using var text = new StreamReader(new MemoryStream(bytes), Find(charset));
        return text.ReadToEnd();
    }

    static Encoding Find(string? charset)
    {
        string name = charset?.Trim('"', ' ').ToLowerInvariant() ?? "";
        try
        {
            return name is "" or "utf8" ? Encoding.UTF8 : Encoding.GetEncoding(name);
        }
        catch (ArgumentException)
        {
            return Encoding.UTF8;
        }
    }
}
