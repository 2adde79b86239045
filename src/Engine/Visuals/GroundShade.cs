using System;
using System.Collections.Generic;

namespace Engine.Visuals;

/// <summary>
/// Paints the texture of a flat ground: flagstones, the shadows that still things throw on it, and the gloom at
/// their feet. Done once, so that soft shadows cost nothing in a frame.
/// </summary>
internal sealed class GroundShade
{
    /// <summary>What lies this little above the ground or below it is ground too.</summary>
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

    public Texture Paint()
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
                    // The sole of something that stands here.
                    if (MathF.Min(a.Y, MathF.Min(b.Y, c.Y)) > -Thickness && Vec3.Cross(b - a, c - a).Y < 0) Fill(gloom, Flat(a), Flat(b), Flat(c));
                }
                else Fill(shadow, Thrown(a, toSun), Thrown(b, toSun), Thrown(c, toSun));
            }
        }
        Blur(shadow, 1, 2);
        Blur(gloom, (int)(scale * 0.4f), 3);

        var pixels = new uint[width * depth];
        for (int y = 0; y < depth; y++)
            for (int x = 0; x < width; x++)
            {
                int at = y * width + x;
                float light = Flagstones(from.X + (x + 0.5f) / scale, from.Y + (y + 0.5f) / scale)
                    * (1 - shadow[at] * Shadow) * (1 - MathF.Min(gloom[at] * 1.6f, 1) * Gloom);
                // Shadows are lit by the sky alone, which makes them a little blue.
                float cool = shadow[at] * 0.06f;
                pixels[at] = new Colour(light * (1 - cool), light, light * (1 + cool)).Packed;
            }
        return new Texture("Ground", width, depth, pixels);
    }

    Vec3 At(MeshView view, int corner)
    {
        Vec3 point = view.Placement.ToWorld(view.Mesh!.Points[view.Mesh.Triangles[corner]]);
        return new Vec3(point.X, point.Y - height, point.Z);
    }

    Vec2 Flat(Vec3 point) => new((point.X - from.X) * scale, (point.Z - from.Y) * scale);

    Vec2 Thrown(Vec3 point, Vec3 toSun) => Flat(point - toSun * (MathF.Max(point.Y, 0) / toSun.Y));

    /// <summary>Every pixel whose centre lies in the triangle, whichever way it turns.</summary>
    void Fill(float[] into, Vec2 a, Vec2 b, Vec2 c)
    {
        float area = Side(a, b, c);
        if (MathF.Abs(area) < 1e-3f) return;
        if (area < 0) (b, c) = (c, b);
        int left = Math.Max((int)MathF.Min(a.X, MathF.Min(b.X, c.X)), 0), right = Math.Min((int)MathF.Max(a.X, MathF.Max(b.X, c.X)), width - 1);
        int low = Math.Max((int)MathF.Min(a.Y, MathF.Min(b.Y, c.Y)), 0), high = Math.Min((int)MathF.Max(a.Y, MathF.Max(b.Y, c.Y)), depth - 1);
        for (int y = low; y <= high; y++)
            for (int x = left; x <= right; x++)
            {
                var at = new Vec2(x + 0.5f, y + 0.5f);
                if (Side(a, b, at) >= 0 && Side(b, c, at) >= 0 && Side(c, a, at) >= 0) into[y * width + x] = 1;
            }
    }

    static float Side(Vec2 from, Vec2 to, Vec2 point) =>
        (to.X - from.X) * (point.Y - from.Y) - (to.Y - from.Y) * (point.X - from.X);

    /// <summary>Dark joints, and no two stones quite alike.</summary>
    float Flagstones(float x, float z)
    {
        if (tile <= 0) return 1;
        float column = MathF.Floor(x / tile), row = MathF.Floor(z / tile);
        float toJoint = MathF.Min(MathF.Min(x - column * tile, (column + 1) * tile - x), MathF.Min(z - row * tile, (row + 1) * tile - z));
        uint mixed = (uint)((int)column * 73856093 ^ (int)row * 19349663);
        mixed = (mixed ^ mixed >> 13) * 0x5bd1e995;
        float own = (mixed >> 24) / 255f;
        return (0.95f + own * 0.05f) * (toJoint < 0.06f ? 0.93f : 1);
    }

    /// <summary>A mean over the neighbours, along and across, several times.</summary>
    void Blur(float[] values, int radius, int times)
    {
        if (radius < 1) return;
        var line = new float[Math.Max(width, depth)];
        for (int i = 0; i < times; i++)
        {
            for (int y = 0; y < depth; y++) Blur(values, y * width, 1, width, radius, line);
            for (int x = 0; x < width; x++) Blur(values, x, width, depth, radius, line);
        }
    }

    static void Blur(float[] values, int first, int step, int count, int radius, float[] line)
    {
        for (int i = 0; i < count; i++) line[i] = values[first + i * step];
        float sum = line[0] * (radius + 1);
        for (int i = 1; i <= radius; i++) sum += line[Math.Min(i, count - 1)];
        for (int i = 0; i < count; i++)
        {
            values[first + i * step] = sum / (radius * 2 + 1);
            sum += line[Math.Min(i + radius + 1, count - 1)] - line[Math.Max(i - radius, 0)];
        }
    }
}
