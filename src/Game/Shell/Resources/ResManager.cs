using System;
using System.Collections.Generic;
using System.Linq;
using Engine.Content;

namespace DravGame.Framework;

/// <summary>Cache of loaded objects by name. The letter case is ignored.</summary>
public sealed class ResManager : Singleton<ResManager>
{
    readonly Dictionary<string, (EResType Type, object? Object)> loaded = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>Adds a loaded asset to the cache, unless the cache already has one of that name.</summary>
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

    /// <summary>Removes an object from the cache without destroying it.</summary>
    public void RemoveResource(string name) => loaded.Remove(name);

    public void RemoveResource(string name, EResType type)
    {
        if (loaded.TryGetValue(name, out var entry) && entry.Type == type) loaded.Remove(name);
    }

    /// <summary>Removes an object from the cache and destroys it.</summary>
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

    /// <summary>Destroys an object. A bundle is only closed: assets loaded from it have their own entries in the cache.</summary>
    static void Destroy(object? thing)
    {
        if (thing is Bundle bundle) bundle.Unload(false);
        else (thing as Destroyable)?.DestroyNow();
    }
}
