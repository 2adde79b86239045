using System;
using System.Linq;
using DravGame;
using DravGame.Framework;
using DravNet;
using Engine.Running;
using Xunit;

namespace Game.Tests.Net;

public sealed class DravNetworkManagerTests : IDisposable
{
    readonly Headless run;
    readonly DravNetworkManager network;

    public DravNetworkManagerTests()
    {
        StaticState.Reset();
        run = Headless.Start();
        network = DravNetworkManager.Instance;
    }

    public void Dispose()
    {
        StaticState.Reset();
        run.Dispose();
    }

    [Fact]
    public void OperationsGoUpNumberedWhileThereIsABattleServer()
    {
        var server = new ScriptedServer { IsAlive = false };
        NetManager.Instance.udp = server;
        var oper = new PlayerOper { OutboundCommand = new OutboundCommand { Command = (FrameOpCode)7 } };
        DravNetworkManager.SendPlayerOpersPbFromLocal(oper);
        server.IsAlive = true;
        DravNetworkManager.SendPlayerOpersPbFromLocal(oper);
        DravNetworkManager.SendPlayerOpersPbFromLocal(oper);
        network.ResetUplinkSeq();
        DravNetworkManager.SendPlayerOpersPbFromLocal(oper);
        Assert.All(server.Received, message => Assert.Equal(OpCode.REQ_LOCKSTEP_UPLINK_TOS, message.Code));
        Assert.Equal(["000000010107", "000000020107", "000000010107"], server.Received.Select(message => Convert.ToHexString(message.Body)));
    }

    [Fact]
    public void TheShownDelayIsTheMedianOfAWindow()
    {
        network.AddPing(50);
        network.AddPing(70);
        Assert.Equal(50, network.MediumPing);
        var chance = new System.Random(1);
        foreach (int ping in Enumerable.Range(0, 46).OrderBy(_ => chance.Next())) network.AddPing(ping * 10);
        Assert.InRange(network.MediumPing, 200, 240);
        // The next network delay completes the set that the client collects: all are dropped, and only their median remains.
        network.AddPing(network.MediumPing);
        int median = network.MediumPing;
        network.AddPing(1000);
        network.AddPing(900);
        Assert.Equal(900, network.MediumPing);
        Assert.InRange(median, 200, 240);
    }

    [Theory]
    [InlineData(7, 5, false)]
    [InlineData(7, 8, true)]
    [InlineData(7, 10000, true)]
    [InlineData(10000, 10001, false)]
    public void OnlyProgressOfTheTutorialIsReported(int stage, int step, bool isReported)
    {
        var server = new TcpServer();
        NetManager.Instance.tcp = server;
        network.SetMainSocketPlayer(new SocketPlayer(1, "", 0, 1, 0, 0, 0, 0, 0, 0, stage, 0, 0, 0));
        network.SetNoviceTeachingStep(step);
        Assert.Equal(isReported ? [step] : [], server.Stages);
        Assert.Equal(stage, network.TeachingStage);
    }

    [Fact]
    public void RostersKeepEachPlayerOnce()
    {
        run.Expect("Already have this member");
        run.Expect("Canot find player");
        var mate = new DravTeamPlayer(5, "", 0, 0);
        network.OnTeamPlayerAdd(mate);
        Assert.False(network.IsTeamMember(5));
        network.InitTeamInfo(5, "key");
        network.OnTeamPlayerAdd(mate);
        network.OnTeamPlayerAdd(mate);
        network.UpdateTeamPlayerState(5, 2);
        Assert.Equal(2, Assert.Single(network.TeamInfomation!.TeamMemInfoList).TeamState);
        network.OnTeamPlayerDestroy(6);
        network.OnTeamPlayerDestroy(5);
        Assert.False(network.IsTeamMember(5));

        network.InitBattleInfo();
        var first = new DravBattlePlayer(5, "", 0, 0, 0, 0) { PlayerIndex = 3 };
        network.OnBattlePlayerAdd(first);
        network.OnBattlePlayerAdd(new DravBattlePlayer(6, "", 0, 0, 0, 0) { PlayerIndex = 3 });
        Assert.Same(first, network.GetBattlePlayer(3));
        Assert.Same(first, network.GetBattlePlayer(5L));
        network.OnBattlePlayerDestroy(3);
        Assert.Null(network.GetBattlePlayer(3));
        Assert.Empty(network.BattleInfomation!.BattleMemInfoList);
    }

    sealed class TcpServer : IConnection
    {
        public readonly System.Collections.Generic.List<int> Stages = [];
        public void SendMessage(OpCode opCode, byte[] data, bool isReliable) => Stages.Add(ProtoUtil.DeserializeProto<update_stage_tos>(data).stage);
        public MsgObject? GetMsg() => null;
        public void Update(float deltaTime) { }
        public bool IsConnected() => true;
    }
}
