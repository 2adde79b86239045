namespace DravGame;

/// <summary>At which moment of a skill its buffs fire.</summary>
public enum SkillBuffTriggerType
{
    WhenHit = 1,
    WhenFirstReachAttackFrame = 2,
    WhenEnterAttackState = 3,
    WhenExitAttackState = 4,
}
