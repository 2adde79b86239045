namespace DravGame;

/// <summary>Divides a match into days and nights, in which everybody sees less.</summary>
public partial class DayAndNight : BaseMapEvent
{
    /// <summary>What is left of everybody's sight, and of that of monsters.</summary>
    public VFixedPoint VRangeScale => VFixedPoint.One;

    public VFixedPoint MonsterVRangeScale => VFixedPoint.One;
}
