using System.Linq;
using DravGame;
using DravNet;
using Xunit;

namespace Servers.Tests;

/// <summary>The search for matches, and what ends it.</summary>
public sealed class MatchMakerTests : LocalLobbyRun
{
    /// <summary>If the match were cancelled each time, the other players would have to search again and again.</summary>
    [Fact]
    public void APlayerWhoNeverConfirmsAMatchIsLeftToComputerHeroes()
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
        // After a while, the player may confirm again.
        maker.Handle(ada, Said(OpCode.REQ_CANCEL_MATCH_TOS, new cancel_match_tos()));
        maker.Update(301);
        foreach (LocalPlayer player in new[] { ada, bert }) maker.Handle(player, Said(OpCode.REQ_START_MATCH_TOS, new start_match_tos { flag = 1 }));
        Assert.Equal(ada.Match, bert.Match);
    }

    /// <summary>A match waits for others while somebody is in the lobby, but not once all its places are taken.</summary>
    [Fact]
    public void AFullMatchIsFoundAtOnce()
    {
        using var lines = new RUDPListener();
        using GameClient idle = Connect(cleo);
        using var connection = new ConnectedClient(ada);
        var maker = new MatchMaker(lines, lobby);
        LocalPlayer[] players = [ada, bert, .. Enumerable.Range(4, 4).Select(id => Enter(id))];
        foreach (LocalPlayer player in players)
        {
            if (player != ada) Connect(player);
            maker.Update(0.1);
            Assert.DoesNotContain(OpCode.REP_START_MATCH_VERIFY_TOC, connection.Read().Select(static message => message.msgID));
            maker.Handle(player, Said(OpCode.REQ_START_MATCH_TOS, new start_match_tos { flag = 1 }));
        }
        maker.Update(0.1);
        Assert.Contains(OpCode.REP_START_MATCH_VERIFY_TOC, connection.Read().Select(static message => message.msgID));
        foreach (LocalPlayer player in players[1..]) player.Client!.Dispose();
    }

    /// <summary>When "Play again" is pressed twice, the second request may arrive after the match has been found.</summary>
    [Fact]
    public void ASecondRequestToSearchIsNotRefusedOnceTheMatchIsFound()
    {
        using var lines = new RUDPListener();
        using var connection = new ConnectedClient(ada);
        var maker = new MatchMaker(lines, lobby);
        Search();
        maker.Update(0.1);
        Assert.Equal(OpCode.REP_START_CHOOSE_CHARACTER_TOC, connection.Read()[^1].msgID);
        Search();
        MsgObject answer = Assert.Single(connection.Read());
        Assert.Equal((OpCode.REP_START_MATCH_TOC, 0), (answer.msgID, ProtoUtil.DeserializeProto<start_match_toc>(answer).match_state));

        void Search() => maker.Handle(ada, Said(OpCode.REQ_START_MATCH_TOS, new start_match_tos { flag = 1 }));
    }

    [Fact]
    public void ALessonEndsTheSearchForAMatchButNoMatchThatHasBegun()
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
    public void APlayerWhoLeavesAMatchIsInNoneAndTheOthersPlayOn()
    {
        using var lines = new RUDPListener();
        using GameClient one = Connect(ada), other = Connect(bert);
        var maker = new MatchMaker(lines, lobby);
        Ask(ada, OpCode.REQ_CREATE_ROOM_TOS, new create_room_tos { map_id = 1 });
        Join(bert, ada.Room!.Key);
        Ask(ada, OpCode.REQ_START_TOURNAMENT_TOS, new start_tournament_tos());
        while (!ada.Match!.HasBegun) maker.Update(10);
        maker.Handle(ada, Said(OpCode.REQ_LEAVE_BATTLE_TOS, new leave_battle_tos()));
        Assert.Equal((null, true), (ada.Match, bert.Match!.HasBegun));
    }

    [Fact]
    public void ATeamStopsSearchingWhenAMemberLeavesIt()
    {
        using var lines = new RUDPListener();
        using GameClient one = Connect(ada), other = Connect(bert), third = Connect(cleo);
        var maker = new MatchMaker(lines, lobby);
        Ask(ada, OpCode.REQ_CREATE_TEAM_TOS, new create_team_tos());
        Join(bert, ada.Team!.Key);
        foreach (LocalPlayer player in new[] { ada, cleo }) maker.Handle(player, Said(OpCode.REQ_START_MATCH_TOS, new start_match_tos { flag = 1 }));
        Assert.Equal(3, cleo.Match!.Players);
        Ask(bert, OpCode.REQ_LEAVE_TEAM_TOS, new leave_team_tos());
        Assert.Equal((null, null, 1), (ada.Match, bert.Match, cleo.Match.Players));
    }

    [Fact]
    public void APlayerWhoAcceptsAnInvitationStopsSearchingAlone()
    {
        using var lines = new RUDPListener();
        using GameClient one = Connect(ada), other = Connect(bert), third = Connect(cleo);
        var maker = new MatchMaker(lines, lobby);
        Ask(ada, OpCode.REQ_CREATE_TEAM_TOS, new create_team_tos());
        foreach (LocalPlayer player in new[] { bert, cleo }) maker.Handle(player, Said(OpCode.REQ_START_MATCH_TOS, new start_match_tos { flag = 1 }));
        Join(bert, ada.Team!.Key);
        Assert.Equal((ada.Team, null, 1), (bert.Team, bert.Match, cleo.Match!.Players));
    }

    [Fact]
    public void AnErrorInAMatchEndsThatMatchAlone()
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
    public void APlayerWhoSignsOutLeavesTheSearchAndTheRoom()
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
}
