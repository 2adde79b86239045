namespace DravGame;

/// <summary>The positive kinds are cast by the player.</summary>
public enum SkillType
{
    Positive = 1,
    Passive = 2,
    PositiveItem = 3,
    PassiveItem = 4,
    Callback = 5,
    Others = 6,
}
