using System;
using Engine.Content;

namespace Engine.Visuals;

/// <summary>
/// Pixels, lowest row first, red in the lowest byte. Whoever changes them says so, and the back end uploads
/// them again. Without pixels it is a target that cameras draw into, or a <see cref="Patchwork"/>.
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

    /// <param name="paint">Makes the pixels when somebody first needs them.</param>
    public Texture(string name, int width, int height, Func<uint[]> paint) : this(name, width, height) => this.paint = paint;

    /// <param name="draw">Fills blank pixels when somebody first needs them.</param>
    public Texture(string name, int width, int height, Action<Pixels> draw) : this(name, width, height, () =>
    {
        var blank = new Pixels(width, height, new uint[width * height]);
        draw(blank);
        return blank.Colours;
    })
    { }

    /// <summary>One white pixel: for what has a colour only.</summary>
    public static readonly Texture White = new("White", 1, 1, [0xFFFFFFFF]);

    public int Width { get; }
    public int Height { get; }

    public uint[]? Pixels
    {
        get
        {
            pixels ??= paint?.Invoke();
            // The delegate may hold references to whatever it has painted.
            paint = null;
            return pixels;
        }
    }

    public override long MemorySize => 4L * Width * Height;
    public int Version { get; private set; } = 1;

    /// <summary>Smoothed between pixels.</summary>
    public bool IsSmooth { get; set; } = true;

    /// <summary>Goes on beyond its edges instead of repeating the last pixel.</summary>
    public bool IsTiled { get; set; }

    /// <summary>
    /// Of a target: how far away each pixel is, from 0 on the near plane to 1 on the far one. Cameras that draw into the target
    /// fill it from then on.
    /// </summary>
    public Texture Depth => depth ??= new Texture(Name + " depth", Width, Height) { DepthOf = this };

    public bool HasDepth => depth is not null;

    /// <summary>The target whose <see cref="Depth"/> this is.</summary>
    public Texture? DepthOf { get; private init; }

    public void Changed() => Version++;
}
