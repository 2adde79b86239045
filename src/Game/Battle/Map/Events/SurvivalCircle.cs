using System.Collections.Generic;

namespace DravGame;

/// <summary>
/// The safe circle of a survival match. Each stage holds its circle for a while, then shrinks it to that of the next stage, which lies inside. Characters
/// outside the circle have two damaging buffs.
/// </summary>
public sealed partial class SurvivalCircle : BaseMapEvent
{
    /// <summary>Settings for one stage of the safe circle, from the scene or the map's record. Times are in seconds.</summary>
    public struct CircleInfo
    {
        public float Radius, HoldTime, ReduceTime;

        /// <summary>Damage of each hit on characters outside the safe circle, in percent of their full health.</summary>
        public float DamagePercent;

        public int GodFireIndex;
    }

    /// <summary>One stage of the safe circle, as placed for this match.</summary>
    public sealed class InnerCircleInfo
    {
        public VInt3 Centre;
        public VFixedPoint Radius, DamagePercent;

        /// <summary>Match time at which the safe circle begins to shrink, in seconds.</summary>
        public VFixedPoint HoldTime;

        /// <summary>Match time at which the safe circle stops shrinking, in seconds.</summary>
        public VFixedPoint ReduceTime;

        public int GodFireIndex;
    }

    public const int OutCircleId = 25, OutCircleId2 = 228;
    const int FewestStages = 3;

    /// <summary>Match time at which the first stage of the safe circle begins, in seconds.</summary>
    public float StartTime;

    /// <summary>Centre of the first safe circle.</summary>
    public Placement? Orginal;

    /// <summary>Possible centres of the last safe circle but one.</summary>
    public Placement?[] LastButOnes = [];

    /// <summary>Stages of the safe circle, the largest first.</summary>
    public CircleInfo[] Infos = [];

    public int OutCircleBuffId = OutCircleId, OutCircleBuffId2 = OutCircleId2;

    /// <summary>Radius of the ring that shows the safe circle, in units of the world at scale 1.</summary>
    public float ModelBaseRadius = 14;

    readonly List<InnerCircleInfo> innerInfoList = [];
    BattleEngine engine = null!;
    VFixedPoint startTime;

    public bool IsActive { get; private set; }
    public int Stage { get; private set; }

    /// <summary>0 while the safe circle holds, 1 while it shrinks.</summary>
    public int SubStage { get; private set; }

    /// <summary>Seconds since the safe circle last began to hold or to shrink.</summary>
    public VFixedPoint SubStageContinuedTime { get; private set; }

    /// <summary>Seconds until the safe circle stops holding or shrinking.</summary>
    public VFixedPoint SubStageLeftTime { get; private set; }

    public VInt3 Centre { get; private set; }
    public VFixedPoint Radius { get; private set; }
    public VFixedPoint DamagePercent { get; private set; }

    /// <summary>Centre of the next safe circle; zero in the last stage.</summary>
    public VInt3 NextCentre => Next?.Centre ?? VInt3.zero;
    public VFixedPoint NextRadius => Next?.Radius ?? VFixedPoint.Zero;
    public VInt3 GetCurToNextDir => Next is { } next ? next.Centre - Centre : VInt3.zero;

    /// <summary>
    /// Index in <see cref="GodFire.Infos"/> of the settings for wandering fires during the current stage of the safe circle; -1 before the circles are placed.
    /// </summary>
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

    /// <summary>Starts the safe circle again at another match time, with all its stages placed anew.</summary>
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

    /// <param name="curTime">Match time in seconds.</param>
    /// <param name="subStageRemainTime">Despite its name, the seconds since the safe circle last began to hold or to shrink.</param>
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

    /// <summary>Returns the safe circle at a match time. While it shrinks at that time: the circle to which it shrinks.</summary>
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
