/*
 * Drives a lobby and a match maker inside the test process and checks who counts as a viewer,
 * which messages viewers get and when watching ends. Except for the late-comer test, ada opens a
 * room, the others join it, and maker.Update is called by hand until the match reports IsPlayed;
 * only then do the checks on watching start. Ask carries the requests about rooms, friends and the
 * watch list, while messages about a running match go straight to maker.Handle. A GameClient
 * merely keeps a player connected, whereas a ConnectedClient also lets the test read what was sent
 * to that player.
 */
using System.Collections.Generic;
using System.Linq;
using DravGame;
using DravNet;
using Xunit;

namespace Servers.Tests;

/// <summary>Viewers of matches at the game server.</summary>
public sealed class ViewerTests : LocalLobbyRun
{
    [Fact]
    public void PlayersWithoutASeatWatchTheMatchOfTheirRoom()
    {
        // Using declarations are disposed in reverse order, so the clients close before the
        // listener.
        using var lines = new RUDPListener();
        using GameClient one = Connect(ada), other = Connect(bert), third = Connect(cleo);
        var maker = new MatchMaker(lines, lobby);
        Ask(ada, OpCode.REQ_CREATE_ROOM_TOS, new create_room_tos { map_id = 1 });
        Join(bert, ada.Room!.Key);
        Ask(bert, OpCode.REQ_BECOME_AUDIENCE_TOS, new become_audience_tos());
        // Bert has given up playing, so a robot fills camp 2 and ada is the only human player.
        // That is why her result alone ends the match below.
        Ask(ada, OpCode.REQ_ADD_ROBOT_TOS, new add_robot_tos { camp = 2 });
        Ask(ada, OpCode.REQ_START_TOURNAMENT_TOS, new start_tournament_tos());
        // The reference is kept because the match is still inspected after it is over, when ada
        // may have moved on.
        LocalMatch match = ada.Match!;
        while (!match.IsPlayed) maker.Update(10);
        match.Watch(cleo);
        Assert.Equal(PlayerState.Practising, cleo.Occupation);
        match.LookAway(cleo);
        Assert.Equal(PlayerState.InLobby, cleo.Occupation);
        Join(cleo, ada.Room.Key);
        // The two viewers came in differently: bert as audience before the start, cleo by joining
        // the room while the match was already running.
        Assert.Equal((true, true, 2), (match.IsWatchedBy(bert), match.IsWatchedBy(cleo), match.Viewers));
        Say(ada, OpCode.REQ_TB_BATTLE_RESULT_TOS, new tb_battle_result_tos());
        maker.Update(10);
        Assert.Equal((true, 0), (match.IsOver, match.Viewers));

        // A player who leaves the result of a match leaves only that match, not the search for the next one.
        Ask(ada, OpCode.REQ_LEAVE_ROOM_TOS, new leave_room_tos());
        Say(ada, OpCode.REQ_START_MATCH_TOS, new start_match_tos { flag = 1 });
        Say(ada, OpCode.REQ_LEAVE_BATTLE_TOS, new leave_battle_tos());
        // No Update runs after the last two messages, so handling them must by itself leave ada
        // with a match.
        Assert.NotNull(ada.Match);

        void Say<T>(LocalPlayer player, OpCode code, T wish) => maker.Handle(player, Said(code, wish));
    }

    /// <summary>The message that lets the viewer in is lost with the first connection, and the second one breaks just before the end of the match.</summary>
    [Fact]
    public void AViewerWhoLosesTheConnectionStillGetsTheMatchAndItsResult()
    {
        using var lines = new RUDPListener();
        using GameClient one = Connect(ada), lost = Connect(cleo);
        var maker = new MatchMaker(lines, lobby);
        Ask(ada, OpCode.REQ_CREATE_ROOM_TOS, new create_room_tos { map_id = 1 });
        Join(cleo, ada.Room!.Key);
        Ask(cleo, OpCode.REQ_BECOME_AUDIENCE_TOS, new become_audience_tos());
        Ask(ada, OpCode.REQ_ADD_ROBOT_TOS, new add_robot_tos { camp = 2 });
        Ask(ada, OpCode.REQ_START_TOURNAMENT_TOS, new start_tournament_tos());
        LocalMatch match = ada.Match!;
        while (!match.IsPlayed) maker.Update(10);
        using (var back = new ConnectedClient(cleo))
        {
            // A client that has opened the lobby asks for a match that it may be in. Only the first answer lets it in.
            for (int i = 0; i < 2; i++) maker.Handle(cleo, Said(OpCode.REQ_START_BATTLE_TOS, new start_battle_tos()));
            Assert.Single(back.Read(), static message => message.msgID == OpCode.REP_ENTER_WATCH_TOC);
        }
        // With no client set, cleo is offline when the result arrives and the match ends, so the
        // news has to wait for the next connection.
        cleo.Client = null;
        maker.Handle(ada, Said(OpCode.REQ_TB_BATTLE_RESULT_TOS, new tb_battle_result_tos()));
        maker.Update(10);
        using var again = new ConnectedClient(cleo);
        maker.Update(1);
        // The notice must be the very first message on the new connection, and cleo must no longer
        // count as a viewer.
        Assert.Equal((OpCode.REP_LEAVE_WATCH_TOC, false), (again.Read()[0].msgID, match.IsWatchedBy(cleo)));
    }

    [Fact]
    public void AViewerChoosesAMatchFromTheListThatBeginsWithFriends()
    {
        using var lines = new RUDPListener();
        using ConnectedClient player = new(ada), viewer = new(cleo);
        using GameClient other = Connect(bert);
        var maker = new MatchMaker(lines, lobby);
        // The desk is reached only through requests to the lobby, so no reference to it is kept.
        _ = new WatchDesk(lobby, maker);
        // The ids are 1 for ada, 2 for bert and 3 for cleo: cleo asks 2, and bert accepts 3.
        Ask(cleo, OpCode.REQ_REQUEST_ADD_FRIEND_TOS, new request_add_friend_tos { player_id = 2 });
        Ask(bert, OpCode.REQ_REPLY_FRIEND_REQUEST_TOS, new reply_friend_request_tos { player_id = 3, is_agree = true });
        Ask(ada, OpCode.REQ_CREATE_ROOM_TOS, new create_room_tos { map_id = 1 });
        Join(bert, ada.Room!.Key);
        Ask(ada, OpCode.REQ_START_TOURNAMENT_TOS, new start_tournament_tos());
        // The match has been started but is not yet played, so it is not listed.
        Assert.Empty(Listed());
        while (!ada.Match!.IsPlayed) maker.Update(10);
        // One match gives an entry for each of its two players. Bert (2) comes before ada (1)
        // because he is cleo's friend.
        Assert.Equal([2L, 1], Listed());

        // This request picks the match by one of its players. The enter request after it carries
        // no id, so the order matters.
        Ask(cleo, OpCode.REQ_ALLOCATE_WATCH_SERVER_TOS, new allocate_watch_server_tos { player_id = 2 });
        Ask(cleo, OpCode.REQ_ENTER_WATCH_TOS, new enter_watch_tos());
        Assert.Contains(OpCode.REP_ENTER_WATCH_TOC, viewer.Read().Select(static message => message.msgID));
        // Reading empties the queue, so the check below sees only what the next Update sends.
        player.Read();
        maker.Update(1);
        // The player sees the number of viewers.
        Assert.Equal([1], player.Read().Where(static message => message.msgID == OpCode.REP_SYNC_ATTRS_TOC)
            .Select(static message => ProtoUtil.DeserializeProto<sync_attrs_toc>(message).attrs[0].value));

        IEnumerable<long> Listed()
        {
            viewer.Read();
            Ask(cleo, OpCode.REQ_GET_WATCH_LIST_TOS, new get_watch_list_tos());
            return ProtoUtil.DeserializeProto<get_watch_list_toc>(Assert.Single(viewer.Read())).list.Select(static match => match.player_id);
        }
    }

    [Fact]
    public void WhoComesTooLateToWatchHearsThatTheMatchIsOver()
    {
        using var lines = new RUDPListener();
        using var viewer = new ConnectedClient(bert);
        _ = new WatchDesk(lobby, new MatchMaker(lines, lobby));
        Ask(bert, OpCode.REQ_ENTER_WATCH_TOS, new enter_watch_tos());
        // Bert never picked a match, so his only answer is a refusal in the allocation message,
        // not an enter message.
        Assert.False(ProtoUtil.DeserializeProto<allocate_watch_server_toc>(Assert.Single(viewer.Read())).result);
    }

    /// <summary>
    /// The two maps report a fallen player with different messages, and watching must end in the
    /// same way for both.
    /// </summary>
    [Theory]
    [InlineData(1)]
    [InlineData(7)]
    public void AMatchIsWatchedToItsEndAndASurvivorUntilTheyHaveFallen(int map)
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
        GameClient? line = ada.Client;
        foreach (LocalPlayer fallen in new[] { bert, ada })
        {
            maker.Handle(fallen, map == 1 ? Said(OpCode.REQ_TB_BATTLE_RESULT_TOS, new tb_battle_result_tos())
                : Said(OpCode.REQ_SL_BATTLE_RESULT_TOS, new sl_battle_result_tos { is_finish = true, rankpos = 2 }));
            // Whoever has only lost the connection may play on.
            ada.Client = null;
            maker.Update(10);
            ada.Client = line;
            maker.Update(10);
            seen.Add(match.IsWatchedBy(cleo));
        }
        // After bert falls, ada still plays, so cleo keeps watching (true). Once ada falls too,
        // nobody is left to watch (false).
        Assert.Equal([true, false], seen);
    }
}
