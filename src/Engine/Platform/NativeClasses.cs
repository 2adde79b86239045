using System;
using System.Collections.Generic;
using System.Globalization;
using System.Reflection;

namespace Engine.Platform;

/// <summary>
/// Lets the game use classes of a phone's operating system by their native names. Since there is no such system here, each name stands for a managed
/// class that was registered under it. These classes call their listeners' methods by name too.
/// </summary>
public static class NativeClasses
{
    const BindingFlags Any = BindingFlags.Public | BindingFlags.IgnoreCase | BindingFlags.DoNotWrapExceptions;

    static readonly Dictionary<string, Type> standIns = new();

    public static void Register(string className, Type standIn) => standIns[className] = standIn;

    public static object New(string className, params object?[] arguments) =>
        Ask<object>(Find(className), null, "a constructor", BindingFlags.CreateInstance | BindingFlags.Instance, arguments)!;

    public static T? CallStatic<T>(string className, string method, params object?[] arguments)
    {
        var type = Find(className);
        if (type.IsEnum && method == "valueOf" && arguments is [string name])
            return Enum.TryParse(type, name, out object? value) ? (T)value : throw new NativeFailure($"{className} has no {name}");
        return Ask<T>(type, null, method, BindingFlags.InvokeMethod | BindingFlags.Static, arguments);
    }

    public static T? GetStatic<T>(string className, string field) =>
        Ask<T>(Find(className), null, field, BindingFlags.GetField | BindingFlags.GetProperty | BindingFlags.Static, []);

    public static T? Call<T>(object target, string method, params object?[] arguments) =>
        target is Enum && method == "name" && target.ToString() is T name ? name
        : Ask<T>(target.GetType(), target, method, BindingFlags.InvokeMethod | BindingFlags.Instance, arguments);

    public static T? Get<T>(object target, string field) =>
        Ask<T>(target.GetType(), target, field, BindingFlags.GetField | BindingFlags.GetProperty | BindingFlags.Instance, []);

    internal static void Reset() => standIns.Clear();

    static Type Find(string className) =>
        standIns.GetValueOrDefault(className) ?? throw new NativeFailure($"There is no native class {className}");

    static T? Ask<T>(Type type, object? target, string member, BindingFlags kind, object?[] arguments)
    {
        try
        {
            object? answer = type.InvokeMember(member, kind | Any, null, target, arguments, CultureInfo.InvariantCulture);
            return answer is null ? default : (T)answer;
        }
        catch (Exception failure) when (failure is MissingMemberException or InvalidCastException)
        {
            throw new NativeFailure($"{type.Name} cannot answer {member}: {failure.Message}");
        }
    }
}

/// <summary>Thrown when no class is registered under a native name, when it lacks the requested member, or when a call to it fails.</summary>
public sealed class NativeFailure(string message) : Exception(message);
