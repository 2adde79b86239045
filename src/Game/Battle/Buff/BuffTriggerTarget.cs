namespace DravGame;

/// <summary>Characters whom the area of a buff affects. "Target" is the buff's carrier.</summary>
public enum BuffTriggerTarget
{
    EnemyOfCaster = -1,
    All = 0,
    AllyOfCaster = 1,
    Target = 2,
    EnemyOfCasterWithoutTarget = 3,
    Caster = 4,
    AllyOfTarget = 5,
    AllyOfTargetWithoutTarget = 6,
}
