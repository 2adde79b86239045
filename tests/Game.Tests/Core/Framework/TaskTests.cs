using System;
using System.Collections;
using System.Collections.Generic;
using DravGame.Framework;
using Engine.Basics;
using Engine.Running;
using Xunit;

namespace Game.Tests.Core.Framework;

public sealed class TaskTests : IDisposable
{
    readonly Headless run = Headless.Start();
    readonly List<string> calls = new();

    public void Dispose()
    {
        run.Dispose();
        StaticState.Reset();
    }

    [Fact]
    public void ADelayCountsFromTheNextFrameAndThenTellsItsEnd()
    {
        TaskManager.CreateDelayTask(2, Note, "call", true, End);
        for (int i = 0; i < 12; i++) run.Frames(1, 0.25f);
        Assert.Equal(["call 2.25", "end False 2.25"], calls);
    }

    [Fact]
    public void AStoppedTaskEndsWhenItsWaitIsOver()
    {
        Task task = TaskManager.CreateDelayTask(1, Note, "call", true, End);
        run.Frames(1, 0.25f);
        task.Stop();
        for (int i = 0; i < 6; i++) run.Frames(1, 0.25f);
        Assert.Equal(["end True 1.25"], calls);
    }

    [Fact]
    public void APausedTaskDoesNotAdvance()
    {
        Task task = TaskManager.CreateTask(Count(), true);
        run.Frames(1, 0.25f);
        task.Pause();
        run.Frames(1, 0.25f);
        run.Frames(1, 0.25f);
        task.UnPause();
        run.Frames(1, 0.25f);
        Assert.Equal(["step 0.25", "step 1"], calls);
    }

    IEnumerator Count()
    {
        while (true)
        {
            Note("step");
            yield return null;
        }
    }

    void Note(string what) => calls.Add($"{what} {Clock.GameTime}");
    void End(bool manual) => Note($"end {manual}");
}
