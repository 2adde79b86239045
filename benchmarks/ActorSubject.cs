/*
 * Builds a headless match of ten heroes on a flat floor, then times only the frame callbacks of
 * the components beneath their actors. The tables, camera, floor and LockstepManager are set up in
 * that order before the engine is read from BattleEngine.Current and the battle starts. Two full
 * frames run before the measurement. After them each measured frame shifts the actors by hand and
 * calls OnFrame and OnLateFrame directly, without a tick of the engine.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using ClientDataBase;
using DravGame;
using Engine.Basics;
using Engine.Physics;
using Engine.Running;
using Engine.Scenes;
using Engine.Visuals;

namespace Benchmarks;

/// <summary>Measures the components that show ten running and firing heroes in a rendered frame, without drawing, HUD and effects.</summary>
static class ActorSubject
{
    const int Heroes = 10;
    /// <summary>
    /// Player i takes entry i / 2, while the camp is i % 2 + 1. Players 2 and 3 thus both get hero
    /// 4, one in each camp, and the two teams are equal.
    /// </summary>
    static readonly int[] teams = [1, 4, 19, 1, 4];

    [Subject("actors")]
    static void Measure(Bench bench)
    {
        using var run = Headless.Start(Desktop.Program.ContentFolder, 1280, 720);
        run.Expect("");
        TableContent.Current = new TableContent(Desktop.Program.ContentFolder);
        new SceneObject("Main Camera") { Tag = CameraView.MainTag }.Add<CameraView>();
        // A centre at y = -1 and a height of 2 put the top of the floor at y = 0, where the heroes
        // are placed.
        var floor = new SceneObject("Floor") { Layer = LayerManager.ID.OpaqueCollider }.Add<BoxCollider>();
        (floor.Centre, floor.Size) = (new Vec3(0, -1, 0), new Vec3(200, 2, 200));
        new SceneObject("Lockstep").Add<LockstepManager>();
        BattleEngine engine = BattleEngine.Current!;
        TableMapScriptable.Use(new TableMap { ID = 1, MapMode = 1, CampCount = 2, MapScript = "OldTraningTest" });
        engine.SetupBattle(new BattleSetupInfo
        {
            MapID = 1,
            Mode = LevelMode.Team,
            RandomSeed = 1,
            FrameInterval = 66,
            MaxPlayers = Heroes,
            MaxCamp = 2,
            PlayerList = [.. Enumerable.Range(0, Heroes).Select(static i => new PlayerInfo
            {
                PlayerID = i + 1, PlayerIndex = i, PlayerName = "P" + i, CharacterID = teams[i / 2], Camp = i % 2 + 1, Type = PlayerType.Player,
            })],
        }, true);
        var parts = new List<SceneComponent>();
        for (int i = 0; i < Heroes; i++)
        {
            Character hero = engine.GetPlayerCharacter(i)!;
            hero.SetPosition(new VInt3(i, 0, i % 3));
            hero.Actor!.Object.AllBelow(parts);
        }
        // The list is settled here, so components that appear during the two frames below are not
        // measured.
        parts.RemoveAll(static part => part is Placement || part.Object.Above<CharacterHeadUI>() is not null);
        run.Frames(2, 1 / 60f);

        Action<int> frame = n =>
        {
            for (int i = 0; i < n; i++)
            {
                for (int hero = 0; hero < Heroes; hero++) engine.GetPlayerCharacter(hero)!.Actor!.Placement.Position += new Vec3(0, 0, 0.001f);
                foreach (var part in parts) part.OnFrame();
                // Needs a pass of its own, so that each late call finds the OnFrame of all parts
                // done.
                foreach (var part in parts) part.OnLateFrame();
            }
        };
        bench.Time("actors.frame", frame, "µs");
        bench.Bytes("actors.frame.bytes", frame);
        BattleEngine.Destroy();
    }
}
