namespace DravGame;

/// <summary>Monster generator that replaces dead monsters, one after another.</summary>
public sealed class RespawnMonsterGenerator : MonsterGenerator
{
    /// <summary>Match time at which the first monster appears, in seconds.</summary>
    public int StartTime;

    /// <summary>Seconds between the appearance of two monsters while monsters are missing.</summary>
    public int RespawnCdTime;

    bool isInitialized, isLastShowMessage;
    long startTime, respawnCdTime, respawnCdTick;

    public override GeneratorType GetGeneratorType() => GeneratorType.Respawn;

    public override void OnFirstFrame()
    {
        base.OnFirstFrame();
        isInitialized = false;
    }

    protected override void Generate(BattleEngine engine)
    {
        if (!isInitialized) ReadTimes(engine.Dt);
        HandleGenerateMessage(engine);
        // The wait for the next monster does not run while the generator has its largest number of monsters.
        if (engine.Ticks < startTime || MonsterList.Count >= MaxCount || ++respawnCdTick < respawnCdTime) return;
        if (GetMonsterInfo(Now(engine)) is { } info)
        {
            CalculteSpawnPos(engine, VFixedPoint.Zero);
            SpawnListed(engine, info);
            SpawnFlag = false;
        }
        respawnCdTick = 0;
    }

    /// <summary>Announces each monster once, shortly before it appears.</summary>
    protected override void HandleGenerateMessage(BattleEngine engine)
    {
        long wait = engine.Ticks < startTime ? startTime - engine.Ticks
            : MonsterList.Count < MaxCount ? respawnCdTime - respawnCdTick : 0;
        bool isNear = IsShowTip && wait > 0 && engine.Dt * (int)wait < VFixedPoint.Create(PresetTime);
        if (isNear && !isLastShowMessage) Announce(engine, wait);
        isLastShowMessage = isNear;
    }

    /// <summary>Converts the generator's times from seconds to logic frames. The first monster appears at the start time, without a further wait.</summary>
    void ReadTimes(VFixedPoint dt)
    {
        startTime = TicksOf(dt, StartTime);
        respawnCdTick = respawnCdTime = TicksOf(dt, RespawnCdTime);
        isInitialized = true;
    }
}
