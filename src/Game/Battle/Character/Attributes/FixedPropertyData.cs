using System;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;
using ClientDataBase;

namespace DravGame;

/// <summary>A set of numbers with names, those of an enumeration. <typeparamref name="T"/> is the set's own class.</summary>
public abstract class FixedPropertyData<T> where T : FixedPropertyData<T>
{
    public static readonly string[] PropertyNames =
        typeof(T).GetCustomAttribute<FixedPropertyMeta>() is { PropertyEnum: { IsEnum: true } names } ? Enum.GetNames(names) : [];

    static readonly Dictionary<string, int> indices = new(
        PropertyNames.Select(static (name, index) => KeyValuePair.Create(name, index)), StringComparer.OrdinalIgnoreCase);

    protected readonly VFixedPoint[] values = new VFixedPoint[PropertyNames.Length];

    public virtual VFixedPoint this[int index]
    {
        get => values[index];
        set => values[index] = value;
    }

    public static int GetPropertyCount() => PropertyNames.Length;

    /// <summary>-1 when no attribute has that name, in whatever letter case.</summary>
    public static int GetPropertyIndex(string? propertyName) =>
        propertyName is not null && indices.TryGetValue(propertyName, out int index) ? index : -1;

    public static string? GetPropertyName(int index) => (uint)index < (uint)PropertyNames.Length ? PropertyNames[index] : null;

    /// <summary>Zero for an unknown name.</summary>
    public VFixedPoint GetPropertyValue(string? propertyName) =>
        GetPropertyIndex(propertyName) is >= 0 and int index ? this[index] : VFixedPoint.Zero;

    public void SetPropertyValue(string? propertyName, VFixedPoint value)
    {
        if (GetPropertyIndex(propertyName) is >= 0 and int index) this[index] = value;
    }

    /// <summary>Takes every attribute from the row's column of that name, zero where there is none.</summary>
    public void ReloadAll(TableClassBase config)
    {
        for (int i = 0; i < PropertyNames.Length; i++) this[i] = ZolvUtils.GetProperty<VFixedPoint>(config, PropertyNames[i]);
    }
}
