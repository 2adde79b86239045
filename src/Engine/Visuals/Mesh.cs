using Engine.Content;

namespace Engine.Visuals;

/// <summary>Triangles with clockwise fronts. Coloured by vertex: one texture a surface, most need none.</summary>
public sealed class Mesh : Asset
{
    public Mesh(string name) => Name = name;

    public Vec3[] Points { get; set; } = [];
    public Vec3[] Normals { get; set; } = [];
    public Vec2[] TexturePlaces { get; set; } = [];

    /// <summary>Packed colours; empty means white.</summary>
    public uint[] Colours { get; set; } = [];

    public ushort[] Triangles { get; set; } = [];
    public int Version { get; private set; } = 1;

    public void Changed() => Version++;
}
