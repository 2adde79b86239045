using System;
using DravGame;
using DravGame.Framework;
using Xunit;

namespace Game.Tests.Core.Framework;

/// <summary>Checks that calls which every frame makes many times allocate nothing after their first runs.</summary>
public sealed class AllocationTests : IDisposable
{
    public void Dispose() => StaticState.Reset();

    [Fact]
    public void MessagesAllocateNothing()
    {
        MessageManager.RegistMessage(MessageLocal.BAG_USE, static _ => MessageManager.DispatchMessage(MessageLocal.BAG_SELL));
        Assert.Equal(0, Allocated(() => MessageManager.DispatchMessage(MessageLocal.BAG_USE, this)));
    }

    [Fact]
    public void EventsAllocateNothing()
    {
        var events = new EventManager();
        events.RegisterEvent(1, _ => events.Trigger(2, null, null, null, null, null));
        Assert.Equal(0, Allocated(() => events.Trigger(1, this, null, null, null, null)));
    }

    [Fact]
    public void TimersAllocateNothing()
    {
        var timers = new TimerMgr();
        DravGame.Timer.EventHandler renew = null!;
        renew = () => timers.Wait(0.1f, renew);
        renew();
        Assert.Equal(0, Allocated(() => timers.OnUpdate(0.1f)));
    }

    static long Allocated(Action call)
    {
        for (int i = 0; i < 100; i++) call();
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 100; i++) call();
        return GC.GetAllocatedBytesForCurrentThread() - before;
    }
}
