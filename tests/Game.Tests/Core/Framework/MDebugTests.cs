using System;
using System.IO;
using DravGame;
using DravGame.Framework;
using Engine.Content;
using Engine.Running;
using Engine.Visuals;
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

    [Theory]
    [InlineData(300, "300.0B")]
    [InlineData(512, "512.0B")]
    [InlineData(600, "0.6K")]
    [InlineData(1 << 20, "1.0M")]
    public void BytesAreToldInShort(long bytes, string text) => Assert.Equal(text, MDebug.ModifyByteString(bytes));

    [Fact]
    public void EachReportOfLoadedResourcesHasItsFile()
    {
        StaticState.Reset();
        using var run = Headless.Start();
        Store.AddMaker("", name => new Texture(name, 16, 32));
        Store.Load<Texture>("Big Stone");
        MDebug.PrintSceneResLog();
        MDebug.PrintSceneResLog();

        Assert.True(File.Exists(run.Facts.SavedFolder + "/Scene_1 - .txt"));
        string[] lines = File.ReadAllLines(run.Facts.SavedFolder + "/Scene_0 - .txt");
        Assert.Equal("-------------------- [Texture] used list --------------------", lines[0]);
        Assert.Matches("^[0-9]+ +Big_Stone +2.0K +None$", lines[2]);
        Assert.Contains("无资源占用!", lines);
        Assert.Contains("Texture:                 2.0K", lines);
    }
}
