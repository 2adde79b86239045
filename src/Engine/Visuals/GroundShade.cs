using System;
using System.Collections.Generic;

namespace Engine.Visuals;

/// <summary>
/// Paints the texture of a flat ground: flagstones, the shadows of still objects, and the darker ground at their feet. It is painted
/// once, so that soft shadows cost nothing in a frame.
/// </summary>
internal sealed class GroundShade
{
    /// <summary>Largest distance from the ground, in world units, at which a surface still counts as ground.</summary>
    public const float Thickness = 0.03f;

    const int Largest = 2048;
    const float Shadow = 0.42f, Gloom = 0.35f;

    readonly List<MeshView> views;
    readonly float height, tile, scale;
    readonly Vec2 from;
    readonly int width, depth;

    public GroundShade(List<MeshView> views, float height, float tile, float detail)
    {
        this.views = views;
        this.height = height;
        this.tile = tile;
        Vec2 least = new(float.MaxValue, float.MaxValue), most = -least;
        foreach (var view in views)
        {
            foreach (var corner in view.Mesh!.Points)
            {
                Vec3 point = view.Placement.ToWorld(corner);
                if (MathF.Abs(point.Y - height) > Thickness) continue;
                least = new Vec2(MathF.Min(least.X, point.X), MathF.Min(least.Y, point.Z));
                most = new Vec2(MathF.Max(most.X, point.X), MathF.Max(most.Y, point.Z));
            }
        }
        if (least.X > most.X) least = most = Vec2.Zero;
        from = least;
        Vec2 size = most - least;
        scale = MathF.Min(detail, Largest / MathF.Max(MathF.Max(size.X, size.Y), 1));
        width = Math.Max((int)MathF.Ceiling(size.X * scale), 1);
        depth = Math.Max((int)MathF.Ceiling(size.Y * scale), 1);
    }

    public Vec2 TexturePlace(Vec3 point) => new((point.X - from.X) * scale / width, (point.Z - from.Y) * scale / depth);

    public Texture Texture() => new("Ground", width, depth, Paint);

    uint[] Paint()
    {
        float[] shadow = new float[width * depth], gloom = new float[width * depth];
        Vec3 toSun = Daylight.ToSun;
        foreach (var view in views)
        {
            var mesh = view.Mesh!;
            bool stands = Array.Exists(mesh.Points, p => view.Placement.ToWorld(p).Y - height > Thickness);
            if (!stands) continue;
            for (int i = 0; i < mesh.Triangles.Length; i += 3)
            {
                Vec3 a = At(view, i), b = At(view, i + 1), c = At(view, i + 2);
                if (MathF.Max(a.Y, MathF.Max(b.Y, c.Y)) < Thickness)
                {
                    // The underside of something that stands on the ground is not seen itself, but marks where the ground gets darker.
                    if (MathF.Min(a.Y, MathF.Min(b.Y, c.Y)) > -Thickness && Vec3.Cross(b - a, c - a).Y < 0) Fill(gloom, Flat(a), Flat(b), Flat(c));
                }
                else Fill(shadow, Thrown(a, toSun), Thrown(b, toSun), Thrown(c, toSun));
            }
        }
        Blur(shadow, 1, 2);
        Blur(gloom, (int)(scale * 0.4f), 3);

        var pixels = new uint[width * depth];
        var columns = Tiles(from.X, width);
        var rows = Tiles(from.Y, depth);
        for (int y = 0, at = 0; y < depth; y++)
            for (int x = 0; x < width; x++, at++)
            {
                float shade = shadow[at], light = Stone(columns[x], rows[y])
                    * (1 - shade * Shadow) * (1 - MathF.Min(gloom[at] * 1.6f, 1) * Gloom) * 255;
                // Shadows are lit by the sky alone, which makes them a little blue.
                uint red = (uint)(light * (1 - shade * 0.06f)), green = (uint)light, blue = (uint)MathF.Min(light * (1 + shade * 0.06f), 255);
                pixels[at] = red | green << 8 | blue << 16 | 0xFF000000;
            }
        return pixels;
    }

    Vec3 At(MeshView view, int corner)
    {
        Vec3 point = view.Placement.ToWorld(view.Mesh!.Points[view.Mesh.Triangles[corner]]);
        return new Vec3(point.X, point.Y - height, point.Z);
    }

    Vec2 Flat(Vec3 point) => new((point.X - from.X) * scale, (point.Z - from.Y) * scale);

    Vec2 Thrown(Vec3 point, Vec3 toSun) => Flat(point - toSun * (MathF.Max(point.Y, 0) / toSun.Y));

    /// <summary>Marks each pixel whose centre lies in the triangle, whichever way its corners run.</summary>
    void Fill(float[] into, Vec2 a, Vec2 b, Vec2 c)
    {
        float area = Side(a, b, c);
        if (MathF.Abs(area) < 1e-3f) return;
        if (area < 0) (b, c) = (c, b);
        int left = Math.Max((int)MathF.Min(a.X, MathF.Min(b.X, c.X)), 0), right = Math.Min((int)MathF.Max(a.X, MathF.Max(b.X, c.X)), width - 1);
        int low = Math.Max((int)MathF.Min(a.Y, MathF.Min(b.Y, c.Y)), 0), high = Math.Min((int)MathF.Max(a.Y, MathF.Max(b.Y, c.Y)), depth - 1);
        for (int y = low; y <= high; y++)
        {
            float from = left, to = right + 1;
            Cut(a, b, y + 0.5f, ref from, ref to);
            Cut(b, c, y + 0.5f, ref from, ref to);
            Cut(c, a, y + 0.5f, ref from, ref to);
            for (int x = (int)MathF.Ceiling(from - 0.5f); x + 0.5f <= to; x++) into[y * width + x] = 1;
        }
    }

    /// <summary>Limits a row of pixels to the part on the inner side of a triangle's edge.</summary>
    static void Cut(Vec2 a, Vec2 b, float y, ref float from, ref float to)
    {
        float rise = b.Y - a.Y, over = (b.X - a.X) * (y - a.Y);
        if (rise > 0) to = MathF.Min(to, a.X + over / rise);
        else if (rise < 0) from = MathF.Max(from, a.X + over / rise);
        else if (over < 0) to = from - 1;
    }

    static float Side(Vec2 from, Vec2 to, Vec2 point) =>
        (to.X - from.X) * (point.Y - from.Y) - (to.Y - from.Y) * (point.X - from.X);

    /// <summary>
    /// Returns the number of the flagstone for each pixel column or row of the ground's texture; the bitwise complement of that number where the pixel lies on
    /// a joint.
    /// </summary>
    int[] Tiles(float start, int count)
    {
        var tiles = new int[count];
        for (int i = 0; i < count && tile > 0; i++)
        {
            float at = (start + (i + 0.5f) / scale) / tile, number = MathF.Floor(at), inside = (at - number) * tile;
            tiles[i] = (int)number & 0xFFFF;
            if (MathF.Min(inside, tile - inside) < 0.07f) tiles[i] = ~tiles[i];
        }
        return tiles;
    }

    /// <summary>Returns the brightness of a flagstone. Each stone differs a little, and joints are darker.</summary>
    static float Stone(int column, int row)
    {
        if (column < 0 || row < 0) return 0.9f;
        uint mixed = (uint)(column * 73856093 ^ row * 19349663);
        mixed = (mixed ^ mixed >> 13) * 0x5bd1e995;
        return 0.95f + (mixed >> 24) * (0.05f / 255);
    }

    /// <summary>Softens shadows: replaces the darkness of each pixel by the mean of its neighbours, along and across, several times.</summary>
    void Blur(float[] values, int radius, int times)
    {
        if (radius < 1) return;
        float share = 1f / (radius * 2 + 1);
        float[] along = new float[values.Length], sums = new float[width];
        for (int i = 0; i < times; i++)
        {
            for (int y = 0; y < depth; y++) BlurRow(values.AsSpan(y * width, width), along.AsSpan(y * width, width), radius, share);
            // Beyond the edge of the ground the last row of pixels is repeated.
            for (int x = 0; x < width; x++) sums[x] = along[x] * radius;
            for (int y = -radius; y < depth; y++)
            {
                var comes = along.AsSpan(Math.Min(y + radius, depth - 1) * width, width);
                var goes = along.AsSpan(Math.Max(y - radius - 1, 0) * width, width);
                for (int x = 0; x < width; x++) sums[x] += comes[x] - (y > 0 ? goes[x] : 0);
                if (y < 0) continue;
                var into = values.AsSpan(y * width, width);
                for (int x = 0; x < width; x++) into[x] = sums[x] * share;
            }
        }
    }

    static void BlurRow(ReadOnlySpan<float> before, Span<float> into, int radius, float share)
    {
        float sum = before[0] * (radius + 1);
        for (int i = 1; i <= radius; i++) sum += before[Math.Min(i, before.Length - 1)];
        for (int i = 0; i < into.Length; i++)
        {
            into[i] = sum * share;
            sum += before[Math.Min(i + radius + 1, before.Length - 1)] - before[Math.Max(i - radius, 0)];
        }
    }
}
