using System.Collections.Generic;

namespace DravGame;

/// <summary>
/// The safe ground of a survival match. Each stage holds its circle for a while and then shrinks to that of the next stage,
/// which lies inside it. Whoever is outside carries two buffs that hurt.
/// </summary>
public sealed partial class SurvivalCircle : BaseMapEvent
{
    /// <summary>One stage, as the scene or the map's record has it. Times are seconds.</summary>
    public struct CircleInfo
    {
        public float Radius, HoldTime, ReduceTime;

        /// <summary>Of the maximum health, at each interval of the buffs.</summary>
        public float DamagePercent;

        public int GodFireIndex;
    }

    /// <summary>A stage as it is laid out for this match.</summary>
    public sealed class InnerCircleInfo
    {
        public VInt3 Centre;
        public VFixedPoint Radius, DamagePercent;

        /// <summary>Match times at which the circle stops holding, and at which it stops shrinking.</summary>
        public VFixedPoint HoldTime, ReduceTime;

        public int GodFireIndex;
    }

    public const int OutCircleId = 25, OutCircleId2 = 228;
    const int FewestStages = 3;

    /// <summary>Seconds from the start of the match.</summary>
    public float StartTime;

    /// <summary>Middle of the first circle.</summary>
    public Placement? Orginal;

    /// <summary>One of them is the middle of the last circle but one.</summary>
    public Placement?[] LastButOnes = [];

    /// <summary>The largest first.</summary>
    public CircleInfo[] Infos = [];

    public int OutCircleBuffId = OutCircleId, OutCircleBuffId2 = OutCircleId2;

    /// <summary>Radius of the visible ring at scale 1.</summary>
    public float ModelBaseRadius = 14;

    readonly List<InnerCircleInfo> innerInfoList = [];
    BattleEngine engine = null!;
    VFixedPoint startTime;

    public bool IsActive { get; private set; }
    public int Stage { get; private set; }

    /// <summary>0 while it holds, 1 while it shrinks.</summary>
    public int SubStage { get; private set; }

    /// <summary>Seconds spent in it, and left of it.</summary>
    public VFixedPoint SubStageContinuedTime { get; private set; }
    public VFixedPoint SubStageLeftTime { get; private set; }

    public VInt3 Centre { get; private set; }
    public VFixedPoint Radius { get; private set; }
    public VFixedPoint DamagePercent { get; private set; }

    /// <summary>Centre of the next circle; zero in the last stage.</summary>
    public VInt3 NextCentre => Next?.Centre ?? VInt3.zero;
    public VFixedPoint NextRadius => Next?.Radius ?? VFixedPoint.Zero;
    public VInt3 GetCurToNextDir => Next is { } next ? next.Centre - Centre : VInt3.zero;

    /// <summary>-1 before the circle is laid out.</summary>
    public int GodFireIndex => Stage < innerInfoList.Count ? innerInfoList[Stage].GodFireIndex : -1;

    InnerCircleInfo? Next => IsLastStage() ? null : innerInfoList[Stage + 1];

    public bool IsLastStage() => Stage >= innerInfoList.Count - 1;

    public override EventType GetEventType() => EventType.SurvivalCircle;

    public override void Init(BattleEngine engine)
    {
        this.engine = engine;
        if (Orginal.Live() is not { } origin)
        {
            MDebug.LogError("Must have an original position!!");
            return;
        }
        if (LastButOnes is not { Length: > 0 }) MDebug.LogError("Must have one more last but one position!!");
        if (Infos.Length < FewestStages)
        {
            MDebug.LogError("Circle info must more than three");
            return;
        }
        startTime = VFixedPoint.Create(StartTime);
        LayOut(new VInt3(origin.Position));
        SetTimes();
        (IsActive, Stage, SubStage) = (false, 0, 0);
        SubStageContinuedTime = SubStageLeftTime = DamagePercent = VFixedPoint.Zero;
        (Centre, Radius) = (innerInfoList[0].Centre, innerInfoList[0].Radius);
        this.CallSafely(static circle => circle.FindModel());
        BattleEvents.InBattleSurvivalCircleCreate.Trigger(this);
    }

    /// <summary>Begins anew, with other circles.</summary>
    public void ResetStartTime(float startTime)
    {
        StartTime = startTime;
        Init(engine);
    }

    public override void Tick(VFixedPoint dt)
    {
        if (innerInfoList.Count == 0) return;
        VFixedPoint now = dt * engine.Ticks;
        bool isActive = now >= startTime;
        if (isActive != IsActive)
        {
            BattleEvents.InBattleGenerateGoldFire.Trigger();
            IsActive = isActive;
        }
        if (!isActive) return;
        Advance(now);
        this.CallSafely(static circle => circle.ShowModel());
        ApplyBuffs();
    }

    /// <param name="curTime">Seconds of the match.</param>
    /// <param name="subStageRemainTime">Seconds that are over of the sub-stage.</param>
    public void CheckCurrentStage(VFixedPoint curTime, out int stage, out int subStage, out VFixedPoint subStageRemainTime,
        out VFixedPoint subStageLeftTime, out VFixedPoint reduceRate)
    {
        (subStage, reduceRate) = (0, VFixedPoint.Zero);
        VFixedPoint begin = VFixedPoint.Zero;
        for (stage = 0; stage < innerInfoList.Count; stage++)
        {
            InnerCircleInfo info = innerInfoList[stage];
            if (curTime < info.HoldTime)
            {
                (subStageRemainTime, subStageLeftTime) = (curTime - begin, info.HoldTime - curTime);
                return;
            }
            if (curTime < info.ReduceTime)
            {
                (subStage, subStageRemainTime, subStageLeftTime) = (1, curTime - info.HoldTime, info.ReduceTime - curTime);
                reduceRate = (curTime - info.HoldTime) / (info.ReduceTime - info.HoldTime);
                return;
            }
            begin = info.ReduceTime;
        }
        stage--;
        subStageRemainTime = subStageLeftTime = VFixedPoint.Zero;
    }

    /// <summary>The circle that holds at that time, or to which it is shrinking then.</summary>
    public void GetCircleInfoTime(VFixedPoint time, out VInt3 centre, out VFixedPoint radius)
    {
        (centre, radius) = (Centre, Radius);
        if (innerInfoList.Count == 0) return;
        CheckCurrentStage(time, out int stage, out int subStage, out _, out _, out _);
        if (subStage != 0 && ++stage >= innerInfoList.Count) return;
        (centre, radius) = (innerInfoList[stage].Centre, innerInfoList[stage].Radius);
    }

    void Advance(VFixedPoint now)
    {
        int before = Stage;
        CheckCurrentStage(now, out int stage, out int subStage, out VFixedPoint passed, out VFixedPoint left, out VFixedPoint rate);
        (Stage, SubStage, SubStageContinuedTime, SubStageLeftTime) = (stage, subStage, passed, left);
        if (stage != before) BattleEvents.InBattleGenerateGoldFire.Trigger();
        InnerCircleInfo current = innerInfoList[stage];
        if (subStage == 0) (Centre, Radius) = (current.Centre, current.Radius);
        else if (Next is { } next)
            (Centre, Radius) = (VInt3.Lerp(current.Centre, next.Centre, rate), FMath.Lerp(current.Radius, next.Radius, rate));
        DamagePercent = current.DamagePercent;
    }

    void ApplyBuffs()
    {
        foreach (Character character in engine.GetCharacters(CharacterType.All))
        {
            if (character.Type == CharacterType.Monster || !character.Alive) continue;
            if (FMath.IsPointInCircle(character.Position, Centre, Radius))
            {
                engine.BuffMgr.RemoveBuff(character, OutCircleBuffId);
                engine.BuffMgr.RemoveBuff(character, OutCircleBuffId2);
                continue;
            }
            engine.BuffMgr.AddBuff(null, character, OutCircleBuffId, 0, false);
            engine.BuffMgr.AddBuff(null, character, OutCircleBuffId2, 0, false);
            if (character.IsMainChar) this.CallSafely(static circle => circle.ShowTipOnce());
        }
    }
}
