using System;
using System.Globalization;

namespace Engine.Content;

/// <summary>The numbers with which the program can go on, for a field of templates and scenes or a column of a table.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class WithinAttribute(double least, double most) : Attribute
{
    /// <summary>What is wrong with the number, to be set behind it for the author; null for a sound one.</summary>
    public string? FindFault(double number) =>
        number >= least && number <= most ? null : string.Create(CultureInfo.InvariantCulture, $"is not between {least} and {most}");
}
