using System;

namespace DravGame;

/// <summary>
/// Two camps fight for one point. It opens after a while; a camp that has taken it must hold it until its control is
/// complete. When the time is up there is always extra time, after which the leader wins.
/// </summary>
[ModeName("Occupy")]
public partial class OccupyMode : TwoCampMode, IOccupyProgressReceiver
{
    /// <summary>What happens at the point.</summary>
    public enum OccupyModeStageType { Start, Active, Occupy, Control, End }

    const int MaxCamps = 8;

    /// <summary>By camp number.</summary>
    readonly VFixedPoint[] campControlProgress = new VFixedPoint[MaxCamps];

    public override void OnInit(BattleEngine engine)
    {
        base.OnInit(engine);
        PlacePoint(engine);
        this.CallSafely(static mode => mode.ShowPoint());
    }

    public override void OnTick(VFixedPoint dt)
    {
        if (Engine is not { State: BattleEngine.EState.Running, RunWithScene: true }) return;
        TickPoint(dt);
        AdvanceMatchStage();
        this.CallSafely(static mode => mode.UpdatePoint());
    }

    public override bool CheckShouldBattleEnd()
    {
        if (mMatchStage == MatchStage.OvertimeFinish)
        {
            if (campControlProgress[1] == campControlProgress[2]) FinishByLead(ResultReason.MoreControl);
            else Finish(campControlProgress[1] > campControlProgress[2] ? 1 : 2, ResultReason.MoreControl);
            return true;
        }
        for (int camp = 0; mMatchStage != MatchStage.End && camp < MaxCamps; camp++)
        {
            if (campControlProgress[camp] >= OccupyConfig.MaxControlProgress) Finish(camp, ResultReason.PointHeld);
        }
        return mMatchStage == MatchStage.End;
    }

    public override VInt3? Goal => AreaPosition;
    public override VInt3? GoalOf(Character hero) => null;

    /// <summary>How much of the control the camp has, in percent.</summary>
    public override string ScoreOf(int camp) => $"{PercentOf(Control(camp))}%";

    /// <summary>Cut, not rounded: a hundred says that the control is complete.</summary>
    public static int PercentOf(float control) => Math.Clamp((int)(control * 100 + 0.0005f), 0, 100);

    public override void OnDestroy()
    {
        base.OnDestroy();
        this.CallSafely(static mode => mode.StopSounds());
    }

    /// <summary>The area reports them, but this mode looks for itself.</summary>
    public virtual void OnHeroIsOccupying(Character character) { }

    public VFixedPoint GetControlProgress(int camp)
    {
        MDebug.CheckRange(camp, 0, MaxCamps - 1);
        return (uint)camp < MaxCamps ? campControlProgress[camp] : VFixedPoint.Zero;
    }

    protected override int WholeScore(int camp) => (int)campControlProgress[camp].ToInt;
}
