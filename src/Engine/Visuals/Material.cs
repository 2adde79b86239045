using System.Collections.Generic;
using Engine.Content;

namespace Engine.Visuals;

/// <summary>
/// A shader's name and named values for it. The back end knows the shaders "Solid" (lit, coloured by vertex),
/// "Unlit", "SeeThrough", "Glow" (adds light) and those of the image steps; any other is not supported.
/// </summary>
public sealed class Material : Asset
{
    public Material(string name, string shader)
    {
        Name = name;
        Shader = shader;
    }

    public string Shader { get; set; }
    public Texture? Texture { get; set; }
    public Colour Colour { get; set; } = Colour.White;

    public Dictionary<string, float> Floats { get; } = new();
    public Dictionary<string, Vec3> Vectors { get; } = new();
    public Dictionary<string, Colour> Colours { get; } = new();
    public Dictionary<string, Matrix> Matrices { get; } = new();
    public Dictionary<string, Texture> Textures { get; } = new();

    public bool IsSeeThrough => Shader is "SeeThrough" or "Glow";

    public Material Copy()
    {
        var copy = new Material(Name, Shader) { Texture = Texture, Colour = Colour };
        foreach (var (key, value) in Floats) copy.Floats[key] = value;
        foreach (var (key, value) in Vectors) copy.Vectors[key] = value;
        foreach (var (key, value) in Colours) copy.Colours[key] = value;
        foreach (var (key, value) in Matrices) copy.Matrices[key] = value;
        foreach (var (key, value) in Textures) copy.Textures[key] = value;
        return copy;
    }
}
