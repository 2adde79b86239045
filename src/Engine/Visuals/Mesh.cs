using System;
using Engine.Content;

namespace Engine.Visuals;

/// <summary>Triangles whose fronts are clockwise. Most meshes are coloured by vertex and need no texture.</summary>
public sealed class Mesh : Asset
{
    int measured;
    Vec3 centre;
    float radius;

    public Mesh(string name) => Name = name;

    public Vec3[] Points { get; set; } = [];
    public Vec3[] Normals { get; set; } = [];

    /// <summary>Texture coordinates of the points; empty if there is no texture.</summary>
    public Vec2[] TexturePlaces { get; set; } = [];

    /// <summary>Packed colours of the mesh's points; empty means white.</summary>
    public uint[] Colours { get; set; } = [];

    public ushort[] Triangles { get; set; } = [];
    public override long MemorySize =>
        12L * (Points.Length + Normals.Length) + 8 * TexturePlaces.Length + 4 * Colours.Length + 2 * Triangles.Length;
    public int Version { get; private set; } = 1;

    /// <summary>Whether bevelled edges stay as narrow as on a cube of one unit when the mesh is <see cref="Stretched"/>.</summary>
    public bool KeepsEdges { get; init; }

    /// <summary>Centre of a sphere around all points of the mesh.</summary>
    public Vec3 Centre
    {
        get
        {
            Measure();
            return centre;
        }
    }

    public float Radius
    {
        get
        {
            Measure();
            return radius;
        }
    }

    public void Changed() => Version++;

    public Mesh Stretched(Vec3 size)
    {
        float edge = MathF.Min(1, MathF.Min(size.X, MathF.Min(size.Y, size.Z)));
        float Along(float at, float length) => MathF.CopySign(length / 2 - (0.5f - MathF.Abs(at)) * edge, at);
        return new Mesh(Name)
        {
            Points = Array.ConvertAll(Points, p => KeepsEdges ? new Vec3(Along(p.X, size.X), Along(p.Y, size.Y), Along(p.Z, size.Z)) : p * size),
            Normals = KeepsEdges ? Normals : Array.ConvertAll(Normals, Matrix.From(Vec3.Zero, Quat.Identity, size).Normal),
            TexturePlaces = TexturePlaces,
            Colours = Colours,
            Triangles = Triangles,
        };
    }

    void Measure()
    {
        if (measured == Version) return;
        measured = Version;
        Vec3 min = new(float.MaxValue, float.MaxValue, float.MaxValue), max = -min;
        foreach (var p in Points)
        {
            min = Vec3.Min(min, p);
            max = Vec3.Max(max, p);
        }
        centre = Points.Length == 0 ? Vec3.Zero : (min + max) * 0.5f;
        radius = 0;
        foreach (var p in Points) radius = MathF.Max(radius, Vec3.Distance(p, centre));
    }
}
