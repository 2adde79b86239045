namespace DravGame;

/// <summary>The characters that get the buffs of a skill.</summary>
public enum SkillBuffTargetStrategy
{
    Enemy = -1,
    All = 0,
    Ally = 1,
    Self = 2,
    SkillTarget = 3,
}
