using System;
using System.Collections.Generic;
using System.Linq;
using Engine.Content;

namespace Engine.Visuals;

/// <summary>
/// Makes sprites that have no file: a few plain shapes by name, and for every other name a plate with its initials, so that things can
/// be told apart before their pictures are drawn.
/// </summary>
internal static class StandIns
{
    static readonly Dictionary<string, Sprite> made = new();

    public static void Forget() => made.Clear();

    public static Sprite Sprite(string path)
    {
        string name = ContentFiles.WithoutExtension(path[(path.LastIndexOf('/') + 1)..]);
        if (made.GetValueOrDefault(name).Live() is { } known) return known;
        return made[name] = name switch
        {
            "Plate" => Make(name, new Drawing(new Vec2(32, 32)).Box(new Vec2(16, 16), new Vec2(32, 32), 8), 10),
            "Frame" => Make(name, new Drawing(new Vec2(32, 32)) { Fill = Colour.White.WithAlpha(0), Width = 2 }
                .Box(new Vec2(16, 16), new Vec2(32, 32), 8), 10),
            "Circle" => Make(name, new Drawing(new Vec2(128, 128)).Circle(new Vec2(64, 64), 64), 0),
            "Ring" => Make(name, new Drawing(new Vec2(128, 128)).Arc(new Vec2(64, 64), 61, 6, 0, 360), 0),
            _ => SoftShapes.Find(name) ?? Plate(name),
        };
    }

    static Sprite Plate(string name)
    {
        uint hash = 2166136261;
        foreach (char c in name) hash = (hash ^ c) * 16777619;
        Colour colour = Hue(hash % 360);
        string initials = Initials(name);
        var drawing = new Drawing(new Vec2(64, 64))
        { Upper = colour, Lower = colour * new Colour(0.75f, 0.75f, 0.75f), Line = Colour.White.WithAlpha(0.35f), Width = 2 };
        drawing.Box(new Vec2(32, 32), new Vec2(64, 64), 10);
        drawing.Fill = Colour.White;
        return Make(name, drawing.Text(initials, new Vec2(32, 32), initials.Length > 2 ? 22 : 28), 12);
    }

    static Sprite Make(string name, Drawing drawing, float border) =>
        new(name, drawing.Size, drawing.Draw, new Vec4(border, border, border, border));

    /// <summary>Returns letters that stand for a missing picture: the number at the end of its name, otherwise its capitals or first letters.</summary>
    static string Initials(string name)
    {
        string digits = new(name.Reverse().TakeWhile(char.IsAsciiDigit).Reverse().ToArray());
        if (digits.Length > 0) return digits[Math.Max(0, digits.Length - 3)..];
        string capitals = new(name.Where(char.IsUpper).Take(2).ToArray());
        return capitals.Length == 2 ? capitals : name.Length > 0 ? name[..Math.Min(2, name.Length)].ToUpperInvariant() : "?";
    }

    /// <summary>Returns a calm colour for an angle on the colour wheel. All such colours are equally saturated.</summary>
    static Colour Hue(float degrees)
    {
        static float Part(float at) => 0.3f + 0.4f * Math.Clamp(MathF.Abs((at % 360 + 360) % 360 / 60 - 3) - 1, 0, 1);
        return new Colour(Part(degrees), Part(degrees - 120), Part(degrees + 120));
    }
}
