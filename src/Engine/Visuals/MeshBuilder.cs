using System;
using System.Collections.Generic;

namespace Engine.Visuals;

/// <summary>Builds a mesh from flat faces. Each face has corners of its own, so that its edges stay sharp.</summary>
public sealed class MeshBuilder
{
    readonly List<Vec3> points = new(), normals = new();
    readonly List<Vec2> texturePlaces = new();
    readonly List<uint> colours = new();
    readonly List<ushort> triangles = new();

    public int Corners => points.Count;

    /// <summary>Colour of the faces that are added from now on.</summary>
    public Colour Colour { get; set; } = Colour.White;

    /// <summary>Adds a flat convex face, whose corners run clockwise as seen from its front.</summary>
    public void Face(params ReadOnlySpan<Vec3> corners)
    {
        Vec3 normal = Vec3.Zero;
        for (int i = 2; i < corners.Length; i++)
            normal += Vec3.Cross(corners[i - 1] - corners[0], corners[i] - corners[0]);
        normal = normal.Normalized;
        int first = points.Count;
        foreach (var corner in corners) Corner(corner, normal);
        for (int i = 2; i < corners.Length; i++) Triangle(first, first + i - 1, first + i);
    }

    /// <summary>Adds a flat convex face whose corners may run in either direction: its front looks away from <paramref name="inside"/>.</summary>
    public void Outside(Vec3 inside, params ReadOnlySpan<Vec3> corners)
    {
        Vec3 normal = Vec3.Cross(corners[1] - corners[0], corners[2] - corners[0]);
        if (Vec3.Dot(normal, corners[0] - inside) >= 0)
        {
            Face(corners);
            return;
        }
        Span<Vec3> turned = stackalloc Vec3[corners.Length];
        corners.CopyTo(turned);
        turned.Reverse();
        Face(turned);
    }

    public void Corner(Vec3 point, Vec3 normal, Vec2 texturePlace = default)
    {
        points.Add(point);
        normals.Add(normal);
        texturePlaces.Add(texturePlace);
        colours.Add(Colour.Packed);
    }

    public void Triangle(int a, int b, int c)
    {
        triangles.Add(checked((ushort)a));
        triangles.Add(checked((ushort)b));
        triangles.Add(checked((ushort)c));
    }

    /// <summary>Adds another mesh, moved, turned and tinted.</summary>
    public void Add(Mesh mesh, in Matrix place, Colour tint)
    {
        int first = points.Count;
        for (int i = 0; i < mesh.Points.Length; i++)
        {
            Colour = (mesh.Colours.Length > 0 ? Colour.FromPacked(mesh.Colours[i]) : Colour.White) * tint;
            Corner(place.Point(mesh.Points[i]), place.Normal(mesh.Normals[i]),
                mesh.TexturePlaces.Length > 0 ? mesh.TexturePlaces[i] : default);
        }
        for (int i = 0; i < mesh.Triangles.Length; i += 3)
            Triangle(first + mesh.Triangles[i], first + mesh.Triangles[i + 1], first + mesh.Triangles[i + 2]);
    }

    /// <summary>Makes lower corners darker, since less light comes to the foot of things.</summary>
    public void DarkenBelow(float lightest = 1, float darkest = 0.8f)
    {
        float low = float.MaxValue, high = float.MinValue;
        foreach (var point in points)
        {
            low = MathF.Min(low, point.Y);
            high = MathF.Max(high, point.Y);
        }
        if (high <= low) return;
        for (int i = 0; i < points.Count; i++)
        {
            float light = darkest + (lightest - darkest) * (points[i].Y - low) / (high - low);
            colours[i] = (Colour.FromPacked(colours[i]) * new Colour(light, light, light)).Packed;
        }
    }

    public Mesh Finish(string name, bool keepsEdges = false)
    {
        bool hasTexture = texturePlaces.Exists(static p => p != default);
        return new Mesh(name)
        {
            Points = points.ToArray(),
            Normals = normals.ToArray(),
            TexturePlaces = hasTexture ? texturePlaces.ToArray() : [],
            Colours = colours.ToArray(),
            Triangles = triangles.ToArray(),
            KeepsEdges = keepsEdges,
        };
    }
}
