using System;
using System.Globalization;
using System.Runtime.CompilerServices;
using static System.Runtime.CompilerServices.MethodImplOptions;

namespace Engine.Basics;

/// <summary>A colour with red, green, blue and opacity, each from 0 to 1.</summary>
public readonly record struct Colour(float R, float G, float B, float A = 1)
{
    public static readonly Colour White = new(1, 1, 1);
    public static readonly Colour Black = new(0, 0, 0);
    public static readonly Colour Clear = new(0, 0, 0, 0);

    public Colour WithAlpha(float alpha) => this with { A = alpha };

    [MethodImpl(AggressiveInlining)] public static Colour operator *(Colour a, Colour b) => new(a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A);
    [MethodImpl(AggressiveInlining)] public static Colour operator *(Colour a, float f) => new(a.R * f, a.G * f, a.B * f, a.A * f);

    public static Colour Lerp(Colour from, Colour to, float factor)
    {
        factor = Math.Clamp(factor, 0, 1);
        return new Colour(from.R + (to.R - from.R) * factor, from.G + (to.G - from.G) * factor,
            from.B + (to.B - from.B) * factor, from.A + (to.A - from.A) * factor);
    }

    /// <summary>The colour with eight bits for each part, red in the lowest byte: the format of textures and vertices.</summary>
    public uint Packed => Byte(R) | Byte(G) << 8 | Byte(B) << 16 | Byte(A) << 24;

    public static Colour FromPacked(uint packed) =>
        new((packed & 255) / 255f, (packed >> 8 & 255) / 255f, (packed >> 16 & 255) / 255f, (packed >> 24) / 255f);

    /// <summary>Parses a colour such as "#RGB", "#RRGGBB" or "#RRGGBBAA". White if the text is invalid.</summary>
    public static bool TryParse(string? text, out Colour colour)
    {
        colour = White;
        if (text is null || !text.StartsWith('#')) return false;
        string hex = text[1..];
        if (hex.Length == 3) hex = string.Concat(hex[0], hex[0], hex[1], hex[1]) + hex[2] + hex[2];
        if (hex.Length == 6) hex += "FF";
        if (hex.Length != 8 || !uint.TryParse(hex, NumberStyles.HexNumber, CultureInfo.InvariantCulture, out uint value))
            return false;
        colour = new Colour((value >> 24) / 255f, (value >> 16 & 255) / 255f, (value >> 8 & 255) / 255f, (value & 255) / 255f);
        return true;
    }

    /// <summary>Parses a colour constant of the code, and throws if it is invalid. Data from outside goes through <see cref="TryParse"/>.</summary>
    public static Colour Hex(string text) =>
        TryParse(text, out Colour colour) ? colour : throw new FormatException($"not a colour: {text}");

    public override string ToString() => $"#{Byte(R):X2}{Byte(G):X2}{Byte(B):X2}{Byte(A):X2}";

    static uint Byte(float part) => (uint)(Math.Clamp(part, 0, 1) * 255 + 0.5f);
}
