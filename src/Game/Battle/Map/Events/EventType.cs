namespace DravGame;

/// <summary>Kinds of <see cref="BaseMapEvent"/>.</summary>
public enum EventType
{
    SurvivalCircle = 0,
    GodFire = 1,
    DayAndNight = 2,
    Num = 3,
}
