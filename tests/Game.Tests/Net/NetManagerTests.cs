using System;
using System.Linq;
using ClientDataBase;
using DravGame;
using DravGame.Framework;
using DravNet;
using Engine.Running;
using Engine.Scenes;
using Game.Tests.Content;
using Kessbar;
using Xunit;

namespace Game.Tests.Net;

public sealed class NetManagerTests : IDisposable
{
    readonly Headless run = Headless.Start(ContentFolder.Path);
    readonly GameServer server = new();
    readonly ScriptCalls scripts = new();

    public NetManagerTests()
    {
        TableContent.Current = new TableContent(ContentFolder.Path);
        new SceneObject("MainLoop").Add<MainLoop>();
        Util.Host = scripts;
        NetManager.Instance.tcp = server;
        GameStateRoot.Instance.GotoState(GameStateRoot.LobbyState);
    }

    public void Dispose()
    {
        StaticState.Reset();
        run.Dispose();
    }

    [Theory]
    [InlineData("& has &", "Ada has &", "Ada")]
    [InlineData("plain", "plain", "Ada")]
    public void ErrorsTellTheirArguments(string text, string told, params string[] arguments)
    {
        TableStringErrorScriptable error = new();
        error.LoadGameTable($"remark,,,\nID,,,\n7,,{text},");
        ClientDataBaseManager.Get().Register(typeof(TableStringErrorScriptable), error);
        var code = new error_code_toc { code = 7 };
        code.args.AddRange(arguments);
        Assert.Equal(told, NetManager.Instance.FormatErrorInfo(code));
    }

    /// <summary>The messages that follow a kick by the server are dropped.</summary>
    [Fact]
    public void AKickEndsTheSessionInTheMiddleOfItsMessages()
    {
        bool isOut = false;
        MessageManager.RegistMessage(MessageLocal.GameLogout, _ => isOut = true);
        server.Say(OpCode.REP_ERROR_CODE_TOC, new error_code_toc { code = 11 });
        server.Say(OpCode.REP_SYNC_ATTRS_TOC, new sync_attrs_toc { attrs = { new() { key = 1, value = 5 } } });
        run.Frames(2);
        Assert.True(isOut);
        Assert.Null(World.Find("NetManager"));
    }

    /// <summary>A hero that the player has chosen before the server tells the last one is kept.</summary>
    [Theory]
    [InlineData(SocketPlayer.FirstHero, 5)]
    [InlineData(3, 3)]
    public void APlayerSignsInWithTheHeroOfTheLastMatch(int chosen, int then)
    {
        SocketPlayer me = DravNetworkManager.Instance.SignIn(new pb_player { player_id = 1 });
        me.heroID = chosen;
        server.Say(OpCode.REP_GET_ATTR_LIST_TOC, new get_attr_list_toc { attrs = { new() { key = (int)MiscValueType.LastChosenHeroId, value = 5 } } });
        run.Frames(2);
        Assert.Equal(then, me.heroID);
    }

    [Fact]
    public void TheHeroOfAMatchReplacesTheOneChosenInTheLobbyBefore()
    {
        var account = new pb_player { player_id = 1 };
        MainLoop.Instance!.ChangeProcState(E_ProcType.PROC_GAME);
        DravNetworkManager.Instance.SignIn(account).ChooseHero(3);
        server.Say(OpCode.REP_CHOOSE_CHARACTER_TOC, new choose_character_toc { player_id = 1, character_id = 5, is_lock = true });
        run.Frames(2);
        SocketPlayer me = DravNetworkManager.Instance.SignIn(account);
        me.TakeFormerHero();
        Assert.Equal(5, me.heroID);
    }

    [Fact]
    public void AMatchOfTheTeamReplacesTheChoiceForTheTrainingRange()
    {
        MainLoop.Instance!.ChangeProcState(E_ProcType.PROC_GAME);
        GameProcessManager.Instance.AttachProcess(new ProcessTrainLevel());
        scripts.Lines.Clear();
        server.Say(OpCode.REP_START_CHOOSE_CHARACTER_TOC, new start_choose_character_toc { map_id = 1, surplus_time = 20 });
        run.Frames(2);
        Assert.Equal((false, null), (DravNetworkManager.Instance.IsTrainLevel, GameProcessManager.Instance.GetProcess<ProcessTrainLevel>()));
        Assert.Contains("SelectHeroCtrl.Awake()", scripts.Lines);
    }

    /// <summary>Open panels stay open, so that a player can go on writing or reading.</summary>
    [Theory]
    [InlineData(GameStateRoot.LobbyState, "IntroUICtrl.OnReqTeamMatch IntroUICtrl.Awake IntroUICtrl.OnRefreshPanel")]
    [InlineData(GameStateRoot.SettleState, "")]
    public void ALostConnectionLeavesPanelsOpen(string state, string called)
    {
        MainLoop.Instance!.ChangeProcState(E_ProcType.PROC_GAME);
        GameStateRoot.Instance.GotoState(state);
        DravNetworkManager session = DravNetworkManager.Instance;
        session.SetMainSocketPlayer(new SocketPlayer(7, "Ada", 1, 1, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0) { faction = 2, heroID = 5, rankLevel = 3 });
        server.Say(OpCode.REP_RECONNECT_TOC, new reconnect_toc
        {
            result = true,
            player = new pb_player { player_id = 7, name = "Ada", star = 4 },
            team = new pb_team { leader_id = 8, teamkey = "key", members = { new() { player_id = 8, state = (int)PlayerState.InLobby } } },
        });
        scripts.Lines.Clear();
        run.Frames();
        Assert.Equal(called, string.Join(" ", scripts.Lines.Where(static line => line.StartsWith("IntroUI")).Select(static line => line.Split('(')[0])));
        SocketPlayer me = session.MainSocketPlayer!;
        Assert.Equal((2, 5, 3, (int)PlayerState.InLobby), (me.faction, me.heroID, me.rankLevel, session.GetTeamPlayer(8)!.TeamState));
    }

    /// <summary>Otherwise a player who has finished the first lesson would be led into it again.</summary>
    [Fact]
    public void AStepOfTheTutorialIsReportedAgainWhenTheConnectionWasLost()
    {
        DravNetworkManager session = DravNetworkManager.Instance;
        var player = new pb_player { player_id = 7, stage = 3 };
        session.SignIn(player);
        session.SetNoviceTeachingFinish();
        server.Asked.Clear();
        server.Say(OpCode.REP_RECONNECT_TOC, new reconnect_toc { result = true, player = player });
        run.Frames();
        Assert.True(session.IsNoviceTeachingFinish);
        Assert.Equal([DravNetworkManager.TeachingFinishBaseValue], server.Wishes<update_stage_tos>(OpCode.REQ_UPDATE_STAGE_TOS).Select(static wish => wish.stage));
    }

    /// <summary>The server gives whoever requests the match a new connection to it, which a client that is loading the match would not use.</summary>
    [Theory]
    [InlineData(false, 1), InlineData(true, 0)]
    public void OnlyAClientThatDoesNotLoadTheRunningMatchRequestsIt(bool loads, int requests)
    {
        SceneLoader loader = MainLoop.Instance!.Object.Add<SceneLoader>();
        run.Frames();
        if (loads) loader.Run(loader.DoLoadScene(1, null));
        server.Say(OpCode.REP_RECONNECT_TOC, new reconnect_toc { result = true, player = new pb_player { player_id = 7, name = "Ada" }, battle_state = true });
        run.Frames();
        Assert.Equal(requests, server.Wishes<start_battle_tos>(OpCode.REQ_START_BATTLE_TOS).Count());
    }

    [Fact]
    public void AReconnectedPlayerIsWhereTheServerHasThem()
    {
        server.Say(OpCode.REP_RECONNECT_TOC, new reconnect_toc
        {
            result = true,
            player = new pb_player { player_id = 7, name = "Ada" },
            room = new pb_room { roomkey = "key", room_leader_id = 7, map_id = 1, players = { new() { player_id = 7, faction = 2 }, new() { player_id = 8 } } },
        });
        run.Frames();
        DravNetworkManager session = DravNetworkManager.Instance;
        Assert.Equal((7L, 1), (session.MainSocketPlayer!.playerID, session.MainSocketPlayer.facelook));
        Assert.Equal([2, 0], session.RoomInfomation!.RoomMemInfoList.Select(player => player.Camp));
        Assert.Equal(E_ProcType.PROC_GAME, MainLoop.Instance!.ctrl.CurrProcType);
    }
}
