using System;
using System.Collections.Generic;

namespace DravGame.Framework;

/// <summary>The loaded objects by name, whatever its letter case.</summary>
public sealed class ResManager : Singleton<ResManager>
{
    readonly Dictionary<string, (EResType Type, object? Object)> loaded = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>The first object of a name stays.</summary>
    public void AddResource(string _name, EResType _type, object? _obj)
    {
        if (!loaded.TryAdd(_name, (_type, _obj))) MDebug.LogWarning("Don`t add a existed resource:" + _name);
    }

    public object? GetResource(string _name) => loaded.GetValueOrDefault(_name).Object.Live();

    public object? GetResource(string _name, EResType _type) =>
        loaded.TryGetValue(_name, out var entry) && entry.Type == _type ? entry.Object.Live() : null;

    public T? GetResource<T>(string _name) where T : class => GetResource(_name) as T;
    public T? GetResource<T>(string _name, EResType _type) where T : class => GetResource(_name, _type) as T;

    public bool isContains(string _name) => loaded.ContainsKey(_name);

    /// <summary>Forgets the object without destroying it.</summary>
    public void RemoveResource(string _name) => loaded.Remove(_name);
}
