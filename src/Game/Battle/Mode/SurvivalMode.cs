using System.Collections.Generic;
using Engine.Physics;

namespace DravGame;

/// <summary>
/// Survival mode: the last living camp wins, and the dead are not revived. Players must stay within a safe circle that shrinks, and by day fires wander through
/// it. The match ends for each player as soon as the player's whole camp is dead.
/// </summary>
[ModeName("SurvivalMode")]
public partial class SurvivalMode : BaseMapScript
{
    const int PhantomsInTeam = 3;

    /// <summary>Share of the wandering fires that move the way the safe circle shrinks; all others move against it.</summary>
    static readonly VFixedPoint alongShare = VFixedPoint.Create(0.8f);

    static readonly VFixedPoint rightAngle = VFixedPoint.Create(90);

    readonly List<VInt3> transferGatePosList = [];
    readonly List<Box> gentleSquareBoundsList = [];
    readonly List<ShuttleSpot> shuttles = [];

    /// <summary>By camp number, the gate through which the camp's computer heroes leave the hall where all players start.</summary>
    readonly Dictionary<int, VInt3> gates = [];
    SurvivalCircle? circle;
    GodFire? godFire;
    GentlemanSquareArea? gentleSquare;
    GameLogicSurvivalCheat? cheatCtrl;

    /// <summary>Number of living players, without phantoms (simulated players).</summary>
    public int SurvivalCount { get; private set; }
    public int AllCount { get; private set; }
    public DayAndNight? DayAndNight { get; private set; }

    /// <summary>Index of this client's own player, even while the view follows another player.</summary>
    int SelfIndex => Engine.Info.MyPlayerIndex;

    Character? Self => Engine.GetPlayerCharacter(SelfIndex);

    public override void OnInit(BattleEngine engine)
    {
        base.OnInit(engine);
        SurvivalCount = AllCount = engine.MaxPlayerCount;
        cheatCtrl = GetLogicComponent<GameLogicSurvivalCheat>();
        if (MapDataHolder.Instance.Live() is { } map) FindObjects(map);
        BattleEvents.InBattleGenerateGoldFire.Register(OnGenerateGoldFire);
        BattleEvents.InBattleSurvivalCheatChange.Register(OnSurvivalCheatChange);
        BattleEvents.CharacterDie.Register(OnCharacterDie);
        OnGenerateGoldFire();
    }

    public override void OnDestroy()
    {
        base.OnDestroy();
        BattleEvents.InBattleGenerateGoldFire.Unregister(OnGenerateGoldFire);
        BattleEvents.InBattleSurvivalCheatChange.Unregister(OnSurvivalCheatChange);
        BattleEvents.CharacterDie.Unregister(OnCharacterDie);
    }

    protected override void CreateGameplays()
    {
        base.CreateGameplays();
        CreateModeGameplays();
    }

    protected virtual void CreateModeGameplays()
    {
        var items = new GameLogicItemSystem();
        Add(items);
        Add(new GameLogicItemDieDrop(items));
        Add(new GameLogicSurvivalCheat());
        if (!Lockstep.Instance.IsOffline) Add(new GameLogicSurvivalAntiCheat());
        Add(new SurvivalDeathTeaching());
        Add(AutoChatMsgManager.Instance);
    }

    public override void OnTick(VFixedPoint dt)
    {
        for (int i = 0; i < shuttles.Count; i++) shuttles[i].Tick(dt);
        int left = GetSurvivalCount();
        if (left == SurvivalCount) return;
        SurvivalCount = left;
        SurvivalWarning(left);
    }

    public override bool IsCharacterCanRevive(Character character) => false;

    /// <summary>True when the match is over for this client's player: the player's camp is dead, or is the only living one.</summary>
    public override bool CheckShouldBattleEnd()
    {
        if (!GetSurvivalByPlayerCamp())
        {
            WinnerCamp = 0;
            this.CallSafely(static mode => mode.CloseWatch());
            ResetPlayerIndex();
            return true;
        }
        if (!GetSurvivalByPlayerOtherCamp())
        {
            if (SurvivalCount <= 0) return false;
            (WinnerCamp, Reason) = (Self?.Camp ?? 0, ResultReason.LastStanding);
            ResetPlayerIndex();
            return true;
        }
        if (Self is not { Alive: true }) this.CallSafely(static mode => mode.Watch());
        return false;
    }

    public override int RankOf(int playerIndex) => playerIndex == SelfIndex ? GetPlayerRankPos() : -1;

    /// <summary>Returns the player's rank, counted from 1. A player who dies together with the last opponent is first, too.</summary>
    public int GetPlayerRankPos()
    {
        if (Self is { Alive: true }) return SettlementSystem.Instance.Renege ? GetSurvivalCampCount() : 1;
        return GetSurvivalCampCount() + (GetSurvivalByPlayerCamp() ? 0 : 1);
    }

    /// <summary>Returns the number of players who live or can be revived.</summary>
    public int GetSurvivalCount()
    {
        int count = 0;
        for (int i = 0; i < Engine.MaxPlayerCount; i++)
        {
            if (Survivor(i) is not null) count++;
        }
        return count;
    }

    public bool GetSurvivalByPlayerCamp() => HasSurvivor(isOwnCamp: true);
    public bool GetSurvivalByPlayerOtherCamp() => HasSurvivor(isOwnCamp: false);

    /// <summary>Returns the number of living camps, phantoms (simulated players) included.</summary>
    public int GetSurvivalCampCount()
    {
        int camps = 0;
        for (int i = 0; i < Engine.MaxPlayerCount; i++)
        {
            if (Survivor(i) is not { } hero) continue;
            bool isFirst = true;
            for (int before = 0; before < i && isFirst; before++) isFirst = Survivor(before)?.Camp != hero.Camp;
            if (isFirst) camps++;
        }
        return camps + PlacesOf(GetCheatSruvivalCount(), Self?.IsExistTeam() == true);
    }

    /// <summary>Returns the number of places that phantoms (simulated players) take. They count as teams of three where players have teams.</summary>
    internal static int PlacesOf(int phantoms, bool hasTeams) => hasTeams ? (phantoms + PhantomsInTeam - 1) / PhantomsInTeam : phantoms;

    public int GetCheatSruvivalCount() => cheatCtrl?.CurCheatCount ?? 0;

    /// <summary>Makes the view follow this client's own player again after others were watched.</summary>
    public void ResetPlayerIndex() => BattleEvents.InBattleMainPlayerSwitch.Trigger(SelfIndex);

    /// <summary>Returns a random gate out of the hall where all players start.</summary>
    public VInt3 GetRandomTransferGatePos() =>
        transferGatePosList.Count == 0 ? VInt3.zero : transferGatePosList[Engine.RandomGenerator.Range(0, transferGatePosList.Count)];

    /// <summary>
    /// Returns the position of the gate by which a team of computer heroes leaves the starting hall. The first call for a camp chooses it, so that the team
    /// leaves together.
    /// </summary>
    public VInt3 GetTransferGatePos(int camp) => gates.TryGetValue(camp, out VInt3 gate) ? gate : gates[camp] = GetRandomTransferGatePos();

    /// <summary>Lets the computer heroes of a team follow a team-mate who has left the starting hall by this gate.</summary>
    public void SetTransferGate(int camp, VInt3 gate) => gates[camp] = gate;

    /// <summary>True for a position in the hall where all players start. Players cannot fight there.</summary>
    public bool CheckPosInGentleSquare(Vec3 pos)
    {
        for (int i = 0; i < gentleSquareBoundsList.Count; i++)
        {
            if (gentleSquareBoundsList[i].Contains(pos)) return true;
        }
        return false;
    }

    /// <summary>False when a hero has fallen in the starting hall and the team-mate who wants to help has left it, since players cannot return there.</summary>
    public bool CanReach(Character helper, Character fallen) =>
        !CheckPosInGentleSquare(fallen.Position.vec3) || CheckPosInGentleSquare(helper.Position.vec3);

    /// <summary>Returns the seconds until players in the starting hall take damage.</summary>
    public VFixedPoint GentleSquareLeftTime() => gentleSquare.Live() is { } square
        ? VFixedPoint.Create(square.ActiveTime) - Engine.Dt * Engine.Ticks : VFixedPoint.Zero;

    void FindObjects(MapDataHolder map)
    {
        circle = map.GetMapEvent<SurvivalCircle>(EventType.SurvivalCircle);
        DayAndNight = map.GetMapEvent<DayAndNight>(EventType.DayAndNight);
        godFire = map.GetMapEvent<GodFire>(EventType.GodFire);
        map.Object.AllBelow(shuttles);
        foreach (ShuttleSpot shuttle in shuttles) shuttle.Init();
        foreach (BaseArea? area in map.Areas)
        {
            if (area.Live() is null) continue;
            if (area!.GetAreaType() == AreaType.SurvivalTransferGate) transferGatePosList.Add(new VInt3(area.Position));
            if (area is not GentlemanSquareArea square) continue;
            gentleSquare = square;
            if (square.Object.Get<BoxCollider>() is { } shape) gentleSquareBoundsList.Add(shape.Bounds);
        }
    }

    void OnCharacterDie(Character dead, Character? killer, Damage? damage, Character? dealer)
    {
        if (dead != Self) return;
        // A kill by a summon counts for its owner. A summon still named here was removed and has lost its owner, so there is no name to show as the killer.
        Victor = killer == dead || killer is { Type: CharacterType.Summon } ? null : killer;
        Reason = Victor is not null ? ResultReason.TakenOut
            : damage?.IsType(DamageType.SurvivalCircle) == true ? ResultReason.OutsideCircle
            : damage?.IsType(DamageType.GodFire) == true ? ResultReason.GoldFire
            : CheckPosInGentleSquare(dead.Position.vec3) ? ResultReason.StayedInHall
            : dead.IsTeamAllDyingOrDie() ? ResultReason.TeamDown
            : dead.IsExistTeam() ? ResultReason.NotHelpedUp : ResultReason.None;
    }

    void OnSurvivalCheatChange(int left, string victim, string? killer) => SurvivalWarning(GetSurvivalCount());

    void SurvivalWarning(int survivalCount)
    {
        int shown = survivalCount + GetCheatSruvivalCount();
        BattleEvents.InBattleSurvivalChange.Trigger(survivalCount, shown);
        BattleEvents.InBattleAchievementSet.Trigger(InBattleAchieveType.SurvivalWarnning, shown, Engine.MyPlayerIndex, null);
    }

    /// <summary>Starts a wandering fire, but only by day, and only if the fire ends before night.</summary>
    void OnGenerateGoldFire()
    {
        if (this.circle is not { } circle || godFire is not { } fire || DayAndNight is not { CurDayOrNight: DayAndNight.DayOrNight.Day } day) return;
        if (day.CurSubLeftTime <= fire.GetAllTime(circle.Stage)) return;
        VInt3 way = FMath.GetRandomDir(Engine, VFixedPoint.Zero, FMath.TwoPi);
        VInt3 start = circle.Centre + way * Engine.RandomGenerator.Range(VFixedPoint.One, circle.Radius);
        fire.StartGodFire(start, DrawFireDirection(circle), circle.GodFireIndex);
    }

    VInt3 DrawFireDirection(SurvivalCircle circle)
    {
        VInt3 along = circle.SubStage == 0 ? VInt3.zero : circle.GetCurToNextDir.NormalizeXZ();
        if (along == VInt3.zero) return FMath.GetRandomDir(Engine, VFixedPoint.Zero, FMath.TwoPi);
        VFixedPoint turn = Engine.RandomGenerator.Range(-rightAngle, rightAngle);
        bool isAlong = Engine.RandomGenerator.Range(VFixedPoint.Zero, VFixedPoint.One) < alongShare;
        return FMath.Trig.CalcAnotherVector(isAlong ? along : -along, turn);
    }

    /// <summary>True while a player lives in this client's own camp or, if <paramref name="isOwnCamp"/> is false, in any other camp.</summary>
    bool HasSurvivor(bool isOwnCamp)
    {
        if (Engine.GetPlayerInfo(SelfIndex) is not { } me) return false;
        for (int i = 0; i < Engine.MaxPlayerCount; i++)
        {
            if (Survivor(i) is not null && Engine.GetPlayerInfo(i)!.Camp == me.Camp == isOwnCamp) return true;
        }
        return false;
    }

    Character? Survivor(int playerIndex) =>
        Engine.GetPlayerInfo(playerIndex) is not null && Engine.GetPlayerCharacter(playerIndex) is { } hero
            && (hero.Alive || IsCharacterCanRevive(hero)) ? hero : null;
}
