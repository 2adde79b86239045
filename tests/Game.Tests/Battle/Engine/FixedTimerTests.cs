using System;
using System.Collections.Generic;
using System.Linq;
using DravGame;
using DravGame.Framework;
using Xunit;

namespace Game.Tests.Battle;

public sealed class FixedTimerTests : IDisposable
{
    /// <summary>Seconds of a frame: 0.066.</summary>
    static readonly VFixedPoint frame = VFixedPoint.FromBinary(4325);

    readonly FixedTimerMgr timers = new();
    readonly List<int> calls = [];
    int update = -1;

    public void Dispose() => StaticState.Reset();

    /// <summary>The rows hold: delay, hold and interval in raw values, then the updates in which the timer calls.</summary>
    [Theory]
    [InlineData(65536, 0, -1, new[] { 16 })]
    [InlineData(0, -1, 32768, new[] { 0, 8, 16, 23, 31, 38, 46, 54 })]
    [InlineData(0, 4325 * 2, 0, new[] { 0, 1, 2 })]
    [InlineData(0, 4325, 2000, new[] { 0, 1 })]
    [InlineData(0, 65536, 66000, new[] { 0 })]
    [InlineData(4325 * 50, -1, 2163, new[] { 50, 51, 52, 52, 53, 53, 54, 54 })]
    public void TimersCallInTheSameUpdatesOnEveryClient(long delay, long hold, long interval, int[] expected)
    {
        timers.SetTimer(Note, VFixedPoint.FromBinary(delay), VFixedPoint.FromBinary(hold), VFixedPoint.FromBinary(interval));
        Run(55);
        Assert.Equal(expected, calls);
    }

    /// <summary>
    /// A timer that clears itself sets so many new timers that one of them gets its pooled record. The cleared timer must not go on in that record.
    /// </summary>
    [Fact]
    public void ATimerClearedInItsOwnCallIsOver()
    {
        int own = 0;
        own = timers.SetTimer(VFixedPoint.Zero, () =>
        {
            Note();
            timers.Clear(ref own);
            for (int i = 0; i < FixedTimerMgr.InitialPoolSize; i++) timers.SetTimer(frame * 3, Note);
        }, VFixedPoint.FromBinary(1000), true);
        Run(10);
        Assert.Equal([0, .. Enumerable.Repeat(3, FixedTimerMgr.InitialPoolSize)], calls);
        Assert.Equal(0, own);
    }

    [Fact]
    public void TimersRunInTheOrderOfTheirSettingAndPastFailures()
    {
        using var log = new LogLines();
        timers.SetTimer(VFixedPoint.Zero, () => timers.SetTimer(VFixedPoint.Zero, () => calls.Add(3)));
        timers.SetTimer(VFixedPoint.Zero, () => throw new InvalidOperationException("broken"));
        timers.SetTimer(VFixedPoint.Zero, () => calls.Add(2));
        Run(3);
        Assert.Equal([2, 3], calls);
        Assert.Single(log);
    }

    void Note() => calls.Add(update);

    void Run(int updates)
    {
        for (int i = 0; i < updates; i++)
        {
            update++;
            timers.OnUpdate(frame);
        }
    }
}
