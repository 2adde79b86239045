using System;

namespace DravGame;

/// <summary>The gauge over the area that is open.</summary>
public sealed partial class RepeatOccupyMode
{
    OccupyGizmo? Gauge => repeatOccupyModeDataHolder.OccupyGizmo.Live();

    public int WinCount => repeatOccupyModeDataHolder.WinCount;

    /// <summary>Share of the areas needed for victory that the camp has taken, from 0 to 1.</summary>
    public float ShareOf(int camp) => Math.Min(1, SeizeTimesPerCamp[camp] / (float)Math.Max(1, WinCount));

    /// <summary>Seconds until the next area opens, of which the last is a whole one; 0 while one is open.</summary>
    public VFixedPoint GetRemainTime() => state == EState.Waiting ? waitingCountdown + VFixedPoint.One - Engine.Dt : VFixedPoint.Zero;

    /// <summary>How far the open area is taken, from 0 to 1; below 0 when another camp than this one has begun.</summary>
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

    /// <summary>Called in every tick, or the gauge would run on while nobody gains anything.</summary>
    void UpdateGauge(float fraction) => Gauge?.SetProgressPctSmoothly(campHavingProgress == Engine.GetFocusedCharacter()?.Camp, fraction);

    void HideGauge() => Gauge?.Hide();
}

public sealed partial class RepeatOccupyModeDataHolder
{
    public OccupyGizmo? OccupyGizmo;
}
