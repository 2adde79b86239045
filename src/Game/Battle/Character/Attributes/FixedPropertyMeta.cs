using System;

namespace DravGame;

/// <summary>Names the enumeration whose members are the attributes of a set.</summary>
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
