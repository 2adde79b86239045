using System;
using System.Buffers.Binary;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using DravGame;
using DravGame.Record;
using DravNet;
using Engine.Basics;
using Engine.Content;
using Engine.Platform;
using Engine.Running;
using Game.Tests.Battle;
using Xunit;

namespace Game.Tests;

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
        Assert.Equal("Settlement", SceneChange.Active);
    }

    /// <summary>With other talents, for instance, the match would take another way.</summary>
    [Fact]
    public void ARecordingHoldsAllThatAMatchKnowsOfAPlayer()
    {
        var player = new PlayerInfo
        {
            PlayerID = 1, PlayerIndex = 2, PlayerName = "Ada", Camp = 3, CharacterID = 4, skinID = 5, rank_medal = 6, FacelookID = 7, GeniusList = [8, 9],
            Type = PlayerType.AI, ReviseLevel = 10, AccountLevel = 11,
        };
        var read = new PlayerInfo();
        read.Deserialize(player.Serialize());
        Assert.Equivalent(player, read);
    }

    [Fact]
    public void TheViewerSetsThePaceAndSeesSingleFrames()
    {
        Record(out _, out _);
        using var replay = new DrivenMatch(inHalves: false);
        Watch(replay);
        ReplayModule viewer = ReplayModule.Instance;
        replay.Run.Frames(2, 0.01f);
        (viewer.ReplaySpeed, int first) = (2, replay.Engine.Ticks);
        replay.Run.Frames(20, 0.033f);
        Assert.Equal((20, 2), (replay.Engine.Ticks - first, Clock.Scale));

        viewer.IsPause = true;
        replay.Run.Frames(20, 0.033f);
        viewer.NumTriggerFrame = 1;
        replay.Run.Frames(20, 0.033f);
        Assert.Equal((21, 0), (replay.Engine.Ticks - first, LockstepManager.CountdownStep));

        viewer.IsPause = false;
        replay.Run.Frames(1, 0.033f);
        Assert.Equal(22, replay.Engine.Ticks - first);
        viewer.ReplaySpeed = 100;
        Assert.Equal(16, viewer.ReplaySpeed);
    }

    /// <summary>A recording also contains the frames that arrived after the end of the match. The last frame that counts is played in two halves.</summary>
    [Fact]
    public void AFastRecordingLosesNoFrameAtItsEnd()
    {
        List<int> live = Record(out _, out _);
        byte[] file = File.ReadAllBytes(record);
        file[3] -= 5;
        File.WriteAllBytes(record, file);
        using var replay = new DrivenMatch();
        Watch(replay);
        ReplayModule.Instance.ReplaySpeed = 16;
        replay.Run.Frames(600, 0.033f);
        Assert.Equal(live, replay.Keys);
    }

    [Fact]
    public void TheListTellsOfAMatchWhatItsRecordHolds()
    {
        Record(out _, out _);
        string named = Path.Combine(Directory.CreateTempSubdirectory().FullName, "77_1_Record_1231044500_Ada_100_.dump");
        using (var file = new FileStream(record, FileMode.Open))
        {
            // A record starts with four zeros when the program has ended before the match.
            file.Write(new byte[4]);
        }
        File.Move(record, named, true);
        using var ground = new Match();
        Preferences.SetInt(Path.GetFileName(named), 0);
        RecordFacade shown = RecordFacade.Read(named)!;
        Directory.Delete(Path.GetDirectoryName(named)!, true);
        Assert.Equal(("12/31/04:45", "00:10", "Crossing", 4, "Left early"),
            (shown.DateText, shown.TimeText, shown.Map!.LogicScene, shown.Player!.character_id, shown.ResultText));
    }

    [Fact]
    public void AClientThatReturnsAfterACrashKeepsOneRecordOfTheMatch()
    {
        Record(out _, out _);
        byte[] cut = File.ReadAllBytes(record), other = File.ReadAllBytes(record);
        // In the record, these bytes are map 1 and random seed 5. Another seed makes it a battle of another server, which happens to have the same id.
        other[other.AsSpan().IndexOf<byte>([8, 1, 16, 5]) + 3] = 6;
        using var match = new DrivenMatch(inHalves: false);
        match.Announce(DrivenMatch.Announcement(debug: true));
        match.Play(200);
        string whole = Preferences.GetText("RecordName");
        Save("0000000000", cut);
        Save("0000000001", []);
        Save("0000000002", other);
        match.Manager.EndBattleLogic();
        Assert.Equal([At("0000000002"), whole], Directory.GetFiles(Path.GetDirectoryName(whole)!, "*_Record_*").Order(StringComparer.Ordinal));

        string At(string time) => whole[..(whole.IndexOf("_Record_", StringComparison.Ordinal) + 8)] + time + whole[whole.IndexOf("_P_0_", StringComparison.Ordinal)..];
        void Save(string time, byte[] file) => File.WriteAllBytes(At(time), file);
    }

    /// <summary>The first number in the file is that of the frames. It is only written when the recording is complete.</summary>
    [Fact]
    public void TheRecordIsCompleteWhenTheWindowClosesDuringTheMatch()
    {
        using var match = new DrivenMatch(inHalves: false);
        match.Announce(DrivenMatch.Announcement(debug: true));
        match.Play(10);
        Loop.End();
        Assert.Equal(match.Engine.Ticks, BinaryPrimitives.ReadInt32BigEndian(File.ReadAllBytes(Preferences.GetText("RecordName"))));
    }

    /// <summary>Every match is recorded: without a limit, a year of evenings would take half a gigabyte.</summary>
    [Fact]
    public void TheOldestOfAThousandRecordingsGoesWhenAMatchEnds()
    {
        using var match = new DrivenMatch(inHalves: false);
        match.Announce(DrivenMatch.Announcement(debug: true));
        match.Play(10);
        string folder = Path.GetDirectoryName(Preferences.GetText("RecordName"))!;
        for (int i = 0; i < 1000; i++)
        {
            string old = $"{folder}/{i}_1_Record_0101000000_Ada_9_.dump";
            File.WriteAllText(old, "");
            File.SetLastWriteTimeUtc(old, new DateTime(2000, 1, 1).AddDays(i == 500 ? -1 : i));
        }
        Preferences.SetInt("500_1_Record_0101000000_Ada_9_.dump", 1);
        match.Manager.EndBattleLogic();
        Assert.Equal(1000, Directory.GetFiles(folder).Length);
        Assert.True(File.Exists(Preferences.GetText("RecordName")));
        Assert.False(File.Exists(folder + "/500_1_Record_0101000000_Ada_9_.dump") || Preferences.Has("500_1_Record_0101000000_Ada_9_.dump"));
    }

    [Theory]
    [InlineData("cut off in a frame")]
    [InlineData("a frame's length is wrong")]
    public void ADamagedRecordIsPlayedAsFarAsItIsSound(string damage)
    {
        List<int> live = Record(out _, out _);
        byte[] file = File.ReadAllBytes(record);
        if (damage == "cut off in a frame") file = file[..^3];
        else file[8 + file[7] + file[6] * 256 + 3] = 200;
        File.WriteAllBytes(record, file);
        using var replay = new DrivenMatch();
        replay.Run.Expect("the recording is damaged after frame");
        Watch(replay);
        replay.Run.Frames(600, 0.033f);
        Assert.Equal("Settlement", SceneChange.Active);
        Assert.Equal(damage == "cut off in a frame" ? live.SkipLast(1) : [], replay.Keys);
    }

    [Fact]
    public void FilesThatAreNoRecordAreRefused()
    {
        Record(out _, out _);
        byte[] file = File.ReadAllBytes(record);
        using var ground = new DrivenMatch();
        ground.Run.Expect("is not a valid recording");
        byte[][] wrong = [[], file[..7], file[..20], [0, 0, 0, 0, 127, 255, 255, 255, 1], [0, 0, 0, 0, 0, 0, 0, 0], [0, 0, 0, 0, 0, 0, 0, 1, 7]];
        foreach (byte[] bytes in wrong)
        {
            File.WriteAllBytes(record, bytes);
            Assert.Null(ReplayModule.Instance.OpenRecord(record, 0));
            Assert.Null(ReplayModule.Instance.Stream);
        }
        Assert.Null(ReplayModule.Instance.OpenRecord(record + " that nobody made", 0));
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
        DrivenMatch.SignIn();
        DravNetworkManager.Instance.PlayRecordFile(record, 100, 0, false);
    }
}
