using System;
using System.Globalization;

namespace Engine.Content;

/// <summary>The range of valid numbers for a field of templates and scenes or for a column of a table.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class WithinAttribute(double least, double most) : Attribute
{
    /// <summary>Returns what is wrong with the number, to follow the field's name in a message; null for a valid one.</summary>
    public string? FindFault(double number) =>
        number >= least && number <= most ? null : string.Create(CultureInfo.InvariantCulture, $"is not between {least} and {most}");
}
