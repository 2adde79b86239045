using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text.Json;
using System.Threading;
using DravGame;
using DravNet;
using Xunit;

namespace Servers.Tests;

/// <summary>Friends, teams, records and all else that players ask of the lobby of the game server.</summary>
public sealed class LocalLobbyTests : LocalLobbyRun
{
    void Befriend(LocalPlayer one, LocalPlayer other)
    {
        Ask(one, OpCode.REQ_REQUEST_ADD_FRIEND_TOS, new request_add_friend_tos { player_id = other.Id });
        Ask(other, OpCode.REQ_REPLY_FRIEND_REQUEST_TOS, new reply_friend_request_tos { player_id = one.Id, is_agree = true });
    }

    [Fact]
    public void FriendshipNeedsTheConsentOfBothPlayersAndEndsWithEither()
    {
        Ask(ada, OpCode.REQ_REPLY_FRIEND_REQUEST_TOS, new reply_friend_request_tos { player_id = 2, is_agree = true });
        Ask(bert, OpCode.REQ_REQUEST_ADD_FRIEND_TOS, new request_add_friend_tos { player_id = 1 });
        Ask(ada, OpCode.REQ_REPLY_FRIEND_REQUEST_TOS, new reply_friend_request_tos { player_id = 2, is_agree = false });
        Assert.Empty(ada.Record.Friends);
        Befriend(ada, bert);
        lobby.Close();
        Assert.Equal([1L], new LocalLobby(folder).Find(2)!.Record.Friends.Keys);
        Ask(bert, OpCode.REQ_ADD_BLACKLIST_TOS, new add_blacklist_tos { player_id = 1 });
        Assert.Empty(ada.Record.Friends);
        Ask(ada, OpCode.REQ_REQUEST_ADD_FRIEND_TOS, new request_add_friend_tos { player_id = 2 });
        Assert.Empty(bert.Record.FriendRequests);
        // A player who was blocked after sending a friend request cannot become a friend by it any more.
        Ask(cleo, OpCode.REQ_REQUEST_ADD_FRIEND_TOS, new request_add_friend_tos { player_id = 1 });
        Ask(cleo, OpCode.REQ_ADD_BLACKLIST_TOS, new add_blacklist_tos { player_id = 1 });
        Ask(ada, OpCode.REQ_REPLY_FRIEND_REQUEST_TOS, new reply_friend_request_tos { player_id = 3, is_agree = true });
        Assert.Empty(ada.Record.Friends);
        // Nobody can have a friend whom they have blocked.
        Befriend(cleo, ada);
        Assert.Equal([3L], ada.Record.Friends.Keys);
        Assert.Empty(cleo.Record.Blocked);
    }

    /// <summary>A client keeps the friend requests that its player has sent and received until it hears what became of them.</summary>
    [Fact]
    public void BothClientsHearWhatBecameOfAFriendRequest()
    {
        using ConnectedClient one = new(ada), other = new(bert);
        Ask(ada, OpCode.REQ_REQUEST_ADD_FRIEND_TOS, new request_add_friend_tos { player_id = 2 });
        Ask(bert, OpCode.REQ_REQUEST_ADD_FRIEND_TOS, new request_add_friend_tos { player_id = 1 });
        foreach (ConnectedClient client in new[] { one, other })
            Assert.Single(client.Read(), static message => message.msgID == OpCode.REP_REPLY_ADD_FRIEND_TOC);
        Ask(cleo, OpCode.REQ_REQUEST_ADD_FRIEND_TOS, new request_add_friend_tos { player_id = 1 });
        Ask(cleo, OpCode.REQ_ADD_BLACKLIST_TOS, new add_blacklist_tos { player_id = 1 });
        Assert.Equal(OpCode.REP_GET_FRIEND_LIST_TOC, one.Read()[^1].msgID);
        // The request is refused while the own list is full. Later, the player may ask again.
        for (int id = 101; id <= 300; id++) bert.Record.Friends[id] = "";
        Ask(bert, OpCode.REQ_REQUEST_ADD_FRIEND_TOS, new request_add_friend_tos { player_id = 3 });
        Assert.Equal([OpCode.REP_ERROR_CODE_TOC, OpCode.REP_REPLY_ADD_FRIEND_TOC], other.Read().Select(static message => message.msgID));
        // The same holds for a player who was blocked for a while. Until then, nothing tells them that they are.
        Ask(cleo, OpCode.REQ_ADD_BLACKLIST_TOS, new add_blacklist_tos { player_id = 2 });
        Ask(cleo, OpCode.REQ_DEL_BLACKLIST_TOS, new del_blacklist_tos { player_id = 2 });
        Assert.Equal([OpCode.REP_REPLY_ADD_FRIEND_TOC], other.Read().Select(static message => message.msgID));
    }

    /// <summary>Players take their friends along to other servers, which may not know them.</summary>
    [Fact]
    public void AFriendFromOtherServersKeepsTheirNickname()
    {
        using ConnectedClient client = new(ada);
        ada.Record.Friends[77] = "";
        ada.Record.LastSeen[77] = new pb_friend { id = 77, name = "Dora" };
        Ask(ada, OpCode.REQ_SET_FRIEND_NICKNAME_TOS, new set_friend_nickname_tos { friend_id = 77, nickname = "Dodo" });
        Ask(ada, OpCode.REQ_GET_FRIEND_LIST_TOS, new get_friend_list_tos());
        pb_friend known = Assert.Single(ProtoUtil.DeserializeProto<get_friend_list_toc>(client.Read()[^1]).friend_list);
        Assert.Equal(("Dora", "Dodo"), (known.name, known.nickname));
    }

    /// <summary>A client says "You have a new friend!" of each friend who is not on its list.</summary>
    [Fact]
    public void AClientHearsOfChangesOfFriendsOnceItHasTheirList()
    {
        Befriend(ada, bert);
        using var connection = new ConnectedClient(ada);
        bert.Record.Level++;
        lobby.Update(1);
        Ask(ada, OpCode.REQ_GET_FRIEND_LIST_TOS, new get_friend_list_tos());
        bert.Record.Level++;
        lobby.Update(1);
        Assert.Equal([OpCode.REP_GET_FRIEND_LIST_TOC, OpCode.REP_ADD_FRIEND_TOC], connection.Read().Select(static message => message.msgID));
        Ask(bert, OpCode.REQ_DEL_FRIEND_TOS, new del_friend_tos { friend_id = 1 });
        Assert.Equal(OpCode.REP_DEL_FRIEND_TOC, connection.Read()[0].msgID);
    }

    [Fact]
    public void AMessageReachesItsChannelButNobodyWhoHasMutedOrBlockedTheSpeaker()
    {
        const int Everybody = 1, Team = 2, Match = 3;
        using ConnectedClient atAda = new(ada), atBert = new(bert), atCleo = new(cleo);
        Ask(ada, OpCode.REQ_CREATE_TEAM_TOS, new create_team_tos());
        Join(bert, ada.Team!.Key);
        Assert.Equal(("Hello", "Hello"), Say(Everybody, "Hello"));
        Assert.Equal(("Ready?", ""), Say(Team, "Ready?"));
        // Opponents must not learn the plan.
        using var lines = new RUDPListener();
        var maker = new MatchMaker(lines, lobby);
        foreach (LocalPlayer player in new[] { ada, cleo }) maker.Handle(player, Said(OpCode.REQ_START_MATCH_TOS, new start_match_tos { flag = 1 }));
        Assert.Equal((ada.Match, ada.Match), (bert.Match, cleo.Match));
        Assert.Equal(("To the left!", ""), Say(Match, "To the left!"));
        Ask(bert, OpCode.REQ_ADD_SCREEN_TOS, new add_screen_tos { player_id = 1 });
        Ask(cleo, OpCode.REQ_ADD_BLACKLIST_TOS, new add_blacklist_tos { player_id = 1 });
        Assert.Equal(("", ""), Say(Everybody, "Anyone?"));
        Ask(bert, OpCode.REQ_DEL_SCREEN_TOS, new del_screen_tos { player_id = 1 });
        // Of many messages within seconds, only the first eight are passed on.
        Assert.Equal(["1", "2", "3", "4", "", ""], Enumerable.Range(1, 6).Select(number => Say(Everybody, $"{number}").Bert));

        (string Bert, string Cleo) Say(int channel, string text)
        {
            Ask(ada, OpCode.REQ_CHAT_MESSAGE_TOS, new chat_message_tos { channel = channel, message = text });
            return (Heard(atBert), Heard(atCleo));
        }

        static string Heard(ConnectedClient client) => string.Join(' ', client.Read().Where(static message => message.msgID == OpCode.REP_CHAT_MESSAGE_TOC)
            .Select(static message => ProtoUtil.DeserializeProto<chat_message_toc>(message).message));
    }

    [Fact]
    public void TasksOutsideOfMatchesAreReportedAsDoneAtOnce()
    {
        const int AFriend = 2002, LevelFive = 2003, Notebook = 313;
        using var connection = new ConnectedClient(ada);
        Befriend(ada, bert);
        Assert.Equal([AFriend], Done());
        // Otherwise the client would go on offering the reward, which the lobby refuses.
        Ask(bert, OpCode.REQ_DEL_FRIEND_TOS, new del_friend_tos { friend_id = 1 });
        Assert.Empty(Done());
        (ada.Record.Level, ada.Record.Items) = (4, [new pb_item { id = Notebook, stack = 1 }]);
        Ask(ada, OpCode.REQ_USE_ITEM_TOS, new use_item_tos { item_id = Notebook, num = 1 });
        Assert.Equal([LevelFive], Done());

        IEnumerable<int> Done() => connection.Read().Where(static message => message.msgID == OpCode.REP_SYNC_TASK_TOC)
            .Select(static message => ProtoUtil.DeserializeProto<sync_task_toc>(message)).Last()
            .task_list.Where(static task => task.cur_count == task.total_count).Select(static task => task.id);
    }

    [Fact]
    public void AnInvitationLeavesBothPlayersFreeUntilItIsAccepted()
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
        // A player who logs in anew is still in the team. When all others have left, the team ends.
        lobby.Greet(bert);
        Assert.Equal([ada, bert], ada.Company!.Members);
        Ask(bert, OpCode.REQ_LEAVE_TEAM_TOS, new leave_team_tos());
        Assert.True(ada.IsFree);

        Invite(ada, bert);
        Ask(ada, OpCode.REQ_ADD_BLACKLIST_TOS, new add_blacklist_tos { player_id = 2 });
        Join(bert, ada.Team!.Key);
        Assert.Null(bert.Team);

        void Invite(LocalPlayer player, LocalPlayer friend) =>
            Ask(player, OpCode.REQ_INVITE_FRIEND_JOIN_TEAM_TOS, new invite_friend_join_team_tos { player_id = friend.Id });
    }

    /// <summary>The second press on an invitation can arrive when all others have just left the team.</summary>
    [Fact]
    public void ATeamNoLongerExistsForItsLastMember()
    {
        Ask(ada, OpCode.REQ_CREATE_TEAM_TOS, new create_team_tos());
        string key = ada.Team!.Key;
        Join(bert, key);
        Ask(ada, OpCode.REQ_LEAVE_TEAM_TOS, new leave_team_tos());
        using var client = new ConnectedClient(bert);
        Join(bert, key);
        Assert.Equal(OpCode.REP_ERROR_CODE_TOC, Assert.Single(client.Read()).msgID);
    }

    /// <summary>The client offers an invitation to friends whom the server lets it invite.</summary>
    [Fact]
    public void FriendsSeeWhatAPlayerIsDoing()
    {
        const int Begun = 20001, Ended = 20002;
        using GameClient connection = Connect(ada);
        Assert.Equal(PlayerState.InLobby, Seen());
        Ask(ada, OpCode.REQ_CREATE_ROOM_TOS, new create_room_tos { map_id = 1 });
        Assert.Equal(PlayerState.InRoom, Seen());
        Ask(ada, OpCode.REQ_LEAVE_ROOM_TOS, new leave_room_tos());
        Ask(ada, OpCode.REQ_CLIENT_EVENT_TOS, new client_event_tos { event_id = Begun });
        Assert.Equal(PlayerState.Practising, Seen());
        Ask(ada, OpCode.REQ_CREATE_TEAM_TOS, new create_team_tos());
        Join(bert, ada.Team!.Key);
        Ask(ada, OpCode.REQ_CLIENT_EVENT_TOS, new client_event_tos { event_id = Ended });
        Assert.Equal((PlayerState.InTeam, PlayerState.InLobby), (Seen(), ada.State));
        Ask(ada, OpCode.REQ_STAND_ALONE_TOS, new stand_alone_tos());
        Assert.Equal(PlayerState.Practising, ada.State);

        PlayerState Seen() => (PlayerState)FriendDesk.InfoOf(ada, to: cleo).state;
    }

    /// <summary>A friend can open the list, or join the team, just while the player does something else for a moment.</summary>
    [Fact]
    public void FriendsAndTeamHearThatAPlayerHasStopped()
    {
        const int Begun = 20001, Ended = 20002;
        Befriend(ada, bert);
        using ConnectedClient one = new(ada), other = new(bert);
        lobby.Update(0.1);
        Ask(ada, OpCode.REQ_CREATE_ROOM_TOS, new create_room_tos { map_id = 1 });
        Ask(bert, OpCode.REQ_GET_FRIEND_LIST_TOS, new get_friend_list_tos());
        Ask(ada, OpCode.REQ_LEAVE_ROOM_TOS, new leave_room_tos());
        lobby.Update(0.1);
        Assert.Equal(PlayerState.InLobby, (PlayerState)Heard<add_friend_toc>(OpCode.REP_ADD_FRIEND_TOC).Last().friend.state);

        for (int team = 0; team < 2; team++)
        {
            Ask(ada, OpCode.REQ_CREATE_TEAM_TOS, new create_team_tos());
            Ask(ada, OpCode.REQ_CLIENT_EVENT_TOS, new client_event_tos { event_id = Begun });
            Join(bert, ada.Team!.Key);
            Ask(ada, OpCode.REQ_CLIENT_EVENT_TOS, new client_event_tos { event_id = Ended });
            lobby.Update(0.1);
            Assert.Contains((ada.Id, (int)PlayerState.InLobby), Heard<update_team_member_state_toc>(OpCode.REP_UPDATE_TEAM_MEMBER_STATE_TOC)
                .Select(static news => (news.player_id, news.state)));
            Ask(bert, OpCode.REQ_LEAVE_TEAM_TOS, new leave_team_tos());
            lobby.Update(0.1);
        }

        IEnumerable<T> Heard<T>(OpCode code) => other.Read().Where(message => message.msgID == code).Select(ProtoUtil.DeserializeProto<T>);
    }

    [Fact]
    public void ATeamMemberIsRemovedByTheLeaderAlone()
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

    /// <summary>The other clients know the team only from what they are told.</summary>
    [Fact]
    public void ThePlayersOfATeamHearOfEachChange()
    {
        using ConnectedClient leader = new(ada), removed = new(bert);
        Ask(ada, OpCode.REQ_CREATE_TEAM_TOS, new create_team_tos());
        foreach (LocalPlayer player in new[] { bert, cleo }) Join(player, ada.Team!.Key);
        Ask(ada, OpCode.REQ_REMOVE_TEAM_MEMBER_TOS, new remove_team_member_tos { player_id = 2 });
        Ask(cleo, OpCode.REQ_LEAVE_TEAM_TOS, new leave_team_tos());
        Assert.Equal(
        [
            OpCode.REP_CREATE_TEAM_TOC, OpCode.REP_CREATE_TEAM_TOC, OpCode.REP_NOTIFY_JOIN_TEAM_TOC, OpCode.REP_NOTIFY_JOIN_TEAM_TOC,
            OpCode.REP_NOTIFY_LEAVE_TEAM_TOC, OpCode.REP_REMOVE_TEAM_MEMBER_TOC, OpCode.REP_NOTIFY_LEAVE_TEAM_TOC, OpCode.REP_LEAVE_TEAM_TOC,
        ], leader.Read().Select(static message => message.msgID));
        Assert.Equal([OpCode.REP_JOIN_TEAM_TOC, OpCode.REP_NOTIFY_JOIN_TEAM_TOC, OpCode.REP_LEAVE_TEAM_TOC, OpCode.REP_ERROR_CODE_TOC],
            removed.Read().Select(static message => message.msgID));
    }

    [Fact]
    public void ForgedRequestsChangeNothing()
    {
        using var lines = new RUDPListener();
        using GameClient one = Connect(ada), other = Connect(bert);
        var maker = new MatchMaker(lines, lobby);
        ada.Record.Items.AddRange([new pb_item { id = 301, stack = 1 }, new pb_item { id = 311, stack = 1 }]);
        Ask(bert, OpCode.REQ_CREATE_ROOM_TOS, new create_room_tos { map_id = 1 });
        Ask(ada, OpCode.REQ_GET_TASK_LIST_TOS, new get_task_list_tos());
        string before = State();
        foreach (var (code, wish) in new (OpCode, object)[]
        {
            (OpCode.REQ_BUY_COMMODITY_TOS, new buy_commodity_tos { store_type = 1, commodity_id = 2, currency_type = 1 }),
            (OpCode.REQ_BUY_COMMODITY_TOS, new buy_commodity_tos { store_type = 1, commodity_id = 2, currency_type = 3 }),
            (OpCode.REQ_USE_ITEM_TOS, new use_item_tos { item_id = 301, num = -1 }),
            (OpCode.REQ_USE_ITEM_TOS, new use_item_tos { item_id = 301, num = int.MaxValue }),
            (OpCode.REQ_SELL_ITEM_TOS, new sell_item_tos { item_id = 311, num = int.MinValue }),
            (OpCode.REQ_SELL_ITEM_TOS, new sell_item_tos { item_id = 312, num = 1 }),
            (OpCode.REQ_FINISH_TASK_TOS, new finish_task_tos { task_id = 2001 }),
            (OpCode.REQ_FINISH_RECRUIT_TOS, new finish_recruit_tos { recruit_reward_id = 1 }),
            (OpCode.REQ_ACCEPT_RECRUIT_TOS, new accept_recruit_tos { recruit_code = "" }),
            (OpCode.REQ_FINISH_NEWPLAYER_TEACHING_TOS, new finish_newplayer_teaching_tos { teach_id = 1 }),
            (OpCode.REQ_CLIENT_AUTHORITY_TOS, new client_authority_tos { type = (int)Feat.HeroLearned, args = { 1 } }),
            (OpCode.REQ_SELECT_CHARACTER_SKIN_TOS, new select_character_skin_tos { character_id = 1, skin_id = 101 }),
            (OpCode.REQ_SAVE_TALENT_SHEET_TOS, new save_talent_sheet_tos { character_id = 99, index = 1, name = "", talent = new() }),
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

    /// <summary>If only the first request were answered, the client would tell the player that the server does not respond.</summary>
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
            (OpCode.REQ_REPLY_FRIEND_REQUEST_TOS, new reply_friend_request_tos { player_id = 2, is_agree = true }),
            (OpCode.REQ_SET_FRIEND_NICKNAME_TOS, new set_friend_nickname_tos { friend_id = 2, nickname = "mine" }),
            (OpCode.REQ_DEL_FRIEND_TOS, new del_friend_tos { friend_id = 2 }),
            (OpCode.REQ_ADD_BLACKLIST_TOS, new add_blacklist_tos { player_id = 99 }),
            (OpCode.REQ_ADD_SCREEN_TOS, new add_screen_tos { player_id = 99 }),
        })
        {
            for (int i = 0; i < 2; i++)
                if (!lobby.Handle(ada, Said(code, wish))) maker.Handle(ada, Said(code, wish));
            Assert.True(connection.Read().Count == 2, $"{code} has no answer");
        }
    }

    /// <summary>The client shows a change only when it gets the answer. What is not saved is lost when the servers stop.</summary>
    [Fact]
    public void ARequestIsAnsweredAndItsChangesAreSaved()
    {
        using var connection = new ConnectedClient(ada);
        Befriend(ada, bert);
        Ask(cleo, OpCode.REQ_REQUEST_ADD_FRIEND_TOS, new request_add_friend_tos { player_id = 1 });
        Ask(bert, OpCode.REQ_GET_RECRUITER_CODE_TOS, new get_recruiter_code_tos());
        Ask(ada, OpCode.REQ_GET_TASK_LIST_TOS, new get_task_list_tos());
        ada.Record.Items.AddRange([new pb_item { id = 302, stack = 1 }, new pb_item { id = 311, stack = 1 }]);
        (ada.Record.Gold, ada.Record.Achievements[1]) = (5000, 1);
        foreach (var (code, wish) in new (OpCode, object)[]
        {
            (OpCode.REQ_MODIFY_PLAYER_NAME_TOS, new modify_player_name_tos { name = "Ada" }),
            (OpCode.REQ_MODIFY_FACELOOK_TOS, new modify_facelook_tos { facelook = ada.Record.Face % 12 + 1 }),
            (OpCode.REQ_SET_GAM_FLAG_TOS, new set_gam_flag_tos { flag = 2 }),
            (OpCode.REQ_UPDATE_STAGE_TOS, new update_stage_tos { stage = 3 }),
            (OpCode.REQ_MODIFY_SHOW_ACHIEVEMENT_IDS_TOS, new modify_show_achievement_ids_tos { show_achievement_ids = { 1 } }),
            (OpCode.REQ_SAVE_TALENT_SHEET_TOS, new save_talent_sheet_tos { character_id = 1, index = 1, name = "Fast", talent = new() }),
            (OpCode.REQ_REFRESH_RANDOM_TASK_TOS, new refresh_random_task_tos { task_id = ada.Record.DailyTasks.Keys.First() }),
            (OpCode.REQ_BUY_COMMODITY_TOS, new buy_commodity_tos { store_type = 1, commodity_id = 2, currency_type = 1 }),
            (OpCode.REQ_USE_ITEM_TOS, new use_item_tos { item_id = 302, num = 1 }),
            (OpCode.REQ_SELL_ITEM_TOS, new sell_item_tos { item_id = 311, num = 1 }),
            (OpCode.REQ_CLAIM_TIMER_BONUS_TOS, new claim_timer_bonus_tos { timer_bonus_type = 1 }),
            (OpCode.REQ_CLAIM_SIGN_REWARD_TOS, new claim_sign_reward_tos()),
            (OpCode.REQ_GET_RECRUITER_CODE_TOS, new get_recruiter_code_tos()),
            (OpCode.REQ_ACCEPT_RECRUIT_TOS, new accept_recruit_tos { recruit_code = bert.Record.RecruitCode }),
            (OpCode.REQ_READ_MAIL_TOS, new read_mail_tos { mail_id = 1 }),
            (OpCode.REQ_GET_MAIL_ATTACHMENT_TOS, new get_mail_attachment_tos { mail_id = 1 }),
            (OpCode.REQ_DEL_MAIL_TOS, new del_mail_tos { mail_id = 1 }),
            (OpCode.REQ_REPLY_FRIEND_REQUEST_TOS, new reply_friend_request_tos { player_id = 3, is_agree = true }),
            (OpCode.REQ_SET_FRIEND_NICKNAME_TOS, new set_friend_nickname_tos { friend_id = 2, nickname = "Bertie" }),
            (OpCode.REQ_DEL_FRIEND_TOS, new del_friend_tos { friend_id = 2 }),
            (OpCode.REQ_ADD_BLACKLIST_TOS, new add_blacklist_tos { player_id = 2 }),
            (OpCode.REQ_DEL_BLACKLIST_TOS, new del_blacklist_tos { player_id = 2 }),
            (OpCode.REQ_ADD_SCREEN_TOS, new add_screen_tos { player_id = 2 }),
            (OpCode.REQ_DEL_SCREEN_TOS, new del_screen_tos { player_id = 2 }),
        })
        {
            lobby.Close();
            string before = ada.Record.ToText();
            connection.Read();
            Ask(ada, code, wish);
            OpCode answer = Enum.Parse<OpCode>($"{code}".Replace("REQ_", "REP_").Replace("_TOS", "_TOC"));
            Assert.True(connection.Read().Exists(message => message.msgID == answer), $"{code} is not answered");
            lobby.Close();
            string after = new LocalLobby(folder).Find(1)!.Record.ToText();
            Assert.True(after != before && after == ada.Record.ToText(), $"{code} is not saved: {after}");
        }
    }

    [Fact]
    public void EachLeaderboardHasAMeasureOfItsOwn()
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

        // Expected are the player's own place and the number of places, then each place with its player, level and the values of this leaderboard.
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
    public void RecordsThatCannotBeWrittenAreSavedLater()
    {
        run.Expect("cannot be written now");
        using var client = new ConnectedClient(ada);
        // A folder with the name of the new file of players makes writing fail.
        string obstacle = Directory.CreateDirectory(Path.Combine(folder, "players.json.new")).FullName;
        ada.Record.Gold = 77;
        lobby.Save();
        Until(() => lobby.IsBehind);
        lobby.Update(1);
        // The player is told once.
        Assert.Equal(OpCode.REP_ERROR_CODE_TOC, Assert.Single(client.Read()).msgID);
        Directory.Delete(obstacle);
        Until(() => !lobby.IsBehind);
        Assert.Equal(77, new LocalLobby(folder).Find(1)!.Record.Gold);

        // Another thread writes the file.
        void Until(Func<bool> isSo) => Assert.True(SpinWait.SpinUntil(() =>
        {
            lobby.Update(1);
            return isSo();
        }, TimeSpan.FromSeconds(30)));
    }

    [Fact]
    public void ADamagedRecordIsPutAsideAndAllOthersAreRead()
    {
        run.Expect("start over");
        string file = Path.Combine(folder, "players.json");
        File.WriteAllText(file, """{"1":null,"2":{"Name":"Bert","OwnHeroes":null},"3":{"Name":"Cleo","Friends":{"2":null}},"4":{"Name":"Dora"}}""");
        Assert.Equal(["Dora"], new LocalLobby(folder).Players.Select(static player => player.Name));
        Assert.Contains("Bert", File.ReadAllText(file + ".damaged"));
        // The next change would overwrite a file that cannot be read at all.
        File.WriteAllText(file, """{"4":{"Name":"Do""");
        Assert.Empty(new LocalLobby(folder).Players);
        Assert.Contains("Do", File.ReadAllText(file + ".damaged"));
    }

    [Fact]
    public void DataOfANewerVersionStayInTheRecord()
    {
        File.WriteAllText(Path.Combine(folder, "players.json"), """{"4":{"Name":"Dora","Pets":[{"Age":7}]}}""");
        var old = new LocalLobby(folder);
        old.Find(4)!.Record.Gold = 5;
        old.Save();
        old.Close();
        Assert.Contains("""Pets":[{"Age":7}]""", File.ReadAllText(Path.Combine(folder, "players.json")));
    }

    /// <summary>The servers accept a limited number of players, so hundreds of made-up ones could keep out all others.</summary>
    [Fact]
    public void PlayersWhoHaveNeverPlayedAreRemovedWhenThereAreTooMany()
    {
        var all = Enumerable.Range(1, 999).ToDictionary(static id => id, static id => new { Name = "Player " + id, Lessons = id == 7 ? new[] { 6 } : [] });
        File.WriteAllText(Path.Combine(folder, "players.json"), JsonSerializer.Serialize(all));
        Assert.Equal([7L], new LocalLobby(folder).Players.Select(static player => player.Id));
    }

    [Fact]
    public void TheGoldInALetterIsPaidOnce()
    {
        int gold = ada.Record.Gold;
        using var connection = new ConnectedClient(ada);
        for (int i = 0; i < 2; i++) Ask(ada, OpCode.REQ_GET_MAIL_ATTACHMENT_TOS, new get_mail_attachment_tos { mail_id = 1 });
        Assert.Equal(gold + ada.Record.Letters[0].gold, ada.Record.Gold);
        Assert.InRange(ada.Record.Gold, gold + 1, int.MaxValue);
        // A letter that is not read counts as new in the lobby.
        Assert.Single(connection.Read(), static message => message.msgID == OpCode.REP_READ_MAIL_TOC);
    }

    [Fact]
    public void AnUnknownFaceIsRefusedAndTheTeamGetsAKnownOne()
    {
        Ask(ada, OpCode.REQ_CREATE_TEAM_TOS, new create_team_tos());
        Join(bert, ada.Team!.Key);
        using var atBert = new ConnectedClient(bert);
        foreach (int face in new[] { 3, 0, 99 }) Ask(ada, OpCode.REQ_MODIFY_FACELOOK_TOS, new modify_facelook_tos { facelook = face });
        Assert.Equal(3, ada.Record.Face);
        pb_team_member seen = ProtoUtil.DeserializeProto<notify_join_team_toc>(Assert.Single(atBert.Read())).member;
        Assert.Equal((ada.Id, 3), (seen.player_id, seen.facelook));
    }

    [Fact]
    public void APlayerWhoseRankIsGoneGetsTheHighestOneBelow()
    {
        ada.Record.RankMedal = 99;
        Assert.Equal(15, ada.Role!.star);
    }

    [Fact]
    public void AClientLearnsThePlayersTagAtTheLogIn()
    {
        Ask(ada, OpCode.REQ_SET_GAM_FLAG_TOS, new set_gam_flag_tos { flag = 2 });
        Assert.Equal(2, ada.Role!.tag);
    }

    [Fact]
    public void NamesOfPlayersAreUnique()
    {
        foreach (LocalPlayer player in new[] { ada, bert, cleo, bert }) Ask(player, OpCode.REQ_CREATE_ROLE_TOS, new create_role_tos { name = "Ada" });
        Ask(cleo, OpCode.REQ_MODIFY_PLAYER_NAME_TOS, new modify_player_name_tos { name = " ada\n" });
        Assert.Equal(["Ada", "Ada 2", "ada 3"], new[] { ada, bert, cleo }.Select(static player => player.Name));

        // Nor does a name look like another's, and one that cannot be seen changes nothing.
        Ask(bert, OpCode.REQ_MODIFY_PLAYER_NAME_TOS, new modify_player_name_tos { name = "A\u200Bda\uFE0F" });
        Ask(cleo, OpCode.REQ_MODIFY_PLAYER_NAME_TOS, new modify_player_name_tos { name = "\u3164\u2800\U000E0041" });
        Assert.Equal(("Ada 2", "ada 3"), (bert.Name, cleo.Name));
        Ask(cleo, OpCode.REQ_MODIFY_PLAYER_NAME_TOS, new modify_player_name_tos { name = "Ada\u00A02\U000E0041" });
        Assert.Equal("Ada 2 2", cleo.Name);
        // No font of the clients has the accent U+0591.
        Ask(cleo, OpCode.REQ_MODIFY_PLAYER_NAME_TOS, new modify_player_name_tos { name = "Ada\u0591" });
        Assert.Equal("Ada\u0591 3", cleo.Name);

        // Players are found by names that have such signs from earlier on.
        cleo.Record.Name = "Cleo\u2764\uFE0F";
        using var connection = new ConnectedClient(ada);
        Ask(ada, OpCode.REQ_SEARCH_PLAYER_TOS, new search_player_tos { name = cleo.Name });
        Assert.Equal(cleo.Id, ProtoUtil.DeserializeProto<search_player_toc>(Assert.Single(connection.Read())).player_id);
    }
}
