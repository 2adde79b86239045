using System.Collections.Generic;

namespace DravGame;

/// <summary>Monster generator that replaces all missing monsters at once, at listed times of the match.</summary>
public partial class FixedTimeMonsterGenerator : MonsterGenerator
{
    /// <summary>Times at which monsters appear, in seconds from the start of the match.</summary>
    public int[] FixedTimes = [];

    readonly List<long> fixedTimeTickList = [];
    bool isLastShowMessage;

    public override GeneratorType GetGeneratorType() => GeneratorType.FixedTime;

    public override void Init(BattleEngine engine)
    {
        base.Init(engine);
        InitializeFixedTimeList(engine.Dt);
    }

    public void InitializeFixedTimeList(VFixedPoint dt)
    {
        if (fixedTimeTickList.Count == FixedTimes.Length) return;
        fixedTimeTickList.Clear();
        foreach (int time in FixedTimes) fixedTimeTickList.Add(TicksOf(dt, time));
    }

    public bool CheckIsFixedTime(long tick) => fixedTimeTickList.Contains(tick);

    /// <summary>Returns the ticks until monsters appear at the next listed time; -1 when there is none.</summary>
    public long GetNextSpawnTickCount(long tick)
    {
        for (int i = 0; i < fixedTimeTickList.Count; i++)
        {
            if (fixedTimeTickList[i] > tick) return fixedTimeTickList[i] - tick;
        }
        return -1;
    }

    /// <summary>Returns the seconds until the next spawn, for the small map; below 0 when there is none.</summary>
    public float GetNextSpawnTimes() =>
        BattleEngine.Current is { } engine ? (engine.Dt * (int)GetNextSpawnTickCount(engine.Ticks)).ToFloat : -1;

    protected override void Generate(BattleEngine engine)
    {
        HandleGenerateMessage(engine);
        if (!CheckIsFixedTime(engine.Ticks) || GetMonsterInfo(Now(engine)) is not { } info) return;
        int missing = MaxCount - MonsterList.Count;
        if (missing < 1) return;
        CalculteSpawnPos(engine, VFixedPoint.Zero);
        for (int i = 0; i < missing; i++) SpawnListed(engine, info);
        SpawnFlag = false;
    }

    /// <summary>Announces each spawn once, when it is near and the generator is not full.</summary>
    protected override void HandleGenerateMessage(BattleEngine engine)
    {
        long wait = IsShowTip && MonsterList.Count < MaxCount ? GetNextSpawnTickCount(engine.Ticks) : -1;
        bool isNear = wait > 0 && engine.Dt * (int)wait < VFixedPoint.Create(PresetTime);
        if (isNear && !isLastShowMessage) Announce(engine, wait);
        isLastShowMessage = isNear;
    }
}
