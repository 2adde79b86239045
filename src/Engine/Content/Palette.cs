using System;
using System.Collections.Generic;
using System.Globalization;

namespace Engine.Content;

/// <summary>
/// Named colours from "palette.txt", one a line: "stone #8C93A3". Data may use the names wherever it gives a colour, also with
/// factors for brightness and opacity: "stone 0.8", "glass 1 0.4".
/// </summary>
public static class Palette
{
    static readonly Dictionary<string, Colour> colours = new();

    /// <summary>Returns the colour of that name; white, with an error in the log, if there is none.</summary>
    public static Colour Get(string name)
    {
        if (colours.TryGetValue(name, out Colour colour)) return colour;
        Log.Error($"There is no colour {name}");
        return Colour.White;
    }

    internal static void Reset(ContentFile? file)
    {
        colours.Clear();
        if (file is null) return;
        foreach (string line in new TextAsset(file.Name, file.Bytes()).Text.Split('\n', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries))
        {
            string[] parts = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if (parts.Length != 2 || !Colour.TryParse(parts[1], out Colour colour)) Log.Error($"{file.Path}: \"{line}\" is not a name and a colour");
            else if (!colours.TryAdd(parts[0], colour)) Log.Error($"{file.Path}: \"{line}\" is left out, because {parts[0]} has a colour already");
        }
    }

    internal static bool TryParse(string text, out Colour colour)
    {
        if (Colour.TryParse(text.Trim(), out colour)) return true;
        string[] parts = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        float light = 1, opacity = 1;
        if (parts.Length is < 1 or > 3 || !colours.TryGetValue(parts[0], out colour)
            || parts.Length > 1 && !TryNumber(parts[1], out light) || parts.Length > 2 && !TryNumber(parts[2], out opacity)) return false;
        colour = new Colour(Math.Min(colour.R * light, 1), Math.Min(colour.G * light, 1), Math.Min(colour.B * light, 1), colour.A * opacity);
        return true;
    }

    static bool TryNumber(string text, out float number) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out number);
}
