using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using DravGame;
using DravGame.Record;
using DravNet;
using Engine.Platform;
using Xunit;

namespace Game.Tests.Battle;

public sealed class MatchRecordTests : IDisposable
{
    readonly string record = Path.GetTempFileName();

    public void Dispose() => File.Delete(record);

    [Fact]
    public void ARecordedMatchPlaysBackTheSameWay()
    {
        List<int> live = Record(out StateLog states, out var reports);
        using var replay = new DrivenMatch(inHalves: false) { States = new StateLog() };
        Watch(replay);
        replay.Run.Frames(600, 0.033f);
        Assert.Null(StateLog.Difference(states, replay.States));
        Assert.Equal(live, replay.Keys);
        Assert.True(live.Distinct().Count() > 100);
        Assert.Equal(Enumerable.Range(1, 15).Select(i => (i * 10, live[i * 10 - 1])), reports);
        Assert.Equal(BattleEngine.EState.End, replay.Engine.State);
    }

    List<int> Record(out StateLog states, out List<(int, int)> reports)
    {
        using var match = new DrivenMatch(inHalves: false) { States = states = new StateLog() };
        match.Announce(DrivenMatch.Announcement(debug: true));
        match.Play(150);
        match.Run.Frames(10);
        string file = Preferences.GetText("RecordName");
        match.Manager.EndBattleLogic();
        File.Copy(file, record, true);
        reports = [.. match.Server.Received.Where(m => m.Code == OpCode.REQ_REPORT_BATTLE_INFO_TOS)
            .Select(m => ProtoUtil.DeserializeProto<report_battle_info_tos>(m.Body)).Select(r => (r.frame_number, r.verify_key))];
        return match.Keys;
    }

    void Watch(DrivenMatch match)
    {
        match.Server.IsAlive = false;
        DravNetworkManager.Instance.PlayRecordFile(record, 100, 0, false);
    }
}
