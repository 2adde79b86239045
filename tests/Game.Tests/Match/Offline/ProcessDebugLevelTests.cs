using System;
using System.Linq;
using DravGame;
using DravGame.Framework;
using Engine.Running;
using Xunit;

namespace Game.Tests;

public sealed class ProcessDebugLevelTests : IDisposable
{
    readonly Headless run;

    public ProcessDebugLevelTests()
    {
        StaticState.Reset();
        run = Headless.Start();
        run.Expect("Cound not load string table");
        TableMapScriptable.Use(new TableMap { ID = 1, MapScript = "Occupy", CampCount = 2, MaxPlayerPerCamp = 3 },
            new TableMap { ID = 2, MapScript = "Occupy", CampCount = 40, MaxPlayerPerCamp = 1 });
        TableMapUIScriptable.Use(new TableMapUI());
        TableCharacterScriptable.Use([.. new[] { 1, 4, 19 }.Select(id => new TableCharacter { ID = id, Type = 1 }), new TableCharacter { ID = 7, Type = 2 }]);
        TableTalentNewScriptable.Use([.. new[] { 101, 102, 103 }.Select(id =>
            new TableTalentNew { ID = id, BelongCharacter = 1, TalentGroupID = id / 103, BuffID = id })]);
    }

    public void Dispose()
    {
        StaticState.Reset();
        run.Dispose();
    }

    static PlayerInfo[] Players(ProcessDebugLevel level)
    {
        GameProcessManager.Instance.AttachProcess(level);
        return level.prepareBattle.PlayerList!;
    }

    [Fact]
    public void ComputerPlayersFillTheSeats()
    {
        var level = new ProcessDebugLevel { MapId = 1, Mode = LevelMode.Team, IsStartAiWhenInit = true, IsFullGenius = true };
        PlayerInfo[] players = Players(level);
        Assert.Equal([1, 1, 1, 2, 2, 2], players.Select(player => player.Camp));
        Assert.Equal([1, 2, 2, 3, 3, 3], players.Select(player => player.PlayerID));
        Assert.Equal(Enumerable.Range(0, 6), players.Select(player => player.PlayerIndex));
        Assert.Equal([PlayerType.Player, PlayerType.AI], players.Select(player => player.Type).Distinct());
        // No camp has the same hero twice.
        Assert.Equal([1, 4, 19], players[..3].Select(player => player.CharacterID).Order());
        Assert.Equal([1, 4, 19], players[3..].Select(player => player.CharacterID).Order());
        Assert.Equal(2, players[0].GeniusList.Length);
        Assert.Equal(103, players[0].GeniusList[1]);
        Assert.False(level.prepareBattle.OnlyOnePlayerPerCamp);
    }

    /// <summary>The training range has a computer hero as a target, since some skills look for heroes only.</summary>
    [Theory]
    [InlineData("OldTraningTest", false), InlineData("Occupy", true)]
    public void ComputerHeroesStandStillOnTheRangeAndPlayElsewhere(string mode, bool isPlaying)
    {
        TableMapScriptable.Use(new TableMap { ID = 15, CampCount = 2, MaxPlayerPerCamp = 1, MapScript = mode });
        ProcessDebugLevel.Play(15, 4);
        ProcessDebugLevel level = GameProcessManager.Instance.GetProcess<ProcessDebugLevel>()!;
        Assert.Equal((PlayerType.AI, isPlaying), (level.prepareBattle.PlayerList[1]!.Type, level.IsStartAiWhenInit));
    }

    [Fact]
    public void SurvivalGoesInPairsAndHeroesComeRoundAgain()
    {
        var level = new ProcessDebugLevel { MapId = 2, Mode = LevelMode.Survival, IsTeamMode = true };
        PlayerInfo[] players = Players(level);
        Assert.Equal(30, players.Length);
        Assert.Equal([1, 1, 2, 2, 3, 3], players[..6].Select(player => player.Camp));
        Assert.False(level.prepareBattle.OnlyOnePlayerPerCamp);
        Assert.Equal(PlayerType.Ghost, players[1].Type);
    }

    /// <summary>A log-out ends the level without a request to leave the match. The lobby, which comes back then, must not send one either.</summary>
    [Fact]
    public void TheLobbyEndsADebugLevelThatHasNotEnded()
    {
        int exits = 0;
        MessageManager.RegistMessage(MessageLocal.RequestExitBattle, _ => exits++);
        Players(new ProcessDebugLevel { MapId = 1 });
        MessageManager.ExecuteMessage(MessageLocal.INTRO_UI_INIT);
        GameProcessManager.Instance.Update(0.1f);
        Assert.Equal(1, exits);
        Players(new ProcessDebugLevel { MapId = 1 });
        GameProcessManager.Instance.AbortAllProcesses();
        MessageManager.ExecuteMessage(MessageLocal.INTRO_UI_INIT);
        GameProcessManager.Instance.Update(0.1f);
        Assert.Equal(1, exits);
    }

    /// <summary>The training range uses the hero that the player chooses within a minute, and afterwards gives the player's own hero back.</summary>
    [Theory]
    [InlineData(false, 4)]
    [InlineData(true, 19)]
    public void TheTrainingLevelStartsWithTheChosenHeroOrInTheEndWithTheOwn(bool chooses, int hero)
    {
        TableMapScriptable.Use(new TableMap { ID = 15, MapScript = "Occupy", CampCount = 2, MaxPlayerPerCamp = 1 });
        var player = new SocketPlayer(5, "Ada", 1, 1, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0) { heroID = 4 };
        DravNetworkManager.Instance.SetMainSocketPlayer(player);
        GameProcessManager processes = GameProcessManager.Instance;
        processes.AttachProcess(new ProcessTrainLevel());
        Assert.Equal(GameStateRoot.HeroSelectState, GameStateRoot.Instance.CurrentState);
        processes.Update(59);
        Assert.Null(processes.GetProcess<ProcessDebugLevel>());
        if (chooses)
        {
            player.heroID = 19;
            MessageManager.ExecuteMessage(MessageLocal.TrainHeroSelect, 19);
            MessageManager.ExecuteMessage(MessageLocal.TrainHeroSelect, 1);
        }
        processes.Update(2);
        BattleSetupInfo setup = processes.GetProcess<ProcessDebugLevel>()!.prepareBattle;
        Assert.Equal(("Ada", hero, PlayerType.Ghost), (setup.PlayerList[0]!.PlayerName, setup.PlayerList[0]!.CharacterID, setup.PlayerList[1]!.Type));
        Assert.Equal((4, false), (player.heroID, DravNetworkManager.Instance.IsTrainLevel));
    }
}
