using System.Collections.Generic;

namespace Engine.Visuals;

/// <summary>Named values for a shader. A shader ignores the names it does not know.</summary>
public sealed class ShaderValues
{
    /// <summary>Values that all shaders may read besides those of their material.</summary>
    public static readonly ShaderValues Global = new();

    public Dictionary<string, float> Floats { get; } = new();
    public Dictionary<string, Vec4> Vectors { get; } = new();
    public Dictionary<string, Colour> Colours { get; } = new();
    public Dictionary<string, Matrix> Matrices { get; } = new();
    public Dictionary<string, Texture> Textures { get; } = new();

    /// <summary>Names of the optional shader features that are switched on. Back ends read only those of <see cref="Global"/>.</summary>
    public HashSet<string> Keywords { get; } = new();

    public void Clear()
    {
        Floats.Clear();
        Vectors.Clear();
        Colours.Clear();
        Matrices.Clear();
        Textures.Clear();
        Keywords.Clear();
    }

    public void Take(ShaderValues other)
    {
        Clear();
        foreach (var (key, value) in other.Floats) Floats[key] = value;
        foreach (var (key, value) in other.Vectors) Vectors[key] = value;
        foreach (var (key, value) in other.Colours) Colours[key] = value;
        foreach (var (key, value) in other.Matrices) Matrices[key] = value;
        foreach (var (key, value) in other.Textures) Textures[key] = value;
    }
}
