using System;
using DravGame;
using Engine.Running;
using Engine.Scenes;
using Engine.Ui;
using Xunit;

namespace Game.Tests.Ui.Battle;

public sealed class LuaTimerTests : IDisposable
{
    readonly Headless run = Headless.Start();
    readonly UILuaTimer timer;

    public LuaTimerTests()
    {
        var widget = new SceneObject("Timer") { Active = false };
        timer = widget.Add<UILuaTimer>();
        timer.Text_Time = new SceneObject("Text").Add<Text>();
        widget.Active = true;
        run.Frames();
    }

    public void Dispose() => run.Dispose();

    [Theory]
    [InlineData(65, false, 1, "01:04", true), InlineData(12, false, 12, "00:00", false), InlineData(3599, true, 1, "01:00:00", true)]
    public void TheClockGoesInWholeSeconds(int from, bool isUp, int seconds, string shown, bool isRunning)
    {
        timer.StartClockTimer(from, isUp);
        for (int i = 0; i < seconds; i++) run.Frames(1, 1);
        Assert.Equal((shown, isRunning), (timer.Text_Time.Content, timer.begin));
    }

    [Theory]
    [InlineData(99, "<color=#6ed03b>99ms</color>"), InlineData(100, "<color=#f0d255>100ms</color>"), InlineData(5000, "<color=#ff5b5b>460ms</color>")]
    public void TheDelayHasAColour(int ping, string shown)
    {
        DravNetworkManager.Instance.TcpPing = ping;
        timer.StartTCPPingMode();
        run.Frames(2, 0.1f);
        Assert.Equal(shown, timer.Text_Time.Content);
    }
}
