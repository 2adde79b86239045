using System.Linq;
using DravGame;
using Game.Tests.Battle;
using Xunit;

namespace Game.Tests;

public sealed class OfflineMatchTests
{
    [Fact]
    public void TheClientStartsAMatchOfItsOwnFromItsFirstScene()
    {
        using var ground = new Match();
        ground.Run.Expect("There is no scene Crossing");
        StartEntrance.OpenWithoutSignIn(() => ground.Run.Frames());
        var info = new BattleSetupInfo { MapID = 15, Mode = LevelMode.Team, FrameInterval = 66, MaxPlayers = 1, MaxCamp = 2, IsTrainLevel = true };
        info.PlayerList = [new PlayerInfo { CharacterID = 4, Camp = 1 }];
        Lockstep.Instance.RequestOfflineBattle(() => Lockstep.Instance.LoadBattle(info, true, false));
        Lockstep.Instance.OnOfflineRequestPromoted();
        ground.Run.Frames(100);

        BattleEngine engine = BattleEngine.Current!;
        Assert.InRange(engine.Ticks, 55, 75);
        VInt3 start = engine.GetPlayerCharacter(0)!.Position;
        var step = new MovementOper { MoveDir = VInt3.right, InputType = (int)InputType.Drag, IsValidDrag = true };
        DravNetworkManager.SendPlayerOpersPbFromLocal(new PlayerOper { MovementOper = step });
        ground.Run.Frames(10);
        Assert.NotEqual(start, engine.GetPlayerCharacter(0)!.Position);
    }

    [Fact]
    public void ComputerHeroesPlayInAMatchWithoutAServer()
    {
        using var arena = new PlayedArena(map: 1);
        VInt3[] starts = Places();
        arena.Run.Frames(300, 1 / 30f);
        Assert.Equal([false, true, true, true, true, true], Places().Zip(starts, static (now, start) => now != start));

        VInt3[] Places() => [.. Enumerable.Range(0, 6).Select(player => arena.Engine.GetPlayerCharacter(player)!.Position)];
    }
}
