using System;
using System.Collections.Generic;
using System.Linq;
using DravGame;
using DravGame.Framework;
using DravNet;
using Engine.Running;
using Engine.Scenes;
using Kessbar;
using Xunit;

namespace Game.Tests;

public sealed class FrameSourceTests : IDisposable
{
    readonly Headless run;

    public FrameSourceTests()
    {
        StaticState.Reset();
        run = Headless.Start();
        new SceneObject("MainLoop").Add<MainLoop>();
    }

    public void Dispose()
    {
        StaticState.Reset();
        run.Dispose();
    }

    static LockstepServer Source => Lockstep.Instance.Server!;

    [Theory]
    [InlineData(0, 1)]
    [InlineData(200, 4)]
    public void OfflineInputIsInTheNextFrameOrLaterByTheDelay(int delay, int frame)
    {
        Lockstep.Instance.LoadBattle(PlayableSetup.Of(), true, false);
        ((LockstepLocalServer)Source).Delay = delay;
        run.Frames(3, 0.067f);
        Assert.Null(Source.GetFrame(0, 0));

        MessageManager.ExecuteMessage(MessageLocal.BattleWillStart);
        DravNetworkManager.SendPlayerOpersPbFromLocal(new PlayerOper { Index = 3 });
        var frames = new List<FrameOpers>();
        for (int i = 0; i < 12; i++)
        {
            run.Frames(1, 0.067f);
            frames.Add(Source.GetFrame(i, 0)!);
            Assert.Null(Source.GetFrame(i, 0));
        }
        Assert.Equal(Enumerable.Range(1, 12), frames.Select(f => f.FrameNum));
        Assert.Equal([frame], frames.Where(f => !f.IsEmpty()).Select(f => f.FrameNum));
        Assert.InRange(NetManager.Instance.UdpPing, delay == 0 ? 10 : delay, delay == 0 ? 29 : delay);
    }

    [Fact]
    public void AMatchWithoutAServerDoesNotRaceAfterASlowStretch()
    {
        Lockstep.Instance.LoadBattle(PlayableSetup.Of(), true, false);
        MessageManager.ExecuteMessage(MessageLocal.BattleWillStart);
        run.Frames(5, 0.3f);
        run.Frames(10, 0.01f);
        Assert.Equal(5 + 2, Source.GetRemainFrameNum());
    }

    [Fact]
    public void OperationsOfAMatchWithoutAServerAreUsedAgain()
    {
        Lockstep.Instance.LoadBattle(PlayableSetup.Of(), true, false);
        MessageManager.ExecuteMessage(MessageLocal.BattleWillStart);
        var opers = new HashSet<PlayerOper>();
        for (int i = 0; i < 1000; i++)
        {
            DravNetworkManager.SendPlayerOpersPbFromLocal(new PlayerOper());
            run.Frames(1, 0.067f);
            FrameOpers frame = Source.GetFrame(i, 0)!;
            opers.UnionWith(frame.PlayerOps);
            Lockstep.Instance.RecycleFrame(frame);
        }
        Assert.InRange(opers.Count, 1, 600);
    }

    [Fact]
    public void AFrameSourceEndedByALogOutListensToNoMoreMessages()
    {
        Lockstep.Instance.LoadBattle(PlayableSetup.Of(), true, false);
        LockstepServer old = Source;
        GameProcessManager.Instance.AbortAllProcesses();
        Lockstep.Instance.Close();
        Lockstep.Instance.LoadBattle(PlayableSetup.Of(), true, false);
        MessageManager.ExecuteMessage(MessageLocal.BattleWillStart);
        old.OnUpdate(1);
        Assert.Equal(0, Source.GetRemainFrameNum());
        run.Frames(1, 0.067f);
        Assert.Equal(1, Source.GetRemainFrameNum());
    }

    [Fact]
    public void CatchingUpShowsItsProgressAndComesBackWithTheBacklog()
    {
        var scripts = new ScriptCalls();
        var shown = new List<object?>();
        Util.Host = scripts;
        var server = new ScriptedServer();
        NetManager.Instance.udp = server;
        for (int i = 0; i < 200; i++) server.Tick();
        Lockstep.Instance.LoadBattle(PlayableSetup.Of(), false, true);
        Lockstep.Instance.ServerInfo = new pb_battle();
        Lockstep.Instance.OnReceiveStartBattle(null);
        Assert.True(Lockstep.IsFastForward);
        for (int i = 0; i < 199; i++)
        {
            Assert.NotNull(Source.GetFrame(i, 0));
            shown.Add(scripts.LastArgument);
        }
        // The client shows the match from two seconds (30 frames) before the newest frame on.
        const int Seen = 199 - 30;
        Assert.Equal(Enumerable.Range(0, 199).Select(static i => (object)(Math.Min(i, Seen - 1) * 100 / Seen)), shown);
        Assert.Null(Source.GetFrame(199, 0));
        Assert.False(Lockstep.IsFastForward || Lockstep.Instance.IsShowProgress);

        server.SendFrames(200);
        for (int i = 0; i < 3; i++) server.Tick();
        run.Frames();
        Assert.False(Lockstep.IsFastForward);
        server.Tick();
        run.Frames();
        Assert.True(Lockstep.IsFastForward && Lockstep.KeepsUp);
        for (int i = 0; i < 30; i++) server.Tick();
        run.Frames();
        Assert.False(Lockstep.KeepsUp);
        // A break in the line has made the average delay as long as itself.
        Source.GetFrame(199, 400);
        Assert.True(Lockstep.IsFarBehind);
    }
}
