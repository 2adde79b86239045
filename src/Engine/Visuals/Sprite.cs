using System;
using Engine.Content;

namespace Engine.Visuals;

/// <summary>
/// A small picture. It is drawn into the shared <see cref="Atlas"/> when it is first shown, once for each resolution that is needed.
/// </summary>
public sealed class Sprite : Asset
{
    /// <summary>The available resolutions, in pixels for each unit of the sprite's size. A picture that is shown a little smaller is scaled down.</summary>
    static readonly float[] sharpnesses = [0.125f, 0.25f, 0.5f, 1, 2, 4, 8];

    /// <summary>Largest number of pixels of a picture in the atlas. Larger ones have a texture of their own, or the atlas would soon be full.</summary>
    const int LargestShared = 128 * 1024;

    /// <summary>Greatest width and height of a picture in the atlas, in pixels.</summary>
    const int LongestShared = 2000;

    /// <summary>Greatest width and height of any picture, in pixels. What would be larger is drawn with a lower resolution.</summary>
    const int Longest = 3200;

    /// <summary>Stored in place of an <see cref="Atlas.Turn"/> for a picture that is not in the atlas but in a texture of its own.</summary>
    const int Alone = -1;

    readonly Action<Pixels, float> draw;
    readonly (AtlasPlace Place, int Turn)[] places = new (AtlasPlace, int)[sharpnesses.Length];

    /// <param name="draw">Fills blank pixels; the second argument is the number of pixels for each unit of the sprite's size. It may be called on any
    /// thread.</param>
    public Sprite(string name, Vec2 size, Action<Pixels, float> draw, Vec4 border = default)
    {
        Name = name;
        Size = size;
        Border = border;
        this.draw = draw;
    }

    public Vec2 Size { get; }

    /// <summary>
    /// Width of the left, lower, right and upper edges that keep their size when the picture is stretched, in units of the sprite's size. If all
    /// are 0, the whole picture is stretched.
    /// </summary>
    public Vec4 Border { get; }

    /// <summary>Makes a separate texture of the sprite, for a shader that needs one.</summary>
    public Texture ToTexture(string name) => new(name, PixelsAcross(Size.X, 1), PixelsAcross(Size.Y, 1), pixels => draw(pixels, 1));

    internal AtlasPlace PlaceFor(float pixelsPerUnit)
    {
        int level = 0;
        while (level < sharpnesses.Length - 1 && sharpnesses[level] < pixelsPerUnit * 0.8f) level++;
        ref var known = ref places[level];
        if (known.Turn != Atlas.Turn && known.Turn != Alone) known = Add(sharpnesses[level]);
        return known.Place;
    }

    (AtlasPlace, int) Add(float sharpness)
    {
        // Halves keep the edges of the picture on whole pixels. Otherwise its last row would be half transparent.
        while (MathF.Max(Size.X, Size.Y) * sharpness > Longest) sharpness /= 2;
        int width = PixelsAcross(Size.X, sharpness), height = PixelsAcross(Size.Y, sharpness);
        void Draw(Pixels pixels) => draw(pixels, sharpness);
        if (width * height > LargestShared || Math.Max(width, height) > LongestShared) return (Patchwork.Of(Name, width, height, Draw), Alone);
        return (Atlas.Add(width, height, Draw), Atlas.Turn);
    }

    static int PixelsAcross(float size, float sharpness) => Math.Max((int)MathF.Ceiling(size * sharpness), 1);
}
