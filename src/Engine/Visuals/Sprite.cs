using System;
using Engine.Content;

namespace Engine.Visuals;

/// <summary>
/// A small picture. It is drawn into the shared texture when it is first shown, once for each sharpness that is
/// asked for.
/// </summary>
public sealed class Sprite : Asset
{
    /// <summary>Pixels for each unit, in steps: what is shown a little smaller is smoothed well enough.</summary>
    static readonly float[] sharpnesses = [0.125f, 0.25f, 0.5f, 1, 2, 4];

    readonly Func<float, Pixels> draw;
    readonly (AtlasPlace Place, int Turn)[] places = new (AtlasPlace, int)[sharpnesses.Length];

    /// <param name="draw">Draws it with so many pixels for each of its units.</param>
    public Sprite(string name, Vec2 size, Func<float, Pixels> draw, Vec4 border = default)
    {
        Name = name;
        Size = size;
        Border = border;
        this.draw = draw;
    }

    /// <summary>Round and soft: for particles.</summary>
    public static readonly Sprite Dot = new("Dot", new Vec2(32, 32), DrawDot);

    public Vec2 Size { get; }

    /// <summary>
    /// What keeps its size when the picture is stretched: left, lower, right and upper edge. All zero: the
    /// whole picture is stretched.
    /// </summary>
    public Vec4 Border { get; }

    /// <summary>By itself, for a shader that wants a texture.</summary>
    public Texture ToTexture(string name)
    {
        Pixels drawn = draw(1);
        return new Texture(name, drawn.Width, drawn.Height, drawn.Colours);
    }

    internal AtlasPlace PlaceFor(float pixelsPerUnit)
    {
        int level = 0;
        while (level < sharpnesses.Length - 1 && sharpnesses[level] < pixelsPerUnit * 0.8f) level++;
        ref var known = ref places[level];
        if (known.Turn == Atlas.Turn) return known.Place;
        known.Place = Atlas.Add(draw(sharpnesses[level]));
        known.Turn = Atlas.Turn;
        return known.Place;
    }

    static Pixels DrawDot(float density)
    {
        const int size = 32;
        var colours = new uint[size * size];
        for (int i = 0; i < colours.Length; i++)
        {
            float x = i % size - 15.5f, y = i / size - 15.5f, light = MathF.Max(0, 1 - MathF.Sqrt(x * x + y * y) / 15.5f);
            colours[i] = Colour.White.WithAlpha(light * light * (3 - 2 * light)).Packed;
        }
        return new Pixels(size, size, colours);
    }
}
