using DravGame;
using DravGame.Framework;
using Engine.Running;
using Engine.Scenes;
using Engine.Ui;
using Xunit;

namespace Game.Tests.Ui.Tools;

public class LogViewerTests
{
    [Fact]
    public void TheLogViewerOpensAtAnErrorAndClosesAtATouch()
    {
        using var run = Headless.Start();
        MDebug.TryHookLuaErrorLog();
        MDebug.Log("fine");
        run.Frames();
        Assert.Null(World.Find("Log"));

        run.Expect("broken");
        MDebug.LogError("broken");
        run.Frames();
        Assert.Equal("fine\nbroken", World.Find("Lines")!.Get<Text>()!.Content);

        run.Tap("LogViewer/Log");
        Assert.Null(World.Find("Log"));
        StaticState.Reset();
    }
}
