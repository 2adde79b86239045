using System;
using System.Globalization;

namespace Engine.Content;

/// <summary>The range of valid numbers for a field of templates and scenes or for a column of a table.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class WithinAttribute(double least, double most) : Attribute
{
    /// <summary>Returns the end of an error message that begins with the field's name, such as "is not between 0 and 1"; null for a valid number.</summary>
    public string? FindFault(double number) =>
        number >= least && number <= most ? null : string.Create(CultureInfo.InvariantCulture, $"is not between {least} and {most}");
}
