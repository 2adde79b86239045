namespace DravGame;

/// <summary>Divides a match into days and nights, in which everybody sees less.</summary>
public sealed class DayAndNight : BaseMapEvent
{
    public enum DayOrNight { Day, Night }

    public DayOrNight CurDayOrNight => DayOrNight.Day;

    /// <summary>Seconds for which some monsters wait at night before they strike back.</summary>
    public VFixedPoint MonsterAttackDelayInNight => VFixedPoint.One;

    /// <summary>What is left of everybody's sight, and of that of monsters.</summary>
    public VFixedPoint VRangeScale => VFixedPoint.One;

    public VFixedPoint MonsterVRangeScale => VFixedPoint.One;

    public override EventType GetEventType() => EventType.DayAndNight;
}
