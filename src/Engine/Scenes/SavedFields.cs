using System;
using System.Collections;
using System.Collections.Generic;
using System.Reflection;

namespace Engine.Scenes;

/// <summary>
/// Marks a private field, or the field behind a property, that templates can fill and that copies of a component take over; public fields need no mark. A class
/// with this mark can be the type of such a field: its own saved fields are then copied too.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Class)]
public sealed class SavedAttribute : Attribute;

/// <summary>Marks a public field as run-time state, which templates do not fill and copies do not take over.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class NotSavedAttribute : Attribute;

/// <summary>The data fields of a component or record class: public fields and those marked <see cref="SavedAttribute"/>.</summary>
public sealed class SavedFields
{
    static readonly Dictionary<Type, SavedFields> known = new();
    static readonly Dictionary<Type, bool> savable = new();

    readonly Type type;
    readonly Dictionary<string, FieldInfo> byName = new(StringComparer.OrdinalIgnoreCase);
    FieldInfo[]? neverNull;

    SavedFields(Type type)
    {
        this.type = type;
        const BindingFlags own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        for (Type? at = type; at is not null && at != typeof(SceneComponent) && at != typeof(object); at = at.BaseType)
            foreach (var field in at.GetFields(own))
            {
                bool marked = field.IsDefined(typeof(SavedAttribute), false);
                if (!marked && (!field.IsPublic || field.IsInitOnly || field.IsDefined(typeof(NotSavedAttribute), false))) continue;
                if (CanSave(field.FieldType)) byName.TryAdd(DataName(field), field);
            }
    }

    public IEnumerable<KeyValuePair<string, FieldInfo>> All => byName;

    public FieldInfo? Find(string name) => byName.GetValueOrDefault(name);

    public static SavedFields Of(Type type)
    {
        if (!known.TryGetValue(type, out var fields)) known[type] = fields = new SavedFields(type);
        return fields;
    }

    /// <summary>Whether a type can be saved: values, texts, scene objects, assets, records marked as saved, and lists or arrays of these.</summary>
    public static bool CanSave(Type type)
    {
        if (savable.TryGetValue(type, out bool known)) return known;
        bool can = type.IsValueType || type == typeof(string) || type == typeof(Curve)
            || typeof(Destroyable).IsAssignableFrom(type) || type.IsDefined(typeof(SavedAttribute), true)
            || ElementOf(type) is { } element && CanSave(element);
        return savable[type] = can;
    }

    /// <summary>The element type of an array or list; null for anything else.</summary>
    public static Type? ElementOf(Type type) =>
        type.IsArray ? type.GetElementType()
        : type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>) ? type.GetGenericArguments()[0]
        : null;

    /// <summary>Copies all saved fields. References within the copied tree lead to the copies, others to the same objects as before.</summary>
    internal void Copy(object from, object to, Dictionary<object, object> copies)
    {
        foreach (var field in byName.Values)
            field.SetValue(to, Copied(field.GetValue(from), copies));
    }

    /// <summary>
    /// Gives empty values to texts, lists and records that data does not mention, unless their field may be null.
    /// </summary>
    internal void FillAbsent(object record)
    {
        foreach (var field in neverNull ??= FindNeverNull())
            if (field.GetValue(record) is null) field.SetValue(record, Empty(field.FieldType));
    }

    FieldInfo[] FindNeverNull()
    {
        var nullability = new NullabilityInfoContext();
        return Array.FindAll([.. byName.Values], field =>
            (field.FieldType == typeof(string) || ElementOf(field.FieldType) is not null || field.FieldType.IsDefined(typeof(SavedAttribute), true))
            && !field.FieldType.IsAbstract && field.FieldType != type
            && nullability.Create(field).WriteState != NullabilityState.Nullable);
    }

    static object Empty(Type type)
    {
        if (type == typeof(string)) return "";
        if (type.IsArray) return Array.CreateInstance(type.GetElementType()!, 0);
        object record = Activator.CreateInstance(type, true)!;
        if (ElementOf(type) is null) Of(type).FillAbsent(record);
        return record;
    }

    static object? Copied(object? value, Dictionary<object, object> copies)
    {
        if (value is null or string or Curve) return value;
        if (value is Destroyable) return copies.GetValueOrDefault(value, value);
        var type = value.GetType();
        if (value is ValueType)
        {
            // Reading the value has already made a copy of the struct; only references within it may have to change.
            if (!type.IsPrimitive && !type.IsEnum) Of(type).Copy(value, value, copies);
            return value;
        }
        if (value is Array array)
        {
            var copy = Array.CreateInstance(type.GetElementType()!, array.Length);
            for (int i = 0; i < array.Length; i++) copy.SetValue(Copied(array.GetValue(i), copies), i);
            return copy;
        }
        if (value is IList list)
        {
            var copy = (IList)Activator.CreateInstance(type)!;
            foreach (var entry in list) copy.Add(Copied(entry, copies));
            return copy;
        }
        object record = Activator.CreateInstance(type, true)!;
        Of(type).Copy(value, record, copies);
        return record;
    }

    static string DataName(FieldInfo field) =>
        field.Name.StartsWith('<') ? field.Name[1..field.Name.IndexOf('>')] : field.Name;
}
