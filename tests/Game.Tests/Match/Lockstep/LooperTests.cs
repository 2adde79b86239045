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

public sealed class LooperTests : IDisposable
{
    const float Rendered = 0.033f;

    readonly Headless run;
    readonly ScriptedServer server = new();
    readonly ScriptCalls scripts = new();

    /// <summary>The frames that a match would have run: their numbers, and the marks in their operations (-1 for an empty frame).</summary>
    readonly List<(int Frame, int Mark)> played = [];

    public LooperTests()
    {
        StaticState.Reset();
        run = Headless.Start();
        new SceneObject("MainLoop").Add<MainLoop>();
        NetManager.Instance.udp = server;
        Util.Host = scripts;
    }

    public void Dispose()
    {
        StaticState.Reset();
        run.Dispose();
    }

    LockstepLooper Looper => Lockstep.Instance.Looper!;

    [Theory]
    [InlineData(1, 0.3, 0, 0)]
    [InlineData(2, 0, 0.5, 0.5)]
    [InlineData(3, 0.2, 0.2, 0.2)]
    public void EveryFrameComesOutOnceAndInOrder(int seed, double lost, double doubled, double late)
    {
        var chance = new System.Random(seed);
        var held = new List<byte[]>();
        server.Trouble = body =>
        {
            if (chance.NextDouble() < lost) return [];
            if (chance.NextDouble() < late)
            {
                held.Add(body);
                return [];
            }
            List<byte[]> sent = chance.NextDouble() < doubled ? [body, body] : [body];
            if (held.Count > 3)
            {
                sent.AddRange(held);
                held.Clear();
            }
            return sent;
        };
        Enter();
        Play(1000);
        server.Trouble = static body => [body];
        Play(10);
        Assert.Equal(Expected(server.CurrentFrame), played);
    }

    [Fact]
    public void ALateOrSilentClientGetsTheMissedFramesInPages()
    {
        run.Expect("lockstep");
        for (int i = 0; i < 230; i++) Tick();
        Enter();
        Play(20);
        Assert.Equal(Expected(250), played);
        Assert.Equal(LockstepState.Normal, Lockstep.Instance.State);

        server.IsAlive = false;
        Play(90); // six seconds
        server.IsAlive = true;
        Play(90);
        Assert.Equal(Expected(server.CurrentFrame), played);
        Assert.Equal([0, 250], server.Entries.Take(2));
    }

    /// <summary>The lost frames arrive half a second after the connection is back, however long the server was silent.</summary>
    [Fact]
    public void AShortOutageEndsWhenItIsOver()
    {
        run.Expect("lockstep");
        Enter();
        for (int silent = 1; silent < 60; silent += 4)
        {
            Play(10);
            server.IsAlive = false;
            Play(silent);
            server.IsAlive = true;
            Play(8);
            Assert.Equal(Expected(server.CurrentFrame), played);
        }
    }

    /// <summary>The server has lost the client's request to enter.</summary>
    [Fact]
    public void AnEntryThatFailedIsTriedAgain()
    {
        run.Expect("lockstep");
        run.Expect("is damaged");
        Enter();
        Play(10);
        server.IsAlive = false;
        Play(60);
        server.ForgetRequests();
        server.IsAlive = true;
        Play(100);
        Assert.Equal(Expected(server.CurrentFrame), played);
    }

    [Fact]
    public void AClientWithTooManyMissingFramesEntersAnew()
    {
        Enter();
        Play(10);
        server.Trouble = static _ => [];
        for (int i = 0; i < 900; i++) Tick();
        server.Trouble = static body => [body];
        Play(10);
        Assert.Equal(Expected(server.CurrentFrame), played);
        Assert.Equal([0, 10], server.Entries);
    }

    [Fact]
    public void ABattleThatStaysSilentIsGivenUpButNotLeft()
    {
        run.Expect("string table");
        run.Expect("lockstep");
        Enter();
        Play(10);
        server.IsAlive = false;
        run.Frames(24 * 30, 1 / 30f);
        Assert.Empty(scripts.Names);
        run.Frames(12 * 30, 1 / 30f);
        Assert.Single(scripts.Names, "PopupCtrl.Refresh");
        // Without a panel to ask the player, the client goes on waiting for the server. A player who waits is asked again.
        run.Frames(25 * 30, 1 / 30f);
        Assert.Equal(2, scripts.Names.Count(static name => name == "PopupCtrl.Refresh"));
        server.IsAlive = true;
        Play(10);
        Assert.Equal(Expected(20), played);
    }

    [Theory]
    [InlineData(new[] { 9, 8, 7, 6, 5 }, new[] { 4, 10 })]
    [InlineData(new[] { 40 }, new[] { 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 15, 16, 17, 18, 19, 20, 21, 22, 23 })]
    public void AGapIsAskedForAtOnce(int[] arrived, int[] asked)
    {
        Enter();
        Play(3);
        server.Trouble = static _ => [];
        while (server.CurrentFrame < 50) Tick();
        server.Received.Clear();
        server.Trouble = static body => [body];
        server.SendFrames(arrived);
        Assert.Equal(asked, server.LostFrameRequests.First());
    }

    [Fact]
    public void BrokenMessagesDoNoHarm()
    {
        run.Expect("");
        Enter();
        Play(20);
        var chance = new System.Random(7);
        OpCode[] codes = [OpCode.REP_LOCKSTEP_DOWNLINK_TOC, OpCode.REP_ENTER_BATTLE_TOC, OpCode.REP_ENTER_BATTLE_FRAMES_TOC];
        // The server's messages are cut off, have numbers that jump, answer no request, or are noise.
        int[] numbers = [0, 1, 20, 21, 22, 300, 920, 921, 5000, int.MaxValue, int.MinValue, -1];
        for (int i = 0; i < 2000; i++)
        {
            byte[] noise = new byte[chance.Next(40)];
            chance.NextBytes(noise);
            int[] header = [.. Enumerable.Range(0, chance.Next(4)).Select(_ => numbers[chance.Next(numbers.Length)])];
            ScriptedServer.Give(codes[chance.Next(3)], [.. ScriptedServer.Numbers(header), .. noise]);
        }
        Assert.InRange(Looper.GetRemainFrameNum(), 0, 1);
        Play(200);
        Assert.Equal(Expected(server.CurrentFrame), played);
    }

    [Fact]
    public void AnEntryThatJumpsAheadIsRefused()
    {
        run.Expect("invalid rep_enter_battle");
        server.IsAlive = false;
        Enter();
        foreach (int frame in new[] { int.MaxValue, 0, int.MinValue })
        {
            var reply = new enter_battle_toc { client_frame = 0, server_frame = frame, total_page = 1 };
            ScriptedServer.Give(OpCode.REP_ENTER_BATTLE_TOC, ProtoUtil.SerializeProto(reply));
            ScriptedServer.Give(OpCode.REP_ENTER_BATTLE_FRAMES_TOC, ScriptedServer.Numbers(0, frame, 1));
        }
        Assert.Equal(0, Looper.GetRemainFrameNum());
        server.IsAlive = true;
        Play(10);
        Assert.Equal(Expected(10), played);
    }

    [Theory]
    [InlineData("cut off")]
    [InlineData("a number jumps ahead")]
    [InlineData("a record is shorter than it says")]
    [InlineData("a record hides what was done")]
    public void ADamagedPageIsFetchedAgain(string damage)
    {
        run.Expect("is damaged");
        for (int i = 0; i < 120; i++) Tick();
        int pages = 0;
        server.PageTrouble = page =>
        {
            if (++pages != 2) return page;
            if (damage == "cut off") return page[..^5];
            page = [.. page];
            if (damage == "a number jumps ahead") page[15] += 20;
            else if (damage == "a record is shorter than it says") page[17]--;
            else page[23] = 0;
            return page;
        };
        Enter();
        Play(10);
        Assert.Equal(Expected(130), played);
    }

    [Fact]
    public void OfflineOnlySmallGapsBecomeBlankFrames()
    {
        run.Expect("too far ahead");
        Lockstep.Instance.LoadBattle(PlayableSetup.Of(LevelType.Teaching), true, false);
        Lockstep.Instance.OnReceiveLocalFrame(new FrameOpers { FrameNum = 3 });
        Lockstep.Instance.OnReceiveLocalFrame(new FrameOpers { FrameNum = int.MaxValue });
        Lockstep.Instance.OnReceiveLocalFrame(new FrameOpers { FrameNum = 4 });
        Assert.Equal([1, 2, 3, 4], Enumerable.Range(0, 4).Select(_ => Looper.GetNextFrame()!.FrameNum));
        Assert.Null(Looper.GetNextFrame());
    }

    void Enter()
    {
        Lockstep.Instance.LoadBattle(PlayableSetup.Of(), false, false);
        Lockstep.Instance.ServerInfo = new pb_battle { ip = "127.0.0.1", port = 1, sessionid = 1 };
        Lockstep.Instance.OnReceiveStartBattle(null);
    }

    /// <summary>Returns the mark in a frame's operation, or -1 for every third frame, which is empty.</summary>
    static int MarkOf(int frame) => frame % 3 == 0 ? -1 : (byte)frame;

    static IEnumerable<(int, int)> Expected(int frames) => Enumerable.Range(1, frames).Select(frame => (frame, MarkOf(frame)));

    void Tick()
    {
        int mark = MarkOf(server.CurrentFrame + 1);
        if (mark < 0) server.Tick();
        else server.Tick(new PlayerOper { OutboundCommand = new OutboundCommand { ParamBytes = [(byte)mark] } });
    }

    void Play(int frames)
    {
        for (int i = 0; i < frames; i++)
        {
            Tick();
            run.Frames(2, Rendered);
            while (Lockstep.Instance.Server!.GetFrame(played.Count, 0) is { } frame)
            {
                played.Add((frame.FrameNum, frame.IsEmpty() ? -1 : frame.PlayerOps[0].OutboundCommand!.ParamBytes[0]));
                Lockstep.Instance.RecycleFrame(frame);
            }
        }
    }
}
