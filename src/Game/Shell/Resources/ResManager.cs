using System;
using System.Collections.Generic;
using System.Linq;
using Engine.Content;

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

    public void RemoveResource(string _name, EResType _type)
    {
        if (loaded.TryGetValue(_name, out var entry) && entry.Type == _type) loaded.Remove(_name);
    }

    /// <summary>Forgets and destroys it.</summary>
    public void Clear(string _name)
    {
        if (loaded.Remove(_name, out var entry)) Destroy(entry.Object);
    }

    public void Clear(EResType _type)
    {
        foreach (string name in loaded.Where(entry => entry.Value.Type == _type).Select(entry => entry.Key).ToArray()) Clear(name);
        Store.DropUnused();
    }

    public void Clear()
    {
        foreach (var entry in loaded.Values) Destroy(entry.Object);
        loaded.Clear();
        Store.DropUnused();
        GC.Collect();
    }

    /// <summary>What was loaded from a bundle has a name of its own here, and outlives it.</summary>
    static void Destroy(object? thing)
    {
        if (thing is Bundle bundle) bundle.Unload(false);
        else (thing as Destroyable)?.DestroyNow();
    }
}
