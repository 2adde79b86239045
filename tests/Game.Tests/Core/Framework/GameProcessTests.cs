using System;
using System.Collections.Generic;
using DravGame.Framework;
using Xunit;

namespace Game.Tests.Core.Framework;

public sealed class GameProcessTests : IDisposable
{
    readonly List<string> calls = [];
    readonly GameProcessManager manager = GameProcessManager.Instance;

    sealed class Process(string name, List<string> calls, Action? update = null) : GameProcess
    {
        public override void OnInit()
        {
            base.OnInit();
            calls.Add(name + " init");
        }

        public override void OnUpdate(float deltaTime)
        {
            calls.Add(name);
            update?.Invoke();
        }

        public override void OnExit() => calls.Add(name + " exit");
    }

    public void Dispose() => StaticState.Reset();

    [Fact]
    public void AProcessIsTickedUntilItEnds()
    {
        Process first = null!, second = null!, late = new("late", calls);
        first = new Process("first", calls, () => manager.AttachProcess(late));
        second = new Process("second", calls, () =>
        {
            first.Exit();
            second.Exit();
        });
        manager.AttachProcess(first);
        manager.AttachProcess(second);
        manager.AttachProcess(first);
        manager.Update(0.1f);
        Assert.Equal(["first init", "second init", "first", "late init", "second", "second exit"], calls);

        calls.Clear();
        manager.Update(0.1f);
        late.Pause();
        manager.Update(0.1f);
        Assert.Equal(["first exit", "late"], calls);
        Assert.Same(late, manager.GetProcess<Process>());
    }

    [Fact]
    public void AbortedProcessesEndWithoutAnotherCallEvenWhenOneOfThemAborts()
    {
        manager.AttachProcess(new Process("first", calls, manager.AbortAllProcesses));
        manager.AttachProcess(new Process("second", calls));
        manager.Update(0.1f);
        manager.Update(0.1f);
        Assert.Equal(["first init", "second init", "first"], calls);
    }
}
