using System;
using System.Collections.Generic;
using DravGame;
using Xunit;

namespace Game.Tests.Core.Messages;

public class EventManagerTests
{
    [Fact]
    public void EventsReachTheirHandlersUntilAllAreDropped()
    {
        var events = new EventManager();
        var calls = new List<string>();
        MessageFunc second = msg => calls.Add($"second {msg.GetParam(0)}");
        events.RegisterEvent(1, msg =>
        {
            events.Trigger(2, "inner", null, null, null, null);
            calls.Add($"first {msg.GetParam(0)}");
        });
        events.RegisterEvent(1, second);
        events.RegisterEvent(2, second);

        events.Trigger(1, "outer", null, null, null, null);
        events.UnregsiterEvent(1, second);
        events.UnregsiterEvent(2, second);
        events.Trigger(1, "again", null, null, null, null);
        events.UnregisterAll();
        events.Trigger(1, "never", null, null, null, null);

        Assert.Equal(["second inner", "first outer", "second outer", "first again"], calls);
    }

    [Fact]
    public void AbsentHandlersAreReported()
    {
        using var lines = new LogLines();
        var events = new EventManager();
        events.RegisterEvent(7, null);
        events.UnregsiterEvent(7, null);

        Assert.Equal(["register event 7 failed, func is null", "unregister event 7 failed, func is null"], lines);
    }

    [Fact]
    public void AFailureReachesTheSender()
    {
        var events = new EventManager();
        bool reached = false;
        events.RegisterEvent(1, _ => throw new InvalidOperationException());
        events.RegisterEvent(1, _ => reached = true);

        Assert.Throws<InvalidOperationException>(() => events.Trigger(1, null, null, null, null, null));
        Assert.False(reached);
    }
}
