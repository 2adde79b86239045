using System;
using System.Linq;
using DravGame;
using DravGame.Framework;
using Engine.Basics;
using Engine.Running;
using Engine.Scenes;
using Xunit;

namespace Game.Tests.Core.Pools;

public sealed class ScenePoolTests : IDisposable
{
    readonly SceneObject template = Template("Crate");
    readonly PoolManager pools = PoolManager.Instance;

    public void Dispose() => StaticState.Reset();

    [Fact]
    public void RequestsGrowAPoolToOneMoreThanAsked()
    {
        SceneObjectPool pool = pools.CreatePool("a", template, 5)!;
        Assert.Equal(5, pool.GetAllCount());
        for (int i = 0; i < 2; i++)
        {
            Assert.Same(pool, pools.CreatePool("a", null, 5));
            Assert.Equal((6, 6), (pool.GetAllCount(), pool.InitialCapcity));
        }
    }

    [Fact]
    public void ObjectsComeReadyAndGoBackOnce()
    {
        using var log = new LogLines();
        var place = new Vec3(1, 2, 3);
        PoolCtrl first = pools.Create<PoolCtrl>("a", template, place, Quat.Identity)!;
        PoolCtrl second = pools.Create<PoolCtrl>("a", template, place, Quat.Identity)!;
        SceneObjectPool pool = pools.GetPool("a")!;
        Assert.Equal((place, "Crate", "PoolRoot"), (second.Placement.Position, second.Name, second.Placement.Parent!.Name));
        Assert.True(first.IsInitialized() && first.Object.Active);
        Assert.Empty(log);

        first.Release();
        Assert.False(first.Object.Active);
        first.Release();
        Assert.False(pool.ReleaseFunction(first.Object));
        Assert.Equal(["Release error!", "#Pool# Object has been UnSpawn : " + pool.GetInfo()], log);

        Assert.Same(first, pools.Create<PoolCtrl>("a", null, default, Quat.Identity));
        Assert.Equal(2, pool.MaxActiveCount);
    }

    [Fact]
    public void APoolReportsAndForgetsObjectsThatOthersDestroyed()
    {
        using var log = new LogLines();
        SceneObjectPool pool = pools.CreatePool("a", template, 2)!;
        SceneObject idle = pool.Spawn(default, Quat.Identity), used = pool.Spawn(default, Quat.Identity);
        pool.ReleaseFunction(idle);
        idle.DestroyNow();
        Assert.NotSame(idle, pool.Spawn(default, Quat.Identity));
        used.DestroyNow();
        pool.UnSpawnAll();

        Assert.Equal(2, log.Count);
        Assert.StartsWith("#Pool# Dequeue == null : ", log[0]);
        Assert.StartsWith("#Pool# UnSpawnAll kObject == null : 0 : Name[a]", log[1]);
        Assert.Equal((1, 0), (pool.GetAllCount(), pool.GetActiveCount()));
    }

    [Theory]
    [InlineData(3, 8, 3)]
    [InlineData(3, 5, 5)]
    public void TrimmingKeepsTheInitialCapacity(int capacity, int idle, int kept)
    {
        SceneObjectPool pool = pools.CreatePool("a", template, capacity)!;
        var used = Enumerable.Range(0, idle).Select(_ => pool.Spawn(default, Quat.Identity)).ToList();
        used.ForEach(one => pool.ReleaseFunction(one));
        pool.GC(true);
        Assert.Equal(kept, pool.GetAllCount());
    }

    [Theory]
    [InlineData(150, 150)]
    [InlineData(153, 150)]
    [InlineData(160, 154)]
    public void OldPoolsGoOnlyAboveTheThreshold(int count, int left)
    {
        using var run = Headless.Start();
        for (int i = 0; i < count; i++) pools.CreatePool("pool" + i, template);
        run.Frames(1, 29);
        pools.OnUpdate(0);
        run.Frames(1, 62);
        pools.OnUpdate(0);
        pools.OnUpdate(0);
        Assert.Equal(left, pools.GetCount());
    }

    [Fact]
    public void GCNowReleasesEveryPoolThatIsNotInUse()
    {
        using var run = Headless.Start();
        pools.CreatePool("idle", template);
        pools.Create<PoolCtrl>("used", template, default, Quat.Identity);
        run.Frames(1, 1);
        pools.GCNow();
        Assert.Equal(["used"], pools.GetPools().Keys);
    }

    [Fact]
    public void SettingsComeFromTheConstantTable()
    {
        TableConstantScriptable.Use(
            new TableConstant { ID = 34, Value = VFixedPoint.Zero }, new TableConstant { ID = 37, Value = VFixedPoint.One / 2 });
        pools.Init();
        Assert.Equal((false, 0.5f, 150), (PoolManager.GCActive, PoolManager.GCInterval, PoolManager.GCThreshold));
    }

    [Fact]
    public void AMissingResourceMakesNoPool()
    {
        using var log = new LogLines();
        Assert.Null(pools.Create<PoolCtrl>("Nothing", null, default, Quat.Identity));
        Assert.Equal("#Pool# TemplateHelper.RMResourcesLoad == null 11 : Nothing", log[^2]);
        Assert.Equal("#Pool# CreatePool == null : Nothing", log[^1]);
    }

    static SceneObject Template(string name)
    {
        using (Dormancy.Hold()) return new SceneObject(name);
    }
}
