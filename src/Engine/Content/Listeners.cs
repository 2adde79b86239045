using System;
using System.Collections.Generic;
using System.Reflection;

namespace Engine.Content;

/// <summary>
/// The callbacks of an event: first the methods that the template names, then those added by code, in order. An exception in
/// one is logged and does not stop the others.
/// </summary>
public sealed class Listeners : ListenerList<Action>
{
    public void Call()
    {
        CallData(null, null);
        foreach (var listener in Added)
        {
            try { listener(); }
            catch (Exception failure) { Log.Exception(failure); }
        }
    }
}

/// <summary>The callbacks of an event that passes a value.</summary>
public sealed class Listeners<T> : ListenerList<Action<T>>
{
    public void Call(T value)
    {
        CallData(typeof(T), value);
        foreach (var listener in Added)
        {
            try { listener(value); }
            catch (Exception failure) { Log.Exception(failure); }
        }
    }
}

[Saved]
public abstract class ListenerList
{
    [Saved] internal List<DataListener> FromData = new();

    /// <summary>Names of the methods that the template gives as listeners.</summary>
    public IEnumerable<string> DataMethods
    {
        get
        {
            foreach (var entry in FromData) yield return entry.Method;
        }
    }

    private protected void CallData(Type? type, object? value)
    {
        for (int i = 0; i < FromData.Count; i++) FromData[i].Call(type, value);
    }
}

public abstract class ListenerList<TCall> : ListenerList where TCall : Delegate
{
    /// <summary>Listeners added by code. The array is replaced, never changed: a running listener may add and remove others.</summary>
    private protected TCall[] Added = [];

    public void Add(TCall listener) => Added = [.. Added, listener];

    public void Remove(TCall listener)
    {
        int at = Array.IndexOf(Added, listener);
        if (at >= 0) Added = [.. Added[..at], .. Added[(at + 1)..]];
    }

    /// <summary>Removes all listeners added by code. Those of the template stay.</summary>
    public void Clear() => Added = [];
}

/// <summary>A listener from a template: a method of an object in the same tree, called with a constant or with the event's value.</summary>
[Saved]
internal sealed class DataListener
{
    [Saved] public Destroyable Target = null!;
    [Saved] public string Method = "";
    [Saved] public string? Constant;

    public void Call(Type? type, object? value)
    {
        if (Target.Live() is not { } target) return;
        try
        {
            var method = Find(target.GetType(), Constant is null ? type : null, Constant is null ? 0 : 1)
                ?? throw new MissingMethodException(target.GetType().Name, Method);
            var parameters = method.GetParameters();
            object?[] given = parameters.Length == 0 ? []
                : Constant is null ? [value]
                : [Values.Parse(parameters[0].ParameterType, Constant)];
            method.Invoke(target, BindingFlags.DoNotWrapExceptions, null, given, null);
        }
        catch (Exception failure)
        {
            Log.Exception(failure, target);
        }
    }

    public bool IsKnown => Array.Exists(Target.GetType().GetMethods(), IsMeant);

    bool IsMeant(MethodInfo method) => method.Name == Method || method.IsSpecialName && method.Name == "set_" + Method;

    /// <summary>
    /// Finds the method to call: one that takes a value of the type <paramref name="value"/>, or else the first that has as many parameters as
    /// <paramref name="parameters"/> says. The name of a property stands for its setter.
    /// </summary>
    MethodInfo? Find(Type target, Type? value, int parameters)
    {
        MethodInfo? found = null;
        foreach (var method in target.GetMethods(BindingFlags.Instance | BindingFlags.Public))
        {
            if (!IsMeant(method)) continue;
            var takes = method.GetParameters();
            if (value is not null && takes.Length == 1 && takes[0].ParameterType.IsAssignableFrom(value)) return method;
            if (takes.Length == parameters) found ??= method;
        }
        return found;
    }
}
