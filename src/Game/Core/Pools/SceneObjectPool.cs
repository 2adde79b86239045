using System;
using System.Collections.Generic;

namespace DravGame;

/// <summary>
/// Pool for the copies of one template. Idle copies are deactivated and reused oldest first. The pool always grows on demand:
/// its maximum is only shown in the report.
/// </summary>
public sealed class SceneObjectPool
{
    readonly Queue<SceneObject> unspawnObjects;
    readonly List<SceneObject> allObjects;
    readonly Placement parent;

    public SceneObjectPool(string name, SceneObject? template, int capacity, int maxCount, SceneObject parent)
    {
        if (capacity < 1) MDebug.LogError("SceneObjectPool _iInitialCapcity < 1 : " + name);
        Name = name;
        Template = template;
        InitialCapcity = Math.Max(capacity, 1);
        MaxCount = maxCount;
        this.parent = parent.Placement;
        unspawnObjects = new Queue<SceneObject>(InitialCapcity);
        allObjects = new List<SceneObject>(InitialCapcity);
        ReleaseFunction = UnSpawn;
        AddPools(InitialCapcity);
    }

    public string Name { get; }
    public SceneObject? Template { get; set; }
    public int InitialCapcity { get; set; }
    public int MaxCount { get; }
    public int MaxActiveCount { get; private set; }

    /// <summary>Game time, in seconds, at which the pool was last requested.</summary>
    public float LastUseTime { get; set; }

    public PoolCtrl.ReleaseFunc ReleaseFunction { get; }

    /// <summary>True when the parent of the pooled objects has been destroyed.</summary>
    public bool IsLost => parent.IsDestroyed;

    public int GetAllCount() => allObjects.Count;
    public int GetActiveCount() => allObjects.Count - unspawnObjects.Count;

    public void AddPools(int count)
    {
        if (count < 1) Report("AddPools _iCount <= 0 : ");
        for (int i = 0; i < count; i++)
        {
            SceneObject idle = AddPool(Vec3.Zero, Quat.Identity);
            unspawnObjects.Enqueue(idle);
            idle.Active = false;
        }
    }

    public SceneObject Spawn(Vec3 position, Quat rotation)
    {
        SceneObject? spawned = TakeIdle();
        if (spawned is null) spawned = AddPool(position, rotation);
        else
        {
            spawned.Placement.Position = position;
            spawned.Placement.Rotation = rotation;
        }
        spawned.Active = true;
        MaxActiveCount = Math.Max(MaxActiveCount, GetActiveCount());
        return spawned;
    }

    public void UnSpawnAll()
    {
        for (int i = 0; i < allObjects.Count; i++)
        {
            if (allObjects[i].IsDestroyed) Report($"UnSpawnAll kObject == null : {i} : ");
            else if (allObjects[i].ActiveInScene) UnSpawn(allObjects[i]);
        }
        ForgetDestroyed();
    }

    /// <summary>Destroys the idle objects above a share of the pool's initial capacity. A pool with only a few idle objects keeps them all.</summary>
    public void GC(bool isImmediate)
    {
        // Pooled objects that other code has destroyed are removed from the pool. They would count as in use for ever, so the pool would never be released.
        if (allObjects.Exists(static o => o.IsDestroyed))
        {
            Report("Dequeue == null : ");
            ForgetDestroyed();
        }
        int keep = (int)(InitialCapcity * PoolManager.GCInitialCapcityK);
        int excess = unspawnObjects.Count - keep;
        if (excess < 1 || unspawnObjects.Count <= PoolManager.GCObjectLimit) return;
        for (; excess > 0 && unspawnObjects.Count > 0; excess--)
        {
            SceneObject idle = unspawnObjects.Dequeue();
            allObjects.Remove(idle);
            End(idle, isImmediate);
        }
    }

    /// <summary>Destroys all objects of the pool; the next request fills it again.</summary>
    public void ClearAll(bool isImmediate)
    {
        unspawnObjects.Clear();
        foreach (SceneObject pooled in allObjects) End(pooled, isImmediate);
        allObjects.Clear();
    }

    public string GetInfo() => $"Name[{Name}] All[{GetAllCount()}] Active[{GetActiveCount()}] \n                " +
        $"MaxActive[{MaxActiveCount}] Initial[{InitialCapcity}] UserMax[{MaxCount}] LastUse[{Clock.GameTime - LastUseTime}]";

    SceneObject AddPool(Vec3 position, Quat rotation)
    {
        SceneObject made = SceneObject.Copy(Template.Live()!, null, position, rotation);
        made.Placement.SetParent(parent);
        allObjects.Add(made);
        return made;
    }

    /// <summary>Takes the oldest idle object. Null when there is none, or when that object has been destroyed elsewhere.</summary>
    SceneObject? TakeIdle()
    {
        if (!unspawnObjects.TryDequeue(out var idle) || !idle.IsDestroyed) return idle;
        Report("Dequeue == null : ");
        allObjects.Remove(idle);
        return null;
    }

    bool UnSpawn(SceneObject spawned)
    {
        if (unspawnObjects.Contains(spawned))
        {
            Report("Object has been UnSpawn : ");
            return false;
        }
        unspawnObjects.Enqueue(spawned);
        if (!spawned.IsDestroyed) spawned.Active = false;
        return true;
    }

    void ForgetDestroyed()
    {
        allObjects.RemoveAll(static o => o.IsDestroyed);
        for (int i = unspawnObjects.Count; i > 0; i--)
        {
            SceneObject idle = unspawnObjects.Dequeue();
            if (!idle.IsDestroyed) unspawnObjects.Enqueue(idle);
        }
    }

    void Report(string what) => MDebug.LogError("Pool", what + GetInfo());

    static void End(SceneObject pooled, bool immediately)
    {
        if (immediately) pooled.DestroyNow();
        else pooled.Destroy();
    }
}
