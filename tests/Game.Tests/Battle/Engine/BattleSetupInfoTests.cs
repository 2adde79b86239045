using System;
using System.Linq;
using DravGame;
using DravGame.Framework;
using DravNet;
using Xunit;

namespace Game.Tests.Battle;

public sealed class BattleSetupInfoTests : IDisposable
{
    public void Dispose() => StaticState.Reset();

    [Theory]
    [InlineData(new[] { 1, 2, 3 }, true), InlineData(new[] { 1, 2, 1 }, false)]
    public void PlayersSitWhereTheServerSaysWhateverTheOrder(int[] camps, bool isEachForHimself)
    {
        TableMapScriptable.Use(new TableMap { ID = 4, CampCount = 3 });
        var message = new pb_battle_params { map_id = 4, mode = (int)LevelMode.IO, random_seed = 9, frame_interval = 66 };
        foreach (int seat in (int[])[2, 0, 1])
            message.player_list.Add(new pb_battle_player { id = 10 + seat, index = seat, camp = camps[seat], name = "" });
        var setup = new BattleSetupInfo();
        setup.Init(message, new pb_battle { battle_id = 5 }, LevelType.Replay, 12);
        Assert.Equal([10, 11, 12], setup.PlayerList.Select(player => player!.PlayerID));
        Assert.Equal((2, 3, 3, isEachForHimself), (setup.MyPlayerIndex, setup.MaxPlayers, setup.MaxCamp, setup.OnlyOnePlayerPerCamp));
        Assert.Equal((LevelMode.IO, LevelType.Replay, 5, 9, 66), (setup.Mode, setup.Type, setup.BattleID, setup.RandomSeed, setup.FrameInterval));
    }

    [Fact]
    public void ASeatThatDoesNotExistIsRefused()
    {
        using var log = new LogLines();
        var message = new pb_battle_params();
        message.player_list.Add(new pb_battle_player { id = 1, index = 1, name = "" });
        var setup = new BattleSetupInfo();
        setup.Init(message, new pb_battle(), LevelType.Normal, 1);
        Assert.Equal([null], setup.PlayerList);
        Assert.Single(log);
    }
}
