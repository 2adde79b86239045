using System;
using System.Collections.Generic;
using System.Globalization;

namespace Engine.Content;

/// <summary>
/// Parses the values in data files. Numbers are separated by spaces. Parsers for further types are added with <see cref="Register{T}"/>.
/// </summary>
public static class Values
{
    static readonly Dictionary<Type, Func<string, object?>> readers = new();

    static Values()
    {
        Register(text => text);
        Register(char.Parse);
        Register(text => text switch
        {
            "true" => true,
            "false" => false,
            _ => throw new FormatException("is neither true nor false"),
        });
        Register(text => int.Parse(text, CultureInfo.InvariantCulture));
        Register(text => uint.Parse(text, CultureInfo.InvariantCulture));
        Register(text => long.Parse(text, CultureInfo.InvariantCulture));
        Register(text => short.Parse(text, CultureInfo.InvariantCulture));
        Register(text => byte.Parse(text, CultureInfo.InvariantCulture));
        Register(text => double.Parse(text, NumberStyles.Float, CultureInfo.InvariantCulture));
        Register(Number);
        Register(text => Numbers(text, 2) is var n ? new Vec2(n[0], n[1]) : default);
        Register(text => Numbers(text, 3) is var n ? new Vec3(n[0], n[1], n[2]) : default);
        Register(text => Numbers(text, 4) is var n ? new Vec4(n[0], n[1], n[2], n[3]) : default);
        Register(text => Numbers(text, 4) is var n ? new Rect(n[0], n[1], n[2], n[3]) : default);
        Register(text => Quat.FromAngles(Numbers(text, 3) is var n ? new Vec3(n[0], n[1], n[2]) : default));
        Register(text => Palette.TryParse(text, out Colour colour) ? colour : throw new FormatException("is not a colour"));
        Register(ReadCurve);
    }

    /// <summary>Registers the parser of a type, which throws a <see cref="FormatException"/> that says what is wrong.</summary>
    public static void Register<T>(Func<string, T> read) => readers[typeof(T)] = text => read(text);

    public static bool CanParse(Type type) => type.IsEnum || readers.ContainsKey(Nullable.GetUnderlyingType(type) ?? type);

    public static object? Parse(Type type, string text)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        // Several values of an enumeration are separated by spaces.
        if (type.IsEnum) return Enum.Parse(type, text.Trim().Replace(' ', ','), ignoreCase: true);
        if (!readers.TryGetValue(type, out var read)) throw new FormatException($"cannot be read as {type.Name}");
        return read(type == typeof(string) ? text : text.Trim());
    }

    public static float[] Numbers(string text) => Array.ConvertAll(text.Split(' ', StringSplitOptions.RemoveEmptyEntries), Number);

    public static float[] Numbers(string text, int count)
    {
        float[] numbers = Numbers(text);
        return numbers.Length == count ? numbers : throw new FormatException($"has {numbers.Length} numbers instead of {count}");
    }

    /// <summary>Parses a number. A comma is an error here, not a thousands separator.</summary>
    static float Number(string text) => float.Parse(text, NumberStyles.Float, CultureInfo.InvariantCulture);

    /// <summary>Parses a curve such as "0 1, 0.5 3": time and value of each key.</summary>
    static Curve ReadCurve(string text)
    {
        var curve = new Curve();
        foreach (string key in text.Split(',', StringSplitOptions.RemoveEmptyEntries))
        {
            float[] pair = Numbers(key, 2);
            curve.Add(pair[0], pair[1]);
        }
        return curve;
    }
}
