using DravGame;
using Xunit;

namespace Game.Tests.Core.Pools;

public class CommonPoolTests
{
    [Fact]
    public void AnEmptyPoolGrowsByFourAndReusesTheOldestFirst()
    {
        int made = 0;
        var pool = CommonPool.CreatePool(() => new int[++made], 0);

        int[] first = pool.Spawn();
        Assert.Equal((1, 4), (first.Length, made));
        int[] second = pool.Spawn();
        pool.Spawn();
        pool.Spawn();
        pool.Recycle(second);
        pool.Recycle(null);
        pool.Recycle(first);

        Assert.Same(second, pool.Spawn());
        Assert.Same(first, pool.Spawn());
        Assert.Equal(4, made);
    }

    [Fact]
    public void PoolsWithHooksCallThem()
    {
        var pool = CommonPool.Create(() => new Guest(), 1);
        Guest guest = pool.Spawn();
        pool.Recycle(guest);
        pool.Recycle(null);
        pool.Spawn();

        Assert.Equal("in out in ", guest.Diary);
    }

    sealed class Guest : IRecyclable
    {
        public string Diary = "";
        public void OnSpawn() => Diary += "in ";
        public void OnRecycle() => Diary += "out ";
    }
}
