using System;
using Engine.Content;

namespace Engine.Visuals;

/// <summary>
/// Pixels as packed colours, lowest row first, red in the lowest byte. Code that changes them calls <see cref="Changed"/>, so that the
/// back end uploads them again. A texture without pixels is a target into which cameras draw, or a <see cref="Patchwork"/>.
/// </summary>
public class Texture : Asset
{
    Func<uint[]>? paint;
    uint[]? pixels;
    Texture? depth;

    public Texture(string name, int width, int height, uint[]? pixels = null)
    {
        Name = name;
        Width = width;
        Height = height;
        this.pixels = pixels;
    }

    /// <param name="paint">Makes the pixels when they are first needed.</param>
    public Texture(string name, int width, int height, Func<uint[]> paint) : this(name, width, height) => this.paint = paint;

    /// <param name="draw">Fills blank pixels when they are first needed.</param>
    public Texture(string name, int width, int height, Action<Pixels> draw) : this(name, width, height, () =>
    {
        var blank = new Pixels(width, height, new uint[width * height]);
        draw(blank);
        return blank.Colours;
    })
    { }

    /// <summary>A texture of one white pixel, for things that have only a colour.</summary>
    public static readonly Texture White = new("White", 1, 1, [0xFFFFFFFF]);

    public int Width { get; }
    public int Height { get; }

    public uint[]? Pixels
    {
        get
        {
            pixels ??= paint?.Invoke();
            // The delegate that painted the pixels is released, since it may keep other things in memory.
            paint = null;
            return pixels;
        }
    }

    public override long MemorySize => 4L * Width * Height;
    public int Version { get; private set; } = 1;

    /// <summary>
    /// For a texture into which cameras draw: another texture with the distance of each pixel, from 0 on the near plane to 1 on the far one. It is only
    /// filled once this property has been read.
    /// </summary>
    public Texture Depth => depth ??= new Texture(Name + " depth", Width, Height) { DepthOf = this };

    public bool HasDepth => depth is not null;

    /// <summary>For a texture made by <see cref="Depth"/>, the texture whose distances it holds; otherwise null.</summary>
    public Texture? DepthOf { get; private init; }

    public void Changed() => Version++;
}
