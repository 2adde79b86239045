using System;
using System.Collections.Generic;
using Engine.Content;

namespace Engine.Visuals;

/// <summary>
/// The body of something that moves: shapes on bones, joined into one mesh, so that a whole figure is drawn at once.
/// <code>
/// &lt;Figure rim="0.02"&gt;
///   &lt;Parts bones="Body" shape="Capsule" at="0 0.4 0" size="0.6 0.4 0.5" coat="1"/&gt;
///   &lt;Parts bones="LegL, LegR" shape="BevelBox" size="0.2 0.4 0.2" colour="metal 0.7"/&gt;
/// &lt;/Figure&gt;
/// </code>
/// </summary>
public sealed class Figure : Asset
{
    public const int MostBones = 12;

    [Saved] List<Part> parts = new();

    /// <summary>Another figure, whose parts this one shows too, in other colours; null for none.</summary>
    [Saved] Figure? like;

    [Saved] List<Dye> dyes = new();

    /// <summary>Thickness of the dark line around the figure, in world units before scaling; 0 for none.</summary>
    [Saved] float rim;

    [Saved] Colour rimColour = new(0.1f, 0.12f, 0.18f);

    readonly List<string> bones = new();
    Mesh? mesh;

    /// <summary>Names of the bones, which are objects below the figure's own. The mesh refers to a bone by its index in this list.</summary>
    public IReadOnlyList<string> Bones
    {
        get
        {
            _ = Mesh;
            return bones;
        }
    }

    /// <summary>
    /// The mesh, with its points relative to their bones. The texture coordinates hold how much of the coat colour, which shows the team, a
    /// point takes, and the index of its bone; points with less than full opacity glow.
    /// </summary>
    public Mesh Mesh => mesh ??= Build();

    [Saved]
    internal sealed class Part
    {
        public string[] Bones = [];
        public Mesh? Shape;

        /// <summary>
        /// Outline of this part of the figure, turned about the vertical axis: points of radius and height. Without it, <see cref="Shape"/> is used.
        /// </summary>
        public Vec2[] Turned = [];

        public int Sides = 10;
        public Vec3 At, Angles, Size = Vec3.One;

        /// <summary>Width and depth of the upper end of this part of the figure, as fractions of those of its lower end.</summary>
        public Vec2 Top = Vec2.One;

        public Colour Colour = Colour.White;

        /// <summary>How much of the figure's coat colour, which shows its team, the part takes: 0 to 1.</summary>
        public float Coat;

        /// <summary>How much this part of the figure glows by itself, 0 to 1.</summary>
        public float Glow;

        /// <summary>Whether this part of the figure is repeated as a mirror image on the other side.</summary>
        public bool IsPair;
    }

    [Saved]
    internal sealed class Dye
    {
        public Colour From, To;
    }

    Mesh Build()
    {
        var into = new MeshBuilder();
        if (like.Live() is { } other) AddParts(into, other.parts);
        AddParts(into, parts);
        return into.Finish(Name);
    }

    void AddParts(MeshBuilder into, List<Part> parts)
    {
        foreach (var part in parts)
        {
            if ((part.Turned.Length > 1 ? Shapes.Turned(Name, part.Sides, Array.ConvertAll(part.Turned, p => (p.X, p.Y)))
                : part.Shape.Live()) is not { } shape) continue;
            var sized = Shaped(shape, part);
            foreach (string bone in part.Bones)
            {
                int number = NumberOf(bone);
                var place = Matrix.From(part.At, Quat.FromAngles(part.Angles), Vec3.One);
                Add(into, sized, place, part, number);
                if (part.IsPair) Add(into, Mirrored(sized, place), Matrix.Identity, part, number);
            }
        }
    }

    int NumberOf(string bone)
    {
        int number = bones.IndexOf(bone);
        if (number >= 0) return number;
        if (bones.Count == MostBones)
        {
            Log.Error($"Figure {Name} has more than {MostBones} bones");
            return 0;
        }
        bones.Add(bone);
        return bones.Count - 1;
    }

    void Add(MeshBuilder into, Mesh shape, in Matrix place, Part part, int bone)
    {
        var colour = (dyes.Find(dye => dye.From == part.Colour)?.To ?? part.Colour).WithAlpha(1 - part.Glow);
        Put(into, shape, place, bone, part.Coat, colour, 0);
        if (rim > 0) Put(into, shape, place, bone, 0, rimColour.WithAlpha(0), rim);
    }

    /// <param name="rim">Above 0 the shape is added as the dark line around the figure: larger by that much, and seen from inside.</param>
    static void Put(MeshBuilder into, Mesh shape, in Matrix place, int bone, float coat, Colour tint, float rim)
    {
        int first = into.Corners;
        var outward = rim > 0 ? Outward(shape) : shape.Normals;
        for (int i = 0; i < shape.Points.Length; i++)
        {
            into.Colour = (rim == 0 && shape.Colours.Length > 0 ? Colour.FromPacked(shape.Colours[i]) : Colour.White) * tint;
            into.Corner(place.Point(shape.Points[i] + outward[i] * rim), place.Normal(shape.Normals[i]), new Vec2(coat, bone));
        }
        for (int i = 0; i < shape.Triangles.Length; i += 3)
        {
            int a = first + shape.Triangles[i], b = first + shape.Triangles[i + 1], c = first + shape.Triangles[i + 2];
            if (rim > 0) into.Triangle(a, c, b);
            else into.Triangle(a, b, c);
        }
    }

    /// <summary>
    /// Returns the direction in which each corner moves for the line around the figure. Corners that meet move the same way, so that the line
    /// has no gaps.
    /// </summary>
    static Vec3[] Outward(Mesh shape)
    {
        var sums = new Dictionary<(int, int, int), Vec3>();
        static (int, int, int) Key(Vec3 p) => ((int)MathF.Round(p.X * 500), (int)MathF.Round(p.Y * 500), (int)MathF.Round(p.Z * 500));
        for (int i = 0; i < shape.Points.Length; i++)
            sums[Key(shape.Points[i])] = sums.GetValueOrDefault(Key(shape.Points[i])) + shape.Normals[i];
        return Array.ConvertAll(shape.Points, p => sums[Key(p)].Normalized);
    }

    static Mesh Shaped(Mesh shape, Part part)
    {
        var sized = shape.Stretched(part.Size);
        if (part.Top == Vec2.One) return sized;
        float low = float.MaxValue, high = float.MinValue;
        foreach (var point in sized.Points) (low, high) = (MathF.Min(low, point.Y), MathF.Max(high, point.Y));
        return Bent(sized, p =>
        {
            float up = high > low ? (p.Y - low) / (high - low) : 0;
            return new Vec3(p.X * (1 + (part.Top.X - 1) * up), p.Y, p.Z * (1 + (part.Top.Y - 1) * up));
        }, false);
    }

    static Mesh Mirrored(Mesh shape, Matrix place) => Bent(shape, p =>
    {
        Vec3 at = place.Point(p);
        return new Vec3(-at.X, at.Y, at.Z);
    }, true);

    /// <summary>Returns a copy of the shape with moved corners and new normals. Its triangles are reversed if <paramref name="turnsOver"/>.</summary>
    static Mesh Bent(Mesh shape, Func<Vec3, Vec3> move, bool turnsOver)
    {
        var points = Array.ConvertAll(shape.Points, p => move(p));
        var normals = new Vec3[points.Length];
        var triangles = (ushort[])shape.Triangles.Clone();
        for (int i = 0; i < triangles.Length; i += 3)
        {
            if (turnsOver) (triangles[i + 1], triangles[i + 2]) = (triangles[i + 2], triangles[i + 1]);
            Vec3 a = points[triangles[i]], b = points[triangles[i + 1]], c = points[triangles[i + 2]];
            Vec3 normal = Vec3.Cross(b - a, c - a).Normalized;
            if (normal == Vec3.Zero) continue;
            normals[triangles[i]] = normals[triangles[i + 1]] = normals[triangles[i + 2]] = normal;
        }
        return new Mesh(shape.Name) { Points = points, Normals = normals, Colours = shape.Colours, Triangles = triangles };
    }
}
