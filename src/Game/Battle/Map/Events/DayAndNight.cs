namespace DravGame;

/// <summary>Divides a match into days and nights, in which everybody sees less.</summary>
public abstract partial class DayAndNight : BaseMapEvent
{
    /// <summary>What is left of everybody's sight, and of that of monsters.</summary>
    public abstract VFixedPoint VRangeScale { get; }

    public abstract VFixedPoint MonsterVRangeScale { get; }
}
