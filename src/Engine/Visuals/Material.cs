using System;
using System.Collections.Generic;
using Engine.Content;

namespace Engine.Visuals;

/// <summary>
/// The name of a shader, and values for it. Every back end knows "Solid" (lit, coloured by vertex), "Unlit", "SeeThrough", "Glow" (adds
/// light), "NightGlow" (adds light where the sky is dark) and "Figure" (lit, posed by bones, in its team's colour). A name that
/// ends in "(Transparent)" belongs to a shader for transparent objects.
/// </summary>
public sealed class Material : Asset
{
    public Material(string name, string shader)
    {
        Name = name;
        Shader = shader;
    }

    public static readonly Material Solid = new("Solid", "Solid");
    public static readonly Material Unlit = new("Unlit", "Unlit");
    public static readonly Material SeeThrough = new("SeeThrough", "SeeThrough");
    public static readonly Material Glow = new("Glow", "Glow");
    internal static readonly Material Figure = new("Figure", "Figure") { Values = { Colours = { ["coat"] = Colour.White } } };
    internal static readonly Material ClearFigure = new("ClearFigure", "Figure(Transparent)")
    {
        Values = { Colours = { ["coat"] = Colour.White }, Floats = { ["_Transparency"] = 1 } },
    };

    /// <summary>Names of the shaders for image effects that the back end can draw, besides the plain shaders that every back end knows.</summary>
    internal static IReadOnlyCollection<string> MoreShaders { get; set; } = [];

    public string Shader { get; set; }
    public Texture? Texture { get; set; }
    public Colour Colour { get; set; } = Colour.White;
    public ShaderValues Values { get; } = new();

    public bool IsSeeThrough => Shader is "SeeThrough" || AddsLight || Shader.EndsWith("(Transparent)", StringComparison.Ordinal);
    public bool AddsLight => Shader is "Glow" or "NightGlow" || Shader.Contains("/Additive ", StringComparison.Ordinal);

    /// <summary>Finds the material "Solid", "Unlit", "SeeThrough" or "Glow"; null for any other name.</summary>
    internal static Material? Find(string name) =>
        Array.Find([Solid, Unlit, SeeThrough, Glow], material => material.Name.Equals(name, StringComparison.OrdinalIgnoreCase));

    /// <summary>Whether the back end can draw with a shader. An effect without its shader switches itself off.</summary>
    public static bool IsSupported(string shader)
    {
        if (shader is "Solid" or "Unlit" or "SeeThrough" or "Glow") return true;
        foreach (string known in MoreShaders)
            if (known == shader) return true;
        return false;
    }

    public Material Copy()
    {
        var copy = new Material(Name, Shader);
        copy.Take(this);
        return copy;
    }

    internal void Take(Material other)
    {
        Name = other.Name;
        Shader = other.Shader;
        Texture = other.Texture;
        Colour = other.Colour;
        Values.Take(other.Values);
    }
}
