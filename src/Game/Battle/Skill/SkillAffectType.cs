namespace DravGame;

/// <summary>Whom a skill may affect.</summary>
public enum SkillAffectType
{
    EnemyExcludeNeutral = -2,
    Enemy = -1,
    All = 0,
    Ally = 1,
    Self = 2,
}
