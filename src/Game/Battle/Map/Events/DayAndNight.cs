namespace DravGame;

/// <summary>Divides a match into days and nights, in which everybody sees less.</summary>
public sealed class DayAndNight : BaseMapEvent
{
    /// <summary>What is left of everybody's sight, and of that of monsters.</summary>
    public VFixedPoint VRangeScale => VFixedPoint.One;

    public VFixedPoint MonsterVRangeScale => VFixedPoint.One;

    public override EventType GetEventType() => EventType.DayAndNight;
}
