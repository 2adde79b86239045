using System.Collections.Generic;
using Engine.Content;

namespace DravGame.Framework;

/// <summary>An open bundle, and for how long nobody has asked for it.</summary>
public sealed class ABCache(string name, float time, Bundle ab)
{
    public string name { get; } = name;

    /// <summary>Idle seconds until it is closed; 0 keeps it open.</summary>
    public float time { get; } = time;

    public Bundle ab { get; } = ab;
    public float passTime { get; set; }
}

/// <summary>Closes bundles that nobody has asked for in a while. What was loaded from them stays.</summary>
public sealed class ABCacheTimer : Singleton<ABCacheTimer>
{
    readonly Dictionary<string, ABCache> abs = [];
    readonly List<string> dels = [];

    /// <summary>Of two with one name the later one is closed.</summary>
    public void AddABCache(ABCache cache)
    {
        if (abs.TryAdd(cache.name, cache)) return;
        MDebug.LogError("ABCacheTimer has same ABCache, Unloaded new assetbundle");
        cache.ab.Unload(false);
    }

    public void ResetABTime(string name)
    {
        if (abs.TryGetValue(name, out ABCache? cache)) cache.passTime = 0;
        else MDebug.Log("This ABTimer is null:" + name);
    }

    /// <summary>Once a frame in the lobby and in matches. A slowed down match counts no slower.</summary>
    public void Process()
    {
        foreach (ABCache cache in abs.Values)
        {
            cache.passTime += Clock.RealFrameTime;
            if (cache.time != 0 && cache.passTime >= cache.time) dels.Add(cache.name);
        }
        foreach (string name in dels) Remove(name);
        dels.Clear();
    }

    public void Remove(string name)
    {
        if (!abs.Remove(name, out ABCache? cache)) return;
        cache.ab.Unload(false);
        ResManager.Instance.RemoveResource(name);
    }

    /// <summary>Forgets them without closing them.</summary>
    public void Clear() => abs.Clear();
}
