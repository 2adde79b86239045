using System;
using System.Collections.Generic;
using System.Linq;
using DravGame;
using DravNet;
using Game.Tests.Net;
using Xunit;

namespace Servers.Tests;

/// <summary>Matches at the game server, from the confirmation to the reward.</summary>
public sealed class LocalMatchTests : LocalLobbyRun
{
    const int RankedMap = 19;

    [Fact]
    public void APlayerWhoIsReadyDoesNotWaitForPlayersWhoHaveLeft()
    {
        using var lines = new RUDPListener();
        using GameClient one = Connect(ada), other = Connect(bert), third = Connect(cleo);
        var maker = new MatchMaker(lines, lobby) { Patience = 0 };
        foreach (LocalPlayer player in new[] { ada, bert, cleo }) maker.Handle(player, Said(OpCode.REQ_START_MATCH_TOS, new start_match_tos { flag = 1 }));
        maker.Update(0.1);
        maker.Handle(cleo, Said(OpCode.REQ_CANCEL_MATCH_TOS, new cancel_match_tos()));
        Assert.Equal((null, true, 2), (cleo.Match, ada.Match == bert.Match, ada.Match!.Players));

        for (int i = 0; i < 2; i++) maker.Update(0.1);
        foreach (LocalPlayer player in new[] { ada, bert }) maker.Handle(player, Said(OpCode.REQ_MATCH_VERIFY_TOS, new match_verify_tos()));
        maker.Update(0.1);
        // The connection of one player is lost.
        bert.Client = null;
        maker.Handle(ada, Said(OpCode.REQ_CHOOSE_CHARACTER_TOS, new choose_character_tos { character_id = 1, is_lock = true }));
        maker.Update(0.1);
        maker.Handle(ada, Said(OpCode.REQ_BATTLE_LOADING_TOS, new battle_loading_tos { rate_of_progress = 100 }));
        maker.Update(0.1);
        Assert.Equal((true, ada.Match), (ada.Match!.IsPlayed, bert.Match));

        // When the player is back, the server tells of the match by itself, and again because the client asks. The client keeps to what it was told first.
        using var back = new ConnectedClient(bert);
        bert.Match!.Resume(bert);
        maker.Handle(bert, Said(OpCode.REQ_START_BATTLE_TOS, new start_battle_tos()));
        int[] sessions = [.. back.Read().Where(static message => message.msgID == OpCode.REP_START_BATTLE_TOC)
            .Select(static message => ProtoUtil.DeserializeProto<start_battle_toc>(message).battle_info!.sessionid)];
        Assert.Equal((2, 1), (sessions.Length, sessions.Distinct().Count()));
    }

    /// <summary>A window that was opened again knows nothing of the match.</summary>
    [Fact]
    public void APlayerWhoComesBackBeforeTheBattleIsToldWhatTheOthersDo()
    {
        using var lines = new RUDPListener();
        using GameClient one = Connect(ada), other = Connect(bert);
        var maker = new MatchMaker(lines, lobby) { Patience = 0 };
        foreach (LocalPlayer player in new[] { ada, bert }) maker.Handle(player, Said(OpCode.REQ_START_MATCH_TOS, new start_match_tos { flag = 1 }));
        maker.Update(0.1);
        Go(ada, OpCode.REQ_MATCH_VERIFY_TOS, new match_verify_tos());
        Assert.Equal([OpCode.REP_START_MATCH_VERIFY_TOC, OpCode.REP_MATCH_VERIFY_TOC], Return());
        Go(bert, OpCode.REQ_MATCH_VERIFY_TOS, new match_verify_tos());
        Go(ada, OpCode.REQ_CHOOSE_CHARACTER_TOS, new choose_character_tos { character_id = 1, is_lock = true });
        Assert.Equal([OpCode.REP_START_CHOOSE_CHARACTER_TOC, OpCode.REP_CHOOSE_CHARACTER_TOC], Return());
        Go(bert, OpCode.REQ_CHOOSE_CHARACTER_TOS, new choose_character_tos { character_id = 2, is_lock = true });
        Assert.Equal([OpCode.REP_START_BATTLE_LOADING_TOC], Return());

        void Go<T>(LocalPlayer player, OpCode code, T wish)
        {
            maker.Handle(player, Said(code, wish));
            maker.Update(0.1);
        }

        IEnumerable<OpCode> Return()
        {
            using var back = new ConnectedClient(bert);
            bert.Match!.Resume(bert);
            OpCode[] told = [.. back.Read().Select(static message => message.msgID)];
            bert.Client = other;
            return told;
        }
    }

    [Fact]
    public void AMatchIsPaidOnceAndOnlyWhenItWasPlayed()
    {
        using var lines = new RUDPListener();
        using var client = new ConnectedClient(ada);
        var maker = new MatchMaker(lines, lobby) { Patience = 0 };
        int before = ada.Record.Gold;
        Say(OpCode.REQ_START_MATCH_TOS, new start_match_tos { flag = 1 });
        foreach (OpCode answer in new[] { OpCode.REQ_MATCH_VERIFY_TOS, OpCode.REQ_CHOOSE_CHARACTER_TOS, OpCode.REQ_BATTLE_LOADING_TOS })
        {
            Finish();
            maker.Update(0.1);
            if (answer == OpCode.REQ_MATCH_VERIFY_TOS) Say(answer, new match_verify_tos());
            else if (answer == OpCode.REQ_CHOOSE_CHARACTER_TOS) Say(answer, new choose_character_tos { character_id = 1, is_lock = true });
            else Say(answer, new battle_loading_tos { rate_of_progress = 100 });
        }
        maker.Update(0.1);
        Assert.True(ada.Match!.IsPlayed);
        Finish();
        Assert.Equal((null, before), (ada.Match, ada.Record.Gold));
        // The lobby shows the last hero again, also after a match that was left early.
        Assert.Equal(1, ada.Record.LastHero);

        Say(OpCode.REQ_START_MATCH_TOS, new start_match_tos { flag = 1 });
        while (!ada.Match!.IsPlayed) maker.Update(10);
        maker.Update(maker.ShortestMatch + 1);
        lobby.MatchOver += static (_, _) => throw new InvalidOperationException("a strange result");
        Assert.Throws<InvalidOperationException>(Finish);
        int paid = ada.Record.Gold;
        client.Read();
        Finish();
        Assert.Equal((null, paid), (ada.Match, ada.Record.Gold));
        // The first answer may have been lost with the connection.
        Assert.Equal(OpCode.REP_TB_BATTLE_RESULT_TOC, Assert.Single(client.Read()).msgID);
        Assert.True(paid > before);

        void Finish() => Say(OpCode.REQ_TB_BATTLE_RESULT_TOS, new tb_battle_result_tos());
        void Say<T>(OpCode code, T wish) => maker.Handle(ada, Said(code, wish));
    }

    /// <summary>The client shows the reward when it gets the answer of the mode, and reads the place in survival from the field of the score.</summary>
    [Fact]
    public void EachModeAnswersTheResultAndCountsThePlace()
    {
        using var lines = new RUDPListener();
        using var client = new ConnectedClient(ada);
        var maker = new MatchMaker(lines, lobby) { Patience = 0 };
        pb_battle_player_result[] players =
            [.. new[] { 70, 90, 50 }.Select(static (score, i) => new pb_battle_player_result { player_id = i + 1, name = "", camp = i + 1, map_score = score })];
        var (team, cargo, growth, survival) = (new tb_battle_result_tos { camp_rank = { 2, 1 } }, new ob_battle_result_tos { camp_rank = { 2, 1, 3 } },
            new dm_battle_result_tos { is_finish = true }, new sl_battle_result_tos { is_finish = true, rankpos = 9 });
        team.players.AddRange(players[..2]);
        foreach (List<pb_battle_player_result> reported in new[] { cargo.players, growth.players, survival.players }) reported.AddRange(players);

        // Expected are the answer, the points on the leaderboard, and the number that the history keeps for the player.
        Assert.Equal((OpCode.REP_TB_BATTLE_RESULT_TOC, 40, 70), Play(1, OpCode.REQ_TB_BATTLE_RESULT_TOS, team));
        Assert.Equal((OpCode.REP_OB_BATTLE_RESULT_TOC, 55, 70), Play(4, OpCode.REQ_OB_BATTLE_RESULT_TOS, cargo));
        Assert.Equal((OpCode.REP_DM_BATTLE_RESULT_TOC, 55, 70), Play(3, OpCode.REQ_DM_BATTLE_RESULT_TOS, growth));
        Assert.Equal((OpCode.REP_SL_BATTLE_RESULT_TOC, 58, 9), Play(7, OpCode.REQ_SL_BATTLE_RESULT_TOS, survival));

        (OpCode Answer, int Points, int Kept) Play<T>(int map, OpCode code, T result)
        {
            maker.Handle(ada, Said(OpCode.REQ_START_MATCH_TOS, new start_match_tos { flag = map }));
            ada.Record.Statistics.Add(new pb_battle_statistics { type = (int)ada.Match!.Mode, score = 50 });
            while (!ada.Match.IsPlayed) maker.Update(10);
            maker.Update(maker.ShortestMatch + 1);
            client.Read();
            maker.Handle(ada, Said(code, result));
            return (client.Read()[^1].msgID, ada.Record.Statistics[^1].score, ada.Record.Matches[0].players[0].map_score);
        }
    }

    /// <summary>Without these numbers, clients would take everybody for a new player, who gets lessons and help in every match.</summary>
    [Fact]
    public void ClientsAreToldHowExperiencedTheirPlayersAre()
    {
        using var lines = new RUDPListener();
        using var client = new ConnectedClient(ada);
        var maker = new MatchMaker(lines, lobby) { Patience = 0 };
        ada.Record.Level = 4;
        foreach (LevelMode mode in new[] { LevelMode.Team, LevelMode.IO })
            ada.Record.Statistics.Add(new pb_battle_statistics { type = (int)mode, count = 3 });
        maker.Handle(ada, Said(OpCode.REQ_START_MATCH_TOS, new start_match_tos { flag = 1 }));
        while (!ada.Match!.IsPlayed) maker.Update(10);
        var start = ProtoUtil.DeserializeProto<start_battle_toc>(client.Read().Single(static message => message.msgID == OpCode.REP_START_BATTLE_TOC));
        Assert.Equal((6, 4, 0), (start.battle_count, start.@params.player_list[0].level, start.@params.player_list[1].level));
    }

    [Fact]
    public void EveryPlayerGetsTheBalanceLevelOfTheHero()
    {
        const int Balanced = 13;
        TableIOVariableBalanceScriptable.Use([.. Enumerable.Range(0, Balanced + 1).Select(static hero => new TableIOVariableBalance { FixLevel = hero })]);
        using var lines = new RUDPListener();
        using var client = new ConnectedClient(ada);
        var maker = new MatchMaker(lines, lobby) { Patience = 0 };
        maker.Handle(ada, Said(OpCode.REQ_START_MATCH_TOS, new start_match_tos { flag = 3 }));
        while (!ada.Match!.IsPlayed) maker.Update(10);
        var start = ProtoUtil.DeserializeProto<start_battle_toc>(client.Read().Single(static message => message.msgID == OpCode.REP_START_BATTLE_TOC));
        Assert.Equal(10, start.@params!.player_list.Count);
        Assert.All(start.@params.player_list, static player =>
            Assert.Equal(player.character_id <= Balanced ? player.character_id : 0, player.revise_level));
    }

    [Fact]
    public void AComputerPlaysForAPlayerWhoseConnectionIsLost()
    {
        using var lines = new RUDPListener();
        using GameClient client = Connect(ada);
        var maker = new MatchMaker(lines, lobby) { Patience = 0 };
        maker.Handle(ada, Said(OpCode.REQ_START_MATCH_TOS, new start_match_tos { flag = 1 }));
        while (!ada.Match!.IsPlayed) maker.Update(10);
        maker.Update(maker.ShortestMatch);
        var viewer = new MemoryLine();
        ada.Match.Battle!.Watch(viewer.Server);
        viewer.Client.SendMessage(OpCode.REQ_ENTER_BATTLE_TOS, ProtoUtil.SerializeProto(new enter_battle_tos()), false);
        viewer.Step();
        Assert.Empty(Commands());
        var own = new MemoryLine();
        ada.Match.Battle.Reseat(0, own.Server);
        OutboundCommand mark = FrameCommands.SetMapMark(default);
        IntruderTests.Send(own, 1, new PlayerOper { OutboundCommand = mark });
        Assert.Equal(mark.ParamBytes, Assert.Single(Commands()));
        ada.Client = null;
        // The last input of the player. In the frame in which the computer takes over, it would hold the key again.
        IntruderTests.Send(own, 2, new PlayerOper { WeaponOper = new WeaponOper { InputType = (int)InputType.Drag } });
        byte[][] expected = [FrameCommands.HandOver(ComputerLevels.Equal).ParamBytes, FrameCommands.SetViewBagFlag(false).ParamBytes];
        Assert.Equal([.. expected, FrameCommands.ClearMapMark().ParamBytes], Commands());
        ada.Client = client;
        Assert.Equal(FrameCommands.TakeBack().ParamBytes, Assert.Single(Commands()));
        ada.Client = null;
        Assert.Equal(expected, Commands());

        List<byte[]?> Commands()
        {
            var commands = new List<byte[]?>();
            maker.Update(0.1);
            viewer.Step();
            while (viewer.Client.GetUnpackedMessage() is { } message)
            {
                if (message.msgID == OpCode.REP_LOCKSTEP_DOWNLINK_TOC)
                    commands.AddRange(IntruderTests.FrameIn(message).PlayerOps.Select(static oper => oper.OutboundCommand?.ParamBytes));
            }
            return commands;
        }
    }

    /// <summary>A single player who returns after an update has other checksums than before, too, but nobody to disagree with.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void PlayersWhoSeeDifferentMatchesAreTold(bool areTwo)
    {
        using var lines = new RUDPListener();
        using ConnectedClient one = new(ada), other = new(bert);
        var maker = new MatchMaker(lines, lobby) { Patience = 0 };
        LocalPlayer[] players = areTwo ? [ada, bert] : [ada];
        foreach (LocalPlayer player in players) maker.Handle(player, Said(OpCode.REQ_START_MATCH_TOS, new start_match_tos { flag = 1 }));
        while (!ada.Match!.IsPlayed)
        {
            foreach (LocalPlayer player in players) maker.Handle(player, Said(OpCode.REQ_MATCH_VERIFY_TOS, new match_verify_tos()));
            maker.Update(10);
        }
        maker.Update(maker.ShortestMatch);
        for (int key = 1; key <= 2; key++)
        {
            var line = new MemoryLine();
            ada.Match.Battle!.Reseat(areTwo ? key - 1 : 0, line.Server);
            line.Client.SendMessage(OpCode.REQ_REPORT_BATTLE_INFO_TOS, ProtoUtil.SerializeProto(new report_battle_info_tos { frame_number = 1, verify_key = key }), false);
            line.Step();
            maker.Update(0.1);
        }
        Assert.Equal(1, ada.Match.Battle!.FrameOutOfStep);
        Assert.All([one, other], client => Assert.Equal(areTwo, client.Read().Exists(static message => message.msgID == OpCode.REP_ERROR_CODE_TOC)));
    }

    /// <summary>The rows hold: the player's rank before the match, the winning camp (the player's is 1), and the rank after the match.</summary>
    [Theory]
    [InlineData(0, 1, 1), InlineData(3, 1, 4), InlineData(15, 1, 15), InlineData(6, 2, 5), InlineData(4, 2, 4), InlineData(6, -1, 6)]
    public void ARankedMatchChangesTheRank(int before, int winner, int after)
    {
        using var lines = new RUDPListener();
        using var client = new ConnectedClient(ada);
        var maker = new MatchMaker(lines, lobby) { Patience = 0 };
        ada.Record.RankMedal = before;
        maker.Handle(ada, Said(OpCode.REQ_START_MATCH_TOS, new start_match_tos { flag = RankedMap }));
        while (!ada.Match!.IsPlayed) maker.Update(10);
        maker.Update(maker.ShortestMatch + 1);
        client.Read();

        var result = new tb_battle_result_tos();
        result.players.Add(new pb_battle_player_result { player_id = ada.Id, name = ada.Name, camp = 1 });
        if (winner > 0) result.camp_rank.AddRange([winner, 3 - winner]);
        maker.Handle(ada, Said(OpCode.REQ_TB_BATTLE_RESULT_TOS, result));
        // The client itself adds the step after a victory to the rank that it knows.
        Assert.Equal(winner == 1 ? [] : [after], Ranks());
        maker.Handle(ada, Said(OpCode.REQ_LEAVE_BATTLE_TOS, new leave_battle_tos()));
        Assert.Equal([after], Ranks());
        Assert.Equal(after, ada.Role!.star);

        int[] Ranks() => [.. client.Read().Where(static message => message.msgID == OpCode.REP_UPDATE_RANK_MEDAL_TOC)
            .Select(static message => ProtoUtil.DeserializeProto<update_rank_medal_toc>(message).medal)];
    }

    /// <summary>The leader of a team can begin the next match while the others are still at the result of the last one.</summary>
    [Fact]
    public void APlayerCalledAwayFromTheResultLearnsTheNewRank()
    {
        using var lines = new RUDPListener();
        using var client = new ConnectedClient(ada);
        var maker = new MatchMaker(lines, lobby) { Patience = 0, ShortestMatch = 0 };
        Play();
        maker.Handle(ada, Said(OpCode.REQ_TB_BATTLE_RESULT_TOS, new tb_battle_result_tos
        { camp_rank = { 1, 2 }, players = { new pb_battle_player_result { player_id = ada.Id, name = ada.Name, camp = 1 } } }));
        client.Read();
        Play();
        MsgObject told = Assert.Single(client.Read(), static message => message.msgID == OpCode.REP_UPDATE_RANK_MEDAL_TOC);
        Assert.Equal((1, 1), (ada.Record.RankMedal, ProtoUtil.DeserializeProto<update_rank_medal_toc>(told).medal));

        void Play()
        {
            maker.Handle(ada, Said(OpCode.REQ_START_MATCH_TOS, new start_match_tos { flag = RankedMap }));
            while (!ada.Match!.IsPlayed) maker.Update(10);
        }
    }

    [Fact]
    public void ClosingTheGameDoesNotSaveTheRankFromADefeat()
    {
        const int before = 6;
        using var lines = new RUDPListener();
        using GameClient winner = Connect(ada), loser = Connect(bert);
        var maker = new MatchMaker(lines, lobby) { Patience = 0 };
        bert.Record.RankMedal = before;
        foreach (LocalPlayer player in new[] { ada, bert }) maker.Handle(player, Said(OpCode.REQ_START_MATCH_TOS, new start_match_tos { flag = RankedMap }));
        maker.Update(0.1);
        foreach (LocalPlayer player in new[] { ada, bert }) maker.Handle(player, Said(OpCode.REQ_MATCH_VERIFY_TOS, new match_verify_tos()));
        while (!ada.Match!.IsPlayed) maker.Update(10);
        bert.Client = null;
        maker.Update(maker.ShortestMatch + 1);
        var result = new tb_battle_result_tos { camp_rank = { 1, 2 } };
        result.players.AddRange(new[] { ada, bert }.Select(static (player, i) => new pb_battle_player_result { player_id = player.Id, name = "", camp = i + 1 }));
        maker.Handle(ada, Said(OpCode.REQ_TB_BATTLE_RESULT_TOS, result));
        Assert.Equal(before, bert.Record.RankMedal);
        for (int minute = 0; minute < 4; minute++) maker.Update(60);
        Assert.Equal((null, before - 1), (bert.Match, bert.Record.RankMedal));
    }

    [Fact]
    public void ARankedMatchThatAllHaveClosedIsLost()
    {
        const int before = 6;
        using var lines = new RUDPListener();
        using GameClient client = Connect(ada);
        var maker = new MatchMaker(lines, lobby) { Patience = 0 };
        ada.Record.RankMedal = before;
        maker.Handle(ada, Said(OpCode.REQ_START_MATCH_TOS, new start_match_tos { flag = RankedMap }));
        while (!ada.Match!.IsPlayed) maker.Update(10);
        ada.Client = null;
        for (int minute = 0; minute < 4; minute++) maker.Update(60);
        Assert.Equal((null, before - 1), (ada.Match, ada.Record.RankMedal));
        Assert.Equal([2, 1], Assert.Single(ada.Record.Matches).camp_rank);
    }

    /// <summary>Players with equal scores keep the places that the match has shown.</summary>
    [Theory]
    [InlineData(10, 30, 20, 3, 1, 2)]
    [InlineData(5, 5, 6, 3, 2, 1)]
    public void TheHighestScoreWinsAMatchOfAllAgainstAll(int scoreOfAda, int scoreOfBert, int scoreOfCleo, params int[] places)
    {
        pb_battle_player_result[] players = [.. new[] { scoreOfAda, scoreOfBert, scoreOfCleo }
            .Select(static (score, i) => new pb_battle_player_result { player_id = i + 1, name = "", map_score = score })];
        Assert.Equal(places, new[] { ada, bert, cleo }.Select(player => MatchReport.PlaceOf(player, [.. players])));
    }

    [Fact]
    public void ComputerHeroesHaveOtherNamesThanPlayers() => Assert.DoesNotContain("Ada", ComputerNames.Without("Bert", "ada"));
}
