using System.Collections.Generic;

namespace DravGame;

/// <summary>
/// Monster generator that drops monsters from the sky into the safe circle, as it will be when they land. Each spawn point of the map is used once; after that
/// monsters land anywhere in the circle.
/// </summary>
public sealed partial class SurvivalMonsterGenerator : FixedTimeMonsterGenerator
{
    /// <summary>Attempts to find a random landing place once the map's spawn points are used up.</summary>
    const int MostTries = 10;

    /// <summary>Seconds before a monster's landing at which the place is shown.</summary>
    public float PreReadyTime;

    /// <summary>Seconds before a monster's landing at which its fall from the sky is shown.</summary>
    public float PreGenerateTime;

    readonly List<int> backupSpawnIndices = [];
    VFixedPoint preMessageTime, preReadyTime, preGenerateTime;
    bool isLastPreMessage, isLastPreReady, isLastPreGenerate;
    SurvivalCircle? circle;

    public override GeneratorType GetGeneratorType() => GeneratorType.Survival;

    public override void Init(BattleEngine engine)
    {
        base.Init(engine);
        isLastPreMessage = isLastPreReady = isLastPreGenerate = false;
        (preMessageTime, preReadyTime, preGenerateTime) =
            (VFixedPoint.Create(PresetTime), VFixedPoint.Create(PreReadyTime), VFixedPoint.Create(PreGenerateTime));
        backupSpawnIndices.Clear();
        for (int i = 0; i < SpawnTrans?.Length; i++)
        {
            if (SpawnTrans[i].Live() is not null) backupSpawnIndices.Add(i);
        }
        InitCircle();
        BattleEvents.InBattleSurvivalCircleCreate.Register(OnSurvivalCircleCreate);
    }

    public override void OnDestroy()
    {
        base.OnDestroy();
        BattleEvents.InBattleSurvivalCircleCreate.Unregister(OnSurvivalCircleCreate);
    }

    public void InitCircle() => circle ??= MapDataHolder.Instance.Live()?.GetMapEvent<SurvivalCircle>(EventType.SurvivalCircle);

    /// <summary>Chooses the place of the next landing. Announcement, preview and landing all use the same place.</summary>
    public override void CalculteSpawnPos(BattleEngine engine, VFixedPoint delayTime)
    {
        if (circle is null)
        {
            base.CalculteSpawnPos(engine, delayTime);
            return;
        }
        if (SpawnFlag) return;
        circle.GetCircleInfoTime(Now(engine) + delayTime, out VInt3 centre, out VFixedPoint radius);
        for (int i = backupSpawnIndices.Count - 1; i >= 0; i--)
        {
            if (SpawnTrans[backupSpawnIndices[i]].Live() is not { } point || !FMath.IsPointInCircle(new VInt3(point.Position), centre, radius))
                backupSpawnIndices.RemoveAt(i);
        }
        if (backupSpawnIndices.Count == 0) LandAnywhere(engine, centre, radius);
        else
        {
            int drawn = engine.RandomGenerator.Range(0, backupSpawnIndices.Count);
            SpawnAt(SpawnTrans[backupSpawnIndices[drawn]]!);
            backupSpawnIndices.RemoveAt(drawn);
        }
        SpawnFlag = true;
    }

    /// <summary>Spawns monsters at the listed times, however many of the earlier ones still live.</summary>
    protected override void Generate(BattleEngine engine)
    {
        HandleGenerateMessage(engine);
        if (!CheckIsFixedTime(engine.Ticks) || GetMonsterInfo(Now(engine)) is not { } info) return;
        if (MaxCount > 0)
        {
            CalculteSpawnPos(engine, VFixedPoint.Zero);
            for (int i = 0; i < MaxCount; i++) SpawnListed(engine, info);
            SpawnFlag = false;
        }
        this.CallSafely(static landing => landing.EndPreview());
    }

    /// <summary>Announces each landing of monsters, and shows first its place and then the fall from the sky, each once.</summary>
    protected override void HandleGenerateMessage(BattleEngine engine)
    {
        long wait = MaxCount > 0 ? GetNextSpawnTickCount(engine.Ticks) : 0;
        if (wait > 0)
        {
            VFixedPoint left = engine.Dt * (int)wait;
            if (IsDue(left, preMessageTime, ref isLastPreMessage)) Announce(engine, wait);
            if (IsDue(left, preReadyTime, ref isLastPreReady))
            {
                CalculteSpawnPos(engine, left);
                this.CallSafely(static landing => landing.ShowPreview());
            }
            if (IsDue(left, preGenerateTime, ref isLastPreGenerate)) this.CallSafely(static landing => landing.ShowDrop());
        }
        if (CheckIsFixedTime(engine.Ticks)) isLastPreMessage = isLastPreReady = isLastPreGenerate = false;
    }

    static bool IsDue(VFixedPoint left, VFixedPoint lead, ref bool isDone)
    {
        if (isDone || left >= lead) return false;
        return isDone = true;
    }

    void LandAnywhere(BattleEngine engine, VInt3 centre, VFixedPoint radius)
    {
        for (int i = 0; i < MostTries; i++)
        {
            VInt3 point = FMath.GetRandomPointInCircle(engine, centre, radius);
            if (!BlockSmarter.IsInMapRange(point)) continue;
            (SpawnPos, SpawnForward) = (BlockSmarter.GetWalkablePosNearby(point), VInt3.forward);
            return;
        }
    }

    void OnSurvivalCircleCreate(SurvivalCircle circle) => InitCircle();
}
