using System;
using System.Collections.Generic;
using System.Linq;
using ClientDataBase;
using DravGame;
using DravGame.Framework;
using DravNet;
using Engine.Basics;
using Engine.Input;
using Engine.Running;
using Engine.Scenes;
using Engine.Ui;
using Engine.Visuals;
using Game.Tests.Content;
using Game.Tests.Net;
using Kessbar;
using Wendar;
using Xunit;

namespace Game.Tests.Lobby;

/// <summary>The screens of the lobby with a signed-in player. The tests give them the messages of the server.</summary>
public sealed class LobbyScriptTests : IDisposable
{
    const int Me = 7, Friend = 8, Playable = 1;

    /// <summary>Canvas units by which the extent of a text may exceed its place: an empty border of 2 on each side, and the room for accents above a line.</summary>
    const float Border = 8;

    const string Home = "GuiCamera/IntroUIPanel/Canvas/Modes/", ChatTabs = "GuiCamera/ChatSysPanel/Canvas/Panel/Tabs/";

    readonly Headless run;

    public LobbyScriptTests()
    {
        StaticState.Reset();
        run = Headless.Start(ContentFolder.Path);
        TableContent.Current = new TableContent(ContentFolder.Path);
        StartEntrance.OpenWithoutSignIn(() => run.Frames());
        DravNetworkManager.Instance.SetMainSocketPlayer(new SocketPlayer(Me, "Ada", 1, 1, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0));
        Open("IntroUICtrl");
    }

    public void Dispose()
    {
        StaticState.Reset();
        run.Dispose();
    }

    /// <summary>A member of a team begins a lesson in the moment in which the leader searches.</summary>
    [Theory]
    [InlineData(false), InlineData(true)]
    public void AMatchThatIsFoundWhileALessonLoadsIsShownUnlessItIsCalledOff(bool isCalledOff)
    {
        GuideModule.Instance.EnterTeachingLevel(1, 0, false);
        run.Frames(2);
        Answer("START_MATCH", new start_match_toc { match_state = 2 });
        Answer("START_MATCH_VERIFY", new start_match_verify_toc { map_id = 1, verify_time = 15 });
        if (isCalledOff) Answer("CANCEL_MATCH", new cancel_match_toc { player_id = Me, player_name = "" });
        run.Frames(60);
        Assert.Equal((false, isCalledOff), (DravUIManager.Instance.IsLoading, World.Find("GuiCamera/MatchConfirmPanel") is null));
    }

    /// <summary>The server calls the match off when the connection is lost before the player has confirmed. The player may still look at the last result.</summary>
    [Theory]
    [InlineData(ENMATCHStatus.TEAMMATCH, true), InlineData(ENMATCHStatus.NONEMATCH, false)]
    public void TheSearchForAMatchThatWasCalledOffCloses(ENMATCHStatus status, bool isOpen)
    {
        Answer("START_MATCH", new start_match_toc { match_state = (int)ENMATCHStatus.TEAMMATCH });
        Answer("START_MATCH_VERIFY", new start_match_verify_toc { map_id = 1, verify_time = 15 });
        DravNetworkManager.Instance.ReleaseMatchInfo();
        DravNetworkManager.Instance.MainSocketPlayer!.MatchStatus = status;
        Answer("RECONNECT", new reconnect_toc { result = true });
        Assert.Equal((isOpen, isOpen), (World.Find("GuiCamera/MatchConfirmPanel") is not null, World.Find("GuiCamera/MatchTimePanel") is not null));
    }

    /// <summary>
    /// A picture to share fills the screen, and a hero who invites the player to a lesson takes clicks anywhere. Meanwhile the leader of the team may search for the
    /// next match.
    /// </summary>
    [Theory]
    [InlineData(false), InlineData(true)]
    public void AMatchThatIsFoundIsShownAboveAPictureToShareAndAHeroWhoSpeaks(bool isSpoken)
    {
        if (isSpoken) DravUIManager.Instance.OpenDialogPanelBase("Hattie", "Come along!", null, false, 19);
        else ShareSystem.Instance.ShowShareTips((int)ShareType.NewHero, 1);
        Answer("START_MATCH_VERIFY", new start_match_verify_toc { map_id = Playable, verify_time = 15 });
        run.Frames(20);
        run.Tap("GuiCamera/MatchConfirmPanel/Canvas/Question/Panel/Other");
    }

    /// <summary>Players have ten seconds to accept an invitation. It would be part of a picture to share.</summary>
    [Fact]
    public void AnInvitationIsShownAboveTheSettingsAndWaitsUntilAPictureToShareIsClosed()
    {
        const string Invitation = "GuiCamera/FriendInvitePanel/Canvas/Invite/";
        NetManager.Instance.tcp = new GameServer();
        ShareSystem.Instance.ShowShareTips((int)ShareType.NewHero, 1);
        Invite();
        run.Frames(300);
        Assert.Null(World.Find(Invitation + "Join"));
        Util.CallMethod("ShareCtrl", "Close", []);
        Open("SettingCtrl");
        run.Frames(150);
        run.Tap(Invitation + "Join");
    }

    /// <summary>After the room or its match, the friend has long left the team. A shared result only closes all panels for a while.</summary>
    [Fact]
    public void AnInvitationIsOverWhenThePlayerEntersARoomButNotWhenAllPanelsClose()
    {
        GameStateRoot.Instance.GotoState(GameStateRoot.LobbyState);
        Invite();
        DravUIManager.Instance.CloseAllPanel();
        Open("IntroUICtrl");
        Assert.NotNull(World.Find("GuiCamera/FriendInvitePanel"));
        Answer("JOIN_ROOM", new join_room_toc { roomkey = "0001", map_id = Playable, room_leader_id = Me });
        Assert.False(FriendModule.Instance.IsExistTeamInvite());
    }

    /// <summary>The page opens with its field selected. Enter first sends what the player has written.</summary>
    [Theory]
    [InlineData("", 1), InlineData("On my way", 2)]
    public void EnterAcceptsAMatchThatIsFoundAboveTheChat(string written, int presses)
    {
        var server = new GameServer();
        NetManager.Instance.tcp = server;
        Join(leader: Friend);
        Open("ChatSysCtrl");
        run.Type(written);
        Answer("START_MATCH_VERIFY", new start_match_verify_toc { map_id = Playable, verify_time = 15 });
        for (int i = 1; i <= presses; i++)
        {
            Assert.DoesNotContain(server.Asked, static wish => wish.Code == OpCode.REQ_MATCH_VERIFY_TOS);
            run.Frames(20);
            run.Hit(Key.Enter);
        }
        Assert.Contains(server.Asked, static wish => wish.Code == OpCode.REQ_MATCH_VERIFY_TOS);
    }

    /// <summary>The leader of a room begins the match while a guest writes in the chat.</summary>
    [Fact]
    public void TheEnterOfALineThatTheMatchCutsOffLocksNoHero()
    {
        var server = new GameServer();
        NetManager.Instance.tcp = server;
        Open("ChatSysCtrl");
        run.Type("On");
        run.Hit(Key.Left);
        byte[] choice = ProtoUtil.SerializeProto(new start_choose_character_toc { map_id = Playable, surplus_time = 20 });
        ProcGame.Hear(MsgObject.Create(OpCode.REP_START_CHOOSE_CHARACTER_TOC, choice, 0, choice.Length));
        foreach (char letter in " my way")
        {
            run.Type($"{letter}");
            run.Frames(3);
        }
        run.Hit(Key.Enter);
        Assert.False(IsLocked());
        run.Frames(20);
        run.Hit(Key.Enter);
        Assert.True(IsLocked());

        bool IsLocked() => server.Wishes<choose_character_tos>(OpCode.REQ_CHOOSE_CHARACTER_TOS).Any(static wish => wish.is_lock);
    }

    [Fact]
    public void EnterAcceptsAMatchRightAfterEscapeHasClosedTheChat()
    {
        var server = new GameServer();
        NetManager.Instance.tcp = server;
        Join(leader: Friend);
        Open("ChatSysCtrl");
        run.Type("On");
        run.Hit(Key.Back);
        Answer("START_MATCH_VERIFY", new start_match_verify_toc { map_id = Playable, verify_time = 15 });
        run.Frames(5);
        run.Hit(Key.Enter);
        Assert.Contains(server.Asked, static wish => wish.Code == OpCode.REQ_MATCH_VERIFY_TOS);
    }

    /// <summary>The server stores no scores of such matches. The only opponents of this one had the third team of their room.</summary>
    [Fact]
    public void AMatchOfThreeTeamsKeepsItsColoursInTheHistory()
    {
        var match = new pb_battle_log { map_id = 4, type = (int)LevelMode.OverThrowBattle, is_finish = true, camp_rank = { 3, 1, 2 } };
        foreach (var (player, camp) in new[] { (Me, 1), (Friend, 3) })
            match.players.Add(new pb_battle_log_player { player_id = player, camp = camp, character_id = 1 });
        HistoryBattleLogModule.Instance.GetHistoryLog([match]);
        HistoryBattleLogModule.Instance.SetSettleLog(0);
        Open("FinishCtrl");
        run.Frames(2);
        Assert.Equal(["Our team", "Purple team won"],
            World.All<UIFinishTeam>().OrderByDescending(static team => team.Placement.Position.Y).Select(static team => team.NameText.Content));
    }

    /// <summary>The list has a canvas of its own, above all screens. Players may read it while they search for a match.</summary>
    [Fact]
    public void TheListOfRecordingsDoesNotCoverTheChoiceOfHeroes()
    {
        Open("HistoryCtrl");
        run.Tap("GuiCamera/HistoryPanel/Canvas/Records");
        run.Frames(5);
        Assert.NotNull(World.Find("Canvas-Record-List"));
        byte[] choice = ProtoUtil.SerializeProto(new start_choose_character_toc { map_id = Playable, surplus_time = 20 });
        ProcGame.Hear(MsgObject.Create(OpCode.REP_START_CHOOSE_CHARACTER_TOC, choice, 0, choice.Length));
        run.Frames(20);
        run.Tap("GuiCamera/SelectHeroPanel/Canvas/Strip/Ready");
    }

    /// <summary>A player who presses Escape right after the search has begun is asked whether to quit.</summary>
    [Fact]
    public void TheQuestionWhetherToQuitCoversNeitherAMatchThatIsFoundNorTheChoiceOfHeroes()
    {
        Open("QuitGameCtrl");
        Answer("START_MATCH_VERIFY", new start_match_verify_toc { map_id = Playable, verify_time = 15 });
        run.Frames(20);
        Assert.NotNull(World.Find("GuiCamera/MatchConfirmPanel"));
        Assert.Null(World.Find("GuiCamera/QuitGamePanel"));
        Open("QuitGameCtrl");
        byte[] choice = ProtoUtil.SerializeProto(new start_choose_character_toc { map_id = Playable, surplus_time = 20 });
        ProcGame.Hear(MsgObject.Create(OpCode.REP_START_CHOOSE_CHARACTER_TOC, choice, 0, choice.Length));
        run.Frames(20);
        Assert.NotNull(World.Find("GuiCamera/SelectHeroPanel"));
        Assert.Null(World.Find("GuiCamera/QuitGamePanel"));
    }

    /// <summary>The leader of a room may begin its next match while a guest is still coming back from the last one.</summary>
    [Theory]
    [InlineData(GameStateRoot.LobbyState, false, true), InlineData(GameStateRoot.HeroSelectState, false, false), InlineData(GameStateRoot.LobbyState, true, false)]
    public void ARoomThatIsJoinedCoversNeitherTheChoiceOfHeroesNorTheMatch(string state, bool isMatchLoading, bool isShown)
    {
        GameStateRoot.Instance.GotoState(state);
        DravUIManager.Instance.SetLoadingPanelActive(isMatchLoading);
        Answer("JOIN_ROOM", new join_room_toc { roomkey = "0001", map_id = Playable, room_leader_id = Friend });
        Assert.Equal((isShown, "0001"), (World.Find("GuiCamera/RoomMatchPanel") is not null, DravNetworkManager.Instance.RoomInfomation!.RoomKey));
    }

    [Fact]
    public void TheFriendsPageOffersNoInvitationToMembersOfTheTeamOrDuringASearch()
    {
        const string key = "GuiCamera/FriendPanel/Canvas/Panel/List/View/Rows/FriendRow/Keys/Main";
        FriendModule.Instance.AddFriend(new pb_friend { id = Friend, name = "Bo", state = (int)PlayerState.InLobby });
        Open("FriendCtrl");
        Assert.NotNull(World.Find(key));
        Join(leader: Me);
        Assert.Null(World.Find(key));
        Answer("LEAVE_TEAM", new leave_team_toc());
        Assert.NotNull(World.Find(key));
        Answer("START_MATCH", new start_match_toc { match_state = 1 });
        Assert.Null(World.Find(key));
        Answer("CANCEL_MATCH", new cancel_match_toc { player_id = Me, player_name = "" });
        Assert.NotNull(World.Find(key));
    }

    /// <summary>The server refuses the second of two invitations.</summary>
    [Fact]
    public void AnInvitedFriendCanBeInvitedAgainAfterAWhileOrARefusalButNotAsSoonAsTheScreenChanges()
    {
        NetManager.Instance.tcp = new GameServer();
        foreach (int friend in new[] { Friend, Friend + 1 })
            FriendModule.Instance.AddFriend(new pb_friend { id = friend, name = "Bo", state = (int)PlayerState.InLobby });
        run.Frames(20);
        foreach (KeyButton key in Keys())
        {
            Vec2 at = Canvas.PixelsOf(key.Object);
            run.Press(at.X, at.Y);
            run.Release();
        }
        Answer("UPDATE_CURRENCY", new update_currency_toc { currency_info = new pb_currency_info() });
        run.Frames(2);
        Assert.Equal([true, true], Keys().Select(static key => key.IsLocked));
        Answer("ERROR_CODE", new error_code_toc());
        Assert.Equal([true, false], Keys().Select(static key => key.IsLocked));
        run.Frames(120, 0.1f);
        Assert.Equal([false, false], Keys().Select(static key => key.IsLocked));

        static KeyButton[] Keys() =>
            [.. World.Find("GuiCamera/IntroUIPanel/Canvas/Friends/Rows")!.Placement.Children.Select(static card => card.Find("Invite")!.Object.Get<KeyButton>()!)];
    }

    /// <summary>Who plays without an account has no skins, and no chests to look for some.</summary>
    [Fact]
    public void AllSkinsCanBeLookedAtWithoutAnAccount()
    {
        const string page = "GuiCamera/HeroIntroPanel/Canvas/About/", cards = page + "Skins/Middle/Content/GameObject/skin_item_";
        DravNetworkManager.Instance.SetMainSocketPlayer(new SocketPlayer(Me, "Ada", 1, 1, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0) { IsGuest = true });
        Util.CallMethod("HeroIntroCtrl", "Show", [1]);
        run.Frames(20);
        run.Tap(cards + 1);
        Assert.Equal(1, SkinShowItem.CurCenterIndex);
        Assert.Null(World.Find(page + "Chests"));
        // The arrow keys go from the button in the corner over the tabs to the first skin.
        foreach (Key key in new[] { Key.Right, Key.Right, Key.Down, Key.Enter }) run.Hit(key);
        Assert.Equal(0, SkinShowItem.CurCenterIndex);
    }

    [Theory]
    [InlineData(1920, 960), InlineData(1920, 3840), InlineData(3840, 2000)]
    public void HeroAndSkyFitAWindowThatChangesItsShape(int before, int after)
    {
        DravNetworkManager.Instance.MainSocketPlayer!.UpdateCharacter(new pb_character_info { character_id = 1, skin_id = 100, skin_list = { new pb_character_skin { skin_id = 100 } } });
        Util.CallMethod("HeroIntroCtrl", "Show", [1]);
        run.Frames(20);
        CameraView camera = DravUIManager.Instance.ModelCamera!.Get<CameraView>()!;
        SceneObject sky = camera.Placement.Find("Sky")!.Object;
        run.ResizeWindow(before, 1080);
        run.Frames(2);
        // The view with which the camera begins in that window.
        camera.Angle = DravUIManager.ModelAngle;
        run.ResizeWindow(after, 1080);
        run.Frames(2);
        Vec3 corner = camera.ToViewport(sky.Placement.ToWorld((Vec3)(sky.Get<SpriteView>()!.Size / 2)));
        Assert.True(corner is { X: > 1, Y: > 1 }, corner.ToString());
        Assert.InRange(camera.ToViewport(World.All<ShowAnimation>().Single().Placement.Position).X, 0.2f, 0.4f);
    }

    /// <summary>The lobby shows a skin that the player does not own as a model of its own, in place of the hero's.</summary>
    [Fact]
    public void ASkinThatThePlayerDoesNotOwnStandsInTheHerosPlaceAndCanBeTurned()
    {
        DravNetworkManager.Instance.MainSocketPlayer!.UpdateCharacter(new pb_character_info { character_id = 1, skin_id = 100, skin_list = { new pb_character_skin { skin_id = 100 } } });
        run.ResizeWindow(1200, 750);
        Util.CallMethod("HeroIntroCtrl", "Show", [1]);
        run.Frames(20);
        Vec3 camera = DravUIManager.Instance.ModelCamera!.Placement.Position;
        run.Tap("GuiCamera/HeroIntroPanel/Canvas/About/Skins/Middle/Content/GameObject/skin_item_1");
        run.Frames(20);
        Assert.Equal(camera, DravUIManager.Instance.ModelCamera.Placement.Position);
        Placement skin = World.All<ShowAnimation>().Single(static shown => shown.Object.ActiveInScene).Placement;
        Vec3 front = skin.Forward;
        run.Press(300, 400);
        run.Drag(390, 400);
        Assert.Equal(0, Vec3.Dot(front, skin.Forward), 2);
    }

    /// <summary>The server would keep the player as a viewer, whom friends cannot invite.</summary>
    [Fact]
    public void AMatchThatTheClientCannotOpenIsLeft()
    {
        var server = new GameServer();
        NetManager.Instance.tcp = server;
        run.Expect("there is no map 99");
        run.Expect("enter live failed");
        var match = new pb_battle_params { map_id = 99, player_list = { new pb_battle_player { id = Friend } } };
        LiveModule.Instance.OnEnterLive(MsgObject.Create(OpCode.REP_ENTER_WATCH_TOC, ProtoUtil.SerializeProto(new enter_watch_toc { @params = match })));
        Assert.Single(server.Wishes<leave_watch_tos>(OpCode.REQ_LEAVE_WATCH_TOS));
        Assert.False(LiveModule.Instance.IsWatching);
        // The same holds for a match of one's own, whose loading screen would stay open.
        NetManager.Instance.OnStartBattle(MsgObject.Create(OpCode.REP_START_BATTLE_TOC, ProtoUtil.SerializeProto(new start_battle_toc { @params = match })));
        Assert.Single(server.Wishes<leave_battle_tos>(OpCode.REQ_LEAVE_BATTLE_TOS));
    }

    /// <summary>Without friends, the main button of the page opens a room.</summary>
    [Fact]
    public void EnterPressedAgainAfterTheNameOfAPlayerOpensNoRoom()
    {
        var server = new GameServer();
        NetManager.Instance.tcp = server;
        Open("FriendCtrl");
        run.Type("Bo");
        for (int i = 0; i < 2; i++) run.Hit(Key.Enter);
        Answer("SEARCH_PLAYER", new search_player_toc { player_id = Friend, name = "Bo" });
        run.Frames(60);
        run.Hit(Key.Enter);
        Assert.Single(server.Wishes<search_player_tos>(OpCode.REQ_SEARCH_PLAYER_TOS));
        Assert.Empty(server.Wishes<create_room_tos>(OpCode.REQ_CREATE_ROOM_TOS));
    }

    /// <summary>The row of an answered request then shows the next one. A second press counts for that only when the player can have noticed.</summary>
    [Fact]
    public void EnterPressedTwiceAnswersOneFriendRequest()
    {
        var server = new GameServer();
        NetManager.Instance.tcp = server;
        foreach (int id in new[] { Friend, Friend + 1 }) FriendModule.Instance.FriendApplyInfos.Add(new FriendApplyInfo { id = id });
        Open("FriendCtrl");
        run.Tap("GuiCamera/FriendPanel/Canvas/Panel/Tabs/Requests");
        // Over both rows to the tabs, and back to the first row.
        foreach (Key key in new[] { Key.Up, Key.Up, Key.Up, Key.Down, Key.Enter }) run.Hit(key);
        FriendModule.Instance.RemoveApplyPlayer(Friend);
        run.Hit(Key.Enter);
        Assert.Equal([Friend], Answered());
        run.Frames(20);
        run.Hit(Key.Enter);
        Assert.Equal([Friend, Friend + 1], Answered());

        IEnumerable<long> Answered() => server.Wishes<reply_friend_request_tos>(OpCode.REQ_REPLY_FRIEND_REQUEST_TOS).Select(static wish => wish.player_id);
    }

    /// <summary>
    /// Replies may be lost with the connection, and the server sends no news without one. A purchase is not repeated, but the player may buy again at once.
    /// </summary>
    [Fact]
    public void AReconnectedClientRequestsTheListsOfTheLobbyAgain()
    {
        var server = new GameServer();
        NetManager.Instance.tcp = server;
        Util.CallMethod("ProtoConst", "SendStore", [1]);
        Util.CallMethod("ProtoConst", "SendBuy", [1, 1, 1]);
        Open("RecruitCtrl");
        Util.CallMethod("ProcGame", "onBegin", []);
        server.Asked.Clear();
        Util.CallMethod("Heard", "RECONNECT", [MsgObject.Create(OpCode.REP_RECONNECT_TOC, ProtoUtil.SerializeProto(new reconnect_toc { result = true }))]);
        Util.CallMethod("ProtoConst", "SendBuy", [1, 1, 1]);
        Assert.Equal(
        [
            OpCode.REQ_GET_MAIL_LIST_TOS, OpCode.REQ_GET_MAIL_LIST_TOS, OpCode.REQ_GET_TASK_LIST_TOS, OpCode.REQ_GET_BATTLE_STATISTICS_TOS,
            OpCode.REQ_GET_NEWPLAYER_TEACHING_RECORD_TOS, OpCode.REQ_GET_BAG_TOS, OpCode.REQ_GET_ACHIEVEMENT_LIST_TOS, OpCode.REQ_GET_VALUE_LIST_TOS,
            OpCode.REQ_GET_STORE_TOS, OpCode.REQ_GET_RECRUITER_CODE_TOS, OpCode.REQ_GET_RECRUITED_DATA_TOS, OpCode.REQ_BUY_COMMODITY_TOS,
        ], server.Asked.Select(static wish => wish.Code));
    }

    /// <summary>The client stalls for ten seconds right after the shop has requested its wares. The reply comes meanwhile, or never.</summary>
    [Theory]
    [InlineData(true), InlineData(false)]
    public void OnlyAServerThatDoesNotReplyIsComplainedAbout(bool replies)
    {
        var server = new GameServer();
        NetManager.Instance.tcp = server;
        MainLoop.Instance!.ChangeProcState(E_ProcType.PROC_GAME);
        run.Frames(2);
        Util.CallMethod("ProtoConst", "SendStore", [1]);
        if (replies) server.Say(OpCode.REP_GET_STORE_TOC, new get_store_toc { store_type = 1, store = new pb_store() });
        run.Frames(1, seconds: 10);
        run.Frames(2);
        Assert.Equal(!replies, DravUIManager.Instance.IExistPanel("SmallPopupPanel"));
    }

    /// <summary>Without the mark, a press would seem to do nothing on a slow line.</summary>
    [Fact]
    public void AMarkTurnsWhileTheServerTakesLongToReply()
    {
        var server = new GameServer();
        NetManager.Instance.tcp = server;
        MainLoop.Instance!.ChangeProcState(E_ProcType.PROC_GAME);
        run.Frames(2);
        Util.CallMethod("ProtoConst", "SendStore", [1]);
        var shown = new List<bool>();
        foreach (int frames in new[] { 4, 16, 60 })
        {
            run.Frames(frames);
            shown.Add(IsShown());
        }
        server.Say(OpCode.REP_GET_STORE_TOC, new get_store_toc { store_type = 1, store = new pb_store() });
        run.Frames(3);
        Assert.Equal([false, true, true, false], [.. shown, IsShown()]);

        static bool IsShown() => World.Find("GuiCamera/NetLoadingPanel") is not null;
    }

    [Fact]
    public void TheMarkForAWaitDoesNotFlickerWhenTheReplyComesAtOnce()
    {
        DravUIManager.Instance.OpenNetLoadingPanel();
        run.Frames(2);
        Assert.DoesNotContain("NetLoadingPanel/Canvas/Plate", run.Picture.ToText());
        run.Frames(8);
        Assert.Contains("NetLoadingPanel/Canvas/Plate", run.Picture.ToText());
    }

    /// <summary>The server is only busy, and will sell once for each request. The player is told to try again meanwhile.</summary>
    [Fact]
    public void ASilentServerGetsTheSamePurchaseOnlyOnce()
    {
        var server = new GameServer();
        NetManager.Instance.tcp = server;
        MainLoop.Instance!.ChangeProcState(E_ProcType.PROC_GAME);
        var sent = new List<int>();
        for (int i = 0; i < 3; i++)
        {
            if (i == 2) server.Say(OpCode.REP_HEART_TOC, new heart_toc());
            run.Frames(70, 0.1f);
            Util.CallMethod("ProtoConst", "SendBuy", [1, 2, 1]);
            sent.Add(server.Wishes<buy_commodity_tos>(OpCode.REQ_BUY_COMMODITY_TOS).Count());
        }
        Assert.Equal([1, 1, 2], sent);
    }

    /// <summary>The player has friends, of whom the client has not heard yet.</summary>
    [Fact]
    public void AListCountsAsEmptyOnlyWhenTheServerHasSentIt()
    {
        const string Nobody = "GuiCamera/FriendPanel/Canvas/Panel/None";
        Open("FriendCtrl");
        Assert.Null(World.Find(Nobody));
        Answer("GET_FRIEND_LIST", new get_friend_list_toc());
        FriendModule.Instance.InitFriendList(new get_friend_list_toc());
        Assert.NotNull(World.Find(Nobody));
    }

    /// <summary>The ware was paid, but the connection was lost before the reply. Somebody who sees the old amount buys it again.</summary>
    [Fact]
    public void TheShopShowsWhatIsLeftAfterAPurchaseWithoutAReply()
    {
        SocketPlayer me = DravNetworkManager.Instance.MainSocketPlayer!;
        me.gold = 300;
        Open("MallCtrl");
        me.gold = 100;
        Answer("RECONNECT", new reconnect_toc { result = true });
        Assert.Equal("100", World.Find("GuiCamera/MallPanel/Canvas/Gold/Text")!.Get<Text>()!.Content);
    }

    /// <summary>A lost connection may have cost the reply that opens the chest.</summary>
    [Fact]
    public void AChestThatTheServerDoesNotOpenLeadsBackToTheBag()
    {
        Util.CallMethod("TreasuryCtrl", "Open", [201]);
        // A stalled frame lasts long, but counts little in game time. The reply may have come meanwhile.
        Clock.Scale = 0.05f;
        run.Frames(1, 10);
        Clock.Scale = 1;
        run.Frames(50, 0.1f);
        Assert.True(DravUIManager.Instance.IExistPanel("TreasuryPanel"));
        run.Frames(30, 0.1f);
        Assert.Equal((false, true), (DravUIManager.Instance.IExistPanel("TreasuryPanel"), DravUIManager.Instance.IExistPanel("BagPanel")));
    }

    /// <summary>Offline matches show the lessons for new players by this number.</summary>
    [Fact]
    public void TheClientKnowsTheNumberOfMatchesBeforeTheFirstOne()
    {
        Answer("GET_BATTLE_STATISTICS", new get_battle_statistics_toc { list = { new() { type = 1, count = 3 }, new() { type = 2, count = 4 } } });
        Assert.Equal(7, DravNetworkManager.Instance.BattleCount);
    }

    [Fact]
    public void AFriendWhoComesIsTheFirstOnTheHomeScreen()
    {
        for (int id = Friend; id < Friend + 4; id++) FriendModule.Instance.AddFriend(new pb_friend { id = id, name = "P" + id });
        FriendInfo last = FriendModule.Instance.FriendsInfos[^1];
        FriendModule.Instance.AddFriend(new pb_friend { id = last.id, name = last.name, state = (int)PlayerState.InLobby });
        run.Frames(2);
        Assert.Equal(last.name, World.Find("GuiCamera/IntroUIPanel/Canvas/Friends/Rows/FriendCard/Name")!.Get<Text>()!.Content);
    }

    /// <summary>The connection was lost after the gold was paid, and once more after the letter was deleted, each time before the reply.</summary>
    [Fact]
    public void AnOpenLetterShowsWhatTheServerKnowsOfIt()
    {
        var letter = new pb_mail { mail_id = 1, type = (int)MAIL_TYPE.MAIL_SYSTEM, title = "T", gold = 5 };
        MailModule.Instance.ReceiveGetMail(new receive_mail_toc { mail = letter });
        Open("MailCtrl");
        Assert.NotNull(World.Find("GuiCamera/MailPanel/Canvas/Letter/Keys/Take"));
        letter.is_receive = true;
        MailModule.Instance.ReceiveGetMailList(new get_mail_list_toc { type = letter.type, mail_list = { letter } });
        Assert.Null(World.Find("GuiCamera/MailPanel/Canvas/Letter/Keys/Take"));
        MailModule.Instance.ReceiveGetMailList(new get_mail_list_toc { type = letter.type });
        Assert.Null(World.Find("GuiCamera/MailPanel/Canvas/Letter"));
    }

    /// <summary>Somebody who deletes old letters presses the button several times.</summary>
    [Fact]
    public void AfterADeletedLetterTheOneBelowItIsOpen()
    {
        for (int id = 1; id <= 4; id++)
            MailModule.Instance.ReceiveGetMail(new receive_mail_toc { mail = new pb_mail { mail_id = id, type = (int)MAIL_TYPE.MAIL_SYSTEM, title = "T" + id } });
        Open("MailCtrl");
        World.Find("GuiCamera/MailPanel/Canvas/Letters/List/View/Rows")!.Placement.Children[1].Object.Get<KeyButton>()!.OnClick.Call();
        Assert.Equal(["T3", "T2", "T1", "T4", ""], new[] { 0, 3, 2, 1, 4 }.Select(deleted =>
        {
            MailModule.Instance.ReceiveDelMail(new del_mail_toc { mail_id = deleted });
            run.Frames(2);
            return World.Find("GuiCamera/MailPanel/Canvas/Letter/Title")?.Get<Text>()!.Content ?? "";
        }));
    }

    /// <summary>The list of lessons opens once after a lesson, and not whenever the lobby hears which lessons are finished.</summary>
    [Fact]
    public void AFinishedLessonLeadsToTheOthers()
    {
        GuideModule.Instance.TeachingRecord.Add((int)LevelMode.Team);
        Open("IntroUICtrl");
        Kessbar.Util.CallMethod("LessonCtrl", "End", []);
        Assert.Equal([true, false], new[] { 1, 2 }.Select(_ =>
        {
            Kessbar.Util.CallMethod("IntroUICtrl", "OnLessons", []);
            run.Frames(2);
            bool isOpen = DravUIManager.Instance.IExistPanel("LessonPanel");
            Open("IntroUICtrl");
            return isOpen;
        }));
    }

    /// <summary>The player has chosen Blade. There is no lesson 99.</summary>
    [Theory]
    [InlineData((int)LevelMode.IO, "Ranger"), InlineData(GuideModule.Heroes + 5, "Furnace"), InlineData(99, "Blade")]
    public void TheRewardOfALessonIsShownWithTheHeroOfTheLesson(int lesson, string hero)
    {
        DravNetworkManager.Instance.MainSocketPlayer!.heroID = 3;
        GuideModule.Instance.TeachingRecord.Add(lesson);
        Open("FinishRewardCtrl");
        Util.CallMethod("FinishRewardCtrl", "TeachingFinish", []);
        run.Frames(2);
        Assert.NotNull(World.Find("UI3DCamRoot/" + hero));
    }

    [Fact]
    public void WhoeverHasWatchedAFriendReturnsToTheFriends()
    {
        FriendModule.Instance.AddFriend(new pb_friend { id = Friend, name = "Bo", state = (int)PlayerState.InMatch });
        Open("FriendCtrl");
        run.Tap("GuiCamera/FriendPanel/Canvas/Panel/List/View/Rows/FriendRow/Keys/Main");
        Open("IntroUICtrl");
        LiveModule.Instance.QuitLive();
        run.Frames(60);
        Assert.NotNull(World.Find("GuiCamera/FriendPanel"));
    }

    [Theory]
    [InlineData("FriendCtrl", "GuiCamera/FriendPanel/Canvas/Panel/List/View/Rows/FriendRow/Keys/Main")]
    [InlineData("WatchCtrl", "GuiCamera/WatchPanel/Canvas/Panel/List/View/Rows/WatchRow/Watch")]
    public void AMatchCanOnlyBeWatchedWhileThePlayerLooksForNone(string panel, string key)
    {
        FriendModule.Instance.AddFriend(new pb_friend { id = Friend, name = "Bo", state = (int)PlayerState.InMatch });
        Open(panel);
        var matches = new get_watch_list_toc();
        matches.list.Add(new pb_battle_watch { player_id = Friend, name = "Bo" });
        LiveModule.Instance.OnFetchLiveList(matches);
        Answer("START_MATCH", new start_match_toc { match_state = 1 });
        Assert.True(IsLocked());
        Answer("CANCEL_MATCH", new cancel_match_toc { player_id = Me, player_name = "" });
        Assert.False(IsLocked());

        bool IsLocked() => World.Find(key)!.Get<KeyButton>()!.IsLocked;
    }

    [Fact]
    public void ALongNameOfAFriendIsShownAsFarAsTheCardHasRoom()
    {
        const string Long = "Grandmother's dog";
        FriendModule.Instance.AddFriend(new pb_friend { id = Friend, name = Long, state = (int)PlayerState.InRoom });
        FriendModule.Instance.AddFriend(new pb_friend { id = Friend + 1, name = new string('W', 32), state = (int)PlayerState.Away });
        run.Frames(2);
        string[] names = [.. World.All<Text>().Where(static text => text.Object.Name == "Name" && text.Placement.Parent!.Object.Name == "FriendCard")
            .Select(static text => text.Content)];
        Assert.Equal((Long, '…'), (names[0], names[1][^1]));
    }

    /// <summary>Nobody gets the medal for the best player then.</summary>
    [Fact]
    public void AfterAMatchWithoutAFightAWinnerIsShownAsItsBestPlayer()
    {
        DravNetworkManager.Instance.InitBattleInfo();
        for (int i = 1; i <= 2; i++)
            DravNetworkManager.Instance.OnBattlePlayerAdd(new DravBattlePlayer(i, "P" + i, 1, 0, 0, 0) { PlayerIndex = i, Camp = i, HeroID = Playable });
        SettlementSystem.Instance.BattleResultWinCamp = 2;
        Open("ShowMVPCtrl");
        Assert.Equal("P2", World.Find("GuiCamera/ShowMVPPanel/Canvas/Who/Name")!.Get<Text>()!.Content);
    }

    /// <summary>The player's team was fourth of ten: four of players, and six of phantoms. Survival matches have no levels.</summary>
    [Fact]
    public void TheBestPlayerAndSharedPicturesAreShownAsInTheMatch()
    {
        const int Harvest = 101;
        const string Sides = "ShareCards/Canvas/Cards/Chicken/RankingAndMode/Ranking/AllNumber";
        DravNetworkManager.Instance.InitBattleInfo();
        for (int i = 0; i < 12; i++)
            DravNetworkManager.Instance.OnBattlePlayerAdd(new DravBattlePlayer(i, "P" + i, 1, 0, 0, 0) { PlayerIndex = i, Camp = i / 3 + 1, HeroID = 1, SkinID = Harvest });
        DravNetworkManager.Instance.BattleInfomation!.MaxPlayerCount = 12;
        (SettlementSystem.Instance.m_LevelMode, SettlementSystem.Instance.BattleIOFocusPlayerRank) = ((int)LevelMode.Survival, 4);
        Open("ShowMVPCtrl");
        Assert.Equal(("Ranger", "RangerHarvest"), (Text("GuiCamera/ShowMVPPanel/Canvas/Who/Text"), Picture("GuiCamera/ShowMVPPanel/Canvas/Who/Face/Avatar")));
        Util.CallMethod("ShareCtrl", "Awake", [(int)ShareType.MVP]);
        Assert.Equal(("Survival", "RangerHarvest"), (Text("ShareCards/Canvas/Cards/GodOfWar/ModeInfo"), Picture("ShareCards/Canvas/Cards/Art/Pic")));
        Util.CallMethod("ShareCtrl", "Awake", [(int)ShareType.SurvivalBattle]);
        Assert.Equal("10", Text(Sides));
        // A player without team-mates has a place among 5 camps and 18 single phantoms.
        DravNetworkManager.Instance.GetBattlePlayer(0)!.Camp = 5;
        Util.CallMethod("ShareCtrl", "Awake", [(int)ShareType.SurvivalBattle]);
        Assert.Equal("23", Text(Sides));
        SettlementSystem.Instance.BattleIOFocusPlayerRank = 1;
        Util.CallMethod("ShareCtrl", "Awake", [(int)ShareType.IOBattle]);
        Assert.Equal("Nobody has grown more!", Text("ShareCards/Canvas/Cards/IO/Title"));

        static string Text(string path) => World.Find(path)!.Get<Text>()!.Content;
        static string Picture(string path) => World.Find(path)!.Get<Image>()!.Current!.Name;
    }

    /// <summary>The server's reply ends the result, and the picture would have nothing to show.</summary>
    [Fact]
    public void TheResultCannotBeSharedAfterARequestForTheNextMatch()
    {
        DravNetworkManager.Instance.InitBattleInfo();
        Open("FinishCtrl");
        SettlementSystem.Instance.AskToLeave(again: true);
        run.Frames(10);
        run.Tap("GuiCamera/FinishPanel/Canvas/Share");
        Assert.NotNull(World.Find("GuiCamera/FinishPanel"));
    }

    [Theory]
    [InlineData(false), InlineData(true)]
    public void ASharedPictureThatCannotBeWrittenIsToldOf(bool isBlocked)
    {
        run.Expect("Cannot write the screenshot");
        if (isBlocked) System.IO.Directory.CreateDirectory(run.Facts.SavedFolder + "/Share.png");
        Open("ShareCtrl");
        ShareSystem.Instance.OnClickShareButton(PlatformType.WeChat);
        run.Frames(4 * 60);
        Assert.Equal(isBlocked, SharePanelManager.instance!.shareFinished_Visible);
    }

    [Fact]
    public void ASharedPictureDoesNotReplaceTheLastOne()
    {
        Open("ShareCtrl");
        for (int i = 0; i < 2; i++)
        {
            ShareSystem.Instance.OnClickShareButton(PlatformType.WeChat);
            run.Frames(4 * 60);
        }
        Assert.Equal(2, System.IO.Directory.GetFiles(run.Facts.SavedFolder + "/Pictures").Length);
    }

    [Fact]
    public void OnlyTheLeaderOfATeamChoosesTheMode()
    {
        Assert.Equal("Crossing", Place);
        Join(leader: Friend);
        Assert.Equal("Your leader chooses", Place);
        run.Tap(Home + "List/View/Rows/ModeKey");
        Assert.Equal("Your leader chooses", Place);
        Answer("NOTIFY_CHANGE_TEAM_LEADER", new notify_change_team_leader_toc { player_id = Me });
        Assert.Equal("Crossing", Place);
    }

    [Fact]
    public void AMemberOfTheTeamGetsANewFaceAtOnce()
    {
        Join(leader: Friend);
        Answer("NOTIFY_JOIN_TEAM", new notify_join_team_toc { member = new pb_team_member { player_id = Friend, name = "Bo", facelook = 7 } });
        Image[] faces = [.. World.Find("GuiCamera/IntroUIPanel/Canvas/Friends/Rows")!.AllBelow<Image>().Where(static face => face.Object.Name == "Avatar")];
        Assert.Equal((2, "7"), (faces.Length, faces[1].Sprite?.Name));
    }

    /// <summary>The rows hold: a mode as the table of tasks names it (0 for all modes), and the map that the lobby then selects.</summary>
    [Theory]
    [InlineData(0, "Crossing"), InlineData(2, "Millrace"), InlineData(3, "Pinwheel")]
    public void ATaskLeadsToAMapThatCountsForIt(int mode, string map)
    {
        Open("TaskCtrl");
        Util.CallMethod("IntroUICtrl", "OpenFor", [mode]);
        run.Frames(2);
        Assert.Equal(map, Place);
    }

    /// <summary>
    /// The server sends the new rank before the page opens after a defeat, and when the player leaves the result after a victory. The rows hold: the ranks
    /// before and after the match, and what the page shows first and at last: badge and number of stars.
    /// </summary>
    [Theory]
    [InlineData(0, 1, "1 0", "1 1"), InlineData(3, 4, "1 3", "2 1"), InlineData(15, 15, "5 3", "5 3"), InlineData(6, 5, "2 3", "2 2")]
    public void ThePageAfterARankedMatchShowsTheStepToTheNewRank(int before, int after, string first, string last)
    {
        bool isWon = before != 6;
        SocketPlayer player = DravNetworkManager.Instance.MainSocketPlayer!;
        (player.rankLevel, player.faction) = (before, 1);
        (SettlementSystem.Instance.m_LevelMode, SettlementSystem.Instance.BattleResultWinCamp) = ((int)LevelMode.Rank, isWon ? 1 : 2);
        if (!isWon) SendRank();
        var steps = new ExFsmState();
        steps.AddChildState(SettleStep.RankAnimation, new SettleRankAnimState());
        steps.SwitchChildState(SettleStep.RankAnimation);
        run.Frames(3);
        Assert.Equal(first, Badge());
        run.Frames(60);
        Assert.Equal(last, Badge());
        run.Tap("GuiCamera/RankFinishPanel/Canvas/Center/Main");
        Assert.Null(World.Find("GuiCamera/RankFinishPanel"));
        if (isWon) SendRank();
        Assert.Equal(after, player.rankLevel);

        void SendRank()
        {
            byte[] body = ProtoUtil.SerializeProto(new update_rank_medal_toc { medal = after });
            ProcGame.Hear(MsgObject.Create(OpCode.REP_UPDATE_RANK_MEDAL_TOC, body, 0, body.Length));
        }

        static string Badge()
        {
            UIRankFinishPanel page = World.All<UIRankFinishPanel>().Single();
            return $"{page.Image_rank.Sprite!.Name} {page.Image_Item.Count(static star => star.Placement.LocalScale.X > 0.1f)}";
        }
    }

    [Fact]
    public void TheChatOpensWithNewMessagesOfTheTeam()
    {
        Say(1, "to everybody");
        Say(2, "to the team");
        Assert.NotNull(World.Find("GuiCamera/IntroUIPanel/Canvas/Keys/Chat/Badge"));
        Open("ChatSysCtrl");
        Assert.Contains("\"to the team\"", run.Picture.ToText());
        Assert.Null(World.Find(ChatTabs + "Team/Badge"));
        Assert.NotNull(World.Find(ChatTabs + "All/Badge"));
        run.Tap(ChatTabs + "All");
        Assert.Null(World.Find(ChatTabs + "All/Badge"));
    }

    /// <summary>From the button that begins the match, along the free seats to the button below the maps, and up.</summary>
    [Fact]
    public void TheArrowKeysReachTheMapsOfARoom()
    {
        GameStateRoot.Instance.GotoState(GameStateRoot.LobbyState);
        pb_room_player seated = new() { player_id = Me, faction = 1, slot = 1 };
        Answer("JOIN_ROOM", new join_room_toc { roomkey = "0001", map_id = Playable, room_leader_id = Me, players = { seated } });
        run.Frames(40);
        foreach (Key key in new[] { Key.Left, Key.Left, Key.Left, Key.Up }) run.Hit(key);
        Assert.NotNull(World.Find("GuiCamera/RoomMatchPanel/Canvas/Map/Choice/Focus"));
        // From there to the first seat, and up to the nearest button beside it.
        foreach (Key key in new[] { Key.Right, Key.Up }) run.Hit(key);
        Assert.NotNull(World.Find("GuiCamera/RoomMatchPanel/Canvas/Computers/Add/Focus"));
        // They also lead through the list that a tap has unfolded.
        run.Tap("GuiCamera/RoomMatchPanel/Canvas/Map/Choice");
        foreach (Key key in new[] { Key.Down, Key.Up, Key.Down }) run.Hit(key);
        DropDown maps = World.Find("GuiCamera/RoomMatchPanel/Canvas/Map/Choice")!.Get<DropDown>()!;
        Assert.NotNull(maps.Placement.Find($"List/View/Options/{maps.Options[1]}/Focus"));
        run.Hit(Key.Enter);
        Assert.Equal((1, false), (maps.Value, maps.IsOpen));
    }

    /// <summary>The page is hidden, not destroyed. Enter would press what the player had marked the last time, not the main button.</summary>
    [Fact]
    public void ThePageForSharingOpensWithoutAMarkedButton()
    {
        const string mark = "ShareCards/Canvas/Platforms/Back/Focus";
        Show();
        run.Hit(Key.Left);
        Assert.NotNull(World.Find(mark));
        run.Hit(Key.Back);
        Show();
        Assert.Null(World.Find(mark));

        void Show()
        {
            ShareSystem.Instance.ShowShareTips((int)ShareType.NewHero, 1);
            run.Frames(10);
        }
    }

    /// <summary>The key in the corner above the heroes lies a little farther left than they do. Enter would leave the page.</summary>
    [Fact]
    public void TheLeftArrowStaysAtTheFirstHeroOfARow()
    {
        Open("HeroOverviewCtrl");
        foreach (Key way in new[] { Key.Left, Key.Up, Key.Up, Key.Up }) run.Hit(way);
        for (int i = 0; i < 6; i++) run.Hit(Key.Left);
        Assert.NotNull(World.All<Image>().Single(static image => image.Object.Name == "Focus").Object.Above<ScrollView>());
    }

    [Fact]
    public void TheArrowKeysLeadThroughWholeLists()
    {
        for (int id = Friend; id < Friend + 20; id++) FriendModule.Instance.AddFriend(new pb_friend { id = id, name = "P" + id });
        Open("FriendCtrl");
        Reached(Key.Up); // from the key below the list to its first row
        Assert.Equal(20, Reached(Key.Down));
        Assert.Equal(20, Reached(Key.Up));

        int Reached(Key way)
        {
            var names = new HashSet<string>();
            for (int i = 0; i < 25; i++)
            {
                run.Hit(way);
                run.Frames();
                if (World.All<Image>().Single(static image => image.Object.Name == "Focus").Object.Above<RowLayout>()?.Placement.Parent?.Find("Name") is { } name)
                    names.Add(name.Object.Get<Text>()!.Content);
            }
            return names.Count;
        }
    }

    [Fact]
    public void TheWornSkinIsInTheMiddleAndTheButtonOfAnotherPutsThatOn()
    {
        const int Hero = 1, Usual = 100, Harvest = 101;
        var server = new GameServer();
        NetManager.Instance.tcp = server;
        var owned = new pb_character_info { character_id = Hero, skin_id = Harvest };
        owned.skin_list.AddRange(new[] { Usual, Harvest }.Select(static skin => new pb_character_skin { skin_id = skin }));
        DravNetworkManager.Instance.MainSocketPlayer!.UpdateCharacter(owned);
        Util.CallMethod("HeroIntroCtrl", "Show", [Hero]);
        run.Frames(60);
        float place = Cards()[0].Placement.Position.X;
        // A list that is built anew looks like the first one.
        DravUIUtility.ResetHeroPanelList();
        run.Frames(60);
        SkinShowItem[] cards = Cards();
        Assert.Equal(place, cards[0].Placement.Position.X);
        Assert.Equal([(Usual, true), (Harvest, false)], cards.Select(static card => (card.skinID, card.btnEquip.Object.Active)));
        Assert.Equal(cards[1].ownerIndex, SkinShowItem.CurCenterIndex);
        cards[0].btnEquip.OnClick.Call();
        Assert.Equal(Usual, Assert.Single(server.Wishes<select_character_skin_tos>(OpCode.REQ_SELECT_CHARACTER_SKIN_TOS)).skin_id);
        Assert.Equal(cards[0].ownerIndex, SkinShowItem.CurCenterIndex);

        static SkinShowItem[] Cards() =>
            [.. World.All<SkinShowItem>().Where(static card => card.Object.ActiveInScene).OrderBy(static card => card.skinID)];
    }

    [Fact]
    public void AMemberOfTheTeamHasAFaceBeforeTheirClientNamesAHero()
    {
        DravNetworkManager.Instance.InitBattleInfo();
        foreach (int id in new[] { Me, Friend })
            DravNetworkManager.Instance.OnBattlePlayerAdd(new DravBattlePlayer(id, "P" + id, 1, 0, 0, 0) { PlayerIndex = id });
        Open("SelectHeroCtrl");
        Image[] faces = [.. World.Find("GuiCamera/SelectHeroPanel/Canvas/Team/Rows")!.AllBelow<Image>().Where(static face => face.Object.Name == "Avatar")];
        Assert.Equal(2, faces.Length);
        Assert.DoesNotContain(faces, static face => face.Sprite is null);
    }

    [Fact]
    public void APlayerWhoIsReadyForAMatchCanChooseNoOtherHero()
    {
        SocketPlayer me = DravNetworkManager.Instance.MainSocketPlayer!;
        foreach (int hero in new[] { 1, 2 }) me.UpdateCharacter(new pb_character_info { character_id = hero });
        Open("SelectHeroCtrl");
        Assert.Equal(2, Free());
        me.lockHero = true;
        Util.CallMethod("SelectHeroCtrl", "RefreshPanel", []);
        Assert.Equal(1, Free());

        static int Free() => World.Find("GuiCamera/SelectHeroPanel/Canvas/Strip/List/Heroes")!.AllBelow<KeyButton>().Count(static key => !key.IsLocked);
    }

    /// <summary>The line about an opened gift is still there when the player goes on to a match.</summary>
    [Fact]
    public void AShortNoteGivesWayToTheClockOfTheNextScreen()
    {
        Open("BagCtrl");
        Util.CallMethod("SmallPopupCtrl", "Show", ["It is yours!"]);
        var note = (RectPlacement)World.Find("GuiCamera/SmallPopupPanel/Canvas/Plate")!.Placement;
        float besideTitle = note.AnchoredPosition.Y;
        Open("SelectHeroCtrl");
        Assert.True(note.AnchoredPosition.Y < besideTitle);
    }

    [Fact]
    public void TheArrowsBesideTheListOfHeroesClick()
    {
        Open("SelectHeroCtrl");
        run.Tap("GuiCamera/SelectHeroPanel/Canvas/Strip/Behind");
        Assert.Single(run.Sounds, static sound => sound is { Path: SoundAdaptor.ClickSoundPath, Action: "start" });
    }

    [Fact]
    public void TheHeroWearsItsSkinInAMatchForBeginners()
    {
        const int Harvest = 101;
        DravNetworkManager.Instance.MainSocketPlayer!.UpdateCharacter(new pb_character_info { character_id = 1, skin_id = Harvest });
        Answer("STAND_ALONE", new stand_alone_toc { map_id = 9 });
        run.Frames(60);
        Assert.Equal(Harvest, BattleEngine.Current!.Info.PlayerList![0]!.skinID);
    }

    [Theory]
    [InlineData("HeroOverview"), InlineData("SelectHero")]
    public void TheFaceOfAHeroWearsTheChosenSkin(string panel)
    {
        const int Harvest = 101;
        DravNetworkManager.Instance.MainSocketPlayer!.UpdateCharacter(new pb_character_info { character_id = 1, skin_id = Harvest });
        Open(panel + "Ctrl");
        IEnumerable<string?> faces = World.Find($"GuiCamera/{panel}Panel")!.AllBelow<Image>().Select(static image => image.Current?.Name);
        Assert.Contains("RangerHarvest", faces);
        Assert.DoesNotContain("Ranger", faces);
    }

    [Theory]
    [InlineData("Again"), InlineData("Other")]
    public void AMatchForBeginnersIsPlayedAgainFromItsResult(string key)
    {
        const string Choose = "GuiCamera/HeroOverviewPanel/Canvas/About/Choose";
        var server = new GameServer();
        NetManager.Instance.tcp = server;
        (DravNetworkManager.Instance.LevelID, Lockstep.Instance.IsOffline) = (9, true);
        GameStateRoot.Instance.GotoState(GameStateRoot.SettleState);
        Open("FinishCtrl");
        run.Frames(40);
        run.Tap("GuiCamera/FinishPanel/Canvas/Keys/" + key);
        Assert.Single(run.Sounds, static sound => sound is { Path: SoundAdaptor.ClickSoundPath, Action: "start" });
        run.Frames(10);
        if (World.Find(Choose) is not null) run.Tap(Choose);
        Assert.Single(server.Wishes<stand_alone_tos>(OpCode.REQ_STAND_ALONE_TOS));
    }

    [Theory]
    [InlineData(true), InlineData(false)]
    public void TheHeroShownForTheTrainingRangeIsPlayedThereButNotInTheNextMatches(bool isReady)
    {
        SocketPlayer me = DravNetworkManager.Instance.MainSocketPlayer!;
        me.ChooseHero(1);
        GameProcessManager.Instance.AttachProcess(new ProcessTrainLevel());
        run.Frames(10);
        World.Find("GuiCamera/SelectHeroPanel/Canvas/Strip/List/Heroes")!.AllBelow<KeyButton>().ElementAt(1).OnClick.Call();
        if (isReady) run.Tap("GuiCamera/SelectHeroPanel/Canvas/Strip/Ready");
        else GameProcessManager.Instance.GetProcess<ProcessTrainLevel>()!.OnUpdate(GameConst.TrainHeroChooseTime);
        run.Frames(60);
        int played = BattleEngine.Current!.Info.PlayerList[0]!.CharacterID;
        me.TakeFormerHero();
        Assert.Equal((2, 1), (played, me.heroID));
    }

    [Fact]
    public void WhoeverLeavesTheChoiceForTheTrainingRangeSeesTheirOwnHeroAgain()
    {
        DravNetworkManager.Instance.MainSocketPlayer!.ChooseHero(1);
        GameProcessManager.Instance.AttachProcess(new ProcessTrainLevel());
        run.Frames(10);
        World.Find("GuiCamera/SelectHeroPanel/Canvas/Strip/List/Heroes")!.AllBelow<KeyButton>().ElementAt(1).OnClick.Call();
        run.Tap("GuiCamera/SelectHeroPanel/Canvas/Back");
        run.Frames(10);
        Assert.Equal("Ranger", Assert.Single(World.All<FigureMotion>()).Object.Name);
    }

    [Fact]
    public void TextsFitInTheirPlaces()
    {
        foreach (string panel in new[] { "BagCtrl", "MallCtrl", "TaskCtrl", "AchievementCtrl", "RecruitCtrl", "LessonCtrl", "RuleCtrl", "RankCtrl", "HistoryCtrl", "WatchCtrl",
            "MailCtrl", "ChatSysCtrl", "FriendCtrl", "IntroUICtrl", "ProfileCtrl", "SettingCtrl", "GuideCtrl" })
        {
            Open(panel);
            Check(panel);
        }
        foreach (TableCharacter hero in TableCharacterScriptable.Get()!.GetAllData().Values.Where(static hero => hero.Type == Playable))
        {
            Util.CallMethod("HeroOverviewCtrl", "Show", [hero.ID]);
            run.Frames(2);
            Check(hero.Name);
            Util.CallMethod("GeniusCtrl", "Show", [hero.ID]);
            run.Frames(2);
            for (int talent = 1; talent <= 12; talent++)
            {
                World.Find("GuiCamera/GeniusPanel/Canvas/Panel/Board/Item_Button" + talent)!.Get<KeyButton>()!.OnClick.Call();
                Check($"{hero.Name}, talent {talent}");
            }
        }

        static void Check(string shown) => Assert.Empty(World.All<Text>()
            .Where(static text => text.Object.ActiveInScene && (text.Extent.Width > text.Rect.Width + Border || text.Extent.Height > text.Rect.Height + Border))
            .Select(text => $"{shown}: {text.Content}"));
    }

    [Fact]
    public void AFriendGetsTheNicknameAtOnce()
    {
        FriendModule.Instance.AddFriend(new pb_friend { id = Friend, name = "Bo", state = (int)PlayerState.InLobby });
        Open("FriendCtrl");
        FriendModule.Instance.UpdateFriendNickName(Friend, "Bobby");
        run.Frames(2);
        Assert.Equal("Bobby", World.Find("GuiCamera/FriendPanel/Canvas/Panel/List/View/Rows/FriendRow/Name")!.Get<Text>()!.Content);
    }

    [Fact]
    public void AFourthAchievementBesideTheNameReplacesTheOldest()
    {
        var server = new GameServer();
        NetManager.Instance.tcp = server;
        Open("AchievementCtrl");
        var list = new get_achievement_list_toc();
        list.accomplished_achievements.AddRange(TableAchieveScriptable.Get()!.GetAllData().Keys.Take(4)
            .Select(static id => new pb_accomplished_achievement { id = id }));
        list.show_achievements.AddRange(list.accomplished_achievements.Take(3));
        int[] ids = [.. list.accomplished_achievements.Select(static reached => reached.id)];
        AchievementModule.Instance.ReceiveGetAchievementList(list);
        Assert.Equal([ids[1], ids[2], ids[3]], ShownAfterPress());
        Assert.Equal([ids[1], ids[2], 0], ShownAfterPress());

        // Presses the key of the fourth achievement. Returns the achievements that the client then wants to show.
        List<int> ShownAfterPress()
        {
            run.Frames(2);
            KeyButton key = World.Find("GuiCamera/AchievementPanel/Canvas/Panel/List/View/Rows")!.AllBelow<KeyButton>()
                .Where(static key => key.Object.Name == "Other").ElementAt(3);
            Assert.Equal(AchievementModule.Instance.m_achievementShowList.Contains(ids[3]), key.IsChosen);
            key.OnClick.Call();
            List<int> wish = server.Wishes<modify_show_achievement_ids_tos>(OpCode.REQ_MODIFY_SHOW_ACHIEVEMENT_IDS_TOS).Last().show_achievement_ids;
            var reply = new modify_show_achievement_ids_toc();
            reply.show_achievement_ids.AddRange(wish);
            AchievementModule.Instance.ShowAchievement(reply);
            return wish;
        }
    }

    [Fact]
    public void APopupTellsWhyTheServerHasRefusedARequest()
    {
        NetManager.Instance.ReceiveError(new error_code_toc { code = 313 });
        run.Frames(2);
        Assert.StartsWith("That does not work now", World.Find("GuiCamera/PopupPanel/Canvas/Text_Content")!.Get<Text>()!.Content);
    }

    static string Place => World.Find(Home + "Place/Name")!.Get<Text>()!.Content;

    void Open(string panel)
    {
        Util.CallMethod(panel, "Awake", []);
        run.Frames(10);
    }

    void Answer<T>(string message, T record)
    {
        Util.CallMethod("Answer", message, [record!]);
        run.Frames(2);
    }

    void Invite()
    {
        FriendModule.Instance.ReceiveJoinTeamReq(new receive_friend_join_team_toc { friend = new pb_friend { id = Friend, name = "Bo" }, teamkey = "key" });
        run.Frames(2);
    }

    void Join(long leader)
    {
        var team = new pb_team { teamkey = "A", leader_id = leader };
        foreach (long id in new[] { Me, Friend }) team.members.Add(new pb_team_member { player_id = id, name = "P" + id, state = (int)PlayerState.InLobby });
        Answer("JOIN_TEAM", new join_team_toc { team_info = team });
    }

    void Say(int channel, string text) =>
        Answer("CHAT_MESSAGE", new chat_message_toc { player = new pb_player_snapshot { player_id = Friend, name = "Bo" }, channel = channel, message = text });
}
