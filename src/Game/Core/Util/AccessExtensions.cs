using System.Reflection;

namespace DravGame;

/// <summary>Reads and writes members by name. A missing member reads as null, and writing it does nothing.</summary>
public static class AccessExtensions
{
    const BindingFlags Any = BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Instance | BindingFlags.Static;

    public static object? GetFieldValue(this object o, string name) => o.GetType().GetField(name, Any)?.GetValue(o);
    public static void SetFieldValue(this object o, string name, object? value) => o.GetType().GetField(name, Any)?.SetValue(o, value);
    public static object? GetPropertyValue(this object o, string name) => o.GetType().GetProperty(name, Any)?.GetValue(o);
    public static void SetPropertyValue(this object o, string name, object? value) => o.GetType().GetProperty(name, Any)?.SetValue(o, value);

    public static T? GetFieldValue<T>(this object o, string name) => o.GetFieldValue(name) is { } value ? (T)value : default;
    public static T? GetPropertyValue<T>(this object o, string name) => o.GetPropertyValue(name) is { } value ? (T)value : default;
}
