using System;
using System.Collections.Generic;
using System.IO;
using DravGame;
using DravNet;
using Xunit;

namespace Game.Tests;

public sealed class LockstepTests : IDisposable
{
    readonly DrivenMatch match = new();

    public void Dispose() => match.Dispose();

    [Fact]
    public void AnAnnouncementThatGivesNoMatchLoadsNone()
    {
        match.Run.Expect("player is null");
        match.Run.Expect("players is empty");
        start_battle_toc start = DrivenMatch.Announcement();
        Assert.Null(Create(OpCode.REP_START_BATTLE_TOC, start));
        start.@params.player_list.Clear();
        Assert.Null(Create(OpCode.REP_ENTER_WATCH_TOC, new enter_watch_toc { watch_server_info = start.battle_info, @params = start.@params }));
        Assert.Null(Create(OpCode.REP_HEART_TOC, start));
        Assert.Null(Lockstep.Instance.Server);
        Assert.Null(Lockstep.Instance.ServerInfo);
        match.Run.Frames(3);
    }

    /// <summary>The rows hold the fault of a match that would not start, would hang the client or would leave its heroes blind.</summary>
    [Theory]
    [InlineData("there is no map 9999"), InlineData("a frame of 5 ms"), InlineData("a frame of 2000 ms"), InlineData("20000 players")]
    [InlineData("player 1 belongs to camp -1 of 2"), InlineData("player 1 belongs to camp 3 of 2"), InlineData("there is no mode \"Chess\"")]
    [InlineData("no row of MapUI for its mode 77")]
    public void ABattleThatNobodyCanPlayIsRefused(string fault)
    {
        match.Run.Expect("cannot be played");
        start_battle_toc start = DrivenMatch.Announcement(debug: true);
        pb_battle_params asked = start.@params;
        TableMap map = TableMapScriptable.Get()!.GetData(asked.map_id)!;
        if (fault.Contains("map 9999")) asked.map_id = 9999;
        else if (fault.Contains("frame")) asked.frame_interval = fault.Contains(" 5 ") ? 5 : 2000;
        else if (fault.Contains("players")) for (int i = 2; i < 20_000; i++) asked.player_list.Add(new pb_battle_player { id = i, index = i, name = "" });
        else if (fault.Contains("camp")) asked.player_list[1].camp = fault.Contains("-1") ? -1 : 3;
        else if (fault.Contains("Chess")) map.MapScript = "Chess";
        else map.MapMode = 77;

        DrivenMatch.SignIn();
        Assert.Null(Create(OpCode.REP_START_BATTLE_TOC, start));
        Assert.Contains(match.Run.Log, line => line.Contains(fault));
        Assert.Null(Lockstep.Instance.Server);
        Assert.Null(Lockstep.Instance.Recorder);
    }

    [Fact]
    public void ARecordingWithAHeroWhoIsGoneIsRefused()
    {
        start_battle_toc start = DrivenMatch.Announcement();
        Assert.Null(FaultOf(start));
        start.@params.player_list[1].character_id = 99;
        Assert.Equal("there is no hero 99", FaultOf(start));

        static string? FaultOf(start_battle_toc start)
        {
            var info = new BattleSetupInfo();
            info.Init(start.@params, start.battle_info, LevelType.Replay, 0);
            return info.FindFault();
        }
    }

    [Fact]
    public void AMatchIsPlayedWhenItsRecordCannotBeWritten()
    {
        match.Run.Expect("Recording of the match has stopped");
        Directory.CreateDirectory(match.Run.Facts.SavedFolder);
        File.WriteAllText(match.Run.Facts.SavedFolder + "/Records", "");
        match.Announce(DrivenMatch.Announcement(debug: true));
        match.Play(10);
        Assert.InRange(match.Engine.Ticks, 8, 10);
    }

    [Fact]
    public void TheGameServerHearsOfAMatchWithoutItBeforeAndAfter()
    {
        match.Run.Expect("nothing to play");
        match.Run.Expect("invalid offline request");
        var server = new GameServer();
        NetManager.Instance.tcp = server;
        Lockstep lockstep = Lockstep.Instance;
        lockstep.RequestOfflineBattle(static () => throw new InvalidOperationException("nothing to play"));
        lockstep.OnOfflineRequestPromoted();
        lockstep.OnOfflineRequestPromoted();
        Assert.Equal([20001, 20002], server.Events);

        // The player has pressed the button for an offline match twice, and the server answers both requests.
        lockstep.RequestOfflineBattle(static () => { });
        lockstep.RequestOfflineBattle(() => lockstep.LoadBattle(PlayableSetup.Of(), true, false));
        lockstep.OnOfflineRequestPromoted();
        lockstep.OnOfflineRequestPromoted();
        lockstep.Close();
        lockstep.Close();
        Assert.Equal([20001, 20002, 20001, 20001, 20002], server.Events);
    }

    /// <summary>The journal that shows where clients have diverged slows a match down. Only replays keep one without being asked.</summary>
    [Theory]
    [InlineData(LevelType.Teaching, false), InlineData(LevelType.Replay, true)]
    public void ALessonAfterADebugMatchKeepsNoJournal(LevelType type, bool isKept)
    {
        Lockstep.Instance.IsDebugMode = !isKept;
        Lockstep.Instance.LoadBattle(PlayableSetup.Of(type), true, false);
        Assert.Equal(isKept, Lockstep.Instance.IsDebugMode);
    }

    static pb_battle_params? Create<T>(OpCode code, T record)
    {
        byte[] body = ProtoUtil.SerializeProto(record);
        using MsgObject message = MsgObject.Create(code, body, 0, body.Length);
        return Lockstep.Instance.CreateNetBattle(message);
    }

    sealed class GameServer : IConnection
    {
        public readonly List<long> Events = [];
        public void SendMessage(OpCode opCode, byte[] data, bool isReliable) => Events.Add(ProtoUtil.DeserializeProto<client_event_tos>(data).event_id);
        public MsgObject? GetMsg() => null;
        public void Update(float deltaTime) { }
        public bool IsConnected() => true;
    }
}
