using System;
using System.Diagnostics;
using ClientDataBase;
using DravGame;
using DravGame.Framework;
using DravGame.Skill;
using Engine.Basics;
using Engine.Running;

namespace Benchmarks;

/// <summary>
/// Measures matches with all that a player sees of them. The fight is three against three in the middle of the arena, all on the screen:
/// each hero runs in a circle and fires inward without pause.
/// </summary>
static class SeenFightSubject
{
    const int Arena = 15, Survival = 7, Growth = 3, Radius = 5, FramesAround = 240;
    const float Step = 1 / 60f;
    static readonly int[] team = [1, 4, 19];
    static readonly VFixedPoint plenty = VFixedPoint.Create(1000000);

    /// <summary>Measures what a frame costs the main thread apart from drawing.</summary>
    [Subject("fight.prepare")]
    static void Prepare(Bench bench)
    {
        using var run = Headless.Start(Desktop.Program.ContentFolder, 1280, 720);
        Begin(() => run.Frames(1, Step));
        // The test back end lists all sounds. Over so many frames that list, which a window does not keep, would take more memory than the fight.
        Action forget = run.Sounds.Clear;
        // The fight goes on until the compiler has optimised the code.
        Fight(6000, forget);
        long bytes = GC.GetAllocatedBytesForCurrentThread();
        const int frames = 2000;
        bench.Print("fight.prepare", Fight(frames, forget) * 1e6 / frames, "µs");
        bench.Print("fight.prepare.bytes", (double)(GC.GetAllocatedBytesForCurrentThread() - bytes) / frames, "bytes");
    }

    [Subject("fight.draw")]
    static void Draw(Bench bench)
    {
        using Desktop.Window window = OpenWindow();
        Begin(() => Loop.Frame(Step));
        void Show() => window.Show(keepsPace: false);
        Fight(300, Show);
        const int frames = 900;
        bench.Print("fight.draw", frames / Fight(frames, Show), "fps");
    }

    [Subject("survival.draw")]
    static void DrawSurvival(Bench bench) => DrawMatch(bench, "survival.draw", Survival);

    [Subject("growth.draw")]
    static void DrawGrowth(Bench bench) => DrawMatch(bench, "growth.draw", Growth);

    /// <summary>Measures a match of computer heroes a minute after its start, seen by one of them, who never falls.</summary>
    static void DrawMatch(Bench bench, string name, int map)
    {
        const int level = 2, start = 3600, warmUp = 300, frames = 900;
        using Desktop.Window window = OpenWindow();
        Open(map, () => Loop.Frame(Step));
        BattleEngine match = BattleEngine.Current!;
        MainUI.SendOutboundFrame(FrameCommands.HandOver(level), match.MyPlayerIndex);
        Watch(start, static () => { });
        void Show() => window.Show(keepsPace: false);
        Watch(warmUp, Show);
        bench.Print(name, frames / Watch(frames, Show), "fps");

        double Watch(int count, Action show) => Seconds(count, () => match.GetFocusedCharacter()!.AddHP(plenty), show);
    }

    static Desktop.Window OpenWindow()
    {
        var window = new Desktop.Window(1280, 720);
        window.Open(hasSmoothEdges: false, () => Loop.Begin(window, Desktop.Program.ContentFolder));
        return window;
    }

    static void Begin(Action frame)
    {
        Open(Arena, frame);
        BattleEngine match = BattleEngine.Current!;
        for (int i = 0; i < 6; i++)
        {
            PlayerInfo player = match.GetPlayerInfo(i)!;
            player.CharacterID = team[i % team.Length];
            Character hero = match.CharacterMgr.UpdatePlayerInfo(player)!;
            hero.SetPosition(Direction(i / 6f) * VFixedPoint.Create(Radius));
            SkillCondition weapon = hero.GetSkillBySlot(1)!;
            weapon.Info.Buff[SkillPropertyType.MaxCount] = plenty;
            weapon.Ammo!.Reset(true);
        }
    }

    static void Open(int map, Action frame)
    {
        TableContent.Current = new TableContent(Desktop.Program.ContentFolder);
        StartEntrance.OpenWithoutSignIn(frame);
        TableMapScriptable.Get()!.GetData(Arena)!.MaxPlayerPerCamp = team.Length;
        GameSetting.Instance.ApplicationSettings();
        GameProcessManager.Instance.AttachProcess(new ProcessDebugLevel { MapId = map, Mode = ProcessDebugLevel.ModeOf(map), IsStartAiWhenInit = true });
        while (BattleEngine.Current is not { Ticks: > 0 }) frame();
    }

    /// <summary>Runs frames of the fight, in which no hero dies, and returns the seconds that they took.</summary>
    static double Fight(int frames, Action show) => Seconds(frames, static () =>
    {
        for (int h = 0; h < 6; h++)
        {
            Character hero = BattleEngine.Current!.GetPlayerCharacter(h)!;
            hero.CurrHP = hero.MaxHP;
            Order(hero, (float)Clock.Frame / FramesAround);
        }
    }, show);

    static double Seconds(int frames, Action prepare, Action show)
    {
        long start = Stopwatch.GetTimestamp();
        for (int i = 0; i < frames; i++)
        {
            prepare();
            Loop.Frame(Step);
            show();
        }
        return Stopwatch.GetElapsedTime(start).TotalSeconds;
    }

    static readonly PlayerOper order = new()
    {
        MovementOper = new MovementOper { InputType = (int)InputType.Drag, IsValidDrag = true },
        WeaponOper = new WeaponOper { WeaponSlot = 1, InputType = (int)InputType.Drag, IsValidDrag = true, LockedCharacterIndex = -1 },
    };

    static void Order(Character hero, float turn)
    {
        order.Index = hero.PlayerIndex;
        order.MovementOper!.MoveDir = Direction(turn);
        order.WeaponOper!.AimWorldDisplacement = new VInt3(-hero.Position.x, VFixedPoint.Zero, -hero.Position.z);
        hero.LocalOper(order);
    }

    static VInt3 Direction(float turns)
    {
        VFixedPoint angle = FMath.TwoPi * VFixedPoint.Create(turns - MathF.Floor(turns));
        return new VInt3(FMath.Trig.Cos(angle), VFixedPoint.Zero, FMath.Trig.Sin(angle));
    }
}
