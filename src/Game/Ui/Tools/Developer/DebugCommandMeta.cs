using System;

namespace DravGame.GM;

/// <summary>Puts a method or property of the <see cref="DebugCommandSheet"/> into the developers' menu.</summary>
[AttributeUsage(AttributeTargets.Method | AttributeTargets.Property)]
public sealed class DebugCommandMeta : Attribute
{
    /// <summary>Tab of the developers' menu on which the command stands.</summary>
    public string Category { get; set; } = "";
    /// <summary>Label of the command in the developers' menu.</summary>
    public string Name { get; set; } = "";

    /// <summary>Name of the box in the developers' menu that the command shares with others; empty for a command outside any box.</summary>
    public string Group { get; set; } = "";

    /// <summary>Lower and upper end of the slider for the command's value; null for an input field.</summary>
    public double[]? Ranges { get; set; }

    /// <summary>For a command that takes true or false: index of the template from which its switch is copied.</summary>
    public int Style { get; set; }
}

/// <summary>Sets the label of an enumeration's value in the developers' menu.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class Description(string value) : Attribute
{
    public string Value => value;
}
