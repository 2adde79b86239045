using System;
using System.Collections.Generic;
using System.Linq;

namespace Engine.Visuals;

/// <summary>
/// A picture as a list of shapes, drawn one over the other, in units from the lower left corner. It can be drawn at any resolution,
/// with smooth edges.
/// </summary>
public sealed class Drawing(Vec2 size)
{
    /// <param name="Distance">Returns the distance from a point to the edge of the shape, which is negative inside.</param>
    /// <param name="Width">Width of the line along the shape's edge; 0 for none.</param>
    readonly record struct Shape(Func<Vec2, float> Distance, Rect Area, Colour Upper, Colour Lower, Colour Line, float Width);

    readonly List<Shape> shapes = new();
    readonly List<(Glyph[] Letters, Vec2 At, float Size, Colour Colour, Colour Line, float Width)> texts = new();

    public Vec2 Size => size;

    /// <summary>Fill colour of the next shapes at their upper end, from which it changes evenly to <see cref="Lower"/>.</summary>
    public Colour Upper { get; set; } = Colour.White;
    public Colour Lower { get; set; } = Colour.White;

    public Colour Line { get; set; } = Colour.White;

    /// <summary>Width of the line along the edges of the next shapes, in units of the picture's size; 0 draws none.</summary>
    public float Width { get; set; }

    public Colour Fill { set => Upper = Lower = value; }

    public Drawing Circle(Vec2 at, float radius) =>
        Add(p => Vec2.Distance(p, at) - radius, new Rect(at - Vec2.One * radius, at + Vec2.One * radius));

    /// <param name="turn">Rotation in degrees, anticlockwise.</param>
    public Drawing Box(Vec2 at, Vec2 full, float round = 0, float turn = 0)
    {
        (float sin, float cos) = MathF.SinCos(turn * MathF.PI / 180);
        Vec2 half = full * 0.5f;
        float reach = turn == 0 ? 0 : half.Length - MathF.Min(half.X, half.Y);
        return Add(p =>
        {
            Vec2 from = p - at;
            float x = MathF.Abs(from.X * cos + from.Y * sin) - half.X + round, y = MathF.Abs(from.Y * cos - from.X * sin) - half.Y + round;
            return new Vec2(MathF.Max(x, 0), MathF.Max(y, 0)).Length + MathF.Min(MathF.Max(x, y), 0) - round;
        }, new Rect(at - half - Vec2.One * reach, at + half + Vec2.One * reach));
    }

    /// <summary>Adds a closed shape with straight sides. Its corners are rounded with the radius <paramref name="round"/>.</summary>
    public Drawing Polygon(Vec2[] corners, float round = 0)
    {
        var sides = Sides([.. corners, corners[0]]);
        return Add(p => ToPolygon(p, sides) - round, Around(corners, round));
    }

    /// <summary>Adds a stroke with round ends in the line colour.</summary>
    public Drawing Stroke(Vec2[] points, float width)
    {
        var parts = Sides(points);
        return AddStroke(p => ToNearest(p, parts) - width / 2, Around(points, width / 2));
    }

    /// <summary>Adds a part of a ring with round ends, clockwise from one angle to another, in degrees from the top.</summary>
    public Drawing Arc(Vec2 at, float radius, float width, float from, float to)
    {
        var area = Around([at], radius + width / 2);
        float half = MathF.Abs(to - from) / 2 * MathF.PI / 180;
        if (half >= MathF.PI) return AddStroke(p => MathF.Abs(Vec2.Distance(p, at) - radius) - width / 2, area);

        (float sin, float cos) = MathF.SinCos((from + to) / 2 * MathF.PI / 180);
        (float endX, float endY) = MathF.SinCos(half);
        return AddStroke(p =>
        {
            // The point is rotated so that the middle of the arc is at the top; both halves of the arc are alike.
            Vec2 away = p - at;
            var turned = new Vec2(MathF.Abs(away.X * cos - away.Y * sin), away.X * sin + away.Y * cos);
            bool isBeside = turned.X * endY <= turned.Y * endX;
            return (isBeside ? MathF.Abs(turned.Length - radius) : Vec2.Distance(turned, new Vec2(endX, endY) * radius)) - width / 2;
        }, area);
    }

    /// <summary>Adds bold letters around a point, above all shapes.</summary>
    public Drawing Text(string text, Vec2 at, float letterSize)
    {
        texts.Add(([.. text.Select(static letter => Fonts.Find(letter, true))], at, letterSize, Upper, Line, Width));
        return this;
    }

    /// <summary>Draws the picture into blank pixels. May be called on any thread.</summary>
    /// <param name="density">Pixels for each unit of the picture's size.</param>
    public void Draw(Pixels pixels, float density)
    {
        foreach (var shape in shapes) Draw(shape, pixels, density);
        foreach (var (letters, at, letterSize, colour, line, edge) in texts)
        {
            for (int i = 0; i < 12 && edge > 0; i++)
            {
                (float sin, float cos) = MathF.SinCos(i * MathF.Tau / 12);
                Draw(letters, (at + new Vec2(sin, cos) * edge) * density, letterSize * density, line, pixels);
            }
            Draw(letters, at * density, letterSize * density, colour, pixels);
        }
        SpreadColours(pixels);
    }

    Drawing AddStroke(Func<Vec2, float> distance, Rect area)
    {
        shapes.Add(new Shape(distance, area, Line, Line, Line, 0));
        return this;
    }

    Drawing Add(Func<Vec2, float> distance, Rect area)
    {
        shapes.Add(new Shape(distance, area, Upper, Lower, Line, Width));
        return this;
    }

    static void Draw(in Shape shape, Pixels pixels, float density)
    {
        float rim = 1 / density;
        int left = Math.Max(0, (int)((shape.Area.X - rim) * density)), right = Math.Min(pixels.Width - 1, (int)((shape.Area.MaxX + rim) * density));
        int low = Math.Max(0, (int)((shape.Area.Y - rim) * density)), high = Math.Min(pixels.Height - 1, (int)((shape.Area.MaxY + rim) * density));
        for (int y = low; y <= high; y++)
        {
            float py = (y + 0.5f) / density;
            Colour fill = Colour.Lerp(shape.Lower, shape.Upper, (py - shape.Area.Y) / MathF.Max(shape.Area.Height, 0.001f));
            var row = pixels.Row(y);
            for (int x = left; x <= right;)
            {
                // The distance from the pixel's centre to the shape's edge tells how much of the pixel is covered. The next pixels up to
                // that distance are filled alike.
                float distance = shape.Distance(new Vec2((x + 0.5f) / density, py)) * density;
                float outside = distance - 0.5f, inside = -distance - 0.5f - shape.Width * density;
                int alike = Math.Min(1 + (int)MathF.Max(0, MathF.Max(outside, inside)), right + 1 - x);
                if (inside >= 0) Blend(row.Slice(x, alike), fill);
                else if (outside < 0)
                {
                    float line = shape.Width > 0 ? Math.Clamp(0.5f + distance + shape.Width * density, 0, 1) : 0;
                    Blend(ref row[x], Colour.Lerp(fill, shape.Line, line), MathF.Min(-outside, 1));
                }
                x += alike;
            }
        }
    }

    static void Draw(Glyph[] letters, Vec2 at, float size, Colour colour, Pixels pixels)
    {
        float x = at.X - letters.Sum(static letter => letter.Advance) * size / 2, y = at.Y - size * 0.36f;
        foreach (var letter in letters)
        {
            if (letter.Font?.Draw(letter.Number, Math.Max(1, (int)size), out Vec2 corner) is { Width: > 0 } picture)
                for (int i = 0; i < picture.Colours.Length; i++)
                {
                    int px = (int)(x + corner.X) + i % picture.Width, py = (int)(y + corner.Y) + i / picture.Width;
                    if (px >= 0 && py >= 0 && px < pixels.Width && py < pixels.Height)
                        Blend(ref pixels.Row(py)[px], colour, (picture.Colours[i] >> 24) / 255f);
                }
            x += letter.Advance * size;
        }
    }

    static void Blend(Span<uint> pixels, Colour colour)
    {
        if (colour.A >= 1) pixels.Fill(colour.Packed);
        else foreach (ref uint pixel in pixels) Blend(ref pixel, colour, 1);
    }

    static void Blend(ref uint pixel, Colour colour, float cover)
    {
        Colour below = Colour.FromPacked(pixel);
        float over = colour.A * cover, alpha = over + below.A * (1 - over);
        if (alpha <= 0) return;
        float share = over / alpha;
        pixel = new Colour(below.R + (colour.R - below.R) * share, below.G + (colour.G - below.G) * share,
            below.B + (colour.B - below.B) * share, alpha).Packed;
    }

    /// <summary>Gives transparent pixels the colour of their neighbours: otherwise edges get a dark rim when the texture is filtered.</summary>
    static void SpreadColours(Pixels pixels)
    {
        for (int y = 0; y < pixels.Height; y++)
        {
            Span<uint> row = pixels.Row(y), below = pixels.Row(Math.Max(y - 1, 0)), above = pixels.Row(Math.Min(y + 1, pixels.Height - 1));
            for (int x = 0; x < row.Length; x++)
            {
                if (row[x] >> 24 != 0) continue;
                uint beside = row[Math.Max(x - 1, 0)];
                if (beside >> 24 == 0) beside = row[Math.Min(x + 1, row.Length - 1)];
                if (beside >> 24 == 0) beside = below[x];
                if (beside >> 24 == 0) beside = above[x];
                if (beside >> 24 != 0) row[x] = beside & 0xFFFFFF;
            }
        }
    }

    static Side[] Sides(Vec2[] points) => [.. points.Skip(1).Select((point, i) => new Side(points[i], point))];

    static float ToNearest(Vec2 point, Side[] sides)
    {
        float x = point.X, y = point.Y, nearest = float.MaxValue;
        foreach (ref readonly var side in sides.AsSpan()) nearest = MathF.Min(nearest, side.SquareDistance(x, y));
        return MathF.Sqrt(nearest);
    }

    static float ToPolygon(Vec2 point, Side[] sides)
    {
        float x = point.X, y = point.Y;
        bool isInside = false;
        foreach (ref readonly var side in sides.AsSpan()) isInside ^= side.IsRightOf(x, y);
        return isInside ? -ToNearest(point, sides) : ToNearest(point, sides);
    }

    static Rect Around(Vec2[] points, float margin)
    {
        Rect around = Rect.Around(points);
        return new Rect(around.Min - Vec2.One * margin, around.Max + Vec2.One * margin);
    }

    /// <summary>A straight side between two points. It uses plain numbers, which are fast even before the compiler has optimised the code.</summary>
    readonly struct Side(Vec2 from, Vec2 to)
    {
        readonly float x = from.X, y = from.Y, endY = to.Y, width = to.X - from.X, height = to.Y - from.Y;
        readonly float share = from == to ? 0 : 1 / (to - from).SquareLength;

        public float SquareDistance(float toX, float toY)
        {
            toX -= x;
            toY -= y;
            float at = MathF.Min(MathF.Max((toX * width + toY * height) * share, 0), 1);
            toX -= width * at;
            toY -= height * at;
            return toX * toX + toY * toY;
        }

        /// <summary>Whether a line from a point to the right crosses this side of the shape.</summary>
        public bool IsRightOf(float atX, float atY) => y > atY != endY > atY && atX < width * (atY - y) / height + x;
    }
}
