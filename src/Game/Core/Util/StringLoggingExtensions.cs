/*
 * Wraps messages in colour tags, for output that understands such markup.
 */
namespace DravGame;

/// <summary>
/// ToString puts these names into the tag as they are written, so renaming a member changes the
/// output.
/// </summary>
public enum Colors
{
    aqua, black, blue, brown, cyan, darkblue, fuchsia, green, grey, lightblue, lime, magenta, maroon, navy, olive,
    purple, red, silver, teal, white, yellow,
}

public static class StringLoggingExtensions
{
    public static string Colored(this string message, Colors color) => message.Colored(color.ToString());

    /// <param name="colorCode">A colour name, or #rrggbb.</param>
    public static string Colored(this string message, string colorCode) => $"<color={colorCode}>{message}</color>";
}
