/*
 * Places ten heroes of two camps and a field of boxes in a battle, then times the calculators of
 * the skills in slots 1 and 2. The colliders are built before the battle is set up, and one tick
 * runs after the heroes have been moved. From then on the engine stands still, and Aim only calls
 * CalculateResult. One measured call is a round in which all ten heroes aim, so the figures are
 * for ten results, not for one.
 */
using System;
using System.Linq;
using ClientDataBase;
using DravGame;
using DravGame.Skill;
using Engine.Basics;
using Engine.Physics;
using Engine.Scenes;

namespace Benchmarks;

/// <summary>Measures how ten heroes, who face each other between 200 pieces of scenery, compute where a skill would hit, once each.</summary>
static class AimSubject
{
    const int Heroes = 10, Scenery = 200;

    [Subject("aim")]
    static void Measure(Bench bench)
    {
        TableContent.Current = new TableContent(TablesSubject.ContentFolder(AppContext.BaseDirectory));
        BattleEngine engine = BattleEngine.Create();
        new LockstepManager().InitTables();
        Build();
        PlayerInfo[] players = [.. Enumerable.Range(0, Heroes).Select(static i => new PlayerInfo
        {
            PlayerID = i + 1,
            PlayerIndex = i,
            PlayerName = "P" + i,
            CharacterID = 1,
            Camp = i % 2 + 1,
            Type = PlayerType.Player,
        })];
        engine.SetupBattle(new BattleSetupInfo
        {
            MapID = 15,
            Mode = LevelMode.Team,
            RandomSeed = 1,
            FrameInterval = 66,
            PlayerList = players,
            MaxPlayers = Heroes,
            MaxCamp = 2,
        }, false);
        // Even players stand at x = 0 and odd ones at x = 8, with z from 0 to 9, so the camps form
        // two facing rows.
        for (int i = 0; i < Heroes; i++) engine.GetPlayerCharacter(i)!.SetPosition(new VInt3(i % 2 * 8, 0, i));
        // The tick gets an empty FrameOpers, so no hero has input.
        engine.Tick(new FrameOpers(), false, 1);

        foreach (var (name, slot) in new[] { ("aim.shot", 1), ("aim.throw", 2) })
        {
            Action<int> aim = n =>
            {
                for (int i = 0; i < n; i++)
                    for (int hero = 0; hero < Heroes; hero++) Aim(engine.GetPlayerCharacter(hero)!, slot, i);
            };
            bench.Time(name, aim, "µs");
            bench.Bytes(name + ".bytes", aim);
        }
        BattleEngine.Destroy();
    }

    static void Aim(Character hero, int slot, int turn)
    {
        // Character 1 needs a skill with a calculator in both measured slots, otherwise the
        // benchmark ends with a null reference.
        SkillCondition skill = hero.GetSkillBySlot(slot)!;
        // Points at the opposite row and sweeps sideways: z goes from -4 at turn 0 to 3 at turn 7,
        // then starts again, so successive rounds aim differently.
        var stick = new VInt3(hero.PlayerIndex % 2 == 0 ? 7 : -7, 0, turn % 8 - 4);
        skill.Calculator!.CalculateResult(hero, skill, stick, (int)InputType.Drag, false, skill.Result, TrajectoryCalculator.EUseType.UI);
    }

    static void Build()
    {
        // The fixed seed repeats the layout in each run. Adding or reordering draws below would
        // move the boxes and make figures incomparable.
        var random = new System.Random(3);
        // Runs to Scenery inclusive, because piece 0 is the floor and the 200 boxes follow it.
        for (int i = 0; i <= Scenery; i++)
        {
            var piece = new SceneObject("Piece") { Layer = LayerManager.ID.OpaqueCollider }.Add<BoxCollider>();
            piece.Centre = i == 0 ? new Vec3(0, -1, 0) : new Vec3(random.NextSingle() * 60 - 30, 0.5f, random.NextSingle() * 40 + 10);
            piece.Size = i == 0 ? new Vec3(200, 2, 200) : new Vec3(1 + random.NextSingle() * 3, 1, 1 + random.NextSingle() * 3);
        }
    }
}
