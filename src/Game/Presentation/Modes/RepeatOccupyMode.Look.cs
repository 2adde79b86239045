using System;

namespace DravGame;

/// <summary>The gauge over the area that is open.</summary>
public sealed partial class RepeatOccupyMode
{
    OccupyGizmo? Gauge => repeatOccupyModeDataHolder.OccupyGizmo.Live();

    public int WinCount => repeatOccupyModeDataHolder.WinCount;

    /// <summary>Share of the areas needed for victory that the camp has taken, from 0 to 1.</summary>
    public float ShareOf(int camp) => Math.Min(1, SeizeTimesPerCamp[camp] / (float)Math.Max(1, WinCount));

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
