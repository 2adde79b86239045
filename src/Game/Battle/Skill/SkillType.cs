namespace DravGame;

/// <summary>Kinds of skills. The player casts those whose names begin with Positive.</summary>
public enum SkillType
{
    Positive = 1,
    Passive = 2,
    PositiveItem = 3,
    PassiveItem = 4,
    Callback = 5,
    Others = 6,
}
