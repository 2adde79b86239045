using System;

namespace DravGame;

/// <summary>
/// Mode in which two camps fight for one capture point, which opens after a while. A camp that has captured the point must hold it until its control is
/// complete. When the time is up there is always extra time, after which the leader wins.
/// </summary>
[ModeName("Occupy")]
public partial class OccupyMode : TwoCampMode, IOccupyProgressReceiver
{
    /// <summary>Stages of the capture point for which the camps fight.</summary>
    public enum OccupyModeStageType { Start, Active, Occupy, Control, End }

    const int MaxCamps = 8;

    /// <summary>Points of control over the capture point that each camp has gained, by camp number.</summary>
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

    /// <summary>Returns the camp's control of the capture point in percent.</summary>
    public override string ScoreOf(int camp) => $"{PercentOf(Control(camp))}%";

    /// <summary>Converts a camp's control of the capture point to percent. Rounds down, so that 100 appears only when the control is complete.</summary>
    public static int PercentOf(float control) => Math.Clamp((int)(control * 100 + 0.0005f), 0, 100);

    public override void OnDestroy()
    {
        base.OnDestroy();
        this.CallSafely(static mode => mode.StopSounds());
    }

    /// <summary>Does nothing, since this mode looks for the heroes at the capture point itself.</summary>
    public virtual void OnHeroIsOccupying(Character character) { }

    public VFixedPoint GetControlProgress(int camp)
    {
        MDebug.CheckRange(camp, 0, MaxCamps - 1);
        return (uint)camp < MaxCamps ? campControlProgress[camp] : VFixedPoint.Zero;
    }

    protected override int WholeScore(int camp) => (int)campControlProgress[camp].ToInt;
}
