using System;

namespace Engine.Visuals;

/// <summary>
/// White pictures without hard edges, of which light, smoke and waves are made. Each is a function of a point between -1 and 1. The
/// colours of the picture "Bend" tell in which direction it shifts what is seen through it.
/// </summary>
internal static class SoftShapes
{
    /// <summary>A plain soft ball, for particles.</summary>
    public static readonly Sprite Dot = Make("Dot", Ball, size: 32);

    public static Sprite? Find(string name) => name switch
    {
        "Dot" => Dot,
        "Flash" => Make(name, Flash),
        "Wave" => Make(name, Wave),
        "Quarter" => Make(name, Quarter),
        "Puff" => Make(name, Puff),
        "Drop" => Make(name, Drop),
        "Edges" => Make(name, Edges),
        "Bend" => Make(name, Wave, static (x, y) => new Colour(0.5f + x * 0.5f, 0.5f + y * 0.5f, 1)),
        _ => null,
    };

    static float Ball(float x, float y)
    {
        float left = MathF.Max(0, 1 - MathF.Sqrt(x * x + y * y));
        return left * left * (3 - 2 * left);
    }

    /// <summary>A bright middle with six rays.</summary>
    static float Flash(float x, float y)
    {
        float r = MathF.Sqrt(x * x + y * y), left = MathF.Max(0, 1 - r);
        float ray = MathF.Pow(MathF.Abs(MathF.Cos(MathF.Atan2(y, x) * 3)), 12);
        return Math.Clamp(left * left * left * 2.2f + left * left * ray * (0.3f + r) * 1.5f, 0, 1);
    }

    /// <summary>A ring with a sharp front that fades inward.</summary>
    static float Wave(float x, float y)
    {
        float r = MathF.Sqrt(x * x + y * y), behind = Math.Clamp((r - 0.45f) / 0.5f, 0, 1);
        return behind * behind * behind * Math.Clamp((1 - r) * 20, 0, 1);
    }

    /// <summary>The upper quarter of the ring that <see cref="Wave"/> draws.</summary>
    static float Quarter(float x, float y) => Wave(x, y) * Math.Clamp((MathF.PI / 4 - MathF.Abs(MathF.Atan2(x, y))) * 9, 0, 1);

    /// <summary>A cloud with clear edges, made of a few overlapping balls.</summary>
    static float Puff(float x, float y)
    {
        float inside = 0;
        for (int i = 0; i < 7; i++)
        {
            (float sin, float cos) = MathF.SinCos(i * MathF.Tau / 6);
            float away = i < 6 ? 0.5f : 0, size = i < 6 ? 0.36f + 0.08f * (i % 3) : 0.62f;
            float dx = x - cos * away, dy = y - sin * away;
            inside = MathF.Max(inside, size - MathF.Sqrt(dx * dx + dy * dy));
        }
        return Math.Clamp(inside * 9, 0, 1);
    }

    /// <summary>A full ball with a narrow soft rim.</summary>
    static float Drop(float x, float y)
    {
        float left = Math.Clamp((1 - MathF.Sqrt(x * x + y * y)) * 4, 0, 1);
        return left * left * (3 - 2 * left);
    }

    /// <summary>Transparent in the middle and white at the edges, to frame a picture.</summary>
    static float Edges(float x, float y) => 1 - (1 - MathF.Pow(x, 12)) * (1 - MathF.Pow(y, 12));

    static Sprite Make(string name, Func<float, float, float> shape, Func<float, float, Colour>? colour = null, int size = 64) =>
        new(name, new Vec2(size, size), (pixels, _) =>
    {
        for (int row = 0; row < pixels.Height; row++)
        {
            float y = (row + 0.5f) / pixels.Height * 2 - 1;
            var colours = pixels.Row(row);
            for (int i = 0; i < colours.Length; i++)
            {
                float x = (i + 0.5f) / pixels.Width * 2 - 1;
                colours[i] = (colour?.Invoke(x, y) ?? Colour.White).WithAlpha(shape(x, y)).Packed;
            }
        }
    });
}
