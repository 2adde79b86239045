using System;
using System.IO;
using System.Text;

namespace Engine.Platform;

/// <summary>Makes text of an answer, whatever its server calls the character set.</summary>
public static class WebText
{
    static WebText() => Encoding.RegisterProvider(CodePagesEncodingProvider.Instance);

    /// <param name="charset">Nothing, or a name that nobody knows, is UTF-8. A mark at the start of the bytes goes before it.</param>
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
