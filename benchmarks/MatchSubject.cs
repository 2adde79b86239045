using System;
using ClientDataBase;
using DravGame;
using Engine.Running;

namespace Benchmarks;

static class MatchSubject
{
    /// <summary>Measures a frame of a match without heroes.</summary>
    [Subject("match.empty")]
    static void Measure(Bench bench)
    {
        using Headless run = Headless.Start();
        run.Expect("");
        TableContent.Current = new TableContent(TablesSubject.ContentFolder(AppContext.BaseDirectory));
        TableMapScriptable.Use(new TableMap { ID = 1, MapMode = 1, CampCount = 2, MapScript = "OldTraningTest" });
        TableMapUIScriptable.Use(new TableMapUI { ID = 1 });
        BattleEngine engine = BattleEngine.Create();
        engine.SetupBattle(new BattleSetupInfo { MapID = 1, Mode = LevelMode.Team, RandomSeed = 1, FrameInterval = 66 }, false);
        var frame = new FrameOpers();
        Action<int> tick = n => { for (int i = 0; i < n; i++) engine.Tick(frame, false, 1); };
        bench.Time("match.empty", tick, "µs");
        bench.Bytes("match.empty.bytes", tick);
        BattleEngine.Destroy();
    }

    /// <summary>Measures how the players' input of one frame, in which ten of them walk and aim, is encoded and decoded.</summary>
    [Subject("frame.codec")]
    static void MeasureCodec(Bench bench)
    {
        var frame = new FrameOpers { FrameNum = 1 };
        for (int i = 0; i < 10; i++)
        {
            frame.PlayerOps.Add(new PlayerOper
            {
                Index = i,
                MovementOper = new MovementOper { MoveDir = new VInt3(1, 0, i), InputType = 1, IsValidDrag = true },
                WeaponOper = new WeaponOper { WeaponSlot = 1, InputType = 1, IsValidDrag = true, AimWorldDisplacement = new VInt3(i, 0, 5) },
            });
        }
        var buffer = new byte[256];
        var operations = CommonPool.Create(static () => new PlayerOper(), 600);
        var frames = CommonPool.Create(() => new FrameOpers(operations));
        bench.Time("frame.codec", n =>
        {
            for (int i = 0; i < n; i++)
            {
                using (var writer = RecyclableStreamWriter.Create(buffer)) frame.Serialize(writer);
                FrameOpers read = frames.Spawn();
                using (var reader = RecyclableStreamReader.Create(buffer)) read.Deserialize(reader);
                frames.Recycle(read);
            }
        }, "µs");
    }
}
