using System;
using Engine.Ui;
using Engine.Visuals;

namespace DravGame;

/// <summary>A ring of any thickness. More segments make it rounder.</summary>
public sealed class MeshDrawCircle : Widget
{
    /// <summary>Distance from the centre of the ring to its outer edge, in canvas units.</summary>
    public float Radius = 50;
    /// <summary>Thickness of the ring, measured inward from its outer edge, in canvas units.</summary>
    public float Width = 2;

    public int quality = 100;

    public int Segments => quality;
    public float InnerRadius => Radius - Width;

    public override Rect Extent => new(-Radius, -Radius, 2 * Radius, 2 * Radius);

    public override void Write(WidgetPainter painter)
    {
        Span<Corner> piece = stackalloc Corner[4];
        for (int k = 0; k < quality; k++)
        {
            piece[0] = At(k, InnerRadius);
            piece[1] = At(k, Radius);
            piece[2] = At(k + 1, Radius);
            piece[3] = At(k + 1, InnerRadius);
            painter.Quad((Sprite?)null, piece);
        }
    }

    /// <summary>
    /// Returns a corner of the ring's mesh. Segments count clockwise from the leftmost point of the ring. A texture is stretched over the square around the
    /// ring.
    /// </summary>
    public Corner At(int segment, float radius)
    {
        (float sin, float cos) = MathF.SinCos(MathF.PI - segment * (2 * MathF.PI / quality));
        Vec2 along = new Vec2(cos, sin) * radius;
        return new Corner { Point = along, TexturePlace = along / Radius * 0.5f + new Vec2(0.5f, 0.5f), Colour = Colour.Packed };
    }
}
