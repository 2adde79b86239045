using System;
using Engine.Visuals;

namespace Engine.Ui;

public enum FillKind { Whole, LeftToRight, RightToLeft, Upward, Downward, Radial }

/// <summary>
/// Shows a sprite over its object's whole rectangle, or a plain area if it has no sprite. A sprite with a border keeps its corners, however
/// large the rectangle is.
/// </summary>
public class Image : Widget, IPreferred
{
    public Sprite? Sprite;

    /// <summary>Sprite that is shown in place of <see cref="Sprite"/>; null for none.</summary>
    [NotSaved] public Sprite? Override;

    public FillKind Fill;

    /// <summary>Fraction of the image that a partial fill shows, from 0 to 1; a whole fill ignores it.</summary>
    public float FillAmount = 1;

    /// <summary>Where a radial fill begins, in degrees clockwise from the top.</summary>
    public float FillStart;

    /// <summary>True for a radial fill that runs anticlockwise.</summary>
    public bool FillsBackward;

    /// <summary>True to show the sprite with its own proportions, as large as fits.</summary>
    public bool KeepsShape;

    public Sprite? Current => Override.Live() ?? Sprite.Live();

    public float PreferredWidth => Current?.Size.X ?? 0;
    public float PreferredHeight => Current?.Size.Y ?? 0;

    /// <summary>Gives the image's rectangle the size of the sprite.</summary>
    public void SetNativeSize()
    {
        if (Current is { } sprite && Object.Placement is RectPlacement rect) rect.Size = sprite.Size;
    }

    public override void Write(WidgetPainter painter)
    {
        var sprite = Current;
        Rect area = Rect;
        if (KeepsShape && sprite is not null && sprite.Size is { X: > 0, Y: > 0 } own)
        {
            Vec2 size = own * MathF.Min(area.Width / own.X, area.Height / own.Y);
            area = new Rect(area.Centre - size * 0.5f, area.Centre + size * 0.5f);
        }
        bool isFramed = sprite is not null && sprite.Border != default;
        float stretch = isFramed || sprite is null ? 1 : MathF.Max(area.Width / sprite.Size.X, area.Height / sprite.Size.Y);
        var picture = sprite?.PlaceFor(stretch * painter.Sharpness) ?? Atlas.White;
        float amount = Math.Clamp(FillAmount, 0, 1);
        if (Fill == FillKind.Radial && amount < 1) Radial(painter, picture, area, amount);
        else
        {
            Rect filled = Filled(area, amount);
            if (isFramed) Framed(painter, picture, sprite!, area, filled);
            else Piece(painter, picture.Texture, picture.Part, area, filled);
        }
    }

    /// <summary>Draws the part of an area that lies within the filled part of the image.</summary>
    void Piece(WidgetPainter painter, Texture texture, Rect part, Rect area, Rect filled)
    {
        Rect seen = area.Common(filled);
        if (seen.IsEmpty) return;
        Vec2 unit = new(part.Width / area.Width, part.Height / area.Height);
        painter.Quad(texture, new Rect(part.Min + (seen.Min - area.Min) * unit, part.Min + (seen.Max - area.Min) * unit), seen, Colour);
    }

    /// <summary>Draws a sprite with a border as nine parts: its corners as they are, edges and middle stretched.</summary>
    void Framed(WidgetPainter painter, in AtlasPlace picture, Sprite sprite, Rect area, Rect filled)
    {
        Vec4 border = sprite.Border;
        // In an area that is too small for the corners, all of them shrink.
        float fit = MathF.Min(1, MathF.Min(area.Width / MathF.Max(border.X + border.Z, 1e-3f), area.Height / MathF.Max(border.Y + border.W, 1e-3f)));
        ReadOnlySpan<float> x = [area.X, area.X + border.X * fit, area.MaxX - border.Z * fit, area.MaxX];
        ReadOnlySpan<float> y = [area.Y, area.Y + border.Y * fit, area.MaxY - border.W * fit, area.MaxY];
        Rect part = picture.Part;
        Vec2 unit = new(part.Width / sprite.Size.X, part.Height / sprite.Size.Y);
        ReadOnlySpan<float> u = [part.X, part.X + border.X * unit.X, part.MaxX - border.Z * unit.X, part.MaxX];
        ReadOnlySpan<float> v = [part.Y, part.Y + border.Y * unit.Y, part.MaxY - border.W * unit.Y, part.MaxY];
        for (int row = 0; row < 3; row++)
            for (int column = 0; column < 3; column++)
            {
                var piece = new Rect(new Vec2(x[column], y[row]), new Vec2(x[column + 1], y[row + 1]));
                Piece(painter, picture.Texture, new Rect(new Vec2(u[column], v[row]), new Vec2(u[column + 1], v[row + 1])), piece, filled);
            }
    }

    Rect Filled(Rect area, float amount) => Fill switch
    {
        FillKind.LeftToRight => area with { Width = area.Width * amount },
        FillKind.RightToLeft => new Rect(area.X + area.Width * (1 - amount), area.Y, area.Width * amount, area.Height),
        FillKind.Upward => area with { Height = area.Height * amount },
        FillKind.Downward => new Rect(area.X, area.Y + area.Height * (1 - amount), area.Width, area.Height * amount),
        _ => area,
    };

    /// <summary>Draws a radial fill as slices around the middle, with an edge at each corner of the rectangle.</summary>
    void Radial(WidgetPainter painter, in AtlasPlace picture, Rect area, float amount)
    {
        float end = amount * 360, turned = 0;
        Span<Corner> slice = stackalloc Corner[4];
        while (turned < end)
        {
            // A slice must not reach around a corner of the rectangle, so it ends at the next diagonal at the latest.
            float angle = Wrapped(FillStart + (FillsBackward ? -turned : turned));
            float toCorner = FillsBackward ? Wrapped(angle - 45) % 90 : 90 - Wrapped(angle - 45) % 90;
            float step = MathF.Min(end - turned, toCorner < 0.01f ? 90 : toCorner);
            float next = FillsBackward ? angle - step : angle + step;
            Vec2 a = Edge(angle), b = Edge(next);
            slice[0] = At(new Vec2(0.5f, 0.5f), picture, area);
            slice[1] = At(a, picture, area);
            slice[2] = At(b, picture, area);
            slice[3] = slice[2];
            painter.Quad(picture.Texture, slice);
            turned += step;
        }
    }

    Corner At(Vec2 share, in AtlasPlace picture, Rect area) =>
        new() { Point = area.At(share), TexturePlace = picture.Part.At(share), Colour = Colour.Packed };

    /// <summary>Returns where a ray from the middle leaves the unit square; its angle is in degrees clockwise from the top.</summary>
    static Vec2 Edge(float degrees)
    {
        (float sin, float cos) = MathF.SinCos(degrees * MathF.PI / 180);
        float reach = 0.5f / MathF.Max(MathF.Abs(sin), MathF.Abs(cos));
        return new Vec2(0.5f + sin * reach, 0.5f + cos * reach);
    }

    static float Wrapped(float degrees) => (degrees % 360 + 360) % 360;
}
