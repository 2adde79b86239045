using System;
using System.Collections.Generic;
using System.Linq;
using DravGame.Framework;
using Engine.Basics;
using Engine.Running;
using Engine.Scenes;
using Ombe;
using Xunit;

namespace Game.Tests.Core.Timers;

public sealed class TimedCallTests : IDisposable
{
    readonly Headless run = Headless.Start();
    readonly List<string> calls = new();

    public void Dispose()
    {
        run.Dispose();
        StaticState.Reset();
    }

    [Fact]
    public void TheLatestComponentIsTheSingleOne()
    {
        Assert.Null(TimerMgr.Instance);
        TimerMgr a = new SceneObject("a").Add<TimerMgr>(), b = new SceneObject("b").Add<TimerMgr>();
        Assert.Same(b, TimerMgr.Instance);
        a.DestroyNow();
        Assert.Same(b, TimerMgr.Instance);
        b.DestroyNow();
        Assert.Null(TimerMgr.Instance);
    }

    [Fact]
    public void EventsFireOnFramesAndCountFromThem()
    {
        TimerMgr manager = new SceneObject("timers").Add<TimerMgr>();
        manager.RegistTimer(new TimerEvent(Tell("endless"), 1, -1, 0));
        manager.RegistTimer(new TimerEvent(Tell("once"), 1, 1, 2));
        TimerEvent stopped = manager.RegistTimer(Tell("never"), 1, 5);
        stopped.Stop();
        for (int i = 0; i < 9; i++) run.Frames(1, 0.25f);

        Assert.Equal(["endless 0.25", "endless 1.25", "once 2", "endless 2.25"], calls);
    }

    [Fact]
    public void AFailingTimedCallDoesNotStopTheNext()
    {
        TimerMgr manager = new SceneObject("timers").Add<TimerMgr>();
        run.Expect("broken");
        manager.RegistTimer(() => throw new InvalidOperationException("broken"), 0, -1);
        manager.RegistTimer(Tell("behind"), 0.25f, -1);
        run.Frames(2, 0.25f);
        Assert.Equal(["behind 0.25", "behind 0.5"], calls);
        Assert.Equal(2, run.Log.Count(line => line.Contains("broken")));
    }

    [Fact]
    public void AScriptGetsItsTimedCallAndAFailingOneDoesNotStopTheNext()
    {
        run.Expect("nil");
        var host = new ScriptCalls();
        Kessbar.Util.Host = host;
        TimerMgr manager = new SceneObject("timers").Add<TimerMgr>();
        var scripted = new LuaTimerEvent("ChestCtrl", "Count", 1, 1, 0);
        manager.RegistTimer(scripted);
        manager.RegistTimer(new LuaTimerEvent(_ => throw new InvalidOperationException("nil"), 1, 1, 0));
        manager.RegistTimer(Tell("behind"), 1, 1);
        run.Frames(1, 0.25f);

        Assert.Equal(["ChestCtrl.Count"], host.Names);
        Assert.Same(scripted, host.LastArgument);
        Assert.Equal(["behind 0.25"], calls);
    }

    [Fact]
    public void RemovalFromLongListsMovesTheLastElement()
    {
        var longer = new List<int> { 1, 2, 3, 4, 5 };
        Assert.True(longer._Remove(2));
        Assert.False(longer._Remove(2));
        longer._Swap(0, 4);
        Assert.Equal([1, 5, 3, 4], longer);

        var shorter = new List<int> { 1, 2 };
        shorter._Remove(1);
        Assert.Equal([2], shorter);
    }

    _D_Void Tell(string name) => () => calls.Add($"{name} {Clock.GameTime}");
}
