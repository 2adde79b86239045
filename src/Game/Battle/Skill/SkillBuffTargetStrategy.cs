namespace DravGame;

/// <summary>Who gets the buffs of a skill.</summary>
public enum SkillBuffTargetStrategy
{
    Enemy = -1,
    All = 0,
    Ally = 1,
    Self = 2,
    SkillTarget = 3,
}
