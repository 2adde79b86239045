using System;

namespace DravGame;

/// <summary>
/// Mode in which cargo falls at changing places. The camp that takes the cargo scores, and enough cargo wins. In extra time the
/// next cargo decides.
/// </summary>
[ModeName("HourGlassOccupyMode")]
public sealed partial class HourGlassOccupyMode : TwoCampMode
{
    HourGlassConfig config = null!;

    /// <summary>The cargo for which the camps fight; null on a map that has no place for it.</summary>
    public OccupyDot? CurrentDot { get; private set; }

    /// <summary>Number of cargoes that camp 1 has taken.</summary>
    public int Camp1Score { get; set; }
    /// <summary>Number of cargoes that camp 2 has taken.</summary>
    public int Camp2Score { get; set; }

    public int WinerNeedScore => config.WinScore;
    public bool IsScoreEqual => Camp1Score == Camp2Score;

    /// <summary>Seconds until the next cargo falls.</summary>
    public VFixedPoint InitInterval => config.GetInterval(Math.Max(Camp1Score, Camp2Score));

    public override void OnInit(BattleEngine engine)
    {
        base.OnInit(engine);
        config = engine.Scene.MapData?.Object.Get<HourGlassConfig>() ?? new SceneObject("Cargo").Add<HourGlassConfig>();
        if (config.SpotInfos.Count == 0) MDebug.LogError($"{SceneFile} has no HourGlassConfig with spotInfos, where cargo could fall");
        else CurrentDot = OccupyDot.CreateOccupyDot(engine, this, config);
        this.CallSafely(static mode => mode.InitBarrels());
    }

    public override void OnTick(VFixedPoint dt)
    {
        CurrentDot?.Tick(dt);
        AdvanceMatchStage();
    }

    public override bool CheckShouldBattleEnd()
    {
        int ahead = Math.Sign(Camp1Score - Camp2Score);
        switch (mMatchStage)
        {
            case MatchStage.Normal when Math.Max(Camp1Score, Camp2Score) >= WinerNeedScore:
                Finish(Camp1Score >= WinerNeedScore ? 1 : 2, ResultReason.EnoughCargo);
                break;
            case MatchStage.NormalFinish or MatchStage.Overtime when ahead != 0:
                Finish(ahead > 0 ? 1 : 2, ResultReason.MoreCargo);
                break;
            case MatchStage.OvertimeFinish:
                FinishByLead(ResultReason.MoreCargo);
                break;
        }
        return mMatchStage == MatchStage.End;
    }

    public override void Finish(int camp)
    {
        base.Finish(camp);
        BattleEvents.HourGlassFinish.Trigger();
    }

    /// <summary>Landing position of the next cargo, which all players see on the map.</summary>
    public override VInt3? Goal => CurrentDot?.DesPos;

    public override string ScoreOf(int camp) => WholeScore(camp).ToString();

    public CampType GetOccupyCamp() => CurrentDot?.CampStatusInAreaPoint ?? CampType.None;

    /// <summary>Returns the seconds until the cargo lies on the ground.</summary>
    public VFixedPoint GetRemainTime() => CurrentDot?.GetRemainTime() ?? VFixedPoint.Zero;

    protected override int WholeScore(int camp) => camp == 1 ? Camp1Score : Camp2Score;
}
