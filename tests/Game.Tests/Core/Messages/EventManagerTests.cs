using System;
using System.Collections.Generic;
using DravGame;
using Engine.Scenes;
using Game.Tests.Battle;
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

    /// <summary>
    /// Scripts know only the ids of events. An event that code or a script sends reaches the handlers of both, in the order of registration.
    /// </summary>
    [Fact]
    public void TypedAndUntypedHandlersHearTheSame()
    {
        using var match = new Match(false);
        match.Start();
        var calls = new List<string>();
        Action<int, int> typed = (to, from) => calls.Add($"{from}>{to}");
        BattleEngine.RegisterEvent(BattleEvent.MainPlayerSwapItem, message => calls.Add($"{message.GetParam<int>(0)} {message.GetParam(2)}"));
        BattleEvents.MainPlayerSwapItem.Register(typed);
        BattleEvents.MainPlayerSwapItem.Trigger(1, 2);
        BattleEngine.TriggerEvent(BattleEvent.MainPlayerSwapItem, 3, 4);
        BattleEvents.MainPlayerSwapItem.Unregister(typed);
        BattleEvents.MainPlayerSwapItem.Trigger(5, 6);

        Assert.Equal(["1 ", "2>1", "3 ", "4>3", "5 "], calls);
    }

    [Fact]
    public void AnEventCostsNoMemory()
    {
        using var match = new Match(false);
        match.Start();
        int heard = 0;
        BattleEvents.MainPlayerSwapItem.Register((to, from) => heard += to - from);
        BattleEvents.MainPlayerSwapItem.Trigger(2, 1);
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 1000; i++) BattleEvents.MainPlayerSwapItem.Trigger(2, 1);
        Assert.Equal((0, 1001), (GC.GetAllocatedBytesForCurrentThread() - before, heard));
    }

    [Fact]
    public void AFailingHandlerDoesNotStopTheOthers()
    {
        using var match = new Match(false);
        match.Run.Expect("broken");
        match.Start();
        var panel = new SceneObject("Panel").Add<BrokenPanel>();
        int reached = 0;
        BattleEngine.RegisterEvent(BattleEvent.BattleStarted, static _ => throw new InvalidOperationException("broken script"));
        BattleEvents.BattleStarted.Register(() => reached++);

        BattleEvents.BattleStarted.Trigger();
        BattleEngine.TriggerEvent(BattleEvent.BattleStarted);
        panel.Object.DestroyNow();
        BattleEvents.BattleStarted.Trigger();
        Assert.Equal((2, 3), (panel.Calls, reached));
    }

    sealed class BrokenPanel : SceneComponent
    {
        public int Calls { get; private set; }

        public override void OnCreated() => BattleEvents.BattleStarted.Register(Fail);

        void Fail()
        {
            Calls++;
            throw new InvalidOperationException("broken");
        }
    }
}
