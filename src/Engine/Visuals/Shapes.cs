/*
 * Builds simple meshes in code when they are first asked for and hands out the same mesh
 * afterwards. Find is the way in: it looks in the finished meshes, then runs the maker registered
 * under the name. Makers for solids describe their faces through Hull, Turned or direct calls of
 * Outside, together with a point inside the solid, while flat and open shapes place corners and
 * triangles themselves. Round shapes get their points from Around, so their angles all start at
 * +z.
 */
using System;
using System.Collections.Generic;

namespace Engine.Visuals;

/// <summary>
/// The few meshes that everything is built of, by name. They are one unit wide, high and deep around their
/// middle, but for the capsule, which is two units high.
/// </summary>
public static class Shapes
{
    /// <summary>
    /// Maps a name, in any case, to the function that builds its mesh. The capsule joins two
    /// quarter arcs around the heights -0.5 and 0.5; the gap between them becomes the straight
    /// wall, and the ends lie at -1 and 1.
    /// </summary>
    static readonly Dictionary<string, Func<Mesh>> makers = new(StringComparer.OrdinalIgnoreCase)
    {
        ["Box"] = () => Block("Box", 1),
        ["BevelBox"] = BevelBox,
        ["Taper"] = () => Block("Taper", 0.6f),
        ["Ramp"] = Ramp,
        ["Cylinder"] = () => Turned("Cylinder", 12, (0.5f, -0.5f), (0.5f, 0.5f)),
        ["Cone"] = () => Turned("Cone", 12, (0.5f, -0.5f), (0, 0.5f)),
        ["Sphere"] = () => Turned("Sphere", 12, Arc(0, 0.5f, -90, 90, 6)),
        ["Capsule"] = () => Turned("Capsule", 12, [.. Arc(-0.5f, 0.5f, -90, 0, 3), .. Arc(0.5f, 0.5f, 0, 90, 3)]),
        ["Gem"] = () => Turned("Gem", 6, (0, -0.5f), (0.5f, 0), (0, 0.5f)),
        ["Disc"] = () => Ring("Disc", 0),
        ["Ring"] = () => Ring("Ring", 0.42f),
        ["Hoop"] = () => Ring("Hoop", 0.494f),
        ["Pool"] = Pool,
        ["Veil"] = Veil,
        ["Quad"] = Quad,
        ["Leaves"] = Leaves,
        ["Grass"] = Grass,
    };

    /// <summary>
    /// Finished meshes, shared by all callers: a change to one shows wherever that shape is used. A
    /// destroyed mesh stays here until Find replaces it.
    /// </summary>
    static readonly Dictionary<string, Mesh> made = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>
    /// Lists what can be made, whether or not it has been made yet.
    /// </summary>
    public static IReadOnlyCollection<string> Names => makers.Keys;

    /// <summary>
    /// These shortcuts may suppress the null warning only because their names are keys of the
    /// makers; renaming a key means changing them too.
    /// </summary>
    public static Mesh Box => Find("Box")!;
    public static Mesh Capsule => Find("Capsule")!;
    public static Mesh Sphere => Find("Sphere")!;
    public static Mesh Disc => Find("Disc")!;

    /// <summary>
    /// Returns null for an unknown name. A mesh that was destroyed is built anew, so callers should
    /// ask again rather than hold on to an old one.
    /// </summary>
    public static Mesh? Find(string name)
    {
        if (made.TryGetValue(name, out var mesh) && !mesh.IsDestroyed) return mesh;
        return makers.TryGetValue(name, out var make) ? made[name] = make() : null;
    }

    /// <summary>A flat disc that fades toward its rim, like light on the ground.</summary>
    static Mesh Pool()
    {
        const int sides = 20, rings = 4;
        var mesh = new MeshBuilder();
        for (int ring = 0; ring <= rings; ring++)
        {
            // Opacity is the square of 1 - away², so it is 1 in the middle, 0.5625 halfway out and
            // 0 at the rim.
            float away = ring / (float)rings, left = 1 - away * away;
            mesh.Colour = Colour.White.WithAlpha(left * left);
            for (int i = 0; i < sides; i++)
            {
                (float sin, float cos) = MathF.SinCos(i * MathF.Tau / sides);
                mesh.Corner(new Vec3(sin, 0, cos) * (away * 0.5f), Vec3.Up);
            }
        }
        for (int ring = 0; ring < rings; ring++)
            for (int i = 0; i < sides; i++)
            {
                // Corners are numbered ring by ring, 20 to a ring, and the remainder closes the
                // circle: in ring 1, side 19 has inner 39 and next 20.
                int inner = ring * sides + i, next = ring * sides + (i + 1) % sides;
                mesh.Triangle(inner, inner + sides, next + sides);
                // All corners of the innermost ring are one point, so one triangle is enough there.
                if (ring > 0) mesh.Triangle(inner, next + sides, next);
            }
        return mesh.Finish("Pool");
    }

    /// <summary>A round wall without a lid, seen from both sides, that fades upward.</summary>
    static Mesh Veil()
    {
        const int sides = 64, rings = 3;
        var mesh = new MeshBuilder();
        // Each side of the wall has its own corners, since the normals differ: -1 gives normals
        // that point outward, 1 inward. The factor 2 brings them from the radius 0.5 to length 1.
        foreach (int face in (ReadOnlySpan<int>)[-1, 1])
        {
            int first = mesh.Corners;
            for (int ring = 0; ring <= rings; ring++)
            {
                float height = ring / (float)rings, left = 1 - height;
                mesh.Colour = Colour.White.WithAlpha(left * left);
                // One corner more than there are sides: the last lies where the first does, so the
                // triangles below can use a + 1 without wrapping round.
                for (int i = 0; i <= sides; i++)
                {
                    Vec3 point = Around(0.5f, height - 0.5f, 360f * i / sides);
                    mesh.Corner(point, new Vec3(point.X, 0, point.Z) * (-2 * face));
                }
            }
            for (int ring = 0; ring < rings; ring++)
                for (int i = 0; i < sides; i++)
                {
                    int a = first + ring * (sides + 1) + i, above = a + sides + 1;
                    // Both faces cover the same rectangle between two rings, but with the corners
                    // in opposite order, so that they face opposite ways.
                    mesh.Triangle(a, face > 0 ? above : above + 1, face > 0 ? above + 1 : above);
                    mesh.Triangle(a, face > 0 ? above + 1 : a + 1, face > 0 ? a + 1 : above + 1);
                }
        }
        return mesh.Finish("Veil");
    }

    /// <summary>A box whose upper side is scaled by <paramref name="top"/>.</summary>
    static Mesh Block(string name, float top)
    {
        var mesh = new MeshBuilder();
        Span<Vec3> corners = stackalloc Vec3[8];
        for (int i = 0; i < 8; i++)
        {
            // The bits of i choose the corner: 1 is right, 2 is up, 4 is forward. With top 0.6,
            // corner 3 lies at (0.3, 0.5, -0.3).
            float half = (i & 2) == 0 ? 0.5f : top / 2;
            corners[i] = new Vec3((i & 1) == 0 ? -half : half, (i & 2) == 0 ? -0.5f : 0.5f, (i & 4) == 0 ? -half : half);
        }
        Hull(mesh, corners, [0, 2, 3, 1], [4, 6, 7, 5], [0, 2, 6, 4], [1, 3, 7, 5], [0, 1, 5, 4], [2, 3, 7, 6]);
        mesh.DarkenBelow();
        return mesh.Finish(name);
    }

    /// <summary>A wedge that rises forward.</summary>
    static Mesh Ramp()
    {
        var mesh = new MeshBuilder();
        Hull(mesh,
            [new(-0.5f, -0.5f, -0.5f), new(0.5f, -0.5f, -0.5f), new(-0.5f, -0.5f, 0.5f), new(0.5f, -0.5f, 0.5f),
                new(-0.5f, 0.5f, 0.5f), new(0.5f, 0.5f, 0.5f)],
            [0, 1, 5, 4], [0, 1, 3, 2], [2, 3, 5, 4], [0, 2, 4], [1, 3, 5]);
        return mesh.Finish("Ramp");
    }

    /// <summary>
    /// Adds flat faces given as corner numbers. The numbers must run round the edge of a face, at
    /// most four of them, but may do so in either direction: the lists in Block and Ramp mix both.
    /// </summary>
    static void Hull(MeshBuilder mesh, ReadOnlySpan<Vec3> corners, params ReadOnlySpan<int[]> faces)
    {
        // The mean of the corners lies inside the solid. The origin would not do for the ramp,
        // whose slope passes right through it.
        Vec3 middle = Vec3.Zero;
        foreach (var corner in corners) middle += corner / corners.Length;
        Span<Vec3> face = stackalloc Vec3[4];
        foreach (int[] numbers in faces)
        {
            for (int i = 0; i < numbers.Length; i++) face[i] = corners[numbers[i]];
            mesh.Outside(middle, face[..numbers.Length]);
        }
    }

    /// <summary>A box with bevelled edges. Each of the three directions adds its faces; the edges and corners follow.</summary>
    static Mesh BevelBox()
    {
        const float outer = 0.5f, inner = 0.42f;
        var mesh = new MeshBuilder();
        // The nested loops over the signs give 6 sides, 12 edges and 8 corners, 26 faces in all.
        ReadOnlySpan<float> signs = [-1, 1];
        // Returns a corner of one of the two faces that are perpendicular to "axis". The signs x, y and z tell which corner.
        static Vec3 At(int axis, float x, float y, float z) => new(
            x * (axis == 0 ? outer : inner), y * (axis == 1 ? outer : inner), z * (axis == 2 ? outer : inner));
        foreach (float a in signs)
        {
            mesh.Outside(Vec3.Zero, At(0, a, -1, -1), At(0, a, 1, -1), At(0, a, 1, 1), At(0, a, -1, 1));
            mesh.Outside(Vec3.Zero, At(1, -1, a, -1), At(1, 1, a, -1), At(1, 1, a, 1), At(1, -1, a, 1));
            mesh.Outside(Vec3.Zero, At(2, -1, -1, a), At(2, 1, -1, a), At(2, 1, 1, a), At(2, -1, 1, a));
            foreach (float b in signs)
            {
                // An edge strip joins the borders of two neighbouring sides. Here it runs along z,
                // between the points (0.5, 0.42) and (0.42, 0.5) in x and y when both signs are
                // positive; the next two run along y and x.
                mesh.Outside(Vec3.Zero, At(0, a, b, -1), At(0, a, b, 1), At(1, a, b, 1), At(1, a, b, -1));
                mesh.Outside(Vec3.Zero, At(0, a, -1, b), At(0, a, 1, b), At(2, a, 1, b), At(2, a, -1, b));
                mesh.Outside(Vec3.Zero, At(1, -1, a, b), At(1, 1, a, b), At(2, 1, a, b), At(2, -1, a, b));
                foreach (float c in signs) mesh.Outside(Vec3.Zero, At(0, a, b, c), At(1, a, b, c), At(2, a, b, c));
            }
        }
        mesh.DarkenBelow();
        return mesh.Finish("BevelBox", keepsEdges: true);
    }

    /// <summary>Makes a solid from an outline of (radius, height), from the bottom up, which is turned about the vertical axis.</summary>
    internal static Mesh Turned(string name, int sides, params (float Radius, float Height)[] outline)
    {
        // The outline needs at least two points and must enclose the origin, which is passed as
        // the inner point of each face.
        var mesh = new MeshBuilder();
        Vec3 At(int ring, int side) => Around(outline[ring].Radius, outline[ring].Height, 360f * side / sides);
        for (int side = 0; side < sides; side++)
            for (int ring = 1; ring < outline.Length; ring++)
            {
                Vec3 a = At(ring - 1, side), b = At(ring, side), c = At(ring, side + 1), d = At(ring - 1, side + 1);
                // A radius of exactly 0 shrinks a ring to one point, so two of the four corners
                // coincide and a triangle is added instead of a quad.
                if (outline[ring - 1].Radius == 0) mesh.Outside(Vec3.Zero, a, b, c);
                else if (outline[ring].Radius == 0) mesh.Outside(Vec3.Zero, a, b, d);
                else mesh.Outside(Vec3.Zero, a, b, c, d);
            }
        Span<Vec3> lid = stackalloc Vec3[sides];
        // The step leads from the first outline point straight to the last, as only these can
        // leave an opening. A cylinder gets two lids, a cone one, a sphere none.
        for (int end = 0; end < outline.Length; end += outline.Length - 1)
        {
            if (outline[end].Radius == 0) continue;
            for (int side = 0; side < sides; side++) lid[side] = At(end, side);
            mesh.Outside(Vec3.Zero, lid);
        }
        mesh.DarkenBelow();
        return mesh.Finish(name);
    }

    /// <summary>
    /// Gives steps + 1 outline points on a circle around the height middle, with angles in degrees
    /// from -90 at the bottom to 90 at the top. For the sphere the second point is at -60 degrees,
    /// with radius 0.25 and height -0.433.
    /// </summary>
    static (float Radius, float Height)[] Arc(float middle, float radius, float from, float to, int steps)
    {
        var arc = new (float, float)[steps + 1];
        for (int i = 0; i <= steps; i++)
        {
            float angle = (from + (to - from) * i / steps) * MathF.PI / 180;
            float across = MathF.Cos(angle) * radius;
            // The cosine of 90 degrees is not exactly 0 in floating point, but Turned compares
            // with 0 to recognise a tip, so tiny radii are set to 0.
            arc[i] = (across < 1e-4f ? 0 : across, middle + MathF.Sin(angle) * radius);
        }
        return arc;
    }

    /// <summary>A flat ring on the ground, seen from above; a disc if <paramref name="inner"/> is 0.</summary>
    static Mesh Ring(string name, float inner)
    {
        const int sides = 32;
        var mesh = new MeshBuilder();
        void Corner(float radius, int side)
        {
            Vec3 point = Around(radius, 0, 360f * side / sides);
            mesh.Corner(point, Vec3.Up, new Vec2(point.X + 0.5f, point.Z + 0.5f));
        }
        // Corners come in pairs, inner then outer, so inner ones have even numbers. The pair at
        // the end repeats the first place, which lets side 31 use corners 62 to 65.
        for (int side = 0; side <= sides; side++)
        {
            Corner(inner, side);
            Corner(0.5f, side);
        }
        for (int side = 0; side < sides; side++)
        {
            int at = side * 2;
            mesh.Triangle(at, at + 1, at + 3);
            // In a disc all inner corners are in the middle, so this triangle would have no area.
            if (inner > 0) mesh.Triangle(at, at + 3, at + 2);
        }
        return mesh.Finish(name);
    }

    /// <summary>An upright square that faces backward (-z).</summary>
    static Mesh Quad()
    {
        var mesh = new MeshBuilder();
        for (int i = 0; i < 4; i++)
        {
            // Gives (0, 0), (0, 1), (1, 1), (1, 0) for i from 0 to 3, a path round the edge, as
            // the two triangles need. The same values serve as texture coordinates.
            var at = new Vec2(i >> 1, (i & 1) ^ (i >> 1));
            mesh.Corner(new Vec3(at.X - 0.5f, at.Y - 0.5f, 0), -Vec3.Forward, at);
        }
        mesh.Triangle(0, 1, 2);
        mesh.Triangle(0, 2, 3);
        return mesh.Finish("Quad");
    }

    /// <summary>A bush or the crown of a tree: a few lumps in slightly different light.</summary>
    static Mesh Leaves()
    {
        var mesh = new MeshBuilder();
        // Only a pattern that is copied five times below; it is not among the named shapes.
        var lump = Turned("Lump", 7, Arc(0, 0.5f, -90, 90, 4));
        ReadOnlySpan<(Vec3 At, float Size, float Light)> lumps =
        [
            (new(0, 0.12f, 0), 0.76f, 1), (new(0.22f, -0.14f, 0.1f), 0.54f, 0.9f), (new(-0.2f, -0.12f, 0.16f), 0.56f, 0.94f),
            (new(-0.06f, -0.18f, -0.24f), 0.5f, 0.86f), (new(0.16f, 0.06f, -0.2f), 0.48f, 0.97f),
        ];
        foreach (var (at, size, light) in lumps)
            mesh.Add(lump, Matrix.From(at, Quat.FromAngles(0, at.X * 400, 0), Vec3.One * size), new Colour(light, light, light));
        return mesh.Finish("Leaves");
    }

    /// <summary>Blades of grass that stand on the ground, seen from both sides.</summary>
    static Mesh Grass()
    {
        var mesh = new MeshBuilder();
        for (int i = 0; i < 9; i++)
        {
            // Successive blades turn by the golden angle, which keeps them from lining up. The
            // brightness repeats after four blades, from 0.85 to 1.
            float turn = i * 137.5f, light = 0.85f + i % 4 * 0.05f;
            // The square root spreads the blades evenly over the area rather than crowding them in
            // the middle; the first stands at the centre, the last 0.43 away from it.
            Vec3 foot = Around(0.46f * MathF.Sqrt(i / 9f), -0.5f, turn), side = Around(0.07f, 0, turn * 2);
            // The tip leans outward by 0.3 of the foot's distance. Blades are 0.7, 0.85 or 1 high,
            // so the tallest end at 0.5.
            Vec3 tip = foot + new Vec3(foot.X * 0.3f, 0.7f + i % 3 * 0.15f, foot.Z * 0.3f);
            mesh.Colour = new Colour(light, light, light);
            mesh.Face(foot - side, tip, foot + side);
            mesh.Face(foot + side, tip, foot - side);
        }
        mesh.DarkenBelow(1, 0.7f);
        return mesh.Finish("Grass");
    }

    /// <summary>
    /// A point on a circle about the vertical axis: 0 degrees is +z and 90 degrees is +x.
    /// </summary>
    static Vec3 Around(float radius, float height, float degrees)
    {
        float turn = degrees * MathF.PI / 180;
        return new Vec3(MathF.Sin(turn) * radius, height, MathF.Cos(turn) * radius);
    }
}
