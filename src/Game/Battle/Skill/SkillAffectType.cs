namespace DravGame;

/// <summary>The characters that a skill can affect, as seen from its caster.</summary>
public enum SkillAffectType
{
    EnemyExcludeNeutral = -2,
    Enemy = -1,
    All = 0,
    Ally = 1,
    Self = 2,
}
