using System.Linq;
using DravGame;
using DravNet;
using Xunit;

namespace Servers.Tests;

/// <summary>The reasons that the game server gives for refusals. Without them, players would press a button and see nothing happen.</summary>
public sealed class RefusalTests : LocalLobbyRun
{
    [Fact]
    public void PlayersAreToldWhyTheirRequestsAreRefused()
    {
        const int Teams = 1, Pairs = 4;
        using var lines = new RUDPListener();
        using GameClient second = Connect(bert), third = Connect(cleo);
        using var client = new ConnectedClient(ada);
        var maker = new MatchMaker(lines, lobby) { Patience = 0 };

        Refuses(Refusal.NoSuchPlayer, OpCode.REQ_REQUEST_ADD_FRIEND_TOS, new request_add_friend_tos { player_id = 99 });
        Befriend(bert);
        Ask(bert, OpCode.REQ_CREATE_ROOM_TOS, new create_room_tos { map_id = Teams });
        Refuses(Refusal.FriendIsBusy, OpCode.REQ_INVITE_FRIEND_JOIN_TEAM_TOS, new invite_friend_join_team_tos { player_id = bert.Id });

        Ask(ada, OpCode.REQ_CREATE_ROOM_TOS, new create_room_tos { map_id = Teams });
        for (int i = 0; i < 5; i++) Ask(ada, OpCode.REQ_ADD_ROBOT_TOS, new add_robot_tos { camp = 2 });
        Refuses(Refusal.NoPlaceLeft, OpCode.REQ_ADD_ROBOT_TOS, new add_robot_tos { camp = 2 });
        Ask(ada, OpCode.REQ_BECOME_AUDIENCE_TOS, new become_audience_tos());
        Refuses(Refusal.NobodySeated, OpCode.REQ_START_TOURNAMENT_TOS, new start_tournament_tos());
        foreach (LocalPlayer player in new[] { ada, bert }) Ask(player, OpCode.REQ_LEAVE_ROOM_TOS, new leave_room_tos());

        Ask(bert, OpCode.REQ_CREATE_TEAM_TOS, new create_team_tos());
        Search(bert, Teams);
        Refuses(Refusal.TeamIsPlaying, OpCode.REQ_JOIN_TEAM_TOS, new join_team_tos { teamkey = bert.Team!.Key });
        Ask(bert, OpCode.REQ_LEAVE_TEAM_TOS, new leave_team_tos());

        Ask(ada, OpCode.REQ_CREATE_TEAM_TOS, new create_team_tos());
        foreach (LocalPlayer player in new[] { bert, cleo }) Join(player, ada.Team!.Key);
        LocalPlayer dora = Enter(4);
        using GameClient fourth = Connect(dora);
        Befriend(dora);
        Refuses(Refusal.TeamFull, OpCode.REQ_INVITE_FRIEND_JOIN_TEAM_TOS, new invite_friend_join_team_tos { player_id = dora.Id });
        Refuses(Refusal.MapTooSmall, OpCode.REQ_START_MATCH_TOS, new start_match_tos { flag = Pairs });
        cleo.Client = null;
        Refuses(Refusal.SomebodyIsAway, OpCode.REQ_START_MATCH_TOS, new start_match_tos { flag = Teams });
        cleo.Client = third;

        Search(ada, Teams);
        maker.Update(0.1);
        foreach (LocalPlayer player in new[] { ada, bert, cleo }) maker.Handle(player, Said(OpCode.REQ_MATCH_VERIFY_TOS, new match_verify_tos()));
        maker.Update(0.1);
        Refuses(Refusal.MatchFound, OpCode.REQ_CANCEL_MATCH_TOS, new cancel_match_tos());
        Refuses(Refusal.Busy, OpCode.REQ_CREATE_ROOM_TOS, new create_room_tos { map_id = Teams });

        // The leader comes back to the lobby before the rest of the team.
        while (!ada.Match!.HasBegun) maker.Update(10);
        maker.Handle(ada, Said(OpCode.REQ_LEAVE_BATTLE_TOS, new leave_battle_tos()));
        Refuses(Refusal.FriendIsBusy, OpCode.REQ_START_MATCH_TOS, new start_match_tos { flag = Teams });

        void Befriend(LocalPlayer player)
        {
            Ask(ada, OpCode.REQ_REQUEST_ADD_FRIEND_TOS, new request_add_friend_tos { player_id = player.Id });
            Ask(player, OpCode.REQ_REQUEST_ADD_FRIEND_TOS, new request_add_friend_tos { player_id = ada.Id });
        }

        void Search(LocalPlayer player, int map) => maker.Handle(player, Said(OpCode.REQ_START_MATCH_TOS, new start_match_tos { flag = map }));

        void Refuses<T>(Refusal why, OpCode code, T request)
        {
            client.Read();
            if (!lobby.Handle(ada, Said(code, request))) maker.Handle(ada, Said(code, request));
            Assert.Equal([(int)why], client.Read().Where(static message => message.msgID == OpCode.REP_ERROR_CODE_TOC)
                .Select(static message => ProtoUtil.DeserializeProto<error_code_toc>(message).code));
        }
    }
}
