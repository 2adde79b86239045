using System.Collections.Generic;

namespace DravGame;

/// <summary>The cargo for which the camps fight: it waits, falls onto its spot, is taken there, and then appears at the next spot.</summary>
public sealed partial class OccupyDot : CircleTest
{
    readonly HourGlassOccupyMode mapScript;
    readonly HourGlassConfig config;
    readonly PresentHeroes heroes;
    CampType campStatusInAreaPoint;
    int spotIndex;

    OccupyDot(BattleEngine engine, HourGlassOccupyMode mode, HourGlassConfig config)
    {
        (Engine, mapScript, this.config) = (engine, mode, config);
        heroes = new PresentHeroes(engine, IsInArea);
        ResetSpot(0);
    }

    public DotState FallState { get; private set; }

    /// <summary>Seconds until the cargo's present wait or fall ends.</summary>
    public VFixedPoint ProduceInterval { get; private set; }

    public SpotInfo CurrentSpotInfo { get; private set; } = null!;

    /// <summary>Landing position of the cargo.</summary>
    public VInt3 DesPos { get; private set; }

    public VFixedPoint FallSpeed { get; private set; }
    public OccupyProgress ProgressInfo { get; } = new();

    /// <summary>The camps that stand at the cargo.</summary>
    public CampType CampStatusInAreaPoint
    {
        get => campStatusInAreaPoint;
        private set
        {
            if (campStatusInAreaPoint == value) return;
            campStatusInAreaPoint = value;
            BattleEvents.CampChangeInArea.Trigger();
        }
    }

    public static OccupyDot CreateOccupyDot(BattleEngine engine, HourGlassOccupyMode mode, HourGlassConfig config)
    {
        var dot = new OccupyDot(engine, mode, config);
        dot.CallSafely(static dot => dot.Show());
        return dot;
    }

    /// <summary>Updates the cargo. Called once a logic frame.</summary>
    public void Tick(VFixedPoint dt)
    {
        StateTick(dt);
        this.CallSafely(static dot => dot.UpdateProgressUi());
    }

    /// <summary>Returns the seconds until the cargo lies on the ground.</summary>
    public VFixedPoint GetRemainTime() => FallState switch
    {
        DotState.Waiting => ProduceInterval + CurrentSpotInfo.Duration,
        DotState.Falling => ProduceInterval,
        _ => VFixedPoint.Zero,
    };

    public int GetCampCount(CampType camp) => heroes.CountOf((int)camp);
    public List<Character> GetCampPlayersInArea(CampType camp) => heroes.Of(camp);

    /// <summary>True for a living hero who stands at the cargo.</summary>
    public bool IsInArea(Character player) => player.Alive && CurrentSpotInfo.SharpInfo.Holds(player.Position, Pos, CurrentSpotInfo.Placement);

    /// <summary>True when the camp has taken less cargo than the other one.</summary>
    public bool IsInferior(CampType camp) =>
        camp == CampType.Camp1 ? mapScript.Camp1Score < mapScript.Camp2Score : mapScript.Camp2Score < mapScript.Camp1Score;

    /// <summary>Returns the points for each hero who has helped to take the cargo. The fewer heroes, the more points each.</summary>
    public static int CalcScore(int players) => 110 - 10 * players;

    public override void PlayerTest(VFixedPoint dt)
    {
        heroes.Count();
        CampStatusInAreaPoint = heroes.Camps;
        ProgressInfo.UpdateProgress(GetProgressSpeed(CampStatusInAreaPoint, ProgressInfo.Camp) * dt, CampStatusInAreaPoint);
        if (ProgressInfo.Progress >= VFixedPoint.One) OnProgressFinish(CampStatusInAreaPoint);
    }

    void StateTick(VFixedPoint dt)
    {
        ProduceInterval -= dt;
        switch (FallState)
        {
            case DotState.Waiting when ProduceInterval <= VFixedPoint.Zero:
                (FallState, ProduceInterval) = (DotState.Falling, CurrentSpotInfo.Duration);
                break;
            case DotState.Falling:
                Pos = Pos.SetV3Y(FMath.Max(DesPos.y, Pos.y - FallSpeed * dt));
                if (ProduceInterval <= VFixedPoint.Zero) (FallState, ProduceInterval) = (DotState.Falled, VFixedPoint.Zero);
                break;
            case DotState.Falled:
                PlayerTest(dt);
                break;
        }
    }

    /// <summary>Returns by how much the progress in taking the cargo changes per second; below 0 when progress is lost.</summary>
    VFixedPoint GetProgressSpeed(CampType current, CampType owner)
    {
        bool isExtraTime = mapScript.IsNormalTimeOver(), isOwn = owner == CampType.None || owner == current;
        if (current == CampType.Both || current == owner && owner == CampType.None) return VFixedPoint.Zero;
        VFixedPoint speed = current == CampType.None ? config.GetSpeed(false, false, 1, isExtraTime)
            : config.GetSpeed(IsInferior(current), isOwn, GetCampCount(current), isExtraTime);
        return isOwn ? speed : -speed;
    }

    void OnProgressFinish(CampType winCamp)
    {
        BattleEvents.OccupyDotDisapper.Trigger();
        Score(winCamp);
        ResetSpot(spotIndex + 1);
        ProgressInfo.Reset();
    }

    void Score(CampType winCamp)
    {
        this.CallSafely(static (dot, camp) => dot.LightBarrel(camp), winCamp);
        if (winCamp == CampType.Camp1) mapScript.Camp1Score++;
        else mapScript.Camp2Score++;
        List<Character> takers = GetCampPlayersInArea(winCamp);
        BattleEvents.TeamBattleOccupyScoreChange.Trigger(takers, CalcScore(GetCampCount(winCamp)), winCamp);
        this.CallSafely(static (dot, takers, camp) => dot.Praise(takers, camp), takers, winCamp);
    }

    /// <summary>Places the cargo above the landing place with this index, where it waits to fall. Does nothing after the last landing place.</summary>
    void ResetSpot(int index)
    {
        if (index >= config.SpotInfos.Count) return;
        CurrentSpotInfo.CallSafely(static spot => spot.UpdateImg(0, 0, 1));
        spotIndex = index;
        CurrentSpotInfo = config.SpotInfos[index];
        FallSpeed = CurrentSpotInfo.FallSpeed;
        DesPos = new VInt3(CurrentSpotInfo.Placement.Position);
        Pos = DesPos + VInt3.up * (FallSpeed * CurrentSpotInfo.Duration);
        (FallState, ProduceInterval) = (DotState.Waiting, mapScript.InitInterval);
        CampStatusInAreaPoint = CampType.None;
        BattleEvents.NewOccupyDotReset.Trigger();
    }
}
