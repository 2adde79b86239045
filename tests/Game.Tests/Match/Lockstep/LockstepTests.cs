using System;
using System.Collections.Generic;
using System.IO;
using DravGame;
using DravNet;
using Xunit;

namespace Game.Tests.Battle;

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

    [Fact]
    public void AMatchIsPlayedWithoutARecordWhenThatCannotBeWritten()
    {
        match.Run.Expect("The record of this match ends here");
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

        lockstep.RequestOfflineBattle(() => lockstep.LoadBattle(new BattleSetupInfo(), true, false));
        lockstep.OnOfflineRequestPromoted();
        lockstep.Close();
        lockstep.Close();
        Assert.Equal([20001, 20002, 20001, 20002], server.Events);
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
        public void SendMessage(OpCode ID, byte[] data, bool isReliable) => Events.Add(ProtoUtil.DeserializeProto<client_event_tos>(data).event_id);
        public MsgObject? GetMsg() => null;
        public void Update(float deltaTime) { }
        public bool IsConnected() => true;
    }
}
