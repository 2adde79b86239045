using System;
using Engine.Visuals;

namespace Engine.Ui;

/// <summary>Takes the quads of widgets, moves them to the widget's place, applies its opacity and clips them.</summary>
public sealed class WidgetPainter
{
    readonly Corner[] corners = new Corner[16], cut = new Corner[16];
    QuadWriter? quads;
    Canvas top = null!;
    Widget widget = null!;
    Matrix place, toCanvas;
    Rect clip, sight;

    /// <summary>The part of the world that the camera sees, for a canvas that stands in the world; otherwise null.</summary>
    Sight? eyesight;
    Vec3 eye;
    float lift, pixelsAtOne;

    Colour shade;
    bool isShaded, isCut, addsLight, isStraight;

    /// <summary>
    /// For a canvas in the world: distance in world units by which the next quads are drawn nearer to the camera than the rest of the canvas.
    /// </summary>
    public float Nearer { get; set; }

    /// <summary>
    /// Resolution of the widget's pictures, in pixels for each of its units. It changes in steps, so that a growing text does not need new pictures of its
    /// letters in each frame.
    /// </summary>
    public float Sharpness { get; private set; }

    /// <summary>Draws a picture of the atlas over a part of the widget.</summary>
    public void Quad(in AtlasPlace picture, Rect area, Colour colour) => Quad(picture.Texture, picture.Part, area, colour);

    public void Quad(Texture texture, Rect part, Rect area, Colour colour)
    {
        uint packed = colour.Packed;
        Span<Corner> quad =
        [
            new Corner { Point = area.Min, TexturePlace = part.Min, Colour = packed },
            new Corner { Point = new Vec3(area.X, area.MaxY, 0), TexturePlace = new Vec2(part.X, part.MaxY), Colour = packed },
            new Corner { Point = area.Max, TexturePlace = part.Max, Colour = packed },
            new Corner { Point = new Vec3(area.MaxX, area.Y, 0), TexturePlace = new Vec2(part.MaxX, part.Y), Colour = packed },
        ];
        Quad(texture, quad);
    }

    /// <summary>Draws a quad with four corners in their order around it.</summary>
    public void Quad(Texture texture, ReadOnlySpan<Corner> quad)
    {
        quad.CopyTo(corners);
        widget.Effect?.Apply(corners.AsSpan(0, 4), widget);
        for (int i = 0; i < 4; i++)
        {
            corners[i].Point = Lifted(place.Point(corners[i].Point));
            if (isShaded) corners[i].Colour = (Colour.FromPacked(corners[i].Colour) * shade).Packed;
        }
        if (isCut) Cut(texture);
        else quads!.Add(texture, corners.AsSpan(0, 4), addsLight);
    }

    /// <summary>Draws a quad whose texture coordinates are fractions of a sprite, or of a plain white area without one.</summary>
    public void Quad(Sprite? sprite, Span<Corner> quad)
    {
        var picture = sprite?.PlaceFor(Sharpness) ?? Atlas.White;
        foreach (ref var corner in quad) corner.TexturePlace = picture.Part.At(corner.TexturePlace);
        Quad(picture.Texture, (ReadOnlySpan<Corner>)quad);
    }

    /// <summary>Returns the nearest point at which a letter stands on whole pixels.</summary>
    public Vec2 Snapped(Vec2 point)
    {
        if (!isStraight) return point;
        Vec3 world = place.Point(point);
        return point + new Vec2((MathF.Round(world.X) - world.X) / place.AxisX.X, (MathF.Round(world.Y) - world.Y) / place.AxisY.Y);
    }

    internal void Begin(Canvas top, QuadWriter? quads)
    {
        this.top = top;
        this.quads = quads;
        toCanvas = top.Placement.Matrix.Inverse;
        sight = top.StandsInWorld ? Rect.Endless : top.Rect!.Rect;
        eyesight = null;
        lift = 0;
        if (!top.StandsInWorld || quads?.Camera is not { } camera) return;
        eyesight = new Sight(camera);
        eye = camera.Placement.Position;
        lift = top.Lift;
        pixelsAtOne = camera.PixelSize.Y / (2 * MathF.Tan(camera.Angle * MathF.PI / 360));
    }

    /// <summary>Prepares to draw a widget. Returns false if no part of it can be seen.</summary>
    internal bool Enter(in ShownWidget shown)
    {
        widget = shown.Widget;
        place = widget.Placement.Matrix;
        if (widget.Shift != Vec2.Zero) place = place with { Origin = place.Point(widget.Shift) };
        Rect extent = widget.Extent, area = OnCanvas(extent);
        if (!area.Overlaps(sight) || !area.Overlaps(shown.Clip)) return false;
        float depth = 1;
        if (eyesight is { } seen && !seen.Reaches(place.Point(extent.Centre), Vec3.Distance(place.Point(extent.Min), place.Point(extent.Max)) / 2, out depth))
            return false;
        clip = shown.Clip;
        isCut = area.X < clip.X || area.Y < clip.Y || area.MaxX > clip.MaxX || area.MaxY > clip.MaxY;
        shade = shown.Widget.Shade with { A = shown.Widget.Shade.A * shown.Alpha };
        isShaded = shade != Colour.White;
        addsLight = shown.Widget.Material.Live() is { AddsLight: true };
        isStraight = !top.StandsInWorld && place.AxisX.X > 0 && place.AxisY.Y > 0
            && place.AxisX.Y == 0 && place.AxisY.X == 0 && place.AxisX.Z == 0 && place.AxisY.Z == 0;
        Sharpness = eyesight is null ? SharpnessOnScreen() : SharpnessInWorld(depth);
        return true;
    }

    float SharpnessOnScreen()
    {
        float whole = top.StandsInWorld ? 1 : top.Placement.WorldScale.Y, own = widget.Placement.WorldScale.Y / top.Placement.WorldScale.Y;
        return whole * (own > 1.25f ? MathF.Ceiling(own) : own > 0.6f || !(own > 0) ? 1 : own > 0.3f ? 0.5f : 0.25f);
    }

    /// <summary>Returns the resolution for a widget in the world: the window's pixels that one of its units covers, rounded up to a power of two.</summary>
    float SharpnessInWorld(float depth)
    {
        float seen = widget.Placement.WorldScale.Y * pixelsAtOne / MathF.Max(depth, 1);
        return seen > 0 ? MathF.Pow(2, MathF.Ceiling(MathF.Log2(seen))) : 1;
    }

    /// <summary>Moves a point nearer to the camera along the line of sight, so that it is seen at the same place.</summary>
    Vec3 Lifted(Vec3 point) => lift + Nearer == 0 ? point : point + (eye - point).Normalized * (lift + Nearer);

    Rect OnCanvas(Rect area)
    {
        Vec2 min = new(float.MaxValue, float.MaxValue), max = -min;
        for (int i = 0; i < 4; i++)
        {
            Vec3 corner = toCanvas.Point(place.Point(new Vec3(i < 2 ? area.X : area.MaxX, (i & 1) == 0 ? area.Y : area.MaxY, 0)));
            min = new Vec2(MathF.Min(min.X, corner.X), MathF.Min(min.Y, corner.Y));
            max = new Vec2(MathF.Max(max.X, corner.X), MathF.Max(max.Y, corner.Y));
        }
        return new Rect(min, max);
    }

    /// <summary>Clips a quad edge by edge. What is left has up to eight corners and is drawn as quads that share the first one.</summary>
    void Cut(Texture texture)
    {
        int count = 4;
        for (int edge = 0; edge < 4 && count > 0; edge++)
        {
            int kept = 0;
            for (int i = 0; i < count; i++)
            {
                var from = corners[i];
                var to = corners[(i + 1) % count];
                float inside = Inside(from.Point, edge), next = Inside(to.Point, edge);
                if (inside >= 0) cut[kept++] = from;
                if (inside >= 0 != next >= 0) cut[kept++] = Between(from, to, inside / (inside - next));
            }
            Array.Copy(cut, corners, kept);
            count = kept;
        }
        Span<Corner> quad = stackalloc Corner[4];
        for (int i = 1; i + 1 < count; i += 2)
        {
            quad[0] = corners[0];
            quad[1] = corners[i];
            quad[2] = corners[i + 1];
            quad[3] = corners[Math.Min(i + 2, count - 1)];
            quads!.Add(texture, quad, addsLight);
        }
    }

    /// <summary>Returns how far a point lies inside one edge of the clipping area; negative outside.</summary>
    float Inside(Vec3 point, int edge)
    {
        Vec3 at = toCanvas.Point(point);
        return edge switch { 0 => at.X - clip.X, 1 => clip.MaxX - at.X, 2 => at.Y - clip.Y, _ => clip.MaxY - at.Y };
    }

    static Corner Between(in Corner a, in Corner b, float share) => new()
    {
        Point = a.Point + (b.Point - a.Point) * share,
        TexturePlace = a.TexturePlace + (b.TexturePlace - a.TexturePlace) * share,
        Colour = a.Colour == b.Colour ? a.Colour : Colour.Lerp(Colour.FromPacked(a.Colour), Colour.FromPacked(b.Colour), share).Packed,
    };
}
