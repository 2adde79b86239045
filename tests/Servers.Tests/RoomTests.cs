using System.Linq;
using DravGame;
using DravNet;
using Xunit;

namespace Servers.Tests;

/// <summary>Rooms of the game server.</summary>
public sealed class RoomTests : LocalLobbyRun
{
    [Fact]
    public void ARoomIsChangedByItsLeaderAloneAndASeatHoldsOnePlayer()
    {
        using GameClient connection = Connect(bert);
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
        // A match without opponents would only end when its time is up.
        Assert.Equal("", started);
        Ask(bert, OpCode.REQ_ADD_ROBOT_TOS, new add_robot_tos { camp = 1 });
        Ask(bert, OpCode.REQ_START_TOURNAMENT_TOS, new start_tournament_tos());
        Assert.Equal("2:2 0:2 0:1", started);

        // A player who is away could not choose a hero, and would lose.
        Join(cleo, room.Key);
        Ask(bert, OpCode.REQ_START_TOURNAMENT_TOS, new start_tournament_tos());
        Assert.Equal("2:2 0:2 0:1", started);
        lobby.Update(61);
        Assert.Equal((null, room), (cleo.Room, bert.Room));
    }

    /// <summary>
    /// The rows hold: the map, the camp of the computer hero, and whether the leader wants pairs (1). On map 8, neighbours in the room form a camp.
    /// </summary>
    [Theory]
    [InlineData(1, 2, 0), InlineData(8, 2, 0), InlineData(7, 1, 1)]
    public void OneComputerHeroIsEnoughForAMatchInARoom(int map, int team, int flag)
    {
        using GameClient connection = Connect(ada);
        Ask(ada, OpCode.REQ_CREATE_ROOM_TOS, new create_room_tos { map_id = map });
        for (int i = 0; i < 2; i++) Ask(ada, OpCode.REQ_ADD_ROBOT_TOS, new add_robot_tos { camp = team });
        // The chosen team may have no computer hero: the last one had no free seat there.
        Ask(ada, OpCode.REQ_DEL_ROBOT_TOS, new del_robot_tos { camp = 1 });
        Assert.Equal(2, ada.Room!.Guests.Count);
        int fighters = 0;
        lobby.Rooms.Started += (_, seats) => fighters = seats.Count;
        Ask(ada, OpCode.REQ_START_TOURNAMENT_TOS, new start_tournament_tos { flag = flag });
        Assert.Equal(2, fighters);
    }

    [Fact]
    public void TheComputerHeroesOfARoomPlayInTheirTeams()
    {
        using var lines = new RUDPListener();
        using var leader = new ConnectedClient(ada);
        var maker = new MatchMaker(lines, lobby);
        Ask(ada, OpCode.REQ_CREATE_ROOM_TOS, new create_room_tos { map_id = 1 });
        foreach (int team in new[] { 1, 2, 2 }) Ask(ada, OpCode.REQ_ADD_ROBOT_TOS, new add_robot_tos { camp = team });
        Ask(ada, OpCode.REQ_DEL_ROBOT_TOS, new del_robot_tos { camp = 1 });
        Ask(ada, OpCode.REQ_START_TOURNAMENT_TOS, new start_tournament_tos());
        while (!ada.Match!.IsPlayed) maker.Update(10);
        var start = ProtoUtil.DeserializeProto<start_battle_toc>(leader.Read().Single(static message => message.msgID == OpCode.REP_START_BATTLE_TOC));
        Assert.Equal([1, 2, 2], start.@params.player_list.Select(static player => player.camp));
    }

    /// <summary>The rows hold two maps and, for each, the numbers of players and computer heroes in each team.</summary>
    [Theory]
    [InlineData(1, "2 3", 5, "2 3"), InlineData(1, "2 3", 4, "2 2 1"), InlineData(4, "2 2 2", 1, "3 3"), InlineData(7, "5", 1, "3 2")]
    [InlineData(8, "1 1 1 1", 1, "2 2")]
    public void ComputerHeroesStayInTheRoomWhenTheMapChanges(int map, string before, int next, string after)
    {
        Ask(ada, OpCode.REQ_CREATE_ROOM_TOS, new create_room_tos { map_id = map });
        LocalRoom room = ada.Room!;
        int[] wanted = [.. before.Split(' ').Select(int.Parse)];
        for (int team = 1; team <= wanted.Length; team++)
            for (int i = team == 1 ? 1 : 0; i < wanted[team - 1]; i++) Ask(ada, OpCode.REQ_ADD_ROBOT_TOS, new add_robot_tos { camp = team });
        Assert.Equal(before, Teams());
        Ask(ada, OpCode.REQ_CHANGE_ROOM_MAP_TOS, new change_room_map_tos { map_id = next });
        Assert.Equal((after, 1), (Teams(), room.TeamOf(room.Find(ada)!)));

        string Teams() => string.Join(' ', Enumerable.Range(1, room.Teams).Select(team => room.Seated.Count(guest => room.TeamOf(guest) == team)));
    }

    /// <summary>Bert sits opposite Ada, and Cleo comes while all players of the room fight alone.</summary>
    [Fact]
    public void PlayersSitInTheirTeamsAgainAfterAMapWithoutTeams()
    {
        const int Teams = 1, AllAgainstAll = 7;
        Ask(ada, OpCode.REQ_CREATE_ROOM_TOS, new create_room_tos { map_id = Teams });
        Join(bert, ada.Room!.Key);
        Ask(ada, OpCode.REQ_CHANGE_ROOM_MAP_TOS, new change_room_map_tos { map_id = AllAgainstAll });
        Join(cleo, ada.Room.Key);
        Ask(ada, OpCode.REQ_CHANGE_ROOM_MAP_TOS, new change_room_map_tos { map_id = Teams });
        Assert.Equal([1, 2, 1], new[] { ada, bert, cleo }.Select(player => ada.Room.Find(player)!.Camp));
    }

    /// <summary>The notice would cover the heroes when a leader without a seat closes the room while the others choose.</summary>
    [Theory]
    [InlineData(false), InlineData(true)]
    public void GuestsAreToldThatTheLeaderHasClosedTheRoomUnlessTheyChooseAHero(bool isChoosing)
    {
        using var lines = new RUDPListener();
        _ = new MatchMaker(lines, lobby);
        using ConnectedClient leader = new(ada), guest = new(bert);
        Ask(ada, OpCode.REQ_CREATE_ROOM_TOS, new create_room_tos { map_id = 1 });
        Join(bert, ada.Room!.Key);
        Ask(ada, OpCode.REQ_BECOME_AUDIENCE_TOS, new become_audience_tos());
        Ask(ada, OpCode.REQ_ADD_ROBOT_TOS, new add_robot_tos { camp = 1 });
        if (isChoosing) Ask(ada, OpCode.REQ_START_TOURNAMENT_TOS, new start_tournament_tos());
        Ask(ada, OpCode.REQ_DISMISS_ROOM_TOS, new dismiss_room_tos());
        Assert.Null(bert.Room);
        Assert.Equal([false, !isChoosing], new[] { leader, guest }.Select(static client => client.Read().Exists(static message =>
            message.msgID == OpCode.REP_ERROR_CODE_TOC && ProtoUtil.DeserializeProto<error_code_toc>(message).code == (int)Refusal.RoomIsClosed)));
    }

    /// <summary>The other clients know the room only from what they are told.</summary>
    [Fact]
    public void ThePlayersOfARoomHearOfEachChange()
    {
        using var guest = new ConnectedClient(bert);
        Ask(ada, OpCode.REQ_CREATE_ROOM_TOS, new create_room_tos { map_id = 1 });
        Join(bert, ada.Room!.Key);
        guest.Read();
        Join(cleo, ada.Room.Key);
        Ask(ada, OpCode.REQ_ADD_ROBOT_TOS, new add_robot_tos { camp = 1 });
        Ask(ada, OpCode.REQ_DEL_ROBOT_TOS, new del_robot_tos { camp = 1 });
        Ask(cleo, OpCode.REQ_CHOOSE_FACTION_TOS, new choose_faction_tos { faction = 2, slot = 3 });
        Ask(cleo, OpCode.REQ_BECOME_AUDIENCE_TOS, new become_audience_tos());
        Ask(ada, OpCode.REQ_CHANGE_ROOM_MAP_TOS, new change_room_map_tos { map_id = 6 });
        Ask(ada, OpCode.REQ_LEAVE_ROOM_TOS, new leave_room_tos());
        Assert.Equal(
        [
            OpCode.REP_NOTIFY_AUDIENCE_JOIN_TOC, OpCode.REP_CHOOSE_FACTION_TOC, OpCode.REP_NOTIFY_AUDIENCE_JOIN_TOC, OpCode.REP_CHOOSE_FACTION_TOC,
            OpCode.REP_NOTIFY_LEAVE_ROOM_TOC, OpCode.REP_CHOOSE_FACTION_TOC, OpCode.REP_BECOME_AUDIENCE_TOC, OpCode.REP_NOTIFY_CHANGE_ROOM_MAP_TOC,
            OpCode.REP_CHOOSE_FACTION_TOC, OpCode.REP_CHOOSE_FACTION_TOC, OpCode.REP_NOTIFY_LEAVE_ROOM_TOC, OpCode.REP_NOTIFY_CHANGE_ROOM_LEADER_TOC,
        ], guest.Read().Select(static message => message.msgID));
    }

    [Fact]
    public void ThePlayersOfAFullRoomHearWhoComesToWatch()
    {
        using var leader = new ConnectedClient(ada);
        Ask(ada, OpCode.REQ_CREATE_ROOM_TOS, new create_room_tos { map_id = 1 });
        for (int i = 0; i < 5; i++) Ask(ada, OpCode.REQ_ADD_ROBOT_TOS, new add_robot_tos { camp = 2 });
        leader.Read();
        Join(bert, ada.Room!.Key);
        Assert.Equal([OpCode.REP_NOTIFY_AUDIENCE_JOIN_TOC, OpCode.REP_BECOME_AUDIENCE_TOC], leader.Read().Select(static message => message.msgID));
        using var late = new ConnectedClient(cleo);
        Join(cleo, ada.Room.Key);
        Assert.Equal([2L, 3], ProtoUtil.DeserializeProto<join_room_toc>(late.Read().Single(static message => message.msgID == OpCode.REP_JOIN_ROOM_TOC))
            .audiences.Select(static viewer => viewer.player_id));
    }

    /// <summary>Until the room has opened on the screen, the lobby's buttons can still be pressed.</summary>
    [Fact]
    public void APlayerInARoomBeginsNoTraining()
    {
        Ask(ada, OpCode.REQ_CREATE_ROOM_TOS, new create_room_tos { map_id = 1 });
        foreach (LocalPlayer player in new[] { ada, bert }) Ask(player, OpCode.REQ_CLIENT_EVENT_TOS, new client_event_tos { event_id = Lockstep.OfflineBattleAsked });
        Assert.Equal((false, true), (ada.IsPractising, bert.IsPractising));
    }

    [Fact]
    public void ARoomIsNotFoundByTryingAllCodes()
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

    /// <summary>
    /// Otherwise the players of a room wait for a match in which only a computer player still plays for the player whose window was closed. The rows hold: the
    /// map, and the gold of that player's side when the match ends for all at once.
    /// </summary>
    [Theory]
    [InlineData(1, 30), InlineData(3, 20), InlineData(7, 0)]
    public void AMatchThatOthersHaveSeenToItsEndIsOverForAnAbsentPlayer(int map, int paid)
    {
        using var lines = new RUDPListener();
        using GameClient one = Connect(ada), other = Connect(bert);
        var maker = new MatchMaker(lines, lobby);
        Ask(ada, OpCode.REQ_CREATE_ROOM_TOS, new create_room_tos { map_id = map });
        Join(bert, ada.Room!.Key);
        Ask(ada, OpCode.REQ_START_TOURNAMENT_TOS, new start_tournament_tos());
        LocalMatch match = ada.Match!;
        while (!match.IsPlayed) maker.Update(10);
        bert.Client = null;
        lobby.Update(61);
        maker.Update(maker.ShortestMatch + 1);
        int before = bert.Record.Gold;
        pb_battle_player_result[] players = [.. new[] { ada, bert }.Select(static (player, i) => new pb_battle_player_result
        { player_id = player.Id, name = "", camp = i + 1, map_score = 2 - i })];
        maker.Handle(ada, map switch
        {
            1 => Said(OpCode.REQ_TB_BATTLE_RESULT_TOS, new tb_battle_result_tos { camp_rank = { 2, 1 }, players = { players[0], players[1] }, resources = "3&5" }),
            3 => Said(OpCode.REQ_DM_BATTLE_RESULT_TOS, new dm_battle_result_tos { is_finish = true, players = { players[0], players[1] } }),
            _ => Said(OpCode.REQ_SL_BATTLE_RESULT_TOS, new sl_battle_result_tos { is_finish = true, rankpos = 2 }),
        });
        Ask(ada, OpCode.REQ_BECOME_AUDIENCE_TOS, new become_audience_tos());
        Assert.Equal(paid == 0, match.IsWatchedBy(ada));
        for (int second = 0; second < 12; second++) maker.Update(1);
        Assert.Equal((paid > 0, paid), (bert.Match is null, bert.Record.Gold - before));
        if (map == 1) Assert.Equal("5&3", Assert.Single(bert.Record.Matches).resources);
        // Only a player who can still return to the match keeps the seat in the room for longer than a minute.
        lobby.Update(1);
        Assert.Equal(paid == 0, bert.Room is not null);
    }
}
