using System.Collections.Generic;

namespace DravGame;

/// <summary>
/// Growth mode: each hero fights alone, and grows by collecting experience balls and by beating others. The hero with the most experience at the end wins. The
/// mode keeps the map full of balls and monsters.
/// </summary>
[ModeName("DarwinIsland")]
public partial class IoMode : BaseMapScript
{
    const int MonsterId = 10012, MonsterLoot = 1, GeneratorsPerFrame = 3, Protection = 27;

    /// <summary>Largest distance in units between a player and a wandering fire that is started for that player.</summary>
    static readonly VFixedPoint fireDistance = VFixedPoint.Create(10);

    /// <summary>Seconds until a new experience ball replaces one that was eaten.</summary>
    static readonly VFixedPoint ballRefreshTime = VFixedPoint.Create(5);

    /// <summary>Seconds after the start at which players who have fallen behind get help.</summary>
    static readonly VFixedPoint helpTime = VFixedPoint.Create(45);

    readonly List<Character> monsters = [];
    readonly List<VInt3> living = [];
    VFixedPoint totalTime, lastPhase, monsterDistance;
    int monsterMaxCount, itemCount, itemMaxCount;

    /// <summary>False during the protected time at the start of the match, in which neither experience balls nor monsters appear.</summary>
    bool isOpen;

    bool isInLastPhase;
    GodFire? fire;
    Rect fireRange;

    VFixedPoint Now => Engine.Dt * Engine.Ticks;

    public override void OnInit(BattleEngine engine)
    {
        base.OnInit(engine);
        totalTime = VFixedPoint.Create(TimeTotalCount);
        lastPhase = totalTime - GameConst.ConstKeyEvolutionTimeIO.Value;
        (monsterMaxCount, itemMaxCount) = (engine.MapConfig.MonsterNum, engine.MapConfig.EnergyBallNum);
        monsterDistance = GameConst.ConstIOMonsterSpawnMinDist.Value;
        engine.Timer.SetTimer(GameConst.ConstIORefreshDelay.Value, () => isOpen = true);
        engine.Timer.SetTimer(helpTime, () => this.CallSafely(static mode => mode.HelpWhoIsBehind()));
        MapDataHolder? map = MapDataHolder.Instance.Live();
        fire = map?.GetMapEvent<GodFire>(EventType.GodFire);
        fireRange = fire?.GenerateRange ?? map?.MapRange ?? default;
        BattleEvents.InBattleGenerateGoldFire.Register(OnGenerateGoldFire);
        OnGenerateGoldFire();
        if (engine.RunWithScene) this.CallSafely(static mode => Character.Preload(MonsterId, mode.monsterMaxCount, 0));
        BattleEvents.InBattlePlayerAdd.Register(OnProtectTimeBuff);
    }

    protected override void CreateGameplays()
    {
        base.CreateGameplays();
        Add(new GameLogicExpDropAfterDeath());
        Add(new GameLogicRanking());
        Add(new GameLogicChangeIoBgm());
        if (Engine.MapConfig.ID != GameConst.ForbiddenIO_ID.Whole) Add(new GameLogic1stPlayerExposeIO());
    }

    public override void OnTick(VFixedPoint dt)
    {
        if (!isOpen) return;
        for (int i = 0; i < GeneratorsPerFrame && itemCount < itemMaxCount; i++, itemCount++) Engine.ItemMgr.AddItemGenerater(NewBallGenerator());
        RefillMonsters();
        isInLastPhase = Now > lastPhase;
    }

    /// <summary>Ends the match when its time is up. Updates the ranking first, so that the last experience balls count, too.</summary>
    public override bool CheckShouldBattleEnd()
    {
        if (Now <= totalTime) return false;
        GetLogicComponent<GameLogicRanking>()?.UpdateRank();
        Reason = ResultReason.MostGrown;
        return true;
    }

    public override int RankOf(int playerIndex) => GetLogicComponent<GameLogicRanking>()?.GetRank(playerIndex) ?? -1;

    public Character? SpawnMonster(int id, int level, VInt3 position)
    {
        if (Engine.CharacterMgr.Spawn(id, 0, CharacterType.Monster, position, -VInt3.forward, true) is not { } monster) return null;
        monster.DieFunc = OnMonsterDie;
        monster.CanRevive = false;
        monster.SetFaceDirection(FMath.Trig.CalcAnotherVector(-VInt3.forward, FMath.Trig.GetRandomAngle(Engine, -30, 30)));
        monster.PropertyComp.IOLevel = level;
        monster.Actor.CallSafely(static (actor, level) => actor.ScaleToLevel(level), level);
        return monster;
    }

    public VInt3 GetMonsterRandomPosition() => BlockSmarter.RandomWalkablePt(Engine);

    /// <summary>Creates a generator that has one experience ball at a time on the map, each at a new random position.</summary>
    ItemGenerater NewBallGenerator() =>
        new(Engine, static () => eItemID.BaseScoreBall1, () => BlockSmarter.RandomWalkablePt(Engine), ballRefreshTime, VFixedPoint.Zero);

    /// <summary>Adds at most one monster a frame, since creating a monster takes long.</summary>
    void RefillMonsters()
    {
        for (int i = monsters.Count - 1; i >= 0; i--)
        {
            if (!monsters[i].Alive) monsters.RemoveAt(i);
        }
        if (monsters.Count >= monsterMaxCount) return;
        VInt3 place = GetMonsterRandomPosition();
        for (int tries = 0; tries < 2 && IsCrowded(place); tries++) place = GetMonsterRandomPosition();
        if (SpawnMonster(MonsterId, 1, place) is { } monster) monsters.Add(monster);
    }

    bool IsCrowded(VInt3 place)
    {
        foreach (Character character in Engine.GetCharacters(CharacterType.All))
        {
            if ((character.Position - place).sqrMagnitude < monsterDistance * monsterDistance) return true;
        }
        return false;
    }

    void OnMonsterDie(Character dead, Character? killer)
    {
        this.CallSafely(static (mode, dead) => mode.ShowDeath(dead), dead);
        Engine.ItemMgr.DropLootWhenUnitDie(MonsterLoot, dead, killer, VFixedPoint.One, VFixedPoint.Zero);
    }

    /// <summary>Starts a wandering fire, mostly near a living player; in the last phase more often at a random position.</summary>
    void OnGenerateGoldFire()
    {
        if (fire is null) return;
        VFixedPoint chance = (isInLastPhase ? GameConst.ConstIOGodFireRandomRate2 : GameConst.ConstIOGodFireRandomRate1).Value;
        bool isAnywhere = Engine.RandomGenerator.Range(VFixedPoint.Zero, VFixedPoint.Create(100)) < chance;
        VInt3 centre = !isAnywhere && DrawLivingPlayer() is { } near
            ? FMath.GetRandomPointInCircle(Engine, near, fireDistance) : FMath.GetRandomPointInRect(Engine, fireRange);
        fire.StartGodFire(centre, FMath.GetRandomDir(Engine, VFixedPoint.Zero, FMath.TwoPi), isInLastPhase ? 1 : 0);
    }

    VInt3? DrawLivingPlayer()
    {
        living.Clear();
        for (int i = 0; i < Engine.MaxPlayerCount; i++)
        {
            if (Engine.GetPlayerCharacter(i) is { Alive: true } hero) living.Add(hero.Position);
        }
        return living.Count == 0 ? null : living[Engine.RandomGenerator.Range(0, living.Count)];
    }

    /// <summary>Protects a new hero for what is left of the protected time at the start of the match.</summary>
    void OnProtectTimeBuff(Character hero)
    {
        VFixedPoint left = GameConst.ConstIORefreshDelay.Value - Now;
        if (left > VFixedPoint.Zero) Engine.BuffMgr.AddBuff(null, hero, Protection, left, 0, false);
    }
}
