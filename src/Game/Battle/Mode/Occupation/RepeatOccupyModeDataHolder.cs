using System;

namespace DravGame;

/// <summary>The areas that open one after another, and how many of them win. It stands on the object "Map".</summary>
public sealed partial class RepeatOccupyModeDataHolder : SceneComponent
{
    public PeriodData[] PeriodDataList = [];

    /// <summary>Areas that a camp must take.</summary>
    public int WinCount;

    /// <summary>The last one goes on for ever.</summary>
    public PeriodData GetPeriodData(int periodIndex) => PeriodDataList[Math.Clamp(periodIndex, 0, PeriodDataList.Length - 1)];
}

/// <summary>One area for a while.</summary>
[Saved]
public sealed class PeriodData
{
    /// <summary>How much faster so many heroes take it.</summary>
    static readonly VFixedPoint[] MagnifyForMorePeople = Array.ConvertAll([0, 1, 1.5f, 1.8f, 2, 2.2f], VFixedPoint.Create);

    public OccupyArea? OccupyArea;

    /// <summary>Seconds until it opens.</summary>
    public float WaitDuration;

    public float MaxProgress;

    /// <summary>Progress a second.</summary>
    public float SpeedOfOneCharacter;

    public VFixedPoint SpeedOf(int heroes) =>
        VFixedPoint.Create(SpeedOfOneCharacter) * MagnifyForMorePeople[Math.Min(heroes, MagnifyForMorePeople.Length - 1)];
}
