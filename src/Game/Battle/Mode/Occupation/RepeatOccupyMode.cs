using System;

namespace DravGame;

/// <summary>
/// Mode in which areas open one after another. A camp that is alone in an area captures it bit by bit, and the first camp with enough
/// areas wins.
/// </summary>
[ModeName("RepeatOccupy")]
public sealed partial class RepeatOccupyMode : BaseMapScript, IOccupyProgressReceiver
{
    enum EState { Waiting, Occupy }

    const int MaxCamps = 32;

    /// <summary>Number of areas that each camp has captured.</summary>
    public readonly int[] SeizeTimesPerCamp = new int[MaxCamps];

    /// <summary>Number of heroes of each camp who have stood in the open area since the last tick.</summary>
    readonly int[] OccupyingCountPerCamp = new int[MaxCamps];

    RepeatOccupyModeDataHolder repeatOccupyModeDataHolder = null!;
    EState state;
    VFixedPoint waitingCountdown, progress;

    /// <summary>Camp that has captured a part of the open area; 0 for none.</summary>
    int campHavingProgress;

    public int CurrentPeriodIndex;

    PeriodData Period => repeatOccupyModeDataHolder.GetPeriodData(CurrentPeriodIndex);

    public override void OnInit(BattleEngine engine)
    {
        base.OnInit(engine);
        repeatOccupyModeDataHolder = engine.Scene.MapData?.Object.Get<RepeatOccupyModeDataHolder>()
            ?? new SceneObject("Areas").Add<RepeatOccupyModeDataHolder>();
        this.CallSafely(static mode => mode.PrepareGauge());
        if (repeatOccupyModeDataHolder.PeriodDataList.Length == 0)
        {
            waitingCountdown = VFixedPoint.MaxValue;
            MDebug.LogError("占领模式不能一个占领周期都没有");
            return;
        }
        foreach (PeriodData period in repeatOccupyModeDataHolder.PeriodDataList) SwitchArea(period, false);
        waitingCountdown = VFixedPoint.Create(Period.WaitDuration);
    }

    public void OnHeroIsOccupying(Character character)
    {
        if ((uint)character.Camp < MaxCamps) OccupyingCountPerCamp[character.Camp]++;
    }

    public override void OnTick(VFixedPoint dt)
    {
        if (state == EState.Waiting && (waitingCountdown -= dt) < VFixedPoint.Zero) Open();
        if (state == EState.Occupy && LoneCamp() is > 0 and int camp) Take(camp, Period.SpeedOf(OccupyingCountPerCamp[camp]) * Engine.Dt);
        if (state == EState.Occupy) this.CallSafely(static mode => mode.UpdateGauge(mode.progress.ToFloat / mode.Period.MaxProgress));
        Array.Clear(OccupyingCountPerCamp);
    }

    public override bool CheckShouldBattleEnd()
    {
        for (int camp = 1; camp <= 2 && WinnerCamp == 0; camp++)
        {
            if (SeizeTimesPerCamp[camp] > 0 && SeizeTimesPerCamp[camp] >= repeatOccupyModeDataHolder.WinCount)
                (WinnerCamp, Reason) = (camp, ResultReason.EnoughLandings);
        }
        return WinnerCamp != 0;
    }

    /// <summary>Position of the area to capture that is open or opens next.</summary>
    public override VInt3? Goal =>
        repeatOccupyModeDataHolder.PeriodDataList.Length > 0 && Period.OccupyArea.Live() is { } area ? new VInt3(area.Position) : null;

    public override string? ScoreOf(int camp) => SeizeTimesPerCamp[camp].ToString();

    void Open()
    {
        (state, campHavingProgress, progress) = (EState.Occupy, 0, VFixedPoint.Zero);
        SwitchArea(Period, true);
        this.CallSafely(static mode => mode.ShowGauge());
    }

    /// <summary>Returns the only camp with heroes in the open area; 0 when there are several camps or none.</summary>
    int LoneCamp()
    {
        int found = 0;
        for (int camp = 0; camp < MaxCamps; camp++)
        {
            if (OccupyingCountPerCamp[camp] == 0) continue;
            if (found != 0) return 0;
            found = camp;
        }
        return found;
    }

    /// <summary>Lets a camp capture a part of the open area. Progress of another camp is removed first.</summary>
    void Take(int camp, VFixedPoint step)
    {
        if (campHavingProgress == camp) progress += step;
        else if ((progress -= step) <= VFixedPoint.Zero) (campHavingProgress, progress) = (camp, -progress);
        if (progress <= VFixedPoint.Create(Period.MaxProgress)) return;
        SeizeTimesPerCamp[campHavingProgress]++;
        SwitchArea(Period, false);
        this.CallSafely(static mode => mode.ShowTaken());
        CurrentPeriodIndex++;
        (state, waitingCountdown) = (EState.Waiting, VFixedPoint.Create(Period.WaitDuration));
    }

    static void SwitchArea(PeriodData period, bool isOpen)
    {
        if (period.OccupyArea.Live() is { } area) area.Object.Active = isOpen;
    }
}
