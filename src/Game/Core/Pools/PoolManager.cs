using System.Collections.Generic;
using DravGame.Framework;
using Pellmar;

namespace DravGame;

/// <summary>
/// Pools of the scene objects that come and go in a match: unused objects are deactivated instead of destroyed. Pools that have
/// not been used for a while are released.
/// </summary>
public sealed class PoolManager : Singleton<PoolManager>
{
    public static bool GCActive, GCImmediately;
    public static int GCThreshold, GCMostAtATime, GCObjectLimit;
    public static float GCInterval, GCLastUseTimeLimit, GCInitialCapcityK;

    /// <summary>Number of pools that counts as too many in the report on pools. It limits nothing.</summary>
    public static int PoolMaxCount;

    /// <summary>Number of objects in one pool that counts as too many in the report on pools. It limits nothing.</summary>
    public static int PoolObjectMaxCount;

    public static bool PreLoadBaseDebug;

    // Whether the pools for each kind of object are filled before its first use. The battle scene loader sets these switches for each map.
    public static bool PreLoadCharacterActor, PreLoadCharacterSkill, PreLoadItem, PreLoadSceneObj, PreLoadCeremony;

    readonly Dictionary<string, SceneObjectPool> pools = new();
    readonly List<string> releaseList = new();
    SceneObject? poolRoot;
    float lastGCTime;

    static PoolManager()
    {
        UseDefaults();
        StaticState.OnReset(UseDefaults);
    }

    /// <summary>Reads the settings of the pools from the constant table.</summary>
    public void Init()
    {
        GCActive = GameConst.PoolTrims.IsOn;
        GCImmediately = GameConst.PoolTrimsAtOnce.IsOn;
        GCThreshold = GameConst.PoolTrimCount.Whole;
        GCInterval = GameConst.PoolTrimInterval.Number;
        GCLastUseTimeLimit = GameConst.PoolIdleTime.Number;
        GCMostAtATime = GameConst.PoolMostReleased.Whole;
        GCInitialCapcityK = GameConst.PoolKeptShare.Number;
        GCObjectLimit = GameConst.PoolKeptObjects.Whole;
        PoolMaxCount = GameConst.PoolReportCount.Whole;
        PoolObjectMaxCount = GameConst.PoolReportObjects.Whole;
    }

    /// <summary>
    /// Returns the pool with the given name, or creates it with <paramref name="count"/> objects. An existing pool that has no more objects than that is
    /// enlarged to <paramref name="count"/> + 1. Without a template, the name is the path of the resource to copy; null if there is no such resource.
    /// </summary>
    public SceneObjectPool? CreatePool(string name, SceneObject? template, int count = 1, int maxCount = 0,
        SceneObject? parent = null)
    {
        if (!pools.TryGetValue(name, out var pool))
        {
            template = template.Live() ?? Load(name, "11 : ");
            if (template is null) return null;
            pool = new SceneObjectPool(name, template, count, maxCount, parent.Live() ?? Root());
            pools.Add(name, pool);
        }
        else
        {
            if (pool.Template.Live() is null) pool.Template = template.Live() ?? Load(name, "22: ");
            if (pool.GetAllCount() <= count)
            {
                pool.InitialCapcity = count + 1;
                pool.AddPools(pool.InitialCapcity - pool.GetAllCount());
            }
        }
        pool.LastUseTime = Clock.GameTime;
        return pool;
    }

    /// <summary>Takes an object from a pool, places and activates it, and returns its initialised component.</summary>
    public T? Create<T>(string name, SceneObject? template, Vec3 position, Quat rotation, SceneObject? parent = null,
        int poolCount = 1, int maxCount = 0) where T : PoolCtrl, new()
    {
        if (CreatePool(name, template, poolCount, maxCount, parent) is not { } pool)
        {
            MDebug.LogError("Pool", "CreatePool == null : " + name);
            return null;
        }
        SceneObject spawned = pool.Spawn(position, rotation);
        T component = spawned.Get<T>() ?? spawned.Add<T>();
        component.SetReleaseFunc(pool.ReleaseFunction);
        component.Initialize();
        return component;
    }

    public SceneObjectPool? GetPool(string name) => pools.GetValueOrDefault(name);
    public Dictionary<string, SceneObjectPool> GetPools() => pools;
    public int GetCount() => pools.Count;

    public void Clear(bool isImmediate)
    {
        foreach (var pool in pools.Values) pool.ClearAll(isImmediate);
        pools.Clear();
    }

    public void Clear(bool isImmediate, string name)
    {
        if (pools.Remove(name, out var pool)) pool.ClearAll(isImmediate);
    }

    /// <summary>Returns all objects that are in use to their pools; the pools stay.</summary>
    public void Release()
    {
        foreach (var pool in pools.Values) pool.UnSpawnAll();
    }

    /// <summary>Removes the pools whose parent object was destroyed with its scene, together with all their objects.</summary>
    public void ForgetLost()
    {
        foreach (var pool in pools.Values)
            if (pool.IsLost) Clear(true, pool.Name);
    }

    /// <summary>Releases unused pools every <see cref="GCInterval"/> seconds of game time. Called in each logic tick.</summary>
    public void OnUpdate(float deltaTime)
    {
        if (!GCActive || pools.Count <= GCThreshold || Clock.GameTime - lastGCTime < GCInterval) return;
        lastGCTime = Clock.GameTime;
        GCPool(GCLastUseTimeLimit);
    }

    /// <summary>Releases all pools without an object in use, and trims the others.</summary>
    public void GCNow() => GCPool(0);

    public string GetPoolManagerInfo() => $"""
        Pools[{pools.Count}]
        GCActive[{GCActive}]
        GCImmediately[{GCImmediately}]
        GCThreshold[{GCThreshold}]
        GCInterval[{GCInterval}]
        GCLastUseTimeLimit[{GCLastUseTimeLimit}]
        GCMostAtATime[{GCMostAtATime}]
        GCInitialCapcityK[{GCInitialCapcityK}]
        GCObjectLimit[{GCObjectLimit}]
        PoolMaxCount[{PoolMaxCount}]
        PoolObjectMaxCount[{PoolObjectMaxCount}]
        """;

    /// <param name="gcTime">Seconds without use after which a pool may be released; 0 releases all unused pools at once.</param>
    void GCPool(float gcTime)
    {
        bool all = gcTime == 0;
        int threshold = all ? 0 : GCThreshold, most = all ? 999 : GCMostAtATime;
        bool immediately = all || GCImmediately;
        releaseList.Clear();
        foreach (var pool in pools.Values)
        {
            // Up to GCMostAtATime + 1 pools are released, because the last comparison is <= and not <.
            if (pools.Count - releaseList.Count > threshold && pool.GetActiveCount() == 0
                && Clock.GameTime - pool.LastUseTime > gcTime && releaseList.Count <= most)
            {
                releaseList.Add(pool.Name);
                pool.ClearAll(immediately);
            }
            else pool.GC(immediately);
        }
        foreach (string name in releaseList) pools.Remove(name);
    }

    SceneObject Root() => poolRoot = poolRoot.Live() ?? World.Find("PoolRoot") ?? new SceneObject("PoolRoot");

    static SceneObject? Load(string name, string place)
    {
        var template = TemplateHelper.RmResourcesLoadByFullPath<SceneObject>(name);
        if (template is null) MDebug.LogError("Pool", $"TemplateHelper.RMResourcesLoad == null {place}{name}");
        return template;
    }

    static void UseDefaults()
    {
        GCActive = PreLoadCharacterActor = PreLoadCharacterSkill = PreLoadItem = PreLoadSceneObj = PreLoadCeremony = true;
        GCImmediately = PreLoadBaseDebug = false;
        GCThreshold = 150;
        GCInterval = 30;
        GCLastUseTimeLimit = 90;
        GCMostAtATime = 5;
        GCInitialCapcityK = 1;
        GCObjectLimit = 5;
        PoolMaxCount = 300;
        PoolObjectMaxCount = 200;
    }
}
