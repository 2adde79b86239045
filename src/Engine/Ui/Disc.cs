using System;
using Engine.Visuals;

namespace Engine.Ui;

/// <summary>
/// A disc, or a sector of one, in its rectangle: a rim of constant width and a fill that grows fainter towards the middle. The
/// edges are sharp at every size. Partial fills and hits work as in <see cref="Image"/>.
/// </summary>
public sealed class Disc : Image
{
    /// <summary>Degrees between two corners of the disc's outline.</summary>
    const float Step = 5;

    /// <summary>Thickness of the thickest wall through which the disc's rim is still seen, in world units along the line of sight.</summary>
    const float ThickestWall = 8;

    /// <summary>Width of the disc's rim, in units of the canvas.</summary>
    public float Rim = 0.1f;

    /// <summary>Width over which the edges of the disc's rim fade, in units of the canvas.</summary>
    public float Soft = 0.03f;

    /// <summary>Opacity of the disc beside its rim, as a fraction of the opacity of its colour.</summary>
    public float OuterFill = 0.35f;

    /// <summary>Opacity of the disc in its middle, as a fraction of the opacity of its colour.</summary>
    public float InnerFill;

    /// <summary>For a disc in the world: fraction of its opacity that the rim keeps where walls hide it.</summary>
    public float Through;

    public override void Write(WidgetPainter painter)
    {
        float radius = MathF.Min(Rect.Width, Rect.Height) / 2;
        if (radius <= 0) return;
        float inner = MathF.Max(radius - Rim, 0), innerEdge = MathF.Max(inner - Soft, 0), outer = MathF.Max(radius - Soft, inner);
        Write(painter, [(0, InnerFill), (innerEdge, OuterFill), (inner, 1), (outer, 1), (radius, 0)]);
        if (Through <= 0) return;
        painter.Nearer = ThickestWall;
        Write(painter, [(innerEdge, 0), (inner, Through), (outer, Through), (radius, 0)]);
        painter.Nearer = 0;
    }

    /// <param name="rings">Radii from the middle of the disc outwards, each with a fraction of the opacity of its colour.</param>
    void Write(WidgetPainter painter, ReadOnlySpan<(float Radius, float Light)> rings)
    {
        Vec2 middle = Rect.Centre;
        float amount = Math.Clamp(Fill == FillKind.Radial ? FillAmount : 1, 0, 1);
        int steps = (int)MathF.Ceiling(amount * 360 / Step);
        float turn = (FillsBackward ? -1 : 1) * amount * 360 / steps;
        Span<Corner> quad = stackalloc Corner[4];
        Vec2 from = Direction(FillStart);
        for (int i = 1; i <= steps; i++)
        {
            Vec2 to = Direction(FillStart + turn * i);
            for (int ring = 1; ring < rings.Length; ring++)
            {
                var (near, nearLight) = rings[ring - 1];
                var (far, farLight) = rings[ring];
                if (far <= near || nearLight + farLight <= 0) continue;
                quad[0] = At(middle + from * near, nearLight);
                quad[1] = At(middle + from * far, farLight);
                quad[2] = At(middle + to * far, farLight);
                quad[3] = At(middle + to * near, nearLight);
                painter.Quad(Atlas.White.Texture, quad);
            }
            from = to;
        }
    }

    Corner At(Vec2 point, float light) =>
        new() { Point = point, TexturePlace = Atlas.White.Part.Min, Colour = Colour.WithAlpha(Colour.A * light).Packed };

    /// <summary>Returns the direction of an angle in degrees, clockwise from the top.</summary>
    static Vec2 Direction(float degrees)
    {
        var (sin, cos) = MathF.SinCos(degrees * MathF.PI / 180);
        return new Vec2(sin, cos);
    }
}
