using System;

namespace DravGame;

/// <summary>Marks a class that holds attributes, and names the enumeration whose members these attributes are.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class FixedPropertyMeta : Attribute
{
    public Type PropertyEnum { get; }

    public FixedPropertyMeta(Type propertyEnum)
    {
        PropertyEnum = propertyEnum;
        if (!propertyEnum.IsEnum) MDebug.LogError("Property Meta mismatch!");
    }
}
