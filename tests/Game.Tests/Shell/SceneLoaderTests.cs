using System;
using System.Collections.Generic;
using ClientDataBase;
using DravGame;
using DravGame.Framework;
using DravNet;
using Engine.Content;
using Engine.Running;
using Game.Tests.Content;
using Kessbar;
using Xunit;

namespace Game.Tests.Shell;

public sealed class SceneLoaderTests : IDisposable
{
    readonly Headless run;
    readonly ScriptCalls scripts = new();
    readonly List<string> scenes = [];

    public SceneLoaderTests()
    {
        StaticState.Reset();
        run = Headless.Start(ContentFolder.Path);
        run.Expect("go == null : load [Prefabs/");
        run.Expect("the template is missing");
        TableContent.Current = new TableContent(ContentFolder.Path);
        StartEntrance.OpenWithoutSignIn(() => run.Frames());
        Util.Host = scripts;
        SceneChange.Loaded += scenes.Add;
    }

    public void Dispose()
    {
        StaticState.Reset();
        run.Dispose();
    }

    [Fact]
    public void AMatchIsLoadedStepByStepAndOnce()
    {
        ProcessDebugLevel.Play(15, 1);
        SceneLoader.Instance!.EnterBattle(new BattleSetupInfo { MapID = 1 });
        MainLoop.Instance!.Run(SceneLoader.Instance.DoLoadScene(1, null));
        for (int frame = 0; frame < 20; frame++)
        {
            run.Frames();
            // The loading screen covers a match until it runs.
            Assert.True(DravUIManager.Instance.IsLoading || BattleEngine.Current is { State: BattleEngine.EState.Running });
        }
        Assert.Equal(["Loading", "Training", "Battle"], scenes);
        Assert.Equal([10, 35, 55, 100], scripts.ArgumentsOf("LoadingCtrl.RefreshAppendFrame"));
        Assert.Equal((GameStateRoot.BattleState, BattleEngine.EState.Running), (GameStateRoot.Instance.CurrentState, BattleEngine.Current!.State));
        Assert.Null(SceneLoader.Instance.CurrentBattleLoadingCoroutine);
        Assert.False(DravUIManager.Instance.IsLoading);
    }

    [Fact]
    public void AMatchThatCannotBeginLeadsBackToTheLobby()
    {
        run.Expect("Value cannot be null");
        Lockstep.Instance.IsOffline = true;
        SceneLoader.Instance!.EnterBattle(new BattleSetupInfo { MapID = 15, PlayerList = null! });
        run.Frames(40);
        Assert.Equal(GameStateRoot.LobbyState, GameStateRoot.Instance.CurrentState);
        Assert.False(DravUIManager.Instance.IsLoading);
    }

    /// <summary>A match that is found, or a lost connection, may lead the player elsewhere in any frame of the loading.</summary>
    [Fact]
    public void OfTwoPlacesToWhichThePlayerGoesTheLastOneOpens()
    {
        const int Loading = 20;
        DravNetworkManager.Instance.SetMainSocketPlayer(new SocketPlayer(1, "Ada", 1, 1, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0));
        for (int frames = 0; frames <= Loading; frames++)
        {
            GuideModule.Instance.EnterTeachingLevel(1, 0, false);
            run.Frames(frames);
            SettlementSystem.Instance.ReturnToIntro(false);
            run.Frames(Loading);
            Assert.Equal((frames, GameStateRoot.LobbyState, "Intro", null, false),
                (frames, GameStateRoot.Instance.CurrentState, SceneChange.Active, LockstepManager.Instance, DravUIManager.Instance.IsLoading));
        }
        SettlementSystem.Instance.ReturnToIntro(false);
        GuideModule.Instance.EnterTeachingLevel(1, 0, false);
        for (int frame = 0; frame < Loading; frame++)
        {
            run.Frames();
            Assert.True(DravUIManager.Instance.IsLoading || BattleEngine.Current is { State: BattleEngine.EState.Running });
        }
        Assert.Equal((GameStateRoot.BattleState, false), (GameStateRoot.Instance.CurrentState, DravUIManager.Instance.IsLoading));
    }

    /// <summary>It would otherwise take the player's next match for its own.</summary>
    [Theory]
    [InlineData(false), InlineData(true)]
    public void AnOfflineMatchThatThePlayerLeavesWhileItLoadsIsOver(bool isForBeginners)
    {
        DravNetworkManager.Instance.SetMainSocketPlayer(new SocketPlayer(1, "Ada", 1, 1, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0));
        if (isForBeginners) ProcessCreateBeginnerLevel.Play(new stand_alone_toc { map_id = 9 });
        else ProcessDebugLevel.Play(1, 1);
        run.Frames(5);
        Assert.Equal((GameStateRoot.BattleState, true), (GameStateRoot.Instance.CurrentState, DravUIManager.Instance.IsLoading));
        SceneLoader.Instance!.LoadSceneTransitLoading(static () => { }, "Intro");
        run.Frames(5);
        Assert.Equal((null, null),
            (GameProcessManager.Instance.GetProcess<ProcessDebugLevel>(), GameProcessManager.Instance.GetProcess<ProcessCreateBeginnerLevel>()));
    }

    [Fact]
    public void AChangeOfSceneCallsBackOnlyTheLastCallerAndHidesItsPanel()
    {
        var told = new List<string>();
        SceneLoader loader = SceneLoader.Instance!;
        loader.LoadSceneTransitLoading(() => told.Add("dropped"), "Crossing");
        loader.LoadSceneTransitLoading(() => told.Add("told"), "");
        Assert.True(DravUIManager.Instance.IsLoading);
        run.Frames(3);
        Assert.Equal(["told"], told);
        Assert.Equal(["Loading", "Crossing", "Loading"], scenes);
        Assert.False(DravUIManager.Instance.IsLoading);
        // MainLoop lives for the whole run: loading the start scene again makes no second one.
        MainLoop before = MainLoop.Instance!;
        before.ChangeProcState(E_ProcType.PROC_LOGOUT);
        SceneChange.Request("Update");
        run.Frames(2);
        Assert.Same(before, MainLoop.Instance);
        Assert.Equal(E_ProcType.PROC_UPDATE, before.ctrl.CurrProcType);
    }

    /// <summary>The lobby prepares its panels each time that it is entered.</summary>
    [Fact]
    public void AGameStateBeginsOnceUntilAnotherHasBegun()
    {
        GameStateRoot states = GameStateRoot.Instance;
        foreach (string name in new[] { GameStateRoot.LobbyState, GameStateRoot.LobbyState, "NoState", "",
            GameStateRoot.BattleState, GameStateRoot.LobbyState })
            states.GotoState(name);
        Assert.Equal(2, scripts.ArgumentsOf("IntroUICtrl.Preload").Count);
    }
}
