namespace DravGame;

/// <summary>The moment of a cast at which a buff of the skill fires.</summary>
public enum SkillBuffTriggerType
{
    WhenHit = 1,
    WhenFirstReachAttackFrame = 2,
    WhenEnterAttackState = 3,
    WhenExitAttackState = 4,
}
