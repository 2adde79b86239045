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
    public void AddResource(string name, EResType type, object? asset)
    {
        if (!loaded.TryAdd(name, (type, asset))) MDebug.LogWarning("Don`t add a existed resource:" + name);
    }

    public object? GetResource(string name) => loaded.GetValueOrDefault(name).Object.Live();

    public object? GetResource(string name, EResType type) =>
        loaded.TryGetValue(name, out var entry) && entry.Type == type ? entry.Object.Live() : null;

    public T? GetResource<T>(string name) where T : class => GetResource(name) as T;
    public T? GetResource<T>(string name, EResType type) where T : class => GetResource(name, type) as T;

    public bool isContains(string name) => loaded.ContainsKey(name);

    /// <summary>Forgets the object without destroying it.</summary>
    public void RemoveResource(string name) => loaded.Remove(name);

    public void RemoveResource(string name, EResType type)
    {
        if (loaded.TryGetValue(name, out var entry) && entry.Type == type) loaded.Remove(name);
    }

    /// <summary>Forgets and destroys it.</summary>
    public void Clear(string name)
    {
        if (loaded.Remove(name, out var entry)) Destroy(entry.Object);
    }

    public void Clear(EResType type)
    {
        foreach (string name in loaded.Where(entry => entry.Value.Type == type).Select(entry => entry.Key).ToArray()) Clear(name);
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
