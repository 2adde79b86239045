using System.Collections.Generic;
using System.Linq;
using DravGame;
using DravNet;
using Engine.Content;
using Engine.Input;
using Engine.Scenes;
using Engine.Ui;
using Xunit;

namespace Game.Tests;

public sealed class SettlementTests
{
    const string Panel = "GuiCamera/FinishPanel/Canvas/", Choice = "GuiCamera/HeroOverviewPanel/Canvas/";

    /// <summary>Goes from the end of a match without a server to the next match, by the buttons of the panels.</summary>
    [Theory]
    [InlineData(1, "Won", "Again", 1), InlineData(2, "Lost", "Other", 2)]
    public void AMatchEndsWithItsResultAndTheNextOneBegins(int winner, string word, string key, int nextHero)
    {
        using var arena = new PlayedArena(map: 1);
        BattleEngine first = arena.Engine;
        ((OccupyMode)first.MapScript).Finish(winner);
        arena.Run.Frames(5 * 30, 1 / 30f);
        Assert.True(arena.Hud!.ResultTips[winner - 1]!.ActiveInScene);

        arena.Run.Frames(6 * 30, 1 / 30f);
        Assert.Equal("Settlement", SceneChange.Active);
        Assert.Contains($"Text {Panel}{word} ", arena.Run.Picture.ToText());
        Assert.Equal(6, World.All<UIFinishItem>().Count(row => row.Object.ActiveInScene));

        arena.Run.Tap(Panel + "Keys/" + key);
        if (key == "Other")
        {
            arena.Run.Frames(10);
            World.Find(Choice + "Heroes/List/Keys")!.Placement.Children[nextHero - 1].Object.Get<KeyButton>()!.OnClick.Call();
            arena.Run.Tap(Choice + "About/Choose");
        }
        arena.Run.Frames(60, 1 / 30f);
        Assert.NotSame(first, arena.Engine);
        Assert.Equal(BattleEngine.EState.Running, arena.Engine.State);
        Assert.Equal(nextHero, arena.Hero.CharacterID);
    }

    /// <summary>A player who has not signed in comes to the entrance instead of the lobby.</summary>
    [Theory]
    [InlineData(true, "IntroUIPanel"), InlineData(false, "Entrance")]
    public void EscapeLeadsFromTheResultToTheLobby(bool isSignedIn, string next)
    {
        using var arena = new PlayedArena(map: 1);
        if (isSignedIn) DrivenMatch.SignIn();
        // The entrance screen looks for game servers, and logs this error when a slow machine lets them answer too late.
        else arena.Run.Expect("do not answer");
        ((OccupyMode)arena.Engine.MapScript).Finish(1);
        arena.Run.Frames(9 * 30, 1 / 30f);
        // A key pressed before the table of results can be seen was meant for the match, and is ignored.
        arena.Run.Hit(Key.Back);
        arena.Run.Frames(60, 1 / 30f);
        Assert.NotNull(World.Find("GuiCamera/FinishPanel"));
        arena.Run.Hit(Key.Back);
        arena.Run.Frames(60, 1 / 30f);
        Assert.Equal((null, null, true), (World.Find("GuiCamera/FinishPanel"), World.Find("GuiCamera/QuitGamePanel"),
            World.Find("GuiCamera/" + next) is { ActiveInScene: true }));
    }

    /// <summary>Chests lead to the home screen. A hero chosen there would start the next match, as after a match.</summary>
    [Fact]
    public void TheHeroesAfterAMatchDoNotLeadToChests()
    {
        using var arena = new PlayedArena(map: 1);
        DrivenMatch.SignIn();
        // The player does not own the shown skin.
        DravNetworkManager.Instance.MainSocketPlayer!.UpdateCharacter(new pb_character_info { character_id = 1, skin_id = 100 });
        ((OccupyMode)arena.Engine.MapScript).Finish(1);
        arena.Run.Frames(9 * 30, 1 / 30f);
        arena.Run.Tap(Panel + "Keys/Other");
        arena.Run.Frames(10);
        arena.Run.Tap(Choice + "About/Tabs/Looks");
        arena.Run.Frames(10);
        Assert.Equal((true, null), (World.Find("GuiCamera/HeroIntroPanel/Canvas/About")?.ActiveInScene, World.Find("GuiCamera/HeroIntroPanel/Canvas/About/Chests")));
    }

    [Theory]
    [InlineData("team", "IntroUIPanel"), InlineData("room", "RoomMatchPanel")]
    public void PlayersGoBackFromTheResultToTheirTeamOrRoom(string company, string panel)
    {
        using var arena = new PlayedArena(map: 1);
        DrivenMatch.SignIn();
        if (company == "team") DravNetworkManager.Instance.InitTeamInfo(1, company);
        else DravNetworkManager.Instance.InitRoomInfo(1, company);
        ((OccupyMode)arena.Engine.MapScript).Finish(1);
        arena.Run.Frames(9 * 30, 1 / 30f);
        SettlementSystem.Instance.OnLeaveBattle(new leave_battle_toc());
        arena.Run.Frames(60, 1 / 30f);
        Assert.Equal(("Intro", true), (SceneChange.Active, World.Find("GuiCamera/" + panel) is { ActiveInScene: true }));
    }

    /// <summary>Other matches without a server lead straight to the table of results.</summary>
    [Fact]
    public void TheFirstLessonLeadsToItsRewardByItself()
    {
        using var arena = new PlayedArena(map: 10);
        arena.Engine.MapScript.GetLogicComponent<GameLogicTeaching>()!.MaxStep = 0;
        arena.Run.Frames(5 * 30, 1 / 30f);
        Assert.Equal(("Settlement", true), (SceneChange.Active, World.Find("GuiCamera/SkinDetailInfoPanel") is { ActiveInScene: true }));
    }

    /// <param name="missing">Camp without players, as a room may have it; 0 for none.</param>
    [Theory]
    [InlineData(0, "Our team 0", "Purple team won 10", "Orange team 0"), InlineData(2, "Our team 0", "Purple team won 10")]
    public void ThreeTeamsStandInTheirOrderWithTheReason(int missing, params string[] teams)
    {
        using var arena = new PlayedArena(map: 4);
        Character purple = arena.Engine.GetCharactersByCamp(3)![0];
        for (int i = 0; i < 10; i++) BattleEvents.CharacterDie.Trigger(arena.Hero, purple, null, null);
        arena.Run.Frames(30, 1 / 30f);
        DravNetworkManager.Instance.BattleInfomation!.BattleMemInfoList.RemoveAll(player => player.Camp == missing);
        arena.Run.Frames(8 * 30, 1 / 30f);
        Assert.Equal(teams, World.All<UIFinishTeam>()
            .OrderByDescending(team => team.Placement.Position.Y).Select(team => $"{team.NameText.Content} {team.ScoreText.Content}"));
        Assert.Contains("First to 10 takedowns", arena.Run.Picture.ToText());
        var table = (RectPlacement)World.Find("GuiCamera/FinishPanel/Canvas/Table/List/View/Rows")!.Placement;
        Assert.InRange(table.Size.Y, 160 * teams.Length, ((RectPlacement)table.Parent!).Size.Y);

        var server = new GameServer();
        NetManager.Instance.tcp = server;
        SettlementSystem.Instance.SendServerOBSettleInfo(new pb_character_log(), new report_battle_info_tos());
        Assert.Equal(3, ProtoUtil.DeserializeProto<ob_battle_result_tos>(server.Sent[OpCode.REQ_OB_BATTLE_RESULT_TOS]).camp_rank[0]);
    }

    /// <summary>Only the scores of cargo and control matches are sent to the server.</summary>
    [Fact]
    public void TheTableOfResultsShowsLandings()
    {
        using var arena = new PlayedArena(map: 17);
        ((RepeatOccupyMode)arena.Engine.MapScript).SeizeTimesPerCamp[2] = 3;
        arena.Run.Frames(9 * 30, 1 / 30f);
        Assert.Equal(["0", "3"], World.All<UIFinishTeam>().OrderByDescending(team => team.Placement.Position.Y).Select(team => team.ScoreText.Content));
        Assert.Equal("", SettlementSystem.Instance.BattleResultMapScore);
    }

    [Fact]
    public void APlayerWhoLeavesWhileLeadingHasNotWon()
    {
        using var arena = new PlayedArena(map: 4);
        BattleEvents.CharacterDie.Trigger(arena.Engine.GetCharactersByCamp(3)![0], arena.Hero, null, null);
        arena.Run.Frames(3);
        arena.Engine.Exit(false);
        Assert.Equal(0, arena.Engine.MapScript.PlaceOf(arena.Hero.Camp));
        Assert.DoesNotContain(arena.Hero.Camp, SettlementSystem.Instance.CampRankList);
    }

    [Fact]
    public void APlayerWhoLeavesSurvivalAliveIsBehindAllOthers()
    {
        using var arena = new PlayedArena(map: 7);
        MessageManager.ExecuteMessage(MessageLocal.RequestExitBattle);
        Assert.InRange(SettlementSystem.Instance.BattleIOFocusPlayerRank, 12, 30);
    }

    [Fact]
    public void TheResultIsThatOfThePlayerNotOfTheWatchedHero()
    {
        using var arena = new PlayedArena(map: 1);
        BattleEvents.InBattleMainPlayerSwitch.Trigger(arena.Engine.GetCharactersByCamp(2)![0].PlayerIndex);
        ((OccupyMode)arena.Engine.MapScript).Finish(2);
        arena.Run.Frames(30, 1 / 30f);
        Assert.Equal((0, 1), (arena.Engine.MyPlayerIndex, DravNetworkManager.Instance.MainSocketPlayer!.faction));
    }

    [Fact]
    public void AnEarlyPlaceInSurvivalCountsThePhantoms()
    {
        using var arena = new PlayedArena(map: 7);
        arena.Hero.Die(null, null, Character.DieType.normal);
        int place = arena.Engine.MapScript.RankOf(arena.Engine.MyPlayerIndex);
        Assert.True(place > arena.Engine.MaxPlayerCount);
        BattleEvents.InBattleMainPlayerSwitch.Trigger(1);
        arena.Engine.Exit(false);
        SettlementSystem.Instance.CurrentBattleEngineSettle(arena.Engine);
        Assert.Equal(place, SettlementSystem.Instance.BattleIOFocusPlayerRank);
        Assert.InRange(place, 1, DravNetworkManager.Instance.BattleInfomation!.MaxPlayerCount);
    }

    /// <summary>Team-mates of a fallen player may fight on when the player leaves.</summary>
    [Fact]
    public void APlayerWhoseHeroIsOutOfSurvivalDoesNotLeaveEarly()
    {
        using var arena = new PlayedArena(map: 7);
        var server = new GameServer();
        NetManager.Instance.tcp = server;
        Assert.False(IsFinished());
        arena.Hero.Die(null, null, Character.DieType.normal);
        Assert.True(IsFinished());

        bool IsFinished()
        {
            SettlementSystem.Instance.SendServerSLSettleInfo(new pb_character_log(), new report_battle_info_tos());
            var told = ProtoUtil.DeserializeProto<sl_battle_result_tos>(server.Sent[OpCode.REQ_SL_BATTLE_RESULT_TOS]);
            Assert.Contains(told.players, player => player.index == arena.Engine.MyPlayerIndex);
            return told.is_finish;
        }
    }

    [Fact]
    public void TheServerHearsTheResultAndItsAnswerLeadsOn()
    {
        using var match = new DrivenMatch();
        var server = new GameServer();
        NetManager.Instance.tcp = server;
        match.Announce(DrivenMatch.Announcement());
        match.Play(20);
        match.Engine.MapScript.WinnerCamp = 2;
        match.Engine.Stats.GetPlayerStats(1)!.Kill = 3;
        match.Engine.Exit(false);

        var told = ProtoUtil.DeserializeProto<tb_battle_result_tos>(server.Sent[OpCode.REQ_TB_BATTLE_RESULT_TOS]);
        Assert.Equal([2, 1], told.camp_rank);
        Assert.Equal([(0, 4, 0), (1, 19, 3)], told.players.Select(player => (player.index, player.character_id, player.k)));
        Assert.Equal((match.Engine.Ticks, match.Engine.GetVerifyKey()), (told.battle_log.frame_number, told.battle_log.verify_key));
        Assert.Equal((4, 401), (told.character_log.character_id, told.character_log.main_skill!.skill_id));

        SettlementSystem result = SettlementSystem.Instance;
        Assert.Equal(1, CountRequestsAfterReconnection());
        var reply = new tb_battle_result_toc { add_exp = 5, add_gold = 7, best_express = new pb_best_express { mvp = { 1 } } };
        reply.characters.Add(new pb_character_result { character_id = 4, add_value = 2 });
        Give(result.OnTMBattleResult, reply);
        Assert.Equal(0, CountRequestsAfterReconnection());
        Assert.Equal((5, 7, 2), (result.BattleResultAddExp, result.BattleResultAddGold, result.PlayerGeniusValue));
        Assert.True(DravNetworkManager.Instance.GetBattlePlayer(1)!.ExpressMedal[0]);
        match.Run.Frames(270, 1 / 30f);
        Assert.Equal("Settlement", SceneChange.Active);
        result.AskToLeave();
        Assert.Equal(1, CountRequestsAfterReconnection());
        // Without an answer, the player leaves the result nevertheless.
        match.Run.Expect("No reply from the server");
        match.Run.Expect("There is no scene Intro");
        match.Run.Frames(16 * 30, 1 / 30f);
        Assert.False(result.AwaitsReply);
        // A request that the next match interrupts must not end that match.
        result.AskToLeave();
        SceneLoader.Instance!.EnterBattle(new BattleSetupInfo());
        Assert.False(result.AwaitsReply);

        int CountRequestsAfterReconnection()
        {
            server.Sent.Clear();
            result.AskAgain();
            return server.Sent.Count;
        }
    }

    [Theory]
    [InlineData(LevelMode.Team, OpCode.REQ_TB_BATTLE_RESULT_TOS), InlineData(LevelMode.OverThrowBattle, OpCode.REQ_OB_BATTLE_RESULT_TOS)]
    [InlineData(LevelMode.IO, OpCode.REQ_DM_BATTLE_RESULT_TOS), InlineData(LevelMode.Survival, OpCode.REQ_SL_BATTLE_RESULT_TOS)]
    public void EachModeReportsItsResultToTheServer(LevelMode mode, OpCode report)
    {
        using var match = new DrivenMatch();
        var server = new GameServer();
        NetManager.Instance.tcp = server;
        start_battle_toc start = DrivenMatch.Announcement();
        start.@params.mode = (int)mode;
        match.Announce(start);
        match.Play(5);
        match.Engine.Exit(false);
        Assert.Contains(report, server.Sent.Keys);
    }

    /// <summary>Whoever still stands comes first. After a defeat the others play on, and nobody (-1) is named.</summary>
    [Theory]
    [InlineData(1, 1), InlineData(2, -1)]
    public void TheBestSurvivorIsNamedWithoutTheServer(int place, int best)
    {
        using var match = new DrivenMatch();
        start_battle_toc start = DrivenMatch.Announcement();
        start.@params.mode = (int)LevelMode.Survival;
        match.Announce(start);
        match.Play(20);
        PlayerStatsInfo fallen = match.Engine.Stats.GetPlayerStats(0)!, standing = match.Engine.Stats.GetPlayerStats(1)!;
        (fallen.Kill, fallen.Death, standing.Kill, standing.Death) = (9, 1, 3, 0);
        match.Engine.Exit(false);
        (SettlementSystem.Instance.Renege, SettlementSystem.Instance.BattleIOFocusPlayerRank) = (false, place);
        Give(SettlementSystem.Instance.OnSLBattleResult, new sl_battle_result_toc());
        SettlementSystem.Instance.SwitchNextState();
        Assert.Equal(best, DravNetworkManager.Instance.BattleInfomation!.BattleMemInfoList.FindIndex(static player => player.ExpressMedal[0]));
    }

    [Fact]
    public void APlayerWithoutAnAnswerToTheResultComesToTheLobby()
    {
        using var match = new DrivenMatch();
        match.Run.Expect("No reply from the server");
        match.Run.Expect("There is no scene Intro");
        start_battle_toc start = DrivenMatch.Announcement();
        start.@params.mode = (int)LevelMode.IO;
        match.Announce(start);
        match.Play(5);
        MessageManager.ExecuteMessage(MessageLocal.RequestExitBattle);
        match.Run.Frames(14 * 30, 1 / 30f);
        Assert.NotNull(LockstepManager.Instance);
        match.Run.Frames(2 * 30, 1 / 30f);
        Assert.Null(LockstepManager.Instance);

        // The connection comes back later, and the server answers after all.
        new SceneObject("SceneLoader").Add<SceneLoader>();
        Give(SettlementSystem.Instance.OnIOBattleResult, new dm_battle_result_toc());
        match.Run.Frames(30);
        Assert.Equal("Intro", SceneChange.Active);
    }

    /// <summary>The rows hold a lesson's map. Without its report, the lesson would never be rewarded.</summary>
    [Theory]
    [InlineData(11, OpCode.REQ_FINISH_NEWPLAYER_TEACHING_TOS), InlineData(14, OpCode.REQ_CLIENT_AUTHORITY_TOS)]
    public void AFinishedLessonIsReportedAgainWhenTheConnectionWasLost(int map, OpCode report)
    {
        using var arena = new PlayedArena(map: map);
        var server = new GameServer();
        NetManager.Instance.tcp = server;
        arena.Engine.MapScript.GetLogicComponent<GameLogicTeaching>()!.MaxStep = 0;
        arena.Run.Frames(10);
        server.Sent.Clear();
        SettlementSystem.Instance.AskAgain();
        Assert.Equal([report], server.Sent.Keys);
    }

    /// <summary>The rows hold the map of the next match. Map 12 is another lesson.</summary>
    [Theory]
    [InlineData(1), InlineData(12)]
    public void TheLateRewardOfALessonDoesNotEndTheNextMatch(int map)
    {
        using var arena = new PlayedArena(map: map);
        Give(GuideModule.Instance.ReceiveFinishTeaching, new finish_newplayer_teaching_toc { teach_id = (int)LevelMode.IO });
        arena.Run.Frames(10);
        Assert.Equal(BattleEngine.EState.Running, arena.Engine.State);
        Assert.NotEqual("Settlement", SceneChange.Active);
        Assert.True(GuideModule.Instance.IsTeachingFinish((int)LevelMode.IO));
    }

    static void Give<T>(System.Action<MsgObject> handler, T record)
    {
        byte[] body = ProtoUtil.SerializeProto(record);
        using MsgObject message = MsgObject.Create(OpCode.REP_TB_BATTLE_RESULT_TOC, body, 0, body.Length);
        handler(message);
    }

    sealed class GameServer : IConnection
    {
        public readonly Dictionary<OpCode, byte[]> Sent = [];
        public void SendMessage(OpCode opCode, byte[] data, bool isReliable) => Sent[opCode] = data;
        public MsgObject? GetMsg() => null;
        public void Update(float deltaTime) { }
        public bool IsConnected() => true;
    }
}
