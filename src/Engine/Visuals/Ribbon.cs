/*
 * Builds a camera-facing band as a chain of quads, one between each two neighbouring points, and
 * hands them to a QuadWriter. Measure finds a sphere around such a band without needing a camera.
 */
using System;

namespace Engine.Visuals;

/// <summary>Draws a band along points, which always faces the camera.</summary>
internal static class Ribbon
{
    /// <summary>Draws a band along the points. Its width and colour change evenly from the first point to the last.</summary>
    public static void Write(QuadWriter quads, in AtlasPlace picture, ReadOnlySpan<Vec3> points,
        float width, float endWidth, Colour colour, Colour endColour, bool addsLight)
    {
        if (points.Length < 2 || quads.Camera is not { } camera) return;
        Vec3 eye = camera.Placement.Position, forward = camera.Placement.Forward;
        Span<Corner> quad = stackalloc Corner[4];
        Rect part = picture.Part;
        for (int i = 0; i < points.Length; i++)
        {
            // An inner point takes its direction from the point before to the point after it, so
            // both quads that meet there share one edge; an end has only one neighbour.
            Vec3 along = points[Math.Min(i + 1, points.Length - 1)] - points[Math.Max(i - 1, 0)];
            float share = (float)i / (points.Length - 1);
            // Perpendicular to the line of sight and to the band. With 5 points and a width from 2
            // to 0, point 1 has share 0.25 and half width 0.75.
            Vec3 side = Vec3.Cross(camera.IsOrthographic ? forward : points[i] - eye, along).Normalized
                * ((width + (endWidth - width) * share) / 2);
            uint packed = Colour.Lerp(colour, endColour, share).Packed;
            float x = part.Min.X + part.Width * share;
            quad[2] = new Corner { Point = points[i] + side, TexturePlace = new Vec2(x, part.Max.Y), Colour = packed };
            quad[3] = new Corner { Point = points[i] - side, TexturePlace = new Vec2(x, part.Min.Y), Colour = packed };
            if (i > 0) quads.Add(picture.Texture, quad, addsLight);
            // The right edge becomes the left edge of the next quad. The first point only fills
            // this edge, so nothing is added for it.
            quad[0] = quad[3];
            quad[1] = quad[2];
        }
    }

    /// <summary>
    /// The centre is the mean of the points; the radius reaches the farthest one plus half the
    /// width. Points 4 apart with width 1 give radius 2.5. Returns false for fewer than two points
    /// or a radius of 0.
    /// </summary>
    public static bool Measure(ReadOnlySpan<Vec3> points, float width, out Vec3 centre, out float radius)
    {
        centre = default;
        radius = 0;
        if (points.Length < 2) return false;
        foreach (var point in points) centre += point / points.Length;
        foreach (var point in points) radius = MathF.Max(radius, Vec3.Distance(centre, point));
        radius += width / 2;
        return radius > 0;
    }
}
