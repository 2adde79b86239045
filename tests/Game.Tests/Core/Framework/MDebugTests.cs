using System;
using DravGame;
using DravGame.Framework;
using Xunit;

namespace Game.Tests.Core.Framework;

public class MDebugTests
{
    [Fact]
    public void OnlyErrorsAreWrittenWithATag()
    {
        using var lines = new LogLines();
        MDebug.LogError("Net", "lost");
        MDebug.Log("Net", "lost");
        MDebug.LogWarning("Net", "lost");
        MDebug.CheckRange(5, 0, 5);
        MDebug.CheckRange(6, 0, 5);
        Assert.Throws<Exception>(() => MDebug.Assert(false, "why"));

        Assert.Equal(["#Net# lost", "range check failed, v: 6, range: 0 - 5", "why"], lines);
    }

    [Fact]
    public void WatchesNestAndNameTheCallerThatEndsThem()
    {
        StaticState.Reset();
        using var lines = new LogLines();
        MDebug.BeginWatch("a");
        MDebug.BeginWatch("quick");
        MDebug.BeginWatch("b");
        MDebug.EndWatch();
        MDebug.EndWatch(60_000);
        MDebug.EndWatch();
        MDebug.EndWatch();

        Assert.Equal(3, lines.Count);
        Assert.Matches(@"^#LogWatch# b file\[MDebugTests.cs\] method\[\w+\] line\[\d+\] TotalMilliseconds\[\d+\]$", lines[0]);
        Assert.StartsWith("#LogWatch# a ", lines[1]);
        Assert.Equal("kStopwatch == null", lines[2]);
    }
}
