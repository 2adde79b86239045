using System;
using System.Linq;
using DravGame;
using Engine.Content;
using Engine.Running;

namespace Benchmarks.Matches;

/// <summary>A match between computer heroes, without a window, and what one would notice of it.</summary>
sealed class PlayedMatch
{
    const int FrameMilliseconds = 66, Second = 15, Level = 2, PointRadius = 5;

    /// <summary>Nobody walks so little in a second unless something is in the way.</summary>
    static readonly VFixedPoint creep = VFixedPoint.Half;

    static readonly int[] team = [1, 4, 19];

    readonly FrameOpers nothing = new();
    readonly Trails trails;
    readonly Figures figures;
    readonly VInt3 point;
    readonly (VInt3 Place, int Frames)[] halts;
    readonly bool[] wasAlive;

    public PlayedMatch(Headless run, int map, int seed, Trails trails)
    {
        this.trails = trails;
        figures = new Figures { Seed = seed };
        TableMap row = TableMapScriptable.Get()!.GetData(map)!;
        SceneChange.Request(row.LogicScene);
        run.Frames();
        trails.Begin(MapDataHolder.Instance!);
        point = new VInt3(MapDataHolder.Instance!.EndCameraFocusPoint!.Position);
        PlayerInfo[] players = [.. Enumerable.Range(0, team.Length * row.CampCount).Select(i => new PlayerInfo
        {
            PlayerID = i + 1, PlayerIndex = i, PlayerName = "P" + i, CharacterID = team[i % team.Length], Camp = i / team.Length + 1, Type = PlayerType.AI,
        })];
        Engine = BattleEngine.Create(new QuietEngine());
        BlockSmarter.InitBlockSparseArray();
        Engine.SetupBattle(new BattleSetupInfo
        {
            MapID = map, Mode = LevelMode.Team, RandomSeed = seed, FrameInterval = FrameMilliseconds, PlayerList = players,
            MaxPlayers = players.Length, MaxCamp = row.CampCount, MainPlayerID = 1,
        }, false);
        for (int i = 0; i < players.Length; i++) BtAIManager.Instance.DealAICharacter(Engine.GetPlayerCharacter(i), true, AIType.HangUpAI, Level);
        halts = new (VInt3, int)[players.Length];
        wasAlive = new bool[players.Length];
    }

    public BattleEngine Engine { get; }

    /// <summary>Nobody plays but the computer.</summary>
    public void Step(int frames)
    {
        for (int i = 0; i < frames; i++) Engine.Tick(nothing, false, 1);
    }

    /// <param name="longest">Seconds after which a match is given up that does not end.</param>
    public Figures Play(int longest)
    {
        while (Engine.State != BattleEngine.EState.End && Engine.Ticks < longest * Second)
        {
            Step(1);
            for (int i = 0; i < halts.Length; i++) Watch(i, Engine.GetPlayerCharacter(i)!);
        }
        figures.Seconds = Engine.Ticks / (float)Second;
        figures.Winner = Engine.MapScript?.WinnerCamp ?? 0;
        BattleEngine.Destroy();
        return figures;
    }

    void Watch(int index, Character hero)
    {
        if (wasAlive[index] && !hero.Alive) figures.Deaths++;
        wasAlive[index] = hero.Alive;
        if (!hero.Alive)
        {
            halts[index].Frames = 0;
            return;
        }
        figures.Living++;
        if (hero.Position.XZSqrDistance(point) < VFixedPoint.Create(PointRadius * PointRadius)) figures.OnPoint++;
        trails.Note(hero);
        WatchProgress(index, hero);
    }

    /// <summary>Walks and comes nowhere.</summary>
    void WatchProgress(int index, Character hero)
    {
        ref var halt = ref halts[index];
        bool isHeld = !hero.MoveComp.IsWalking || hero.IsStatsActive(CharacterStateType.Crippled) || hero.IsStatsActive(CharacterStateType.ForceStopWalk);
        if (isHeld || halt.Frames == 0 || hero.Position.XZSqrDistance(halt.Place) > creep * creep) halt = (hero.Position, 0);
        halt.Frames++;
        if (halt.Frames <= Second) return;
        figures.Halted++;
        if (halt.Frames > figures.LongestHalt) (figures.LongestHalt, figures.HaltPlace) = (halt.Frames, $"{hero.Position}, {hero.BtAI?.GetCurrentBehaviour()}");
    }
}

/// <summary>Of one match; times of heroes in frames.</summary>
sealed record Figures
{
    public int Seed { get; set; }
    public int Winner { get; set; }
    public float Seconds { get; set; }
    public int Deaths { get; set; }
    public int Living { get; set; }
    public int OnPoint { get; set; }
    public int Halted { get; set; }
    public int LongestHalt { get; set; }
    public string HaltPlace { get; set; } = "";
}
