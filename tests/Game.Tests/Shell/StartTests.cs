using System;
using System.IO;
using System.Linq;
using System.Net.Sockets;
using DravGame;
using DravNet;
using Engine.Basics;
using Engine.Input;
using Engine.Platform;
using Engine.Scenes;
using Engine.Ui;
using Kessbar;
using Xunit;

namespace Game.Tests.Shell;

/// <summary>Plays from the entrance into a match, also with lost connections, broken scripts and other obstacles.</summary>
public sealed class StartTests
{
    const string Ready = "GuiCamera/SelectHeroPanel/Canvas/Strip/Ready", Trouble = "GuiCamera/ScriptTrouble/Canvas/",
        Name = "GuiCamera/PlayerNameEditPanel/Canvas/Question/Panel/",
        Player = "GuiCamera/AccountChoicePanel/Canvas/Panel/List/View/Rows/AccountKey",
        Question = "GuiCamera/PopupPanel/Canvas/", Leave = "Root-UI/Canvas-MainUI/BattleSettingPanel/Panel/Frame/Leave";

    /// <summary>isCutOff: the connection breaks three times: before the lobby, in the choice of a hero, and while the match is loaded.</summary>
    [Theory]
    [InlineData(false, false), InlineData(true, false), InlineData(false, true)]
    public void TwoClicksLeadFromTheLobbyIntoAMatch(bool byKeys, bool isCutOff)
    {
        using var client = new ClientRun();
        client.Enter();
        if (isCutOff)
        {
            client.Until(static () => MainLoop.Instance?.ctrl.CurrProcType == E_ProcType.PROC_GAME, "the way into the lobby");
            NetManager.TcpClose();
        }
        foreach (string key in new[] { ClientRun.Home + "Modes/Play", Ready })
        {
            client.Until(key);
            if (isCutOff && key == Ready)
            {
                SocketPlayer? before = DravNetworkManager.Instance.MainSocketPlayer;
                SceneObject choice = World.Find(key)!;
                NetManager.TcpClose();
                client.Until(() => DravNetworkManager.Instance.MainSocketPlayer != before, "the new line");
                Assert.Same(choice, World.Find(key));
            }
            client.Run.Frames(15);
            if (byKeys) client.Run.Hit(Key.Enter);
            else client.Run.Tap(key);
        }
        if (isCutOff)
        {
            client.Until(static () => SceneLoader.hasRecvStartLoading, "the loading");
            NetManager.TcpClose();
        }
        client.Until(() => BattleEngine.Current?.State == BattleEngine.EState.Running, "the match");
    }

    /// <summary>A match ends with its server, so the client must not wait for the match to go on.</summary>
    [Theory]
    [InlineData(false), InlineData(true)]
    public void APlayerWhoLosesTheServersIsToldAndEntersAgain(bool plays)
    {
        using var client = new ClientRun();
        client.Enter();
        foreach (string key in plays ? [ClientRun.Home + "Modes/Play", Ready] : Array.Empty<string>())
        {
            client.Until(key);
            client.Run.Frames(15);
            client.Run.Tap(key);
        }
        if (plays) client.Until(() => BattleEngine.Current?.State == BattleEngine.EState.Running, "the match");
        else client.Until(ClientRun.Home + "Modes/Play");
        client.RestartServers();
        client.Until(() => World.Find(Question + "Text_Content")?.Get<Text>()!.Content == "The connection to the server was lost.", "the news");
        client.Run.Tap(Question + "Button_OK");
        client.Enter();
        client.Until(ClientRun.Home + "Modes/Play");
        Assert.DoesNotContain(client.Run.Log, static line => line.Contains("Error"));
    }

    [Fact]
    public void APlayerWhoCannotBeSavedIsToldInTheLobby()
    {
        using var client = new ClientRun();
        Directory.CreateDirectory(client.Run.Facts.SavedFolder);
        File.WriteAllText(Path.Combine(client.Run.Facts.SavedFolder, "accounts"), "in the way of the folder");
        client.Enter();
        client.Until(static () => World.Find(Question + "Text_Content")?.Get<Text>()!.Content.StartsWith("Your progress cannot be saved now.") == true, "the warning");
    }

    /// <summary>The server gets the cancellation when it has already found a match.</summary>
    [Fact]
    public void ASearchThatIsStoppedTooLateEndsInTheLobby()
    {
        using var client = new ClientRun();
        client.Enter();
        for (int i = 0; i < 2; i++)
        {
            client.Until(ClientRun.Home + "Modes/Play");
            client.Run.Frames(15);
            client.Run.Tap(ClientRun.Home + "Modes/Play");
            client.Until(Ready);
            Util.CallMethod("ProtoConst", "SendCancelMatch", []);
        }
        client.Until(static () => GameStateRoot.Instance.CurrentState == GameStateRoot.LobbyState, "the lobby");
        Assert.Null(World.Find(Ready));
    }

    [Fact]
    public void ANewPlayerBeginsWithTheFirstLessonAndCanLeaveItForGood()
    {
        using var client = new ClientRun(isNew: true);
        client.Enter();
        client.Until(Name + "Main");
        client.Run.Frames(2);
        client.Run.Hit(Key.Back);
        Assert.Null(World.Find(Name + "Main"));
        client.Enter();
        client.Until(Name + "Main");
        client.Run.Frames(2);
        foreach (string key in new[] { "Hero_7", "TalentSheet_7_1", "Mode_7", "1_Record_.dump", "seen" }) Preferences.SetInt(key, 1);
        // The connection can break while the player thinks of a name.
        NetManager.TcpClose();
        client.Run.Tap(Name + "Main");
        client.Until(static () => BattleEngine.Current is { State: BattleEngine.EState.Running, MapScript: TeachingModeNewAccount }
            && !DravUIManager.Instance.IsLoading, "the lesson");
        // A new player starts without the settings of earlier ones, but what other accounts in this folder have chosen is kept.
        Assert.Equal([true, true, true, true, false],
            new[] { "Hero_7", "TalentSheet_7_1", "Mode_7", "1_Record_.dump", "seen" }.Select(Preferences.Has));
        client.Run.Hit(Key.Back);
        client.Until(Leave);
        client.Run.Frames(30);
        client.Run.Tap(Leave);
        client.Until(ClientRun.Home + "Modes/Play");
        client.Until(static () => DravNetworkManager.Instance.IsNoviceTeachingFinish, "the server");
        // A hint in the lobby leads into the first match, but does not keep the player from pressing other buttons.
        client.Run.Frames(15);
        Assert.False(DravNetworkManager.Instance.IsMaskGuideTeachingFinish);
        client.Run.Tap(ClientRun.Home + "Keys/Heroes");
        Assert.True(DravUIManager.Instance.IExistPanel("HeroOverviewPanel"));
    }

    /// <summary>Escape during signing in opens the question before the one for the name, which then lies below it.</summary>
    [Fact]
    public void EnterAnswersTheQuestionWhetherToQuitAboveTheNameOfANewPlayer()
    {
        using var client = new ClientRun(isNew: true);
        client.Enter();
        client.Run.Hit(Key.Back);
        client.Until(Name + "Main");
        client.Run.Frames(2);
        Assert.True(UIQuitGame.IsStartQuit());
        client.Run.Hit(Key.Enter);
        client.Run.Frames(15);
        Assert.False(UIQuitGame.IsStartQuit());
        Assert.NotNull(World.Find(Name + "Main"));
        InputField name = World.Find(Name + "Field")!.Get<InputField>()!;
        Assert.Equal(name.Content, name.Chosen);
    }

    /// <summary>"Somebody new" may have been a mistake.</summary>
    [Fact]
    public void EscapeLeadsFromTheNameOfANewPlayerBackToThoseWhoHavePlayedBefore()
    {
        using var client = new ClientRun(isNew: true);
        client.Until(static () => LocalWindow.HasAccount, "the account");
        var earlier = new SavedAccount();
        earlier.Take("""{"Name":"Bo"}""");
        earlier.Save();
        client.Enter();
        client.Until(Name + "Main");
        client.Run.Frames(2);
        client.Run.Hit(Key.Back);
        client.Until(Player);
    }

    [Fact]
    public void AWrongRoomCodeCanBeCorrected()
    {
        const string Question = "GuiCamera/QuestionPanel/Canvas/Question/Panel/";
        using var client = new ClientRun();
        client.Enter();
        client.Until(ClientRun.Home + "Modes/Keys/Room");
        client.Run.Frames(15);
        client.Run.Tap(ClientRun.Home + "Modes/Keys/Room");
        client.Until(Question + "Field");
        client.Run.Frames(15);
        var field = World.Find(Question + "Field")!.Get<InputField>()!;
        field.Content = "Room 0 0-0 0 5";
        Assert.Equal("0000", field.Content);
        client.Run.Tap(Question + "Main");
        client.Until(() => client.Run.Picture.ToText().Contains("There is no such room."), "the answer");
        Assert.False(DravUIManager.Instance.IExistPanel("PopupPanel"));
        LocalPlayer host = client.Lobby.Enter(2);
        using GameClient line = host.Client = new GameClient(new Socket(SocketType.Stream, ProtocolType.Tcp));
        byte[] wish = ProtoUtil.SerializeProto(new create_room_tos { map_id = 1 });
        client.Lobby.Handle(host, MsgObject.Create(OpCode.REQ_CREATE_ROOM_TOS, wish, 0, wish.Length));
        field.Content = host.Room!.Key;
        client.Run.Tap(Question + "Main");
        client.Until(static () => DravNetworkManager.Instance.RoomInfomation is not null, "the room");
        Assert.False(DravUIManager.Instance.IExistPanel("QuestionPanel"));
    }

    /// <summary>A player can gain levels without a match, and several at once.</summary>
    [Fact]
    public void NewLevelsAreToldWhereverTheyComeFrom()
    {
        using var client = new ClientRun();
        client.Enter();
        client.Until(ClientRun.Home + "Modes/Play");
        int level = DravNetworkManager.Instance.MainSocketPlayer!.level + 3;
        Util.CallMethod("Try", ["MallCtrl.Awake()"]);
        client.Run.Frames(5);
        Util.CallMethod("Try", [$"Answer.UPDATE_LEVEL {{ level = {level}, exp = 0 }}"]);
        client.Run.Frames(20);
        Assert.Contains($"You are level {level} now!", client.Run.Picture.ToText());
        client.Run.Tap("GuiCamera/ItemPopupPanel/Canvas/Panel/Main");
        Util.CallMethod("Try", ["IntroUICtrl.Awake()"]);
        client.Run.Frames(5);
        Assert.False(DravUIManager.Instance.IExistPanel("ItemPopupPanel"));
    }

    /// <summary>A large chest costs tickets, which a new player does not have. The shop sells some for gold.</summary>
    [Fact]
    public void TheShopOffersTicketsAndAFreeChest()
    {
        const string Shop = "GuiCamera/MallPanel/Canvas/";
        using var client = new ClientRun();
        client.Enter();
        client.Until(ClientRun.Home + "Modes/Play");
        Util.CallMethod("Try", ["MallCtrl.Awake()"]);
        client.Until(Shop + "Ware/Keys/Gold");
        World.Find(Shop + "Wares/List/View/Rows")!.Placement.Children[2].Object.Get<KeyButton>()!.OnPointerClick(new PointerEvent());
        client.Run.Frames(5);
        client.Run.Tap(Shop + "Ware/Keys/Tickets");
        client.Until(Question + "Button_OK");
        client.Run.Frames(10);
        client.Run.Tap(Question + "Button_OK");
        client.Until(static () => World.Find(Shop + "Ware/Name")!.Get<Text>()!.Content == "Tickets", "the tickets");
        client.Run.Tap(Shop + "Free/Take");
        client.Until(static () => DravUIManager.Instance.IExistPanel("TreasuryPanel") && ChestModule.Instance.GetCDTime() > 0, "the free chest");
    }

    [Fact]
    public void EscapeClosesWhatLiesOverTheLobbyBeforeItAsksWhetherToQuit()
    {
        using var client = new ClientRun();
        client.Enter();
        client.Until(ClientRun.Home + "Modes");
        DravUIManager.Instance.OpenPanel("HeroOverview");
        DravUIManager.Instance.OpenPanel("Setting");
        string[] names = ["IntroUIPanel", "HeroOverviewPanel", "SettingPanel", "QuitGamePanel"];
        foreach (string open in new[] { "HeroOverviewPanel", "IntroUIPanel", "IntroUIPanel, QuitGamePanel", "IntroUIPanel" })
        {
            client.Run.Hit(Key.Back);
            client.Run.Frames(5);
            Assert.Equal(open, string.Join(", ", names.Where(DravUIManager.Instance.IExistPanel)));
        }
        // The loading screen would cover the question.
        DravUIManager.Instance.SetLoadingPanelActive(true);
        client.Run.Hit(Key.Back);
        Assert.False(DravUIManager.Instance.IExistPanel("QuitGamePanel"));
    }

    [Fact]
    public void APlayerWhoHasLoggedOutCanEnterAgain()
    {
        using var client = new ClientRun();
        client.Enter();
        // The server list tells that the player has played on this server: 0 instead of -1.
        Assert.Equal(0, ServerListModule.Instance.GetSelectServerInfo().last_timestamp);
        client.Until(ClientRun.Home + "Modes");
        client.Until(static () => SavedAccount.All is [_, ..], "the player's file");
        GuideModule.Instance.TeachingRecord.Add((int)LevelMode.Teaching);
        BagModule.Instance.m_ContainerAll.Add(new BagItem(201));
        AchievementModule.Instance.m_achievementShowList = [1];
        MessageManager.DispatchMessage(MessageLocal.SwitchAccount);
        client.Until(() => !DravUIManager.Instance.IExistPanel("IntroUIPanel"), "the end of the lobby");
        // Settings are written a moment after a change. This window must not write its own choice over the next one.
        Preferences.Save();
        // Meanwhile the player chooses another hero in another window.
        File.WriteAllText(client.Run.Facts.SavedFolder + "/preferences.json", $"{{ \"Hero_{SavedAccount.All[0].Id}\": 5 }}");
        // After a logout the player is asked for an account, since another person may sit there now.
        client.Until(Player);
        // Otherwise the first lesson of a new player would end without its reward.
        Assert.Empty(GuideModule.Instance.TeachingRecord);
        // The next player must not see the things and signs of this one.
        Assert.Equal((0, 0), (BagModule.Instance.GetTreasuryCount(), AchievementModule.Instance.m_achievementShowList.Count));
        // The servers notice a little later that the window has given the account back.
        client.Until(static () => !LocalWindow.HasAccount, "the end of the account's use");
        client.Run.Hit(Key.Enter);
        client.Enter();
        client.Until(ClientRun.Home + "Modes");
        Assert.Equal(5, DravNetworkManager.Instance.MainSocketPlayer!.heroID);
    }

    /// <summary>The player logs out while the match of a closed window is being loaded again.</summary>
    [Fact]
    public void AMatchFromWhichThePlayerHasLoggedOutComesBack()
    {
        using var client = new ClientRun();
        client.Enter();
        foreach (string key in new[] { ClientRun.Home + "Modes/Play", Ready })
        {
            client.Until(key);
            client.Run.Frames(15);
            client.Run.Tap(key);
        }
        client.Until(static () => BattleEngine.Current?.State == BattleEngine.EState.Running, "the match");
        client.Until(static () => SavedAccount.All is [_, ..], "the player's file");
        client.StartAgain();
        client.Enter();
        client.Until(static () => GameStateRoot.Instance.CurrentState == GameStateRoot.BattleState, "the loading of the match");
        DravNetworkManager.Instance.Logout();
        client.Until(Player);
        client.Run.Frames(200);
        client.Run.Tap(Player);
        client.Enter();
        client.Until(static () => BattleEngine.Current?.State == BattleEngine.EState.Running, "the match again");
    }

    [Fact]
    public void AMatchWithoutTheServerGoesOnWhenTheLineToItBreaks()
    {
        using var client = new ClientRun();
        client.Enter();
        client.Until(ClientRun.Home + "Modes");
        ProcessDebugLevel.Play(1, 1);
        client.Until(static () => BattleEngine.Current?.State == BattleEngine.EState.Running, "the match");
        SocketPlayer before = DravNetworkManager.Instance.MainSocketPlayer!;
        NetManager.TcpClose();
        client.Until(() => DravNetworkManager.Instance.MainSocketPlayer != before, "the new line");
        client.Run.Frames(10);
        Assert.Equal(BattleEngine.EState.Running, BattleEngine.Current?.State);
    }

    [Fact]
    public void AMatchCanBePlayedWithoutMenus()
    {
        using var client = new ClientRun(static content => File.WriteAllText(Path.Combine(content, "lua/Panels/IntroUI.lua"), "local panel = = 1"));
        client.Run.Expect("Panels/IntroUI.lua:1: unexpected symbol near '='");
        client.Enter();
        client.Until(static () => GameStateRoot.Instance.CurrentState == GameStateRoot.LobbyState && !DravUIManager.Instance.IsLoading, "the empty lobby");
        // A stalled frame lasts long, but counts little in game time. Between two panels, it must not open the question.
        Clock.Scale = 0.1f;
        client.Run.Frames(1, seconds: 3);
        Clock.Scale = 1;
        Assert.Null(World.Find(Trouble + "Question"));
        client.Until(Trouble + "Question");
        Assert.Contains("Panels/IntroUI.lua:1:", client.Run.Picture.ToText());
        client.Run.Tap(Trouble + "Question/Panel/Other");
        Assert.Equal(HostWish.Quit, client.Run.Requests[^1].Wish);
        client.Run.Tap(Trouble + "Question/Panel/Main");
        client.Until(() => BattleEngine.Current?.State == BattleEngine.EState.Running, "the match");
    }

    [Fact]
    public void APanelThatFailsIsToldAndLeavesThePlayerWhereHeIs()
    {
        using var client = new ClientRun(static content =>
            File.AppendAllText(Path.Combine(content, "lua/Panels/HeroOverview.lua"), "\nfunction panel.OnFirstCreate() nothing.x = 1 end"));
        client.Run.Expect("attempt to index global 'nothing'");
        client.Enter();
        client.Until(ClientRun.Home + "Keys/Heroes");
        client.Run.Frames(5);
        MDebug.LogWarning("任务表读取错误。ID ： 77");
        client.Run.Tap(ClientRun.Home + "Keys/Heroes");
        client.Until(Trouble + "Notice");
        client.Until(() => World.Find(Trouble + "Notice") is null, "the end of the notice");
        Assert.True(World.Find(ClientRun.Home + "Modes")!.ActiveInScene);
        // The error report names the player and tells in English what went wrong.
        string report = File.ReadAllText(client.Run.Facts.SavedFolder + "/Records/Error.txt");
        SocketPlayer player = DravNetworkManager.Instance.MainSocketPlayer!;
        Assert.Contains($"\n{player.playerID} {player.playerName}\n", report);
        Assert.Contains("There is no task with the id 77", report);
        Assert.Contains("attempt to index global 'nothing'", report);
    }
}
