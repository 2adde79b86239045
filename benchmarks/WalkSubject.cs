/*
 * Sets up a match without a window and times engine.Tick with prepared movement input. The tables
 * must be current before the map's row is looked up, because that row names the scene to request.
 * The engine made by BattleEngine.Create is shared by both measurements and destroyed after them.
 */
using System;
using System.Linq;
using ClientDataBase;
using DravGame;
using Engine.Basics;
using Engine.Content;
using Engine.Running;

namespace Benchmarks;

/// <summary>Measures a tick of a match on the arena in which ten heroes walk criss-cross, run into things and climb.</summary>
static class WalkSubject
{
    const int Map = 15, Players = 10, TicksOneWay = 15;

    [Subject("match.walk")]
    static void Measure(Bench bench)
    {
        string content = TablesSubject.ContentFolder(AppContext.BaseDirectory);
        using var run = Headless.Start(content);
        run.Expect("");
        TableContent.Current = new TableContent(content);
        SceneChange.Request(TableMapScriptable.Get()!.GetData(Map)!.LogicScene);
        run.Frames();

        BattleEngine engine = BattleEngine.Create();
        new LockstepManager().InitTables();
        engine.SetupBattle(new BattleSetupInfo
        {
            MapID = Map,
            Mode = LevelMode.Team,
            RandomSeed = 1,
            FrameInterval = 66,
            MaxPlayers = Players,
            MaxCamp = 2,
            PlayerList = [.. Enumerable.Range(0, Players)
                .Select(i => new PlayerInfo { PlayerIndex = i, CharacterID = 1, Camp = 1 + i % 2, Type = PlayerType.Player })],
        }, false);

        // The fixed seed gives the same 64 sets of directions in each run, which keeps figures
        // comparable.
        var random = new System.Random(2);
        FrameOpers[] ways = [.. Enumerable.Range(0, 64).Select(_ => AnyWay(random))];
        int ticks = 0;
        // The counter lives outside the delegate, so the walk continues from one call to the next.
        // Ticks 0 to 14 use ways[0], 15 to 29 ways[1]; after 64 * 15 = 960 ticks the list starts
        // again.
        Action<int> tick = n => { for (int i = 0; i < n; i++) engine.Tick(ways[ticks++ / TicksOneWay % ways.Length], false, 1); };
        bench.Time("match.walk", tick, "µs");
        bench.Bytes("match.walk.bytes", tick);
        BattleEngine.Destroy();
    }

    static FrameOpers AnyWay(System.Random random)
    {
        var frame = new FrameOpers();
        for (int i = 0; i < Players; i++)
        {
            // X and z each lie from -0.5 to just below 0.5, so players head in all directions on
            // the ground.
            var way = new VInt3(new Vec3(random.NextSingle() - 0.5f, 0, random.NextSingle() - 0.5f));
            frame.PlayerOps.Add(new PlayerOper { Index = i, MovementOper = new MovementOper { MoveDir = way, IsValidDrag = true } });
        }
        return frame;
    }
}
