using System;
using System.Collections.Generic;
using System.Linq;
using DravGame;

namespace Benchmarks.Matches;

/// <summary>A match between computer heroes, without a window, and what one would notice of it.</summary>
sealed class PlayedMatch
{
    const int FrameMilliseconds = 66, Second = 15, Level = 2, PointRadius = 5;

    /// <summary>Nobody walks so little in a second unless something is in the way.</summary>
    static readonly VFixedPoint creep = VFixedPoint.Half;

    /// <summary>Nobody walks for so many seconds within a few steps who knows where to go.</summary>
    const int Round = 15;
    static readonly VFixedPoint fewSteps = VFixedPoint.Create(4);

    readonly FrameOpers nothing = new();
    readonly Trails trails;
    readonly Figures figures;
    readonly VInt3 middle;
    readonly (VInt3 Place, int Frames)[] halts, rounds;
    readonly bool[] wasAlive;

    /// <param name="heroes">Those of each camp. Of more than it has places, or of all without any, the seed draws them, nobody twice in a camp.</param>
    /// <param name="withTalents">Each hero has one of every line, which the seed draws too.</param>
    /// <param name="isReplay">The same match again at the last player's client instead of the first, watching another hero each
    /// second: it must go the same way.</param>
    public PlayedMatch(QuietRun run, int map, int seed, int[] heroes, bool withTalents, Trails trails, bool isReplay = false)
    {
        this.trails = trails;
        figures = new Figures { Seed = seed };
        TableMap row = TableMapScriptable.Get()!.GetData(map)!;
        var chance = new System.Random(seed);
        PlayerInfo[] players = [.. Teams(row, seed, heroes).Select((hero, i) => new PlayerInfo
        {
            PlayerID = i + 1, PlayerIndex = i, PlayerName = "P" + i, CharacterID = hero.Id, Camp = hero.Camp, Type = PlayerType.AI,
            GeniusList = withTalents ? Talents(hero.Id, chance) : PlayerInfo.EmptyGenius,
        })];
        figures.Talents = [.. players.Select(static player => player.GeniusList)];
        figures.Heroes = [.. players.Select(static player => player.CharacterID)];
        figures.Camps = [.. players.Select(static player => player.Camp)];
        Engine = run.Begin(new BattleSetupInfo
        {
            MapID = map, Mode = ProcessDebugLevel.ModeOf(map), RandomSeed = seed, FrameInterval = FrameMilliseconds, PlayerList = players,
            MaxPlayers = players.Length, MaxCamp = row.CampCount, MainPlayerID = isReplay ? players.Length : 1,
            MyPlayerIndex = isReplay ? players.Length - 1 : 0,
            Type = isReplay ? LevelType.Replay : LevelType.Normal,
        });
        trails.Begin(MapDataHolder.Instance!);
        middle = new VInt3(MapDataHolder.Instance!.EndCameraFocusPoint!.Position);
        for (int i = 0; i < players.Length; i++) BtAIManager.Instance.DealAICharacter(Engine.GetPlayerCharacter(i), true, AIType.HangUpAI, Level);
        // Computer heroes of the growth mode sleep until they meet a person: the first two pass for one.
        if (Engine.Mode == LevelMode.IO) Engine.GetPlayerCharacter(0)!.IsHangUpAI = Engine.GetPlayerCharacter(1)!.IsHangUpAI = false;
        if (Engine.Mode == LevelMode.Survival) BattleEvents.CharacterDie.Register(OnSurvivorFallen);
        (halts, rounds) = (new (VInt3, int)[players.Length], new (VInt3, int)[players.Length]);
        wasAlive = new bool[players.Length];
    }

    public BattleEngine Engine { get; }

    /// <summary>Seconds after which everybody is put somewhere else, to find places from which they do not get away; 0 for never.</summary>
    public int Scattering { get; set; }

    /// <summary>What is fought for at the moment.</summary>
    VInt3 Point => Engine.MapScript switch
    {
        OccupyMode mode => mode.AreaPosition,
        HourGlassOccupyMode { CurrentDot: { } cargo } => cargo.DesPos,
        _ => middle,
    };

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
            if (Engine.Type == LevelType.Replay && Engine.Ticks % Second == 0)
                BattleEvents.InBattleMainPlayerSwitch.Trigger(Engine.Ticks / Second % halts.Length);
            if (Scattering > 0 && Engine.Ticks % (Scattering * Second) == Second) Scatter();
            Step(1);
            figures.Key = figures.Key * 31 + Engine.GetVerifyKey();
            for (int i = 0; i < halts.Length; i++) Watch(i, Engine.GetPlayerCharacter(i)!);
        }
        figures.HasEnded = Engine.State == BattleEngine.EState.End;
        figures.Seconds = Engine.Ticks / (float)Second;
        figures.Winner = Winner();
        figures.Experience = [.. halts.Select((_, i) => Engine.GetPlayerCharacter(i)?.GetIOExp() ?? 0)];
        for (int i = 0; i < halts.Length; i++)
        {
            if (Engine.Stats.GetPlayerStats(i) is not { } stats) continue;
            figures.Deeds.Add(Deeds.Of(figures.Heroes[i], figures.Camps[i] == figures.Winner, stats));
            foreach (ItemStatsRecord item in stats.Items.Values) (figures.Taken, figures.Used) = (figures.Taken + item.Pick, figures.Used + item.Use);
        }
        QuietRun.End();
        return figures;
    }

    void Scatter()
    {
        var chance = new System.Random(figures.Seed * 1000 + Engine.Ticks);
        FloorBlock[] cells = [.. MapDataHolder.Instance!.FloorBlockArray.SelectMany(static row => row.Array).Where(static cell => cell.IsUsable())];
        for (int i = 0; i < halts.Length; i++)
        {
            VInt3 place = BlockSmarter.ConvertArrayPtToVint3Absolutely(cells[chance.Next(cells.Length)]);
            if (Engine.GetPlayerCharacter(i) is { Alive: true } hero) hero.SetPosition(place);
        }
    }

    /// <summary>Where all fight against all, the camp of the first.</summary>
    int Winner()
    {
        for (int i = 0; i < figures.Camps.Length; i++)
            if (Engine.MapScript?.RankOf(i) == 1) return figures.Camps[i];
        return Engine.MapScript?.WinnerCamp ?? 0;
    }

    /// <summary>A survival match is over for the player as soon as he has fallen: then he is somebody else.</summary>
    void OnSurvivorFallen(Character dead, Character? killer, Damage? damage, Character? actor)
    {
        if (dead.Type != CharacterType.Player) return;
        string by = damage?.IsType(DamageType.SurvivalCircle) == true ? "the storm" : damage?.IsType(DamageType.GodFire) == true ? "fire"
            : killer?.Type switch { CharacterType.Player => "heroes", CharacterType.Monster => "monsters", _ => "other things" };
        figures.Falls[by] = figures.Falls.GetValueOrDefault(by) + 1;
        for (int i = 0; i < halts.Length && dead.PlayerIndex == Engine.Info.MyPlayerIndex; i++)
        {
            if (Engine.GetPlayerCharacter(i) is { Alive: true }) Engine.Info.MyPlayerIndex = i;
        }
    }

    static IEnumerable<(int Id, int Camp)> Teams(TableMap map, int seed, int[] heroes)
    {
        var chance = new System.Random(seed);
        int[] all = [.. TableCharacterScriptable.Heroes.Select(static row => row.ID)];
        int[] from = heroes.Length > 0 ? [.. heroes] : all;
        for (int camp = 1; camp <= map.CampCount; camp++)
        {
            if (from.Length > map.MaxPlayerPerCamp) chance.Shuffle(from);
            for (int i = 0; i < map.MaxPlayerPerCamp; i++) yield return (from[i % from.Length], camp);
        }
    }

    static int[] Talents(int hero, System.Random chance) => [.. TableTalentNewScriptable.Get()!.GetAllData().Values
        .Where(talent => talent.BelongCharacter == hero).GroupBy(static talent => talent.TalentGroupID)
        .Select(line => line.ElementAt(chance.Next(line.Count())).ID)];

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
        bool isOnPoint = hero.Position.XZSqrDistance(Point) < VFixedPoint.Create(PointRadius * PointRadius);
        if (isOnPoint) figures.OnPoint++;
        trails.Note(hero);
        WatchProgress(index, hero, isOnPoint);
    }

    /// <summary>Walks and comes nowhere, on the spot or to and fro. On the point that is no fault.</summary>
    void WatchProgress(int index, Character hero, bool isOnPoint)
    {
        ref var round = ref rounds[index];
        ref var halt = ref halts[index];
        bool isHeld = !hero.MoveComp.IsWalking || hero.IsStatsActive(CharacterStateType.Crippled) || hero.IsStatsActive(CharacterStateType.ForceStopWalk);
        if (isHeld || halt.Frames == 0 || hero.Position.XZSqrDistance(halt.Place) > creep * creep) halt = (hero.Position, 0);
        halt.Frames++;
        if (isOnPoint || hero.Position.XZSqrDistance(round.Place) > fewSteps * fewSteps) round = (hero.Position, 0);
        else if (!isHeld) round.Frames++;
        int lost = round.Frames > Round * Second ? round.Frames : halt.Frames;
        if (lost <= Second) return;
        figures.Halted++;
        if (lost > figures.LongestHalt)
            (figures.LongestHalt, figures.HaltPlace) = (lost, $"{hero.Position}, hero {hero.CharacterID}, {hero.BtAI?.GetCurrentBehaviour()}");
    }
}

/// <summary>Of one match; times of heroes in frames.</summary>
sealed record Figures
{
    public int Seed { get; set; }

    /// <summary>Of all frames: the same seed gives the same everywhere.</summary>
    public int Key { get; set; }

    // By player.
    public int[] Heroes { get; set; } = [];
    public int[] Camps { get; set; } = [];
    public int[][] Talents { get; set; } = [];
    public int[] Experience { get; set; } = [];

    public List<Deeds> Deeds { get; set; } = [];

    public int Winner { get; set; }

    /// <summary>By its rules.</summary>
    public bool HasEnded { get; set; }

    public float Seconds { get; set; }
    public int Deaths { get; set; }

    // Items.
    public int Taken { get; set; }
    public int Used { get; set; }

    /// <summary>By what heroes fell; told of survival matches.</summary>
    public Dictionary<string, int> Falls { get; set; } = [];
    public int Living { get; set; }
    public int OnPoint { get; set; }
    public int Halted { get; set; }
    public int LongestHalt { get; set; }
    public string HaltPlace { get; set; } = "";
}
