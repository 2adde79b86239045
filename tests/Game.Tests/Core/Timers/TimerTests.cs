using System;
using System.Collections.Generic;
using System.Linq;
using DravGame;
using Xunit;

namespace Game.Tests.Core.Timers;

public class TimerTests
{
    /// <summary>Each digit of the expected text is the number of a timer's calls in one update. A bar follows the update in which the timer ends.</summary>
    [Theory]
    [InlineData(1, 0, -1, 0.3f, "00001|0")]
    [InlineData(0, 0, -1, 0.3f, "1|0")]
    [InlineData(0, 1, -1, 0.3f, "11111|0")]
    [InlineData(0, 1, 0.5f, 0.25f, "10101|0")]
    [InlineData(0, 1.2f, 0.5f, 0.25f, "10101000")]
    [InlineData(0, -1, 0.5f, 1, "1222")]
    public void ATimerFiresAndEndsOnTheRightUpdates(float delay, float hold, float interval, float step, string expected)
    {
        int firings = 0;
        string end = "", seen = "";
        var timer = new DravGame.Timer(delay, hold, interval) { EventUpdate = () => firings++, EventEnd = () => end = "|" };
        foreach (char _ in expected.Where(char.IsDigit))
        {
            firings = 0;
            end = "";
            timer.Update(step);
            seen += firings + end;
        }
        Assert.Equal(expected, seen);
    }

    [Fact]
    public void ATimerManagerCallsItsTimersInOrderAndDropsEndedOnes()
    {
        var manager = new TimerMgr();
        var calls = new List<string>();
        manager.Wait(0, () =>
        {
            calls.Add("a");
            manager.Wait(0, "c", name => calls.Add((string)name!));
        });
        manager.Wait(0, () => throw new Exception("lost"));
        manager.Wait(0, () => calls.Add("b"));
        using var lines = new LogLines();

        manager.OnUpdate(0.1f);
        Assert.Equal(4, manager.GetCount());
        manager.OnUpdate(0.1f);

        Assert.Equal(["a", "b", "c"], calls);
        Assert.Equal(0, manager.GetCount());
        Assert.Equal(["EventUpdate error:lost"], lines);
    }

    [Fact]
    public void AStoppedTimerGivesNoticeOnlyToItsOwnCallback()
    {
        int ends = 0;
        var manager = new TimerMgr();
        DravGame.Timer outside = manager.Wait(0, -1, () => { });
        outside.EventEnd += () => ends++;
        DravGame.Timer inside = null!;
        inside = manager.Wait(0, -1, () => inside.Stop());
        inside.EventEnd += () => ends += 10;

        outside.Stop();
        manager.OnUpdate(0.1f);
        Assert.Equal(10, ends);
    }

    [Fact]
    public void ClearingFromATimeOnKeepsEarlierTimers()
    {
        var manager = new TimerMgr();
        string calls = "";
        foreach (float delay in new[] { 0.4f, 0.5f, 0.6f }) manager.Wait(delay, delay, d => calls += d);
        manager.Clear(0.5f);
        for (int i = 0; i < 9; i++) manager.OnUpdate(0.1f);
        Assert.Equal("0.4", calls);
    }

    [Fact]
    public void ATimerThatRemovesItselfDoesNotFireInItsNextLife()
    {
        var manager = new TimerMgr();
        int wrong = 0;
        // More timers than the pool holds, so that the removed timer would be the next one handed out.
        for (int i = 0; i < 67; i++) manager.Wait(100, () => { });
        DravGame.Timer first = null!;
        first = manager.Wait(0, () =>
        {
            manager.Clear(first);
            manager.Wait(50, null, _ => wrong++);
        });
        manager.OnUpdate(0.1f);
        Assert.Equal(0, wrong);
    }

    [Fact]
    public void ALerpRunsFromZeroToOne()
    {
        var steps = new List<object?>();
        var lerp = new LerpTimer(0, 1, 1, steps.Add);
        while (!lerp.IsFinish()) lerp.Update(0.375f);
        Assert.Equal([0f, 0.375f, 0.75f, 1f], steps);
    }

    [Fact]
    public void AShakeDiesAway()
    {
        var offsets = new List<float>();
        var shake = new ShakeTimer(0, 2, 2, 1.25f, -4, offsets.Add);
        for (int i = 0; i < 8; i++) shake.Update(0.1f);

        Assert.Equal(MathF.Sin(0.1f * 1.25f * MathF.Tau) * 1.2f, offsets[1], 5);
        Assert.NotEqual(0, offsets[3]);
        Assert.All(offsets.Skip(5), offset => Assert.Equal(0, offset));
    }
}
