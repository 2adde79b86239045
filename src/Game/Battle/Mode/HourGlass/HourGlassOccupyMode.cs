namespace DravGame;

/// <summary>
/// Cargo falls now here, now there. The camp that takes it where it lies scores, and enough cargo wins. In extra time the
/// next one decides.
/// </summary>
[ModeName("HourGlassOccupyMode")]
public sealed partial class HourGlassOccupyMode : TwoCampMode
{
    HourGlassConfig mConfig = null!;

    /// <summary>None on a map that names no place for it.</summary>
    public OccupyDot? CurrentDot { get; private set; }

    // How much cargo each camp has taken.
    public int Camp1Score { get; set; }
    public int Camp2Score { get; set; }

    public int WinerNeedScore => mConfig.WinScore;
    public bool IsScoreEqual => Camp1Score == Camp2Score;

    /// <summary>Seconds until the next one falls.</summary>
    public VFixedPoint InitInterval => mConfig.GetInterval(System.Math.Max(Camp1Score, Camp2Score));

    public override void OnInit(BattleEngine engine)
    {
        base.OnInit(engine);
        mConfig = engine.Scene.MapData?.Object.Get<HourGlassConfig>() ?? new SceneObject("Cargo").Add<HourGlassConfig>();
        if (mConfig.SpotInfos.Count == 0) MDebug.LogError("The map has no place where cargo could fall");
        else CurrentDot = OccupyDot.CreateOccupyDot(engine, this, mConfig);
        InitBarrels();
    }

    public override void OnTick(VFixedPoint dt)
    {
        CurrentDot?.Tick(dt);
        AdvanceMatchStage();
    }

    public override bool CheckShouldBattleEnd()
    {
        int winner = mMatchStage switch
        {
            MatchStage.Normal => Camp1Score >= WinerNeedScore ? 1 : Camp2Score >= WinerNeedScore ? 2 : 0,
            MatchStage.NormalFinish or MatchStage.Overtime => Camp1Score > Camp2Score ? 1 : Camp1Score < Camp2Score ? 2 : 0,
            MatchStage.OvertimeFinish => Leader(),
            _ => 0,
        };
        if (winner != 0) Finish(winner);
        return mMatchStage == MatchStage.End;
    }

    public override void Finish(int camp)
    {
        base.Finish(camp);
        BattleEvents.HourGlassFinish.Trigger();
    }

    public override string ScoreOf(int camp) => WholeScore(camp).ToString();

    public CampType GetOccupyCamp() => CurrentDot?.CampStatusInAreaPoint ?? CampType.None;

    /// <summary>Seconds until the cargo lies on the ground.</summary>
    public VFixedPoint GetRemainTime() => CurrentDot?.GetRemainTime() ?? VFixedPoint.Zero;

    protected override int WholeScore(int camp) => camp == 1 ? Camp1Score : Camp2Score;
}
