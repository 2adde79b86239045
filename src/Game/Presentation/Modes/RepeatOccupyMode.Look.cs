using System;

namespace DravGame;

// Shows the gauge over the area that the camps can take now, and tells who has taken it.
public sealed partial class RepeatOccupyMode
{
    const int OursNotice = 81, TheirsNotice = 82;

    OccupyGizmo? Gauge => repeatOccupyModeDataHolder.OccupyGizmo.Live();

    public int WinCount => repeatOccupyModeDataHolder.WinCount;

    /// <summary>Share of the areas needed for victory that the camp has taken, from 0 to 1.</summary>
    public float ShareOf(int camp) => Math.Min(1, SeizeTimesPerCamp[camp] / (float)Math.Max(1, WinCount));

    /// <summary>
    /// Returns the seconds until the next area opens, plus almost one, so that a countdown in whole seconds ends with 1. Returns 0 while an
    /// area is open.
    /// </summary>
    public VFixedPoint GetRemainTime() => state == EState.Waiting ? waitingCountdown + VFixedPoint.One - Engine.Dt : VFixedPoint.Zero;

    /// <summary>Returns how far the area that is open now is taken, from 0 to 1; negative if another camp is taking it.</summary>
    public VFixedPoint ProgressFor(int camp)
    {
        if (state != EState.Occupy) return VFixedPoint.Zero;
        VFixedPoint share = progress / VFixedPoint.Create(Period.MaxProgress);
        return campHavingProgress == camp ? share : -share;
    }

    void PrepareGauge()
    {
        if (Gauge is not { } gauge) return;
        gauge.EngineDt = Engine.Dt.ToFloat;
        gauge.Hide();
    }

    void ShowGauge()
    {
        if (Gauge is not { } gauge) return;
        if (Period.OccupyArea.Live() is { } area) gauge.Placement.Position = area.Position;
        gauge.Show();
    }

    /// <summary>Updates the gauge over the open area. Called in every tick, or the gauge would run on while no camp makes progress.</summary>
    void UpdateGauge(float fraction) => Gauge?.SetProgressPctSmoothly(campHavingProgress == Engine.GetFocusedCharacter()?.Camp, fraction);

    /// <summary>Hides the gauge and tells who has taken the area. The area that wins the match is told by the result.</summary>
    void ShowTaken()
    {
        Gauge?.Hide();
        if (SeizeTimesPerCamp[campHavingProgress] < WinCount && Engine.GetFocusedCharacter() is { } viewer)
            NoticeManager.Instance?.AddNotice(campHavingProgress == viewer.Camp ? OursNotice : TheirsNotice, viewer.PlayerIndex, () => state == EState.Waiting);
    }
}

public sealed partial class RepeatOccupyModeDataHolder
{
    public OccupyGizmo? OccupyGizmo;
}
