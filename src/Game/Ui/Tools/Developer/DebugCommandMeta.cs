using System;

namespace DravGame.GM;

/// <summary>Puts a method or property of the <see cref="DebugCommandSheet"/> into the developers' menu.</summary>
[AttributeUsage(AttributeTargets.Method | AttributeTargets.Property)]
public sealed class DebugCommandMeta : Attribute
{
    /// <summary>The tab that shows it, and its label there.</summary>
    public string Category { get; set; } = "";
    public string Name { get; set; } = "";

    /// <summary>The box that it shares with others. Without one it stands alone.</summary>
    public string Group { get; set; } = "";

    /// <summary>The ends of a slider.</summary>
    public double[]? Ranges { get; set; }

    /// <summary>Which look a switch has.</summary>
    public int Style { get; set; }
}

/// <summary>How a value of an enumeration is called in the menu.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class Description(string value) : Attribute
{
    public string Value => value;
}
