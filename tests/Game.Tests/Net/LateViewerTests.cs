using System.Linq;
using DravGame;
using DravNet;
using Engine.Scenes;
using Engine.Ui;
using Game.Tests.Shell;
using Xunit;

namespace Game.Tests.Net;

public class LateViewerTests
{
    const string Result = "GuiCamera/FinishPanel/Canvas";

    /// <summary>The match ends before its scene is loaded, or before it knows its players.</summary>
    [Theory]
    [InlineData(false), InlineData(true)]
    public void AViewerWhoStillLoadsAMatchThatEndsSeesItsResult(bool hasScene)
    {
        using var client = new ClientRun();
        Watch(client);
        if (hasScene) client.Until(static () => BattleEngine.Current is not null, "the match");
        LiveModule.Instance.OnExitLive(End());
        client.Until(Result);
    }

    /// <summary>The result uses the team colours that the viewer has seen last.</summary>
    [Theory]
    [InlineData(0, "Red team won", "Blue team 1, Red team 0"), InlineData(5, "Blue team won", "Blue team 0, Red team 1")]
    public void AViewerReadsWhichTeamHasWonAndComesBackToTheMatchesOfOthers(int seen, string word, string teams)
    {
        const long Asked = 11;
        using var client = new ClientRun();
        Watch(client, Asked);
        client.Until(static () => BattleEngine.Current is { State: not BattleEngine.EState.Stop }, "the match");
        BattleEvents.InBattleMainPlayerSwitch.Trigger(seen);
        LiveModule.Instance.OnExitLive(End());
        client.Until(Result);
        client.Run.Frames(60);
        Assert.Equal(word, World.Find(Result + "/Won")!.Get<Text>()!.Content);
        Assert.Equal(teams, string.Join(", ", World.All<UIFinishTeam>().Select(static team => $"{team.NameText.Content} {team.ScoreText.Content}").Order()));
        Assert.DoesNotContain(World.All<UIFinishItem>(), static row => row.Own.Active);
        // The result belongs to the player whom the viewer came to watch.
        Assert.Equal((Asked, 2), (LiveModule.Instance.CurrentLivePlayerId,
            DravNetworkManager.Instance.BattleInfomation!.BattleMemInfoList.FindIndex(static player => player.IsSelf) + 1));
        client.Run.Tap(Result + "/Keys/Leave");
        AwaitList(client);
    }

    [Fact]
    public void AViewerWhosePlayersHaveLeftIsTold()
    {
        using var client = new ClientRun();
        Watch(client);
        LiveModule.Instance.OnExitLive(new leave_watch_toc { reason = 2 });
        AwaitList(client);
        Assert.Contains("its players have left", client.Run.Picture.ToText());
    }

    /// <summary>The menu of a match has a button for leaving in the growth and survival modes.</summary>
    [Fact]
    public void AViewerWhoLeavesThroughTheMenuComesBackToTheMatchesOfOthers()
    {
        using var client = new ClientRun();
        Watch(client);
        client.Until(static () => BattleEngine.Current is { State: not BattleEngine.EState.Stop }, "the match");
        DravUIManager.Instance.m_BattleMainUI!.Object.Below<BattleSettingPanel>()!.AskToLeave();
        AwaitList(client);
        Assert.False(LiveModule.Instance.IsWatching);
    }

    /// <summary>The server would keep the player as a viewer, whom friends cannot invite.</summary>
    [Fact]
    public void AViewerWhoComesToTheLobbyByAnotherWayLeavesTheMatch()
    {
        using var client = new ClientRun();
        Watch(client);
        client.Until(static () => BattleEngine.Current is { State: not BattleEngine.EState.Stop }, "the match");
        var server = new GameServer();
        NetManager.Instance.tcp = server;
        SettlementSystem.Instance.OnLeaveBattle(new leave_battle_toc());
        client.Until(static () => GameStateRoot.Instance.CurrentState == GameStateRoot.LobbyState, "the lobby");
        Assert.Single(server.Wishes<leave_watch_tos>(OpCode.REQ_LEAVE_WATCH_TOS));
    }

    /// <summary>A viewer accepts the invitation to a room whose match is running.</summary>
    [Fact]
    public void TheNextMatchToWatchBeginsWhenTheFormerOneIsLeft()
    {
        using var client = new ClientRun();
        Watch(client);
        client.Until(static () => BattleEngine.Current is { State: not BattleEngine.EState.Stop }, "the match");
        LiveModule.Instance.OnExitLive(new leave_watch_toc { reason = 1 });
        SendMatch(players: 2);
        client.Until(static () => BattleEngine.Current is { State: not BattleEngine.EState.Stop, MaxPlayerCount: 2 }, "the next match");
        Assert.True(LiveModule.Instance.IsWatching);
    }

    /// <summary>The player has searched for a match just before the one to watch came.</summary>
    [Fact]
    public void AMatchOfTheViewersOwnTakesThePlaceOfTheOneThatStillLoads()
    {
        using var client = new ClientRun();
        Watch(client);
        client.Run.Frames(3);
        client.Lobby.Find(1)!.Send(OpCode.REP_START_CHOOSE_CHARACTER_TOC, new start_choose_character_toc { map_id = 1, surplus_time = 20 });
        client.Until("GuiCamera/SelectHeroPanel/Canvas/Strip/Ready");
        client.Run.Frames(40);
        Assert.Equal((GameStateRoot.HeroSelectState, null, false), (GameStateRoot.Instance.CurrentState, BattleEngine.Current, LiveModule.Instance.IsWatching));
    }

    /// <summary>A match that went on loading would ask, in place of the notice, whether to wait for its server.</summary>
    [Theory]
    [InlineData(false, "The connection to the server was lost."), InlineData(true, "Somebody else has signed in")]
    public void WhoseSessionEndsWhileAMatchLoadsReadsWhy(bool isTakenOver, string notice)
    {
        using var client = new ClientRun();
        Watch(client);
        client.Run.Frames(3);
        if (isTakenOver) NetManager.Instance.ReceiveError(new error_code_toc { code = 11 });
        else NetManager.LeaveSession();
        client.Run.Frames(700, 0.05f);
        Assert.StartsWith(notice, World.Find("GuiCamera/PopupPanel/Canvas/Text_Content")!.Get<Text>()!.Content);
    }

    /// <summary>A player who leaves a match through its menu does not wait for the steps of its result.</summary>
    [Fact]
    public void TheResultOfAMatchThatWasLeftDoesNotReplaceThatOfTheNextOne()
    {
        using var client = new ClientRun();
        client.Enter();
        client.Until(ClientRun.Home + "Modes");
        ProcessCreateBeginnerLevel.Play(new stand_alone_toc { map_id = 9, robots = { new pb_character_robot { character_id = 5, count = 1 } } });
        client.Until(static () => BattleEngine.Current is { State: BattleEngine.EState.Running }, "the match");
        DravUIManager.Instance.m_BattleMainUI!.Object.Below<BattleSettingPanel>()!.AskToLeave();
        client.Until(ClientRun.Home + "Modes");
        SendMatch(players: 6);
        client.Until(static () => BattleEngine.Current is { State: not BattleEngine.EState.Stop }, "the next match");
        LiveModule.Instance.OnExitLive(End());
        client.Until(Result);
        client.Run.Frames(100, SettlementTimeSettings.settleResultAnimStateDuration / 50);
        Assert.Equal((true, 6), (World.Find(Result) is { ActiveInScene: true }, DravNetworkManager.Instance.BattleInfomation?.BattleMemInfoList.Count));
    }

    /// <summary>Without a scene of its own, the next match would never start. Its recording would go on, and take in the frames of a later one.</summary>
    [Fact]
    public void AMatchBeginsWhileTheResultOfTheFormerOneIsAnnounced()
    {
        using var client = new ClientRun();
        client.Enter();
        client.Until(ClientRun.Home + "Modes");
        ProcessCreateBeginnerLevel.Play(new stand_alone_toc { map_id = 9, robots = { new pb_character_robot { character_id = 5, count = 1 } } });
        client.Until(static () => BattleEngine.Current is { State: BattleEngine.EState.Running }, "the match");
        BattleEngine.Current!.Exit(false);
        client.Run.Frames(3);
        SendMatch(players: 6);
        client.Until(static () => BattleEngine.Current is { State: BattleEngine.EState.Ready, MaxPlayerCount: 6 }, "the next match");
    }

    /// <summary>
    /// Waits for the panel of running matches. The lobby has to be behind it: without the lobby's camera the last picture would remain there.
    /// </summary>
    static void AwaitList(ClientRun client)
    {
        client.Until("GuiCamera/WatchPanel/Canvas");
        client.Run.Frames(5);
        Assert.True(World.Find("Camera_Character") is { ActiveInScene: true });
    }

    /// <summary>Watches a match of six players.</summary>
    /// <param name="whom">Id of the player whose match the viewer has asked for; 0 for the match of a room.</param>
    static void Watch(ClientRun client, long whom = 0)
    {
        client.Enter();
        client.Until(ClientRun.Home + "Modes");
        if (whom > 0) LiveModule.Instance.OpenLive(whom);
        SendMatch(players: 6);
    }

    static void SendMatch(int players)
    {
        var match = new enter_watch_toc
        {
            watch_server_info = new pb_battle { ip = "127.0.0.1", port = 9, sessionid = 1 },
            @params = new pb_battle_params { map_id = 1, mode = (int)LevelMode.Team, frame_interval = 66 },
        };
        match.@params.player_list.AddRange(Enumerable.Range(0, players).Select(i =>
            new pb_battle_player { id = 10 + i, index = i, name = "P" + i, camp = i * 2 / players + 1, character_id = i + 1, level = 1 }));
        byte[] body = ProtoUtil.SerializeProto(match);
        LiveModule.Instance.OnEnterLive(MsgObject.Create(OpCode.REP_ENTER_WATCH_TOC, body, 0, body.Length));
    }

    /// <summary>The end of a match that the second camp has won.</summary>
    static leave_watch_toc End()
    {
        var end = new leave_watch_toc { map_id = 1, camp_rank = { 2, 1 }, resources = "1&0" };
        end.players.AddRange(Enumerable.Range(0, 6).Select(static i => new pb_battle_log_player
        { player_id = 10 + i, player_name = "P" + i, camp = i / 3 + 1, character_id = i + 1 }));
        return end;
    }
}
