using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Net;
using System.Net.Sockets;
using System.Text.Json;
using DravGame;
using DravNet;
using Game.Tests.Lobby;
using Xunit;

namespace Game.Tests.Local;

/// <summary>Who may do what at this machine's game server.</summary>
public sealed class LocalLobbyTests : LobbyRun
{
    readonly string folder = Directory.CreateTempSubdirectory("lobby").FullName;
    readonly LocalLobby lobby;
    readonly LocalPlayer ada, bert, cleo;

    public LocalLobbyTests()
    {
        lobby = new LocalLobby(folder);
        (ada, bert, cleo) = (Enter(1), Enter(2), Enter(3));
    }

    public override void Dispose()
    {
        base.Dispose();
        GC.SuppressFinalize(this);
        Directory.Delete(folder, true);
    }

    LocalPlayer Enter(long id)
    {
        LocalPlayer player = lobby.Enter(id);
        lobby.Greet(player);
        if (player.Name == "") Ask(player, OpCode.REQ_CREATE_ROLE_TOS, new create_role_tos { name = "Player " + id, facelook = 1 });
        return player;
    }

    void Ask<T>(LocalPlayer player, OpCode code, T wish) => Assert.True(lobby.Handle(player, Said(code, wish)));

    static GameClient Connect(LocalPlayer player) => player.Client = new GameClient(new Socket(SocketType.Stream, ProtocolType.Tcp));

    void Befriend(LocalPlayer one, LocalPlayer other)
    {
        Ask(one, OpCode.REQ_REQUEST_ADD_FRIEND_TOS, new request_add_friend_tos { player_id = other.Id });
        Ask(other, OpCode.REQ_REPLY_FRIEND_REQUEST_TOS, new reply_friend_request_tos { player_id = one.Id, is_agree = true });
    }

    [Fact]
    public void FriendsAreThoseWhoHaveBothAgreedAndStayUntilOneEndsIt()
    {
        Ask(ada, OpCode.REQ_REPLY_FRIEND_REQUEST_TOS, new reply_friend_request_tos { player_id = 2, is_agree = true });
        Assert.Empty(ada.Record.Friends);
        Befriend(ada, bert);
        lobby.Close();
        Assert.Equal([1L], new LocalLobby(folder).Find(2)!.Record.Friends.Keys);
        Ask(bert, OpCode.REQ_ADD_BLACKLIST_TOS, new add_blacklist_tos { player_id = 1 });
        Assert.Empty(ada.Record.Friends);
        Ask(ada, OpCode.REQ_REQUEST_ADD_FRIEND_TOS, new request_add_friend_tos { player_id = 2 });
        Assert.Empty(bert.Record.FriendRequests);
        // Nor does anybody become the friend of whoever has blocked them since asking.
        Ask(cleo, OpCode.REQ_REQUEST_ADD_FRIEND_TOS, new request_add_friend_tos { player_id = 1 });
        Ask(cleo, OpCode.REQ_ADD_BLACKLIST_TOS, new add_blacklist_tos { player_id = 1 });
        Ask(ada, OpCode.REQ_REPLY_FRIEND_REQUEST_TOS, new reply_friend_request_tos { player_id = 3, is_agree = true });
        Assert.Empty(ada.Record.Friends);
    }

    [Fact]
    public void AnInvitationBindsNobodyUntilItIsTaken()
    {
        Befriend(ada, bert);
        using GameClient one = Connect(ada), other = Connect(bert);
        Invite(ada, bert);
        Invite(bert, ada);
        Assert.Equal((null, true), (ada.Company, ada.IsFree));
        string key = ada.Team!.Key;
        Ask(ada, OpCode.REQ_CREATE_ROOM_TOS, new create_room_tos { map_id = 1 });
        Join(bert, key);
        Assert.Equal((null, null), (ada.Team, bert.Company));
        Join(bert, ada.Room!.Key);
        Assert.Equal((null, ada.Room), (bert.Team, bert.Room));

        Ask(ada, OpCode.REQ_DISMISS_ROOM_TOS, new dismiss_room_tos());
        Invite(ada, bert);
        Join(bert, ada.Team!.Key);
        // A client that breaks off finds its team again; whoever is left alone is free.
        lobby.Greet(bert);
        Assert.Equal([ada, bert], ada.Company!.Members);
        Ask(bert, OpCode.REQ_LEAVE_TEAM_TOS, new leave_team_tos());
        Assert.True(ada.IsFree);

        void Invite(LocalPlayer player, LocalPlayer friend) =>
            Ask(player, OpCode.REQ_INVITE_FRIEND_JOIN_TEAM_TOS, new invite_friend_join_team_tos { player_id = friend.Id });
    }

    void Join(LocalPlayer player, string key) => Ask(player, OpCode.REQ_JOIN_TEAM_TOS, new join_team_tos { teamkey = key });

    [Fact]
    public void OnlyTheLeaderOfARoomChangesItAndSeatsAreTakenOnce()
    {
        Ask(ada, OpCode.REQ_CREATE_ROOM_TOS, new create_room_tos { map_id = 1 });
        LocalRoom room = ada.Room!;
        Join(bert, "nobody knows");
        Assert.Null(bert.Room);
        Join(bert, room.Key);
        Ask(bert, OpCode.REQ_CHANGE_ROOM_MAP_TOS, new change_room_map_tos { map_id = 6 });
        Ask(bert, OpCode.REQ_ADD_ROBOT_TOS, new add_robot_tos { camp = 1 });
        Ask(bert, OpCode.REQ_CHOOSE_FACTION_TOS, new choose_faction_tos { faction = 1, slot = 1 });
        Ask(bert, OpCode.REQ_CHOOSE_FACTION_TOS, new choose_faction_tos { faction = 3, slot = 1 });
        Assert.Equal((1, 2, 2), (room.Map.ID, room.Guests.Count, room.Find(bert)!.Camp));
        Ask(bert, OpCode.REQ_CHOOSE_FACTION_TOS, new choose_faction_tos { faction = 2, slot = 3 });
        Ask(ada, OpCode.REQ_ADD_ROBOT_TOS, new add_robot_tos { camp = 2 });

        string started = "";
        lobby.Rooms.Started += (_, seats) => started = string.Join(" ", seats.Select(static seat => $"{seat.Player?.Id ?? 0}:{seat.Camp}"));
        Ask(bert, OpCode.REQ_START_TOURNAMENT_TOS, new start_tournament_tos());
        Assert.Equal("", started);
        Ask(ada, OpCode.REQ_LEAVE_ROOM_TOS, new leave_room_tos());
        Ask(bert, OpCode.REQ_START_TOURNAMENT_TOS, new start_tournament_tos());
        // A match against nobody would keep its players until its time is up.
        Assert.Equal("", started);
        Ask(bert, OpCode.REQ_ADD_ROBOT_TOS, new add_robot_tos { camp = 1 });
        Ask(bert, OpCode.REQ_START_TOURNAMENT_TOS, new start_tournament_tos());
        Assert.Equal("2:2 0:2 0:1", started);
    }

    /// <summary>On maps for teams, on those where neighbours form teams, and where the leader wants pairs.</summary>
    [Theory]
    [InlineData(1, 2, 0), InlineData(8, 2, 0), InlineData(7, 1, 1)]
    public void OneComputerHeroIsEnoughForAMatchInARoom(int map, int team, int flag)
    {
        Ask(ada, OpCode.REQ_CREATE_ROOM_TOS, new create_room_tos { map_id = map });
        for (int i = 0; i < 2; i++) Ask(ada, OpCode.REQ_ADD_ROBOT_TOS, new add_robot_tos { camp = team });
        Ask(ada, OpCode.REQ_DEL_ROBOT_TOS, new del_robot_tos { camp = team });
        Assert.Equal(2, ada.Room!.Guests.Count);
        int fighters = 0;
        lobby.Rooms.Started += (_, seats) => fighters = seats.Count;
        Ask(ada, OpCode.REQ_START_TOURNAMENT_TOS, new start_tournament_tos { flag = flag });
        Assert.Equal(2, fighters);
    }

    [Fact]
    public void OnlyTheLeaderSendsSomebodyOutOfATeam()
    {
        Ask(ada, OpCode.REQ_CREATE_TEAM_TOS, new create_team_tos());
        foreach (LocalPlayer player in new[] { bert, cleo, Enter(4) }) Join(player, ada.Team!.Key);
        Assert.Equal([1L, 2, 3], ada.Team!.Members.Select(static member => member.Id));
        Ask(bert, OpCode.REQ_REMOVE_TEAM_MEMBER_TOS, new remove_team_member_tos { player_id = 3 });
        Ask(ada, OpCode.REQ_REMOVE_TEAM_MEMBER_TOS, new remove_team_member_tos { player_id = 2 });
        Join(bert, ada.Team.Key);
        Assert.Equal([1L, 3], ada.Team.Members.Select(static member => member.Id));
        Ask(ada, OpCode.REQ_LEAVE_TEAM_TOS, new leave_team_tos());
        Assert.Equal((cleo, null), (cleo.Team!.Leader, ada.Team));
    }

    [Fact]
    public void NobodyFindsARoomByTryingAllCodes()
    {
        Ask(ada, OpCode.REQ_CREATE_ROOM_TOS, new create_room_tos { map_id = 1 });
        for (int code = 0; code < 10000; code++)
            if ($"{code:D4}" != ada.Room!.Key) Join(bert, $"{code:D4}");
        Join(bert, ada.Room!.Key);
        Assert.Null(bert.Room);
        lobby.Update(60);
        Join(bert, ada.Room.Key);
        Assert.Equal(ada.Room, bert.Room);
    }

    [Fact]
    public void ForgedRequestsChangeNothing()
    {
        using var lines = new RUDPListener();
        using GameClient one = Connect(ada), other = Connect(bert);
        var maker = new MatchMaker(lines, lobby);
        ada.Record.Items.Add(new pb_item { id = 301, stack = 1 });
        Ask(bert, OpCode.REQ_CREATE_ROOM_TOS, new create_room_tos { map_id = 1 });
        Ask(ada, OpCode.REQ_GET_TASK_LIST_TOS, new get_task_list_tos());
        string before = State();
        foreach (var (code, wish) in new (OpCode, object)[]
        {
            (OpCode.REQ_BUY_COMMODITY_TOS, new buy_commodity_tos { store_type = 1, commodity_id = 2, currency_type = 1 }),
            (OpCode.REQ_BUY_COMMODITY_TOS, new buy_commodity_tos { store_type = 1, commodity_id = 2, currency_type = 3 }),
            (OpCode.REQ_USE_ITEM_TOS, new use_item_tos { item_id = 301, num = -1 }),
            (OpCode.REQ_USE_ITEM_TOS, new use_item_tos { item_id = 301, num = int.MaxValue }),
            (OpCode.REQ_SELL_ITEM_TOS, new sell_item_tos { item_id = 301, num = int.MinValue }),
            (OpCode.REQ_SELL_ITEM_TOS, new sell_item_tos { item_id = 302, num = 1 }),
            (OpCode.REQ_FINISH_TASK_TOS, new finish_task_tos { task_id = 2001 }),
            (OpCode.REQ_FINISH_RECRUIT_TOS, new finish_recruit_tos { recruit_reward_id = 1 }),
            (OpCode.REQ_ACCEPT_RECRUIT_TOS, new accept_recruit_tos { recruit_code = "" }),
            (OpCode.REQ_FINISH_NEWPLAYER_TEACHING_TOS, new finish_newplayer_teaching_tos { teach_id = 1 }),
            (OpCode.REQ_CLIENT_AUTHORITY_TOS, new client_authority_tos { type = (int)Feat.HeroLearned, args = { 1 } }),
            (OpCode.REQ_SELECT_CHARACTER_SKIN_TOS, new select_character_skin_tos { character_id = 1, skin_id = 101 }),
            (OpCode.REQ_SET_FRIEND_NICKNAME_TOS, new set_friend_nickname_tos { friend_id = 2, nickname = "mine" }),
            (OpCode.REQ_REPLY_FRIEND_REQUEST_TOS, new reply_friend_request_tos { player_id = 2, is_agree = true }),
            (OpCode.REQ_INVITE_FRIEND_JOIN_TEAM_TOS, new invite_friend_join_team_tos { player_id = 2 }),
            (OpCode.REQ_DISMISS_ROOM_TOS, new dismiss_room_tos()),
            (OpCode.REQ_CHOOSE_FACTION_TOS, new choose_faction_tos { faction = 2, slot = 1 }),
            (OpCode.REQ_START_MATCH_TOS, new start_match_tos { flag = 12 }), // a lesson, whose opponents are dummies
            (OpCode.REQ_TB_BATTLE_RESULT_TOS, new tb_battle_result_tos()),
        })
        {
            if (!lobby.Handle(ada, Said(code, wish))) maker.Handle(ada, Said(code, wish));
            Assert.True(State() == before, $"{code} has changed something: {State()}");
        }

        string State() => string.Join('\n', lobby.Players.Select(static player =>
            $"{player.Record.ToText()} {player.Room?.Guests.Count} {player.Team?.Members.Count} {player.Match?.Map}"));
    }

    /// <summary>Those who wait with them would have to begin their search again and again.</summary>
    [Fact]
    public void WhoeverNeverConfirmsAMatchIsLeftToComputerHeroes()
    {
        using var lines = new RUDPListener();
        using GameClient one = Connect(ada), other = Connect(bert);
        var maker = new MatchMaker(lines, lobby) { Patience = 0 };
        for (int i = 0; i < 4; i++)
        {
            foreach (LocalPlayer player in new[] { ada, bert }) maker.Handle(player, Said(OpCode.REQ_START_MATCH_TOS, new start_match_tos { flag = 1 }));
            Assert.Equal(i < 3, ada.Match == bert.Match);
            maker.Update(0.1);
            maker.Handle(bert, Said(OpCode.REQ_CANCEL_MATCH_TOS, new cancel_match_tos()));
        }
        Assert.NotNull(ada.Match);
    }

    [Fact]
    public void WhoeverIsReadyDoesNotWaitForThoseWhoAreNot()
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
        // Bert's window has gone.
        bert.Client = null;
        maker.Handle(ada, Said(OpCode.REQ_CHOOSE_CHARACTER_TOS, new choose_character_tos { character_id = 1, is_lock = true }));
        maker.Update(0.1);
        maker.Handle(ada, Said(OpCode.REQ_BATTLE_LOADING_TOS, new battle_loading_tos { rate_of_progress = 100 }));
        maker.Update(0.1);
        Assert.Equal((true, ada.Match), (ada.Match!.IsPlayed, bert.Match));
    }

    [Fact]
    public void AMatchIsPaidOnceAndOnlyWhenItWasPlayed()
    {
        using var lines = new RUDPListener();
        using GameClient client = Connect(ada);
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

        Say(OpCode.REQ_START_MATCH_TOS, new start_match_tos { flag = 1 });
        while (!ada.Match!.IsPlayed) maker.Update(10);
        maker.Update(maker.ShortestMatch + 1);
        lobby.MatchOver += static (_, _) => throw new InvalidOperationException("a strange result");
        Assert.Throws<InvalidOperationException>(Finish);
        int paid = ada.Record.Gold;
        Finish();
        Assert.Equal((null, paid), (ada.Match, ada.Record.Gold));
        Assert.True(paid > before);

        void Finish() => Say(OpCode.REQ_TB_BATTLE_RESULT_TOS, new tb_battle_result_tos());
        void Say<T>(OpCode code, T wish) => maker.Handle(ada, Said(code, wish));
    }

    [Fact]
    public void WhoeverBeginsALessonLooksForNoMatchButLeavesNoneThatHasBegun()
    {
        using var lines = new RUDPListener();
        using GameClient one = Connect(ada), other = Connect(bert);
        var maker = new MatchMaker(lines, lobby);
        foreach (LocalPlayer player in new[] { ada, bert }) maker.Handle(player, Said(OpCode.REQ_START_MATCH_TOS, new start_match_tos { flag = 1 }));
        Ask(ada, OpCode.REQ_STAND_ALONE_TOS, new stand_alone_tos());
        Assert.Equal((null, 1), (ada.Match, bert.Match!.Players));
        while (!bert.Match.HasBegun) maker.Update(10);
        Ask(bert, OpCode.REQ_STAND_ALONE_TOS, new stand_alone_tos());
        Assert.NotNull(bert.Match);
    }

    [Fact]
    public void AMatchThatFailsEndsAlone()
    {
        run.Expect("Value cannot be null");
        using var lines = new RUDPListener();
        using GameClient one = Connect(ada), other = Connect(bert);
        var maker = new MatchMaker(lines, lobby) { Patience = 0 };
        foreach (LocalPlayer player in new[] { ada, bert })
            maker.Handle(player, Said(OpCode.REQ_START_MATCH_TOS, new start_match_tos { flag = player == ada ? 1 : 2 }));
        ada.Record.OwnHeroes = null!;
        for (int i = 0; i < 5; i++) maker.Update(10);
        Assert.Equal((null, true, 1), (ada.Match, bert.Match!.HasBegun, maker.Matches.Count));
    }

    [Fact]
    public void WhoeverHasNoSeatInARoomSeesItsMatch()
    {
        using var lines = new RUDPListener();
        using GameClient one = Connect(ada), other = Connect(bert), third = Connect(cleo);
        var maker = new MatchMaker(lines, lobby);
        Ask(ada, OpCode.REQ_CREATE_ROOM_TOS, new create_room_tos { map_id = 1 });
        Join(bert, ada.Room!.Key);
        Ask(bert, OpCode.REQ_BECOME_AUDIENCE_TOS, new become_audience_tos());
        Ask(ada, OpCode.REQ_ADD_ROBOT_TOS, new add_robot_tos { camp = 2 });
        Ask(ada, OpCode.REQ_START_TOURNAMENT_TOS, new start_tournament_tos());
        LocalMatch match = ada.Match!;
        while (!match.IsPlayed) maker.Update(10);
        Join(cleo, ada.Room.Key);
        Assert.Equal((true, true, 2), (match.IsWatchedBy(bert), match.IsWatchedBy(cleo), match.Viewers));
        Say(ada, OpCode.REQ_TB_BATTLE_RESULT_TOS, new tb_battle_result_tos());
        maker.Update(10);
        Assert.Equal((true, 0), (match.IsOver, match.Viewers));

        // The answer to the result leads out of that match, not out of the search for the next one.
        Ask(ada, OpCode.REQ_LEAVE_ROOM_TOS, new leave_room_tos());
        Say(ada, OpCode.REQ_START_MATCH_TOS, new start_match_tos { flag = 1 });
        Say(ada, OpCode.REQ_LEAVE_BATTLE_TOS, new leave_battle_tos());
        Assert.NotNull(ada.Match);

        void Say<T>(LocalPlayer player, OpCode code, T wish) => maker.Handle(player, Said(code, wish));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(7)]
    public void AMatchIsWatchedToItsEndAndASurvivorUntilTheyHaveFallenWhateverOneClientTells(int map)
    {
        using var lines = new RUDPListener();
        using GameClient one = Connect(ada), other = Connect(bert), third = Connect(cleo);
        var maker = new MatchMaker(lines, lobby);
        Ask(ada, OpCode.REQ_CREATE_ROOM_TOS, new create_room_tos { map_id = map });
        foreach (LocalPlayer guest in new[] { bert, cleo }) Join(guest, ada.Room!.Key);
        Ask(cleo, OpCode.REQ_BECOME_AUDIENCE_TOS, new become_audience_tos());
        Ask(ada, OpCode.REQ_START_TOURNAMENT_TOS, new start_tournament_tos());
        LocalMatch match = ada.Match!;
        while (!match.IsPlayed) maker.Update(10);
        var seen = new List<bool>();
        foreach (LocalPlayer fallen in new[] { bert, ada })
        {
            maker.Handle(fallen, map == 1 ? Said(OpCode.REQ_TB_BATTLE_RESULT_TOS, new tb_battle_result_tos())
                : Said(OpCode.REQ_SL_BATTLE_RESULT_TOS, new sl_battle_result_tos { is_finish = true, rankpos = 2 }));
            maker.Update(10);
            seen.Add(match.IsWatchedBy(cleo));
        }
        Assert.Equal([true, false], seen);
    }

    [Fact]
    public void WhoHasGatheredMostHasWonAMatchOfAllAgainstAll()
    {
        pb_battle_player_result[] players =
            [.. new[] { 10, 30, 20 }.Select(static (score, i) => new pb_battle_player_result { player_id = i + 1, name = "", map_score = score })];
        Assert.Equal([3, 1, 2], new[] { ada, bert, cleo }.Select(player => MatchReport.PlaceOf(player, [.. players])));
    }

    /// <summary>Clients tell the player that the server does not answer otherwise.</summary>
    [Fact]
    public void RequestsThatAreSentTwiceAreAnsweredTwice()
    {
        using var lines = new RUDPListener();
        using var connection = new ConnectedClient(ada);
        var maker = new MatchMaker(lines, lobby);
        foreach (var (code, wish) in new (OpCode, object)[]
        {
            (OpCode.REQ_START_MATCH_TOS, new start_match_tos { flag = 1 }),
            (OpCode.REQ_LEAVE_TEAM_TOS, new leave_team_tos()),
            (OpCode.REQ_GET_MAIL_ATTACHMENT_TOS, new get_mail_attachment_tos { mail_id = 99 }),
        })
        {
            for (int i = 0; i < 2; i++)
                if (!lobby.Handle(ada, Said(code, wish))) maker.Handle(ada, Said(code, wish));
            Assert.True(connection.Read().Count == 2, $"{code} has no answer");
        }
    }

    [Fact]
    public void EveryBoardHasAMeasureOfItsOwn()
    {
        using var connection = new ConnectedClient(ada);
        (ada.Record.Level, bert.Record.Level, cleo.Record.Level) = (3, 1, 2);
        foreach (var (player, score) in new[] { (ada, 10), (bert, 30), (cleo, 20) })
        {
            player.Record.Statistics.Add(new pb_battle_statistics { type = (int)LevelMode.IO, score = score, win = 1, count = 2 });
            player.Record.Statistics.Add(new pb_battle_statistics { type = (int)LevelMode.Team, score = 50 - score, win = 1, count = 4 });
            if (player != ada) player.Record.Statistics.Add(new pb_battle_statistics { type = (int)LevelMode.OverThrowBattle, score = score, count = 1 });
            player.Record.Heroes.Add(new pb_character_statistics { character_id = 4, win = score / 20, count = 2 });
            player.Record.Survived[1004] = new PlayerRecord.Tally { Won = score / 10 % 3, All = 3 };
        }

        // The own place and the length of the board, then each place with its player, level and what the board tells besides.
        Assert.Equal("1 of 3: 1 Player 1 3 0, 2 Player 3 2 0", Answer<rank_level_toc, pb_rank_level_player>(
            OpCode.REQ_RANK_LEVEL_TOS, new rank_level_tos { end_rank = 2 }, static line => line.exp));
        Assert.Equal("3 of 3: 1 Player 2 1 (30, 1, 2), 2 Player 3 2 (20, 1, 2), 3 Player 1 3 (10, 1, 2)", Answer<rank_io_score_toc, pb_rank_player>(
            OpCode.REQ_RANK_IO_SCORE_TOS, new rank_io_score_tos { end_rank = 9 }, static line => (line.score, line.win_count, line.total_count)));
        Assert.Equal("1 of 3: 2 Player 3 2 (30, 1, 25)", Answer<rank_group_score_toc, pb_rank_group_score_player>(
            OpCode.REQ_RANK_GROUP_SCORE_TOS, new rank_group_score_tos { beg_rank = 2, end_rank = 2 },
            static line => (line.score, line.win_count, line.win_rate)));
        Assert.Equal("0 of 2: 1 Player 2 1 (30, 0), 2 Player 3 2 (20, 0)", Answer<rank_ob_score_toc, pb_rank_ob_score_player>(
            OpCode.REQ_RANK_OB_SCORE_TOS, new rank_ob_score_tos { end_rank = 9 }, static line => (line.score, line.win_rate)));
        Assert.Equal("3 of 3: 1 Player 2 1 12, 2 Player 3 2 12, 3 Player 1 3 2", Answer<rank_character_toc, pb_rank_character_player>(
            OpCode.REQ_RANK_CHARACTER_TOS, new rank_character_tos { character_id = 4, end_rank = 9 }, static line => line.score));
        Assert.Equal("2 of 3: 1 Player 3 2 (2, 3), 2 Player 1 3 (1, 3), 3 Player 2 1 (0, 3)", Answer<rank_survival_toc, pb_rank_survival_player>(
            OpCode.REQ_RANK_SURVIVAL_TOS, new rank_survival_tos { rank_id = 1004, end_rank = 900 }, static line => (line.win_count, line.total_count)));

        string Answer<TPage, TLine>(OpCode code, object wish, Func<TLine, object> more) where TPage : IRankPage<TLine> where TLine : IRankLine
        {
            Ask(ada, code, wish);
            var page = ProtoUtil.DeserializeProto<TPage>(Assert.Single(connection.Read()));
            return $"{page.rank_pos} of {page.max_rank}: "
                + string.Join(", ", page.players.Select(player => $"{player.rank_pos} {player.name} {player.level} {more(player)}"));
        }
    }

    [Fact]
    public void WhatADiskRefusesIsSavedLater()
    {
        run.Expect("not kept yet");
        // Nothing can be written where this stands.
        string obstacle = Directory.CreateDirectory(Path.Combine(folder, "players.json.new")).FullName;
        ada.Record.Gold = 77;
        lobby.Save();
        lobby.Update(1);
        Assert.True(lobby.IsBehind);
        Directory.Delete(obstacle);
        lobby.Update(10);
        Assert.Equal((false, 77), (lobby.IsBehind, new LocalLobby(folder).Find(1)!.Record.Gold));
    }

    [Fact]
    public void ADamagedRecordIsPutAsideAndHarmsNobodyElse()
    {
        run.Expect("begin anew");
        string file = Path.Combine(folder, "players.json");
        File.WriteAllText(file, """{"1":null,"2":{"Name":"Bert","OwnHeroes":null},"3":{"Name":"Cleo","Friends":{"2":null}},"4":{"Name":"Dora"}}""");
        Assert.Equal(["Dora"], new LocalLobby(folder).Players.Select(static player => player.Name));
        Assert.Contains("Bert", File.ReadAllText(file + ".damaged"));
    }

    /// <summary>Whoever makes up hundreds of players keeps nobody out for long.</summary>
    [Fact]
    public void AmongTooManyPlayersThoseWhoHaveNeverPlayedAreForgotten()
    {
        var all = Enumerable.Range(1, 999).ToDictionary(static id => id, static id => new { Name = "Player " + id, Lessons = id == 7 ? new[] { 6 } : [] });
        File.WriteAllText(Path.Combine(folder, "players.json"), JsonSerializer.Serialize(all));
        Assert.Equal([7L], new LocalLobby(folder).Players.Select(static player => player.Id));
    }

    [Fact]
    public void NoComputerHeroBearsAPlayersName() => Assert.DoesNotContain("Ada", ComputerNames.Without("Bert", "ada"));

    [Fact]
    public void WhoeverSignsOutLeavesWhatOthersWaitFor()
    {
        using var lines = new RUDPListener();
        using GameClient one = Connect(ada), other = Connect(bert);
        var maker = new MatchMaker(lines, lobby);
        foreach (LocalPlayer player in new[] { ada, bert }) maker.Handle(player, Said(OpCode.REQ_START_MATCH_TOS, new start_match_tos { flag = 1 }));
        Ask(cleo, OpCode.REQ_CREATE_ROOM_TOS, new create_room_tos { map_id = 1 });
        foreach (LocalPlayer player in new[] { ada, cleo }) Ask(player, OpCode.REQ_PLAYER_LOGOUT_TOS, new player_logout_tos());
        Assert.Equal((null, null), (ada.Match, cleo.Room));
        Assert.Equal(1, bert.Match!.Players);
    }

    [Fact]
    public void AGiftIsTakenOnce()
    {
        int gold = ada.Record.Gold;
        for (int i = 0; i < 2; i++) Ask(ada, OpCode.REQ_GET_MAIL_ATTACHMENT_TOS, new get_mail_attachment_tos { mail_id = 1 });
        Assert.Equal(gold + ada.Record.Letters[0].gold, ada.Record.Gold);
        Assert.InRange(ada.Record.Gold, gold + 1, int.MaxValue);
    }

    [Fact]
    public void NobodyGetsAFaceThatThereIsNot()
    {
        foreach (int face in new[] { 3, 0, 99 }) Ask(ada, OpCode.REQ_MODIFY_FACELOOK_TOS, new modify_facelook_tos { facelook = face });
        Assert.Equal(3, ada.Record.Face);
    }

    [Fact]
    public void NoTwoPlayersHaveOneName()
    {
        foreach (LocalPlayer player in new[] { ada, bert, cleo, bert }) Ask(player, OpCode.REQ_CREATE_ROLE_TOS, new create_role_tos { name = "Ada" });
        Ask(cleo, OpCode.REQ_MODIFY_PLAYER_NAME_TOS, new modify_player_name_tos { name = " ada\n" });
        Assert.Equal(["Ada", "Ada 2", "ada 3"], new[] { ada, bert, cleo }.Select(static player => player.Name));
    }
}
