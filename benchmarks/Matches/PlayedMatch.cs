using System;
using System.Collections.Generic;
using System.Linq;
using System.Text.Json.Serialization;
using DravGame;

namespace Benchmarks.Matches;

/// <summary>A match between computer heroes, without a window, with the figures that describe it.</summary>
sealed class PlayedMatch
{
    const int FrameMilliseconds = 66, Second = 15, Level = 2, PointRadius = 5;

    /// <summary>Distance in world units: a hero who walks for a second without getting farther is stuck.</summary>
    static readonly VFixedPoint creep = VFixedPoint.Half;

    /// <summary>Seconds after which a hero counts as stuck who walks but gets no farther away than <see cref="fewSteps"/>.</summary>
    const int Round = 15;
    static readonly VFixedPoint fewSteps = VFixedPoint.Create(4);

    readonly FrameOpers nothing = new();
    readonly Trails trails;
    readonly Figures figures;
    readonly VInt3 middle;
    readonly (VInt3 Place, int Frames)[] halts, rounds;
    readonly bool[] wasAlive;

    /// <param name="heroes">
    /// Ids of the heroes for each camp; empty for all heroes. If they are more than the camp has places, the seed draws among them, none twice.
    /// </param>
    /// <param name="withTalents">Whether each hero has one talent of each of the hero's talent groups, which the seed draws too.</param>
    /// <param name="isReplay">
    /// Whether to play the match again, as the last player's client sees it instead of the first one's, and watching another hero each
    /// second: its result must be the same.
    /// </param>
    public PlayedMatch(MatchRun run, int map, int seed, int[] heroes, bool withTalents, Trails trails, bool isReplay = false)
    {
        this.trails = trails;
        figures = new Figures { Seed = seed };
        TableMap row = TableMapScriptable.Get()!.GetData(map)!;
        var chance = new System.Random(seed);
        PlayerInfo[] players = [.. Teams(row, seed, heroes).Select((hero, i) => new PlayerInfo
        {
            PlayerID = i + 1, PlayerIndex = i, PlayerName = "P" + i, CharacterID = hero.Id, Camp = hero.Camp, Type = PlayerType.AI,
            GeniusList = withTalents ? Talents(hero.Id, chance) : PlayerInfo.EmptyGenius,
            ReviseLevel = TableIOVariableBalanceScriptable.LevelOf(hero.Id),
        })];
        figures.Talents = [.. players.Select(static player => player.GeniusList)];
        figures.Heroes = [.. players.Select(static player => player.CharacterID)];
        figures.Camps = [.. players.Select(static player => player.Camp)];
        Engine = run.Begin(new BattleSetupInfo
        {
            MapID = map, Mode = ProcessDebugLevel.ModeOf(map), RandomSeed = seed, FrameInterval = FrameMilliseconds, PlayerList = players,
            MaxPlayers = players.Length, MaxCamp = row.CampCount, MainPlayerID = isReplay ? players.Length : 1,
            MyPlayerIndex = isReplay ? players.Length - 1 : 0, OnlyOnePlayerPerCamp = row.MaxPlayerPerCamp == 1,
            Type = isReplay ? LevelType.Replay : LevelType.Normal,
        });
        trails.Begin(MapDataHolder.Instance!);
        middle = new VInt3(MapDataHolder.Instance!.EndCameraFocusPoint!.Position);
        for (int i = 0; i < players.Length; i++) BtAIManager.Instance.DealAICharacter(Engine.GetPlayerCharacter(i), true, AIType.HangUpAI, Level);
        // In the growth mode computer heroes sleep until they meet a human player, so the first two heroes count as human players.
        if (Engine.Mode == LevelMode.IO) Engine.GetPlayerCharacter(0)!.IsHangUpAI = Engine.GetPlayerCharacter(1)!.IsHangUpAI = false;
        if (Engine.Mode == LevelMode.Survival) BattleEvents.CharacterDie.Register(OnSurvivorFallen);
        (halts, rounds) = (new (VInt3, int)[players.Length], new (VInt3, int)[players.Length]);
        wasAlive = new bool[players.Length];
    }

    public BattleEngine Engine { get; }

    /// <summary>Seconds after which all heroes are moved to random places, to find places that they cannot leave; 0 for never.</summary>
    public int Scattering { get; set; }

    /// <summary>Whether the figures keep how everybody was in each frame.</summary>
    public bool IsNoted { get; set; }

    /// <summary>The place that the teams fight for at the moment.</summary>
    VInt3 Point => Engine.MapScript?.Goal ?? middle;

    /// <summary>Runs a number of frames without input from players.</summary>
    public void Step(int frames)
    {
        for (int i = 0; i < frames; i++) Engine.Tick(nothing, false, 1);
    }

    /// <param name="longest">Seconds after which a match that does not end is given up.</param>
    public Figures Play(int longest)
    {
        while (Engine.State != BattleEngine.EState.End && Engine.Ticks < longest * Second)
        {
            if (Engine.Type == LevelType.Replay && Engine.Ticks % Second == 0)
                BattleEvents.InBattleMainPlayerSwitch.Trigger(Engine.Ticks / Second % halts.Length);
            if (Scattering > 0 && Engine.Ticks % (Scattering * Second) == Second) Scatter();
            Step(1);
            figures.Key = figures.Key * 31 + Engine.GetVerifyKey();
            if (IsNoted) Note();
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
        return figures;
    }

    /// <summary>Keeps how everybody is in this frame.</summary>
    void Note()
    {
        var lines = new List<string>();
        foreach (Character one in Engine.GetCharacters(CharacterType.All))
        {
            string buffs = string.Join(", ", Engine.BuffMgr.GetAttachedBuffs(one).Select(static buff => $"{buff?.Info.ID} {buff?.Info.Name}"));
            lines.Add($"{TableCharacterScriptable.Get()!.GetData(one.CharacterID)?.Name} with {one.CurrHP} health at {one.Position}, buffs: {buffs}");
        }
        figures.Frames.Add([.. lines]);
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

    /// <summary>Returns the camp that has won; if all fight against all, the camp of the first player.</summary>
    int Winner()
    {
        for (int i = 0; i < figures.Camps.Length; i++)
            if (Engine.MapScript?.RankOf(i) == 1) return figures.Camps[i];
        return Engine.MapScript?.WinnerCamp ?? 0;
    }

    /// <summary>
    /// Counts what has killed a hero. A survival match ends as soon as the local player has fallen, so a living hero then becomes the local
    /// player.
    /// </summary>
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

    /// <summary>Counts the frames in which a hero walks without getting on, on the spot or to and fro. Near the contested place that is no fault.</summary>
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

/// <summary>The figures of one match. Times of heroes are counted in frames.</summary>
sealed record Figures
{
    public int Seed { get; set; }

    /// <summary>Checksum of all frames. The same seed gives the same checksum on every machine.</summary>
    public int Key { get; set; }

    // Heroes, camps, talents, experience and deeds are lists with one value for each player.
    public int[] Heroes { get; set; } = [];
    public int[] Camps { get; set; } = [];
    public int[][] Talents { get; set; } = [];
    public int[] Experience { get; set; } = [];

    public List<Deeds> Deeds { get; set; } = [];

    public int Winner { get; set; }

    /// <summary>Whether the match has ended by its own rules, before the time limit.</summary>
    public bool HasEnded { get; set; }

    public float Seconds { get; set; }
    public int Deaths { get; set; }

    /// <summary>Number of items that all heroes together have picked up.</summary>
    public int Taken { get; set; }

    /// <summary>Number of items that all heroes together have used.</summary>
    public int Used { get; set; }

    /// <summary>Number of fallen heroes by cause of death; only for survival matches.</summary>
    public Dictionary<string, int> Falls { get; set; } = [];
    public int Living { get; set; }
    public int OnPoint { get; set; }
    public int Halted { get; set; }
    public int LongestHalt { get; set; }
    public string HaltPlace { get; set; } = "";

    /// <summary>How everybody was in each frame; empty unless that was asked for.</summary>
    [JsonIgnore] public List<string[]> Frames { get; } = [];

    /// <summary>Tells when two runs of a match part, and the first character who is not the same in both.</summary>
    public static string PartingOf(Figures one, Figures other)
    {
        int frame = one.Frames.Zip(other.Frames).TakeWhile(static pair => pair.First.SequenceEqual(pair.Second)).Count();
        if (frame >= Math.Min(one.Frames.Count, other.Frames.Count)) return "only the random numbers differ";
        var (before, after) = one.Frames[frame].Zip(other.Frames[frame]).FirstOrDefault(static pair => pair.First != pair.Second);
        return before is null ? $"a character is missing in frame {frame}" : $"in frame {frame}\n  {before}\n  {after}";
    }
}
