using System;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;
using ClientDataBase;

namespace DravGame;

/// <summary>A set of numbers, one for each member of an enumeration. <typeparamref name="T"/> is the derived class itself.</summary>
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

    /// <summary>Returns the index of the attribute with that name, in any letter case; -1 when there is none.</summary>
    public static int GetPropertyIndex(string? propertyName) =>
        propertyName is not null && indices.TryGetValue(propertyName, out int index) ? index : -1;

    public static string? GetPropertyName(int index) => (uint)index < (uint)PropertyNames.Length ? PropertyNames[index] : null;

    /// <summary>Returns the value of the attribute with that name; zero for an unknown name.</summary>
    public VFixedPoint GetPropertyValue(string? propertyName) =>
        GetPropertyIndex(propertyName) is >= 0 and int index ? this[index] : VFixedPoint.Zero;

    public void SetPropertyValue(string? propertyName, VFixedPoint value)
    {
        if (GetPropertyIndex(propertyName) is >= 0 and int index) this[index] = value;
    }

    /// <summary>Reads every attribute from the column of the same name in a table row; zero where there is no such column.</summary>
    public void ReloadAll(TableClassBase config)
    {
        for (int i = 0; i < PropertyNames.Length; i++) this[i] = ZolvUtils.GetProperty<VFixedPoint>(config, PropertyNames[i]);
    }
}
