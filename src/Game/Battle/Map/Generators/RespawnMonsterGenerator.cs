namespace DravGame;

/// <summary>Replaces what has fallen, one after another.</summary>
public sealed class RespawnMonsterGenerator : MonsterGenerator
{
    /// <summary>Seconds.</summary>
    public int StartTime, RespawnCdTime;

    bool _isInitialized, _isLastShowMessage;
    long _startTime, _respawnCdTime, _respawnCdTick;

    public override GeneratorType GetGeneratorType() => GeneratorType.Respawn;

    public override void OnFirstFrame()
    {
        base.OnFirstFrame();
        _isInitialized = false;
    }

    protected override void Generate(BattleEngine engine)
    {
        if (!_isInitialized) ReadTimes(engine.Dt);
        HandleGenerateMessage(engine);
        // The wait does not run while the generator is full.
        if (engine.Ticks < _startTime || MonsterList.Count >= MaxCount || ++_respawnCdTick < _respawnCdTime) return;
        if (GetMonsterInfo(Now(engine)) is { } info)
        {
            CalculteSpawnPos(engine, VFixedPoint.Zero);
            SpawnListed(engine, info);
            SpawnFlag = false;
        }
        _respawnCdTick = 0;
    }

    /// <summary>Once for each spawn, when it is near.</summary>
    protected override void HandleGenerateMessage(BattleEngine engine)
    {
        long wait = engine.Ticks < _startTime ? _startTime - engine.Ticks
            : MonsterList.Count < MaxCount ? _respawnCdTime - _respawnCdTick : 0;
        bool isNear = IsShowTip && wait > 0 && engine.Dt * (int)wait < VFixedPoint.Create(PresetTime);
        if (isNear && !_isLastShowMessage) Announce(engine, wait);
        _isLastShowMessage = isNear;
    }

    /// <summary>The first monster does not wait.</summary>
    void ReadTimes(VFixedPoint dt)
    {
        _startTime = TicksOf(dt, StartTime);
        _respawnCdTick = _respawnCdTime = TicksOf(dt, RespawnCdTime);
        _isInitialized = true;
    }
}
