using System;

namespace DravGame;

/// <summary>The areas to capture, which open one after another, and how many of them win. Belongs on the object "Map".</summary>
public sealed partial class RepeatOccupyModeDataHolder : SceneComponent
{
    public PeriodData[] PeriodDataList = [];

    /// <summary>Number of areas that a camp must capture to win.</summary>
    public int WinCount;

    /// <summary>Returns the area that is open in a period of the match. Beyond the last period, the last area is used again.</summary>
    public PeriodData GetPeriodData(int periodIndex) => PeriodDataList[Math.Clamp(periodIndex, 0, PeriodDataList.Length - 1)];
}

/// <summary>An area to capture, which is open for one period of the match.</summary>
[Saved]
public sealed class PeriodData
{
    /// <summary>Factor on the speed of capture, by the number of heroes in the area.</summary>
    static readonly VFixedPoint[] MagnifyForMorePeople = Array.ConvertAll([0, 1, 1.5f, 1.8f, 2, 2.2f], VFixedPoint.Create);

    public OccupyArea? OccupyArea;

    /// <summary>Seconds until the area opens, from the capture of the area before it or, for the first area, from the start of the match.</summary>
    public float WaitDuration;

    public float MaxProgress;

    /// <summary>Progress per second with which one hero captures the area.</summary>
    public float SpeedOfOneCharacter;

    public VFixedPoint SpeedOf(int heroes) =>
        VFixedPoint.Create(SpeedOfOneCharacter) * MagnifyForMorePeople[Math.Min(heroes, MagnifyForMorePeople.Length - 1)];
}
