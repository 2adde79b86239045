using System.Collections.Generic;
using Engine.Content;

namespace DravGame.Framework;

/// <summary>An open asset bundle with the time since its last use.</summary>
public sealed class ABCache(string name, float time, Bundle ab)
{
    public string name { get; } = name;

    /// <summary>Seconds without use after which the asset bundle is closed; 0 keeps it open.</summary>
    public float time { get; } = time;

    public Bundle ab { get; } = ab;
    public float passTime { get; set; }
}

/// <summary>Closes asset bundles that have not been used for a while. Assets loaded from them stay loaded.</summary>
public sealed class ABCacheTimer : Singleton<ABCacheTimer>
{
    readonly Dictionary<string, ABCache> abs = [];
    readonly List<string> dels = [];

    /// <summary>
    /// Registers an open asset bundle, to close it after a time without use. If one of that name is already registered, the new one is closed.
    /// </summary>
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

    /// <summary>Closes the asset bundles that have not been used for too long. Called once per frame in the lobby and in matches.</summary>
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

    /// <summary>Forgets all open asset bundles without closing them.</summary>
    public void Clear() => abs.Clear();
}
